namespace Swoonly.Game;

/// <summary>Asks one ad unit after the other until one has an ad, and keeps that one.</summary>
public sealed class AppLovinAdProviderMultiAdBasic(IAdNetwork network) : IAdProvider, IAdListener
{
    const string UnitsKey = "ApplovinAdUnits";

    /// <summary>How long a unit may look for an ad, in real seconds.</summary>
    const float _baseAdTimeoutSeconds = 5.5f;

    static readonly string[] platformAdUnitIds = ["5f00d5a1e0fca11d"];

    string[] _adUnitIds = [];
    Routine? _adLoadingRoutine;
    bool _lastAdAvailability;

    public bool IsInitialized { get; private set; }

    public Action<bool>? onRewardedVideoAvailabilityChangedEvent { get; set; }
    public Action<AdProviderPlacement>? onRewardedVideoAdRewardedEvent { get; set; }
    public Action<AdProviderImpressionData>? onImpressionDataReadyEvent { get; set; }

    public void Initialize(AdsConfig adsConfig)
    {
        NotifyAdAvailability();
        _adUnitIds = adsConfig.AdUnits is { Length: > 0 } units ? units : platformAdUnitIds;
        var joined = string.Join(',', _adUnitIds);
        PlayerPrefs.SetString(UnitsKey, joined, ignorePes: true);
        network.SetExtraParameter("disable_b2b_ad_unit_ids", joined);
        Note($"[AdUnits] {joined}");
        network.Listener = this;
        if (network.IsInitialized) InitializeRewardAds();
        else network.Start(_adUnitIds);
    }

    public void OnApplicationPause(bool pause) => Note($"Paused: {pause}");

    public void ShowRewardedVideo(string videoName)
    {
        if (Array.Find(_adUnitIds, network.IsReady) is not { } unit) return;
        Note($"Showing: {videoName} AdUnit: {unit}");
        NotifyAdAvailability();
        network.Show(unit, videoName);
    }

    public void RemoveAdsOverrideAdAvailability() => NotifyAdAvailability(removeAdsOverride: true);

    void IAdListener.OnInitialized()
    {
        Note("SDK Initialization Complete");
        // Whose turn it is next is decided here.
        foreach (var unit in _adUnitIds) network.SetExtraParameter(unit, "disable_auto_retries", "true");
        network.SetUserId(KorvaneClient.LoggedIn ? GameState.AccountName(KorvaneClient.KorvaneId) : "UnAuthenticated");
        InitializeRewardAds();
    }

    void IAdListener.OnLoaded(string adUnit)
    {
        Note($"Ad Loaded. [{adUnit}]");
        StopWaiting();
        NotifyAdAvailability();
    }

    void IAdListener.OnLoadFailed(string adUnit, string error)
    {
        Note($"[FAIL] Failed to load ad. Error: {error}");
        LoadAdUnit(GetNextAdUnit(adUnit));
        NotifyAdAvailability();
    }

    void IAdListener.OnDisplayFailed(string adUnit, int code, string error)
    {
        Note($"Failed to display ad. Code: {code} Error: {error}");
        LoadAdUnit(adUnit);
        NotifyAdAvailability();
    }

    void IAdListener.OnDisplayed(string adUnit) => NotifyAdAvailability();

    void IAdListener.OnHidden(string adUnit)
    {
        LoadAdUnit(adUnit);
        NotifyAdAvailability();
    }

    void IAdListener.OnRewardReceived(string adUnit, string reward, int amount) => onRewardedVideoAdRewardedEvent?.Invoke(new(adUnit, reward, amount));

    void IAdListener.OnRevenuePaid(AdInfo ad)
    {
        Note($"Revenue paid: {ad.AdUnit}");
        onImpressionDataReadyEvent?.Invoke(new()
        {
            ad_platform = "AppLovin",
            adUnit = ad.AdUnit,
            adFormat = ad.Format,
            country = network.CountryCode,
            placement = ad.Placement,
            adNetwork = ad.NetworkName,
            instanceId = ad.NetworkPlacement,
            revenue = ad.Revenue,
            precision = ad.RevenuePrecision,
            allData = $"AdUnit: {ad.AdUnit} Placement: {ad.Placement} NetworkPlacement: {ad.NetworkPlacement} AdFormat: {ad.Format} Network: {ad.NetworkName} CreativeId: {ad.CreativeId}",
        });
    }

    void InitializeRewardAds()
    {
        Note("Initialize Reward Ads");
        LoadAdUnit(_adUnitIds[0]);
        IsInitialized = true;
    }

    void LoadAdUnit(string unit)
    {
        Note($"Load AdUnit: {unit}  Loaded: {network.IsReady(unit)}");
        StopWaiting();
        _adLoadingRoutine = AdManager.Instance.Run(GiveUpLater(unit));
        network.Load(unit);
    }

    IEnumerator GiveUpLater(string unit)
    {
        yield return Wait.RealSeconds(_baseAdTimeoutSeconds);
        _adLoadingRoutine = null;
        // Another provider may have taken over meanwhile.
        if (network.Listener != this) yield break;
        NotifyAdAvailability();
        if (network.IsReady(unit)) yield break;
        Note($"Timeout loading ad: {unit}");
        LoadAdUnit(GetNextAdUnit(unit));
    }

    void StopWaiting()
    {
        _adLoadingRoutine?.Stop();
        _adLoadingRoutine = null;
    }

    string GetNextAdUnit(string unit) => _adUnitIds[(Array.IndexOf(_adUnitIds, unit) + 1) % _adUnitIds.Length];

    void NotifyAdAvailability(bool removeAdsOverride = false)
    {
        var isAvailable = removeAdsOverride || Array.Exists(_adUnitIds, network.IsReady);
        if (isAvailable == _lastAdAvailability) return;
        _lastAdAvailability = isAvailable;
        onRewardedVideoAvailabilityChangedEvent?.Invoke(isAvailable);
    }

    static void Note(string message)
    {
        if (KorvaneIntegration.IsTestDevice) Log.Info($"[AdManager][AppLovin] {message}");
    }
}
