namespace Swoonly.Game;

/// <summary>Notifications that come at once instead of days later.</summary>
public sealed partial class DebugCanvasController
{
    const float UntilTapped = 5000;

    void CreateNotificationsPanel(SceneObject menu)
    {
        var panel = AddPanel(menu, "Notifications", "Notifications");
        AddVerticalLayout(panel);
        MakeHorizontalLayout(panel, "Notifications",
            MakeDebugButton(panel, "5''", static () => SendTestNotification(5)),
            MakeDebugButton(panel, "30''", static () => SendTestNotification(30)),
            MakeDebugButton(panel, "Cancel", static () => MobileNotificationsManager.CancelNotification(MobileNotificationType.Debug)));
        CreateSpacing(panel, 50);
        var editor = CreateScheduleEditor();
        MakeDebugButton(panel, "Schedule Notifications", () => editor.Active = true);
        MakeDebugButton(panel, "Erase Sched. Notif.", EraseSchedule);
        MakeInputField(panel, "Test Message", "Send 5''", text =>
        {
            if (text.Length == 0) ShowTemporaryPopup("Error", "No message provided!", 2);
            else SendTestNotification(5, $"Title: {text}", text);
        });
        MakeDebugButton(panel, "Debug (On Pause) Notifications", () =>
        {
            MobileNotificationsManager.AddPhoneFlingNotifications();
            MobileNotificationsManager.AddLteNotification();
            ShowTemporaryPopup("[Debug] Local Notifications", MobileNotificationsManager.Test_PrintIDs(), UntilTapped);
        });
    }

    static void SendTestNotification(int seconds) => SendTestNotification(seconds, $"Test notification: {seconds}", $"Test message arriving: {Time.Now.AddSeconds(seconds)}");

    static void SendTestNotification(int seconds, string title, string message) => MobileNotificationsManager.AddNotification(new()
    {
        NotificationType = MobileNotificationType.Debug,
        Title = title,
        Text = message,
        FireTime = Time.Now.AddSeconds(seconds),
        LargeIcon = "icon_offline",
    });
}
