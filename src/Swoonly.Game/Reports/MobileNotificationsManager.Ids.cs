namespace Swoonly.Game;

/// <summary>What is pending is remembered in the save, so that a later run can still take it back.</summary>
public static partial class MobileNotificationsManager
{
    const string KeyPrefixNotificationID = "DO-NOT-BACKUP_MNM_ID_TYPE_";
    const char BetweenIds = '`';

    /// <summary>Everybody on the phone has a message of her own; of all other kinds only the latest is pending.</summary>
    internal static bool IsNotificationListType(MobileNotificationType type) => type == MobileNotificationType.PhoneFlingNewText;

    internal static string GetNotificationKey(MobileNotificationType type) => KeyPrefixNotificationID + type;

    internal static int GetNotificationId(NotificationData data) => data.ID | ((int)data.NotificationType << 24);

    /// <summary>The log of a test device tells what was posted.</summary>
    public static string Test_PrintIDs()
    {
        var away = SavedIds(MobileNotificationType.UserAway);
        var texts = SavedIds(MobileNotificationType.PhoneFlingNewText);
        var report = string.Join('\n', [$"[UserAway: {(away.Count > 0 ? away[0] : -1)}]", .. texts.Select(static id => $"[{(MobileNotificationType)(id >> 24)} ID: {id & 0xffffff} Raw: {id}]")]);
        if (GameState.GetTaskSystem()?.GetNextLteNotification() is { } next) report += $"\n{next}";
        Log.Info($"MNM Count: {texts.Count}");
        Log.Info($"MNM IDs : {report}");
        return report;
    }

    static void SaveID(MobileNotificationType type, int id)
    {
        var key = GetNotificationKey(type);
        if (IsNotificationListType(type)) PlayerPrefs.SetString(key, string.Join(BetweenIds, SavedIds(type).Append(id)), ignorePes: true);
        else PlayerPrefs.SetInt(key, id, ignorePes: true);
        GameState.currentState?.QueueSave();
    }

    static List<int> SavedIds(MobileNotificationType type)
    {
        var key = GetNotificationKey(type);
        if (!PlayerPrefs.HasKey(key, ignorePes: true)) return [];
        if (!IsNotificationListType(type)) return [PlayerPrefs.GetInt(key, -1, ignorePes: true)];
        List<int> ids = [];
        foreach (var piece in PlayerPrefs.GetString(key, ignorePes: true).Split(BetweenIds))
        {
            // Behind a damaged number nothing can be trusted.
            if (!int.TryParse(piece, CultureInfo.InvariantCulture, out var id)) break;
            ids.Add(id);
        }
        return ids;
    }
}
