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
        Utilities.Show(Object, "Background Transparent", false);
        Utilities.Show(Object, "Parent/Dialog", false);
        Utilities.Show(Object, "Background Transparent 2", true);
        Utilities.Show(Object, "Parent/Info Panel", true);
        GameState.currentState?.Object.Get<BackButtonController>()?.UnlockView();
    }

    public void Dismiss() => Object.Active = false;
}
