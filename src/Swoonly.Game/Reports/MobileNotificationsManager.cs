namespace Swoonly.Game;

/// <summary>
/// Messages that reach the player while the game is in the background. Nothing is posted against the player's will, nothing at
/// night, and what the game itself has to say is taken back as soon as the player returns.
/// </summary>
public static partial class MobileNotificationsManager
{
    const string OfflineGroup = "qz_offlineProgress";
    const string PhoneGroup = "qz_phoneFling";
    const string NewsGroup = "qz_announcements";

    static readonly TimeSpan LongAbsence = TimeSpan.FromHours(48);

    static readonly MobileNotificationType[] BuiltIn =
        [MobileNotificationType.UserAway, MobileNotificationType.PhoneFlingNewText, MobileNotificationType.LteGirl, MobileNotificationType.LteOutfits, MobileNotificationType.LtePinup];

    static readonly MobileNotificationType[] Remote = [MobileNotificationType.NewGirl, MobileNotificationType.NewPhoneFlingAvailable, MobileNotificationType.Sale];

    /// <summary>Null: this computer has none.</summary>
    public static ILocalNotifications? Platform { get; set; }

    internal static void StartRun()
    {
        // What the last run wanted to say later is said no more.
        (Platform as IDisposable)?.Dispose();
        Platform = null;
        isAsking = false;
    }

    public static void DoOnApplicationPause(bool paused)
    {
        CancelBuiltInNotifications();
        if (!paused) return;
        AddPhoneFlingNotifications();
        AddLteNotification();
        AddOfflineNotification();
        if (KorvaneIntegration.IsTestDevice) Test_PrintIDs();
    }

    public static void AddOfflineNotification() => AddNotification(new()
    {
        NotificationType = MobileNotificationType.UserAway,
        Title = Translations.GetTranslation("notification_away_title", "Swoonly misses you ♥"),
        Text = Translations.GetTranslation("notification_away_text", "Check out all the progress you've made!"),
        FireTime = Time.Now + LongAbsence,
    });

    public static void AddPhoneFlingNotifications()
    {
        foreach (var message in GameState.GetCellphone()?.GetPhoneFlingNotifications() ?? []) AddNotification(message);
    }

    public static void AddLteNotification() => AddNotification(GameState.GetTaskSystem()?.GetNextLteNotification());

    public static void AddNotification(NotificationData? data)
    {
        if (data == null || Platform == null || !HasPermission()) return;
        try
        {
            data.FireTime = DueTime(data.FireTime);
            if (Time.Now >= data.FireTime) return;
            var (type, id) = (data.NotificationType, GetNotificationId(data));
            if (!IsNotificationListType(type)) CancelNotification(type);
            Platform.Schedule(id, GetNotificationGroupType(type), data.LargeIcon.Length > 0 ? data : data with { LargeIcon = GetLargeIcon(type) });
            SaveID(type, id);
        }
        catch (Exception e)
        {
            Log.Exception(e, $"Exception when posting notifications: {e.Message}");
        }
    }

    public static void CancelNotification(MobileNotificationType type)
    {
        foreach (var id in SavedIds(type)) Platform?.Cancel(id);
        PlayerPrefs.DeleteKey(GetNotificationKey(type), ignorePes: true);
    }

    public static void CancelBuiltInNotifications() => Array.ForEach(BuiltIn, CancelNotification);

    public static void CancelAllNotifications()
    {
        CancelNotification(MobileNotificationType.Debug);
        CancelBuiltInNotifications();
        Array.ForEach(Remote, CancelNotification);
        Platform?.CancelAll();
    }

    internal static string GetNotificationGroupType(MobileNotificationType type) => type switch
    {
        MobileNotificationType.PhoneFlingNewText => PhoneGroup,
        >= MobileNotificationType.Sale and <= MobileNotificationType.LteOutfits => NewsGroup,
        _ => OfflineGroup,
    };

    static string GetLargeIcon(MobileNotificationType type) => type switch
    {
        MobileNotificationType.Sale => "icon_sale",
        MobileNotificationType.NewGirl or MobileNotificationType.LteGirl => "icon_locked",
        MobileNotificationType.NewPhoneFlingAvailable => "icon_new_convo",
        MobileNotificationType.LtePinup => "icon_pinup",
        MobileNotificationType.LteOutfits => "icon_outfits",
        _ => "icon_offline",
    };

    /// <summary>The hour on the player's clock decides, also for dates of the server. But an event is never announced before it has begun.</summary>
    static DateTime DueTime(DateTime time)
    {
        var due = MobileFeaturesUtil.AdjustDateTime(DateTime.SpecifyKind(time, DateTimeKind.Local));
        if (time.Kind != DateTimeKind.Utc) return due;
        var begun = MobileFeaturesUtil.AdjustDateTime(Time.OnPlayersClock(time));
        return begun > due ? begun : due;
    }
}
