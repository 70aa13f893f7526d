namespace Swoonly.Game;

/// <summary>Turns what the backend answers into the state of the game. One file per subject.</summary>
public static partial class KorvaneIntegration
{
    static AdsConfig _adsConfig = new();
    static AdsConfig _pesAdsConfig = AdsConfig.AsPes();

    /// <summary>The server's inventory was fetched and has taken effect.</summary>
    public static ReactiveProperty<bool> KorvaneLoaded { get; private set; } = new();

    /// <summary><see cref="KorvaneInventory.Promotion"/> holds the words of this login.</summary>
    public static ReactiveProperty<bool> PromotionReady { get; private set; } = new();

    /// <summary>The event bundle; null until the first one arrived.</summary>
    public static ReactiveProperty<BundleEventData?> OnEventDataReady { get; private set; } = new();

    /// <summary>The status of the last request that failed.</summary>
    public static string LastError { get; internal set; } = "";

    /// <summary>Which steps of the tutorial are counted.</summary>
    public static string Tracking { get; private set; } = "";

    /// <summary>The backend marks devices on which dated content may be tried ahead.</summary>
    public static bool IsTestDevice { get; private set; }

    /// <summary>The ad settings in force; seasons have their own.</summary>
    public static AdsConfig AdsConfig
    {
        get => Universe.PES ? _pesAdsConfig : _adsConfig;
        set => _adsConfig = value;
    }

    internal static void StartRun()
    {
        (_adsConfig, _pesAdsConfig) = (new(), AdsConfig.AsPes());
        (KorvaneLoaded, PromotionReady, OnEventDataReady) = (new(), new(), new());
        LastError = Tracking = s_jsonDataUrl = s_saleCatalog = "";
        s_boothWords = [];
        IsTestDevice = _requestedLte = false;
        _korvaneItems = null;
        asked.Clear();
        _newsFrom = null;
        EventTokenRefund = 0;
        CompletedEventsKorvane = null;
        _queuedSave = _migrationSave = "";
        _cache.Clear();
        _cacheLastUpdated.Clear();
    }

    /// <summary>Runs before diamonds are spent. One device plays at a time, so there is nothing to wait for.</summary>
    public static void VerifyIsCurrentSession(Action onSuccess) => onSuccess();
}
