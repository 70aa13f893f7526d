namespace Swoonly.Game;

/// <summary>Attribution events. They wait until the player is logged in and the service has said that it listens.</summary>
public sealed partial class AdjustEventManager : Component
{
    /// <summary>Names an event that is a token already.</summary>
    const string TokenPrefix = "adjust.";
    const string AdRevenue = "ad_revenue";
    const string Dollars = "USD";

    public record AdjustEvent(string EventName, float? EventValue, Dictionary<string, object>? EventParams);
    public sealed record AdjustPurchase(float Revenue, string Currency, Dictionary<string, object>? Parameters) : AdjustEvent("purchase", Revenue, Parameters);

    static readonly EventQueue<AdjustEvent> queue = new();

    bool _initialized;
    bool isAdjustEnabled;

    /// <summary>Null: this computer has none.</summary>
    public static IAttribution? Platform { get; set; }

    public static AdjustEventManager Instance => Scenes.Lasting<AdjustEventManager>("AdjustEventManager");

    internal static void StartRun()
    {
        Platform = null;
        queue.TakeAll();
    }

    public void QueueEvent(string eventName, float? eventValue = null, Dictionary<string, object>? eventParams = null) =>
        queue.Add(new(eventName, eventValue, eventParams));

    public void QueuePurchase(float revenue, string currency, string itemId) =>
        queue.Add(new AdjustPurchase(revenue, currency, new() { ["kv_itemid"] = itemId }));

    public void QueueGirlUnlock(Balance.GirlName girl) => QueueGirl("ul", girl);
    public void QueueGirlLover(Balance.GirlName girl) => QueueGirl("lo", girl);

    protected override void OnCreated() => KorvaneClient.OnKorvaneLogin.Follow(InitAdjust);

    protected override void OnFrame()
    {
        if (!_initialized || !isAdjustEnabled) return;
        foreach (var item in queue.TakeAll())
        {
            Log.Info($"[AdjustEventManager] Sending event {item.EventName}");
            Send(item);
        }
    }

    protected override void OnPause(bool paused)
    {
        if (_initialized) Platform?.Pause(paused);
    }

    void InitAdjust(LoginResponse? login)
    {
        if (login is not { Succeeded: true, KorvaneId: not 0 }) return;
        KorvaneClient.OnKorvaneLogin.RemoveLateListener(InitAdjust);
        if (_initialized || Platform == null || !KorvaneClient.LoggedIn || login.AdsConfig is { RivezerDisabled: true }) return;
        PrivacySettings.LoadState();
        if (PrivacySettings.AnalyticsDisabled) return;
        Platform.Start(GameState.AccountName(KorvaneClient.KorvaneId), KorvaneIntegration.IsTestDevice, enabled =>
        {
            Log.Info($"[AdjustEventManager] Adjust Enabled: {enabled}");
            isAdjustEnabled = enabled;
        });
        _initialized = true;
    }

    static void Send(AdjustEvent item)
    {
        if (item is AdjustPurchase purchase) Platform?.Report(EventNameToToken(purchase.EventName), purchase.Revenue, purchase.Currency);
        else if (item.EventName == AdRevenue) SendAdRevenue(item);
        else Platform?.Report(item.EventName.StartsWith(TokenPrefix, StringComparison.Ordinal) ? item.EventName[TokenPrefix.Length..] : EventNameToToken(item.EventName));
    }

    static void SendAdRevenue(AdjustEvent item)
    {
        if (!double.TryParse(item.EventParams?.GetValueOrDefault("revenue")?.ToString(), CultureInfo.InvariantCulture, out var revenue))
        {
            Log.Error("[AdjustEventManager] Revenue was not formatted correctly");
            return;
        }
        if (item.EventParams!.GetValueOrDefault("adNetwork") is string network) Platform?.ReportAdRevenue(network, revenue, Dollars);
        else Log.Error("[AdjustEventManager] adNetwork was not formatted correctly");
        Platform?.Report(EventNameToToken(AdRevenue), revenue, Dollars);
    }
}
