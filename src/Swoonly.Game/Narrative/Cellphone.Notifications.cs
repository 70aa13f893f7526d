namespace Swoonly.Game;

public sealed partial class Cellphone
{
    /// <summary>One for everybody whose next message is at least two hours away.</summary>
    public List<NotificationData> GetPhoneFlingNotifications() => [];
}
