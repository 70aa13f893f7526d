namespace Swoonly.Game;

/// <summary>Nothing goes on before the player has accepted the terms; a new version of them asks again.</summary>
public sealed class TermsOfUse : Component
{
    public const int CurrentTermsVersion = 1;
    public const string TermsVersionAcceptedKey = "TermsVersionAccepted";

    public IEnumerator WaitForConsent(bool hasSeenTermsOfService)
    {
        if (hasSeenTermsOfService || PlayerPrefs.GetInt(TermsVersionAcceptedKey, ignorePes: true) == CurrentTermsVersion) yield break;
        Object.Active = true;
        yield return Wait.While(() => Object.Active);
    }

    public void AcceptTermsAndPolicy()
    {
        PlayerPrefs.SetInt(TermsVersionAcceptedKey, CurrentTermsVersion, ignorePes: true);
        PlayerPrefs.Save();
        Object.Active = false;
    }

    protected override void OnFrame()
    {
        if (!Keys.Pressed(Key.Escape)) return;
        if (Scenes.Find("Title Screen")?.Find<Popup>("Popups/Feedback Popup") is { Object.Active: true } page) page.Close();
        else App.Quit();
    }
}
