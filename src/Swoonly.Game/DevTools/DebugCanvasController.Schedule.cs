namespace Swoonly.Game;

public sealed partial class DebugCanvasController
{
    /// <summary>A tester's own list takes the place of the backend's.</summary>
    public void ReplaceSchedule(ref ScheduledNotification[]? notifications, ref MobileNotificationType[]? notificationsToCancel) { }
}
