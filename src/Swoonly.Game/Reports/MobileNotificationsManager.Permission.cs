namespace Swoonly.Game;

/// <summary>The player is asked once, when there is somebody to hear from.</summary>
public static partial class MobileNotificationsManager
{
    internal const string KeyHasShownPermissionPopupBefore = "DO-NOT-BACKUPMNM_SEEN_PP";
    const string OldPopupKey = "MNM_SEEN_PP";
    const int Friends = 2;

    static bool isAsking;

    /// <summary>After every step in a relationship: it may be time to ask.</summary>
    public static void Init()
    {
        if (PlayerPrefs.HasKey(OldPopupKey, ignorePes: true))
        {
            PlayerPrefs.DeleteKey(OldPopupKey, ignorePes: true);
            MarkAsked();
        }
        if (!isAsking && ShouldShowPopup()) GameState.currentState?.Run(AskInCalm());
    }

    public static bool ShouldShowPopup()
    {
        if (!Universe.PES && Girl.FindGirl(Balance.GirlName.Doz) is { } doz && doz.Love < Friends) return false;
        return PlayerPrefs.GetInt(KeyHasShownPermissionPopupBefore, ignorePes: true) == 0;
    }

    public static bool HasPermission() => !Settings.NotificationsDisabled;

    public static void AskForPermission(Action<bool> answer)
    {
        answer(true);
        SaveLocalPermissionState(true);
        FirebaseClient.Instance.EnableMessaging();
    }

    /// <summary>Holds from this moment on; the settings show it and can change it.</summary>
    public static void SaveLocalPermissionState(bool granted)
    {
        Settings.SetData(Settings.GetData() with { NotificationsDisabled = !granted });
        Settings.SaveState();
        if (!granted) CancelAllNotifications();
    }

    static IEnumerator AskInCalm()
    {
        isAsking = true;
        try
        {
            yield return Turn.Of(Speaker.Question);
            if (GameState.FindChild("Popups/Notifications Popup") is not { } popup) yield break;
            popup.Active = true;
            MarkAsked();
        }
        finally
        {
            isAsking = false;
        }
    }

    internal static void MarkAsked()
    {
        PlayerPrefs.SetInt(KeyHasShownPermissionPopupBefore, 1, ignorePes: true);
        GameState.currentState?.QueueSave();
    }
}
