namespace Swoonly.Game;

/// <summary>The save in the cloud, and the account as the player sees it.</summary>
public sealed partial class GameState
{
    /// <summary>Uploads the game now, or as soon as its cloud session is known.</summary>
    /// <param name="notify">Says when it is done.</param>
    public void CloudSave(bool notify)
    {
        if (queueSave) SaveNow();
        if (Time.SinceScene - lastCloudSave < ShortestCloudInterval) return;
        lastCloudSave = Time.SinceScene;
        CloudSession.Upload(notify);
    }

    /// <summary>The player takes the older save that was found in the cloud.</summary>
    public void RestoreSaveFromKorvane() => CloudSession.Restore();

    /// <summary>The player goes on with the new game.</summary>
    public void BackupNonMigratedSave() => CloudSession.Decline();

    /// <summary>Offers the save that support has prepared.</summary>
    public void LoadGameFromKorvane() => KorvaneIntegration.ShowSupportSave();

    /// <summary>What support asks for.</summary>
    internal static string AccountLabel => $"<b>QNL ID:</b> {(KorvaneClient.LoggedIn ? AccountName(KorvaneClient.KorvaneId) : Translations.GetTranslation("account_login_failure", "Login Failure"))}";

    public void ShowKorvaneID()
    {
        Utilities.CheckCachedServerTime(null);
        CheckUpdateMobileButtons();
        Object.Write("Popups/More/More Panel/QNL ID", static () => AccountLabel);
    }

    /// <summary>Links the account to the phone platform's games service; one that is linked may be taken off again.</summary>
    public void LinkAccount()
    {
        if (KorvaneClient.LinkedToGooglePlay()) Popup.Show("Google Play Log Out Popup");
        else KorvaneClient.LinkGooglePlay(force: false, static () => TellLink(success: true), static (_, _) => TellLink(success: false));
    }

    public void UnlinkGooglePlay()
    {
        KorvaneClient.UnlinkGooglePlay(TellLink);
        Popup.Show("Google Play Log Out Popup", false);
    }

    static void TellLink(bool success)
    {
        if (!success) Notifications.Answer("text_went_wrong_title", "Something went wrong!");
        currentState?.ShowKorvaneID();
    }

    /// <summary>With whom this save was played.</summary>
    internal static string[] KnownAccounts => PlayerPrefs.GetString("GameStateIds", ignorePes: true).Split(',', StringSplitOptions.RemoveEmptyEntries);

    /// <summary>Remembers who has played on this device.</summary>
    void LogQNLId(LoginResponse? response)
    {
        if (response is not { Succeeded: true, KorvaneId: not 0 }) return;
        KorvaneClient.OnKorvaneLogin.RemoveLateListener(LogQNLId);
        var (known, id) = (KnownAccounts, AccountName(response.KorvaneId));
        if (!known.Contains(id)) PlayerPrefs.SetString("GameStateIds", string.Join(',', known.Append(id)), ignorePes: true);
        if (response.PendingDeletion) Run(AskToStay());
        ShowKorvaneID();
    }

    IEnumerator AskToStay()
    {
        yield return Turn.Of(Speaker.Warning);
        Popup.Show("Delete Data Pending Popup");
    }

    /// <summary>As it is written wherever somebody reads it.</summary>
    internal static string AccountName(ulong id) => id.ToString("X", CultureInfo.InvariantCulture);
}
