namespace Swoonly.Game;

/// <summary>Logs in behind the title. A player without a connection waits a few seconds and then plays on.</summary>
public sealed class KorvaneInitializer : Component
{
    const float Patience = 5;
    const float Quiet = 1;

    /// <summary>Whatever lasts longer speaks of a slow computer, and not of the connection.</summary>
    const float LongestFrame = 1 / 30f;

    LoginResponse? _cachedResponse;
    bool _signingIn;
    float _timeout;

    /// <summary>Closing it is going on without a connection.</summary>
    public SceneObject? OfflinePopup { get; set; }

    /// <summary>Pulses while the login takes longer than usual.</summary>
    public Image? BadConnection { get; set; }

    bool IsWaiting => _signingIn && KorvaneClient.IsLoggingIn;

    public IEnumerator WaitForKorvaneOrTimeout()
    {
        KorvaneIntegration.FollowLogin();
        if (KorvaneClient.KorvaneId == 0) yield return SetupKorvaneAndWaitForTimeout(createAccount: true);
    }

    public IEnumerator CheckForExistingAccountOrTimeout()
    {
        if (!KorvaneClient.LoggedIn) yield return SetupKorvaneAndWaitForTimeout(createAccount: false);
    }

    public IEnumerator SetupKorvaneAndWaitForTimeout(bool createAccount)
    {
        _timeout = 0;
        _signingIn = true;
        KorvaneClient.OnKorvaneLogin.AddLateListener(OnKorvaneLogin);
        KorvaneClient.SetupKorvane(createAccount);
        yield return Wait.Until(() => !IsWaiting || _timeout > Patience);
        if (_cachedResponse != null) yield return InitializeSdks(_cachedResponse);
        if (_timeout > Patience && OfflinePopup != null)
        {
            OfflinePopup.Active = true;
            yield return Wait.Until(() => !IsWaiting || !OfflinePopup.Active);
            OfflinePopup.Active = false;
        }
        BadConnection?.Object.Active = false;
    }

    public void GoOnOffline() => OfflinePopup?.Active = false;

    protected override void OnFrame()
    {
        if (!_signingIn) return;
        _timeout += Math.Min(Time.Delta, LongestFrame);
        if (_timeout > Quiet) BadConnection?.Tint = Color.White.WithAlpha((1 - MathF.Cos((_timeout - Quiet) * 3)) * 0.33f * 0.5f);
    }

    void OnKorvaneLogin(LoginResponse? response)
    {
        _cachedResponse = response;
        _signingIn = false;
        KorvaneClient.OnKorvaneLogin.RemoveLateListener(OnKorvaneLogin);
    }

    static IEnumerator InitializeSdks(LoginResponse response)
    {
        yield return null;
        if (response.Created)
        {
            FacebookEventManager.Instance.QueueEvent("fb_mobile_complete_registration");
            yield return null;
            AdjustEventManager.Instance.QueueEvent("fb_mobile_complete_registration");
        }
        FacebookEventManager.Instance.QueueEvent("login");
        yield return null;
        AdjustEventManager.Instance.QueueEvent("login");
    }
}
