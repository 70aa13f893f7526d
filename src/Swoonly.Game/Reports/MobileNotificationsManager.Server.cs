namespace Swoonly.Game;

/// <summary>Sales, new girls and other news that the backend announces ahead. They stay pending until the backend says otherwise.</summary>
public static partial class MobileNotificationsManager
{
    /// <summary>A tester's own list works without the backend's.</summary>
    internal static void OnEventDataReady(BundleEventData? data)
    {
        if (data != null || KorvaneIntegration.IsTestDevice) HandleScheduledNotifications(data?.Notifications, data?.NotificationsToCancel);
    }

    public static void HandleScheduledNotifications(ScheduledNotification[]? notifications, MobileNotificationType[]? notificationsToCancel)
    {
        DebugCanvasController.Current?.ReplaceSchedule(ref notifications, ref notificationsToCancel);
        Array.ForEach(notificationsToCancel ?? [], CancelNotification);
        foreach (var announced in notifications ?? [])
        {
            if (announced == null) continue;
            CancelNotification(announced.NotificationType);
            if (IsMeant(announced)) AddNotification(ToData(announced));
        }
    }

    static bool IsMeant(ScheduledNotification announced) =>
        (announced.MinVersion < 1 || GameState.CurrentVersion >= announced.MinVersion)
        && (announced.MaxVersion < 1 || GameState.CurrentVersion <= announced.MaxVersion)
        && (announced.ItemID < 0 || !KorvaneInventory.HasItem((KorvaneInventory.KorvaneItem)announced.ItemID))
        && (announced.CompletedLteID < 0 || !TaskManager.IsCompletedEventSet(announced.CompletedLteID));

    static NotificationData ToData(ScheduledNotification announced) => new()
    {
        NotificationType = announced.NotificationType,
        Title = announced.Title,
        Text = announced.Message,
        FireTime = DateTime.SpecifyKind(SavedDate.FromBinary(announced.TargetDateTime), DateTimeKind.Local),
        LargeIcon = announced.LargeIcon,
    };
}
