namespace Swoonly.Game;

public static partial class MobileNotificationsManager
{
    public static void CancelAllNotifications() { }
    public static void AskForPermission(Action<bool> answer) => answer(true);
    public static void SaveLocalPermissionState(bool granted) { }
}
