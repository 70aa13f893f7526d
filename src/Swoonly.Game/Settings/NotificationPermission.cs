namespace Swoonly.Game;

/// <summary>May the game notify? A refusal is answered with how to change it later.</summary>
public sealed class NotificationPermission : Component
{
    public void Accept() => MobileNotificationsManager.AskForPermission(NativeNotificationPopupCallback);

    public void NativeNotificationPopupCallback(bool granted)
    {
        if (granted) Dismiss();
        else ShowSettingsPanel();
    }

    public void Decline()
    {
        MobileNotificationsManager.SaveLocalPermissionState(false);
        ShowSettingsPanel();
    }

    public void ShowSettingsPanel()
    {
        Object.Show("Background Transparent", false);
        Object.Show("Parent/Dialog", false);
        Object.Show("Background Transparent 2", true);
        Object.Show("Parent/Info Panel", true);
        BackButtonController.Current?.UnlockView();
    }

    public void Dismiss() => Object.Active = false;
}
