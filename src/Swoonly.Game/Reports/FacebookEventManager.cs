namespace Swoonly.Game;

/// <summary>Events for the social network. They wait until the player is logged in and the network answers.</summary>
public sealed class FacebookEventManager : Component
{
    public record FacebookEvent(string EventName, float? EventValue, Dictionary<string, object>? EventParams);
    public sealed record FacebookPurchase(float Revenue, string Currency, Dictionary<string, object>? Parameters) : FacebookEvent("purchase", Revenue, Parameters);

    static readonly EventQueue<FacebookEvent> queue = new();

    bool _trackingAllowed;

    /// <summary>Null: this computer has none.</summary>
    public static ISocialNetwork? Platform { get; set; }

    public static FacebookEventManager Instance => Scenes.Lasting<FacebookEventManager>("FacebookEventManager");

    internal static void StartRun()
    {
        Platform = null;
        queue.TakeAll();
    }

    public void QueueEvent(string eventName, float? eventValue = null, Dictionary<string, object>? eventParams = null) =>
        queue.Add(new(eventName, eventValue, eventParams));

    public void QueuePurchase(float revenue, string currency, string itemId) =>
        queue.Add(new FacebookPurchase(revenue, currency, new() { ["kv_itemid"] = itemId }));

    public void SetAdvertiserTrackingEnabled(bool trackingAllowed)
    {
        _trackingAllowed = trackingAllowed;
        if (Platform is { IsInitialized: true }) Platform.SetTracking(_trackingAllowed);
    }

    protected override void OnCreated()
    {
        PrivacySettings.LoadState();
        if (!PrivacySettings.AnalyticsDisabled) KorvaneClient.OnKorvaneLogin.Follow(StartWithLogin);
    }

    protected override void OnFrame()
    {
        if (Platform is not { IsInitialized: true } network) return;
        foreach (var item in queue.TakeAll())
        {
            Log.Info($"[FacebookEventManager] Sending event {item.EventName}");
            if (item is FacebookPurchase purchase) network.ReportPurchase(purchase.Revenue, purchase.Currency, purchase.EventParams);
            else network.Report(item.EventName, item.EventValue, item.EventParams);
        }
    }

    protected override void OnPause(bool paused)
    {
        if (!paused && !PrivacySettings.AnalyticsDisabled && KorvaneClient.LoggedIn) Activate(KorvaneClient.OnKorvaneLogin.Value);
    }

    void StartWithLogin(LoginResponse? login)
    {
        if (login is not { KorvaneId: not 0 }) return;
        KorvaneClient.OnKorvaneLogin.RemoveLateListener(StartWithLogin);
        Activate(login);
    }

    static void Activate(LoginResponse? login)
    {
        if (Platform is not { } network || login?.AdsConfig is { RivezerDisabled: true }) return;
        if (network.IsInitialized) network.ActivateApp();
        else network.Initialize(network.ActivateApp);
    }
}
