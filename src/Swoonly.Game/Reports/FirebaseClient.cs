namespace Swoonly.Game;

/// <summary>Push messages: the service starts with the game, and the device registers once the player was asked.</summary>
public sealed class FirebaseClient : Component
{
    const int ShownOfToken = 4;

    bool _enableMessaging;
    bool _messagingRegistered;

    /// <summary>Null: this computer has none.</summary>
    public static IPushMessages? Platform { get; set; }

    /// <summary>The device's address at the service. Whoever knows it can write to the device, so no log may hold it.</summary>
    public static string FirebaseToken { get; private set; } = "";

    /// <summary>The service can be used.</summary>
    public static bool Ready { get; private set; }

    public static FirebaseClient Instance => Scenes.Lasting<FirebaseClient>("FirebaseClient");

    internal static void StartRun()
    {
        Platform = null;
        FirebaseToken = "";
        Ready = false;
    }

    /// <summary>The player was asked whether the game may notify.</summary>
    public void EnableMessaging()
    {
        _enableMessaging = true;
        TryRegisterMessaging();
    }

    protected override void OnStart()
    {
        PrivacySettings.LoadState();
        if (PrivacySettings.AnalyticsDisabled || Platform == null) return;
        try
        {
            Platform.Start(OnStarted);
        }
        catch (Exception e)
        {
            Log.Exception(e, $"[Firebase] Exception while checking Firebase dependencies in the Firebase Client. Messsage: {e.Message}");
        }
    }

    void OnStarted(string? problem)
    {
        if (problem != null)
        {
            Log.Error($"[Firebase] Could not resolve all Firebase dependencies: {problem}");
            return;
        }
        Ready = true;
        TryRegisterMessaging();
        Log.Info("[Firebase] Ready");
        KorvaneClient.OnKorvaneLogin.Follow(OnKorvaneLoaded);
    }

    void TryRegisterMessaging()
    {
        if (_messagingRegistered || !Ready || !_enableMessaging || Settings.NotificationsDisabled) return;
        _messagingRegistered = true;
        Platform?.Register(static token => App.Post(() => OnTokenReceived(token)));
    }

    static void OnTokenReceived(string token)
    {
        if (token.Length == 0) return;
        FirebaseToken = token;
        AdjustEventManager.Platform?.SetPushToken(token);
    }

    void OnKorvaneLoaded(LoginResponse? login)
    {
        if (login == null) return;
        KorvaneClient.OnKorvaneLogin.RemoveLateListener(OnKorvaneLoaded);
        if (KorvaneIntegration.IsTestDevice && FirebaseToken.Length > ShownOfToken) Log.Info($"[Firebase] Token: …{FirebaseToken[^ShownOfToken..]}");
        if (login.AdsConfig?.AdUnits is not { } units) return;
        Platform?.SetUserProperty("device_memory_tier", units.Length > 1 ? "HighMemory" : "LowMemory");
        Platform?.SetUserProperty("device_ram_mb", Device.MemoryMB.ToString(CultureInfo.InvariantCulture));
    }
}
