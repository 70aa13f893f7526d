namespace Swoonly.Game;

/// <summary>Keeps an ad ready and shows it. It decides which of the network's ad units are asked, and in which order.</summary>
public interface IAdProvider
{
    bool IsInitialized { get; }

    Action<bool>? onRewardedVideoAvailabilityChangedEvent { get; set; }
    Action<AdProviderPlacement>? onRewardedVideoAdRewardedEvent { get; set; }
    Action<AdProviderImpressionData>? onImpressionDataReadyEvent { get; set; }

    void Initialize(AdsConfig adsConfig);
    void OnApplicationPause(bool pause);

    /// <summary>Without a ready ad nothing happens.</summary>
    void ShowRewardedVideo(string videoName);

    /// <summary>No ad is needed: one counts as available until the next look.</summary>
    void RemoveAdsOverrideAdAvailability();
}

public sealed record AdProviderPlacement(string PlacementName, string RewardName, int RewardAmount);

/// <summary>What showing an ad has earned. Members are the names under which it is reported.</summary>
public sealed class AdProviderImpressionData
{
    public string ad_platform { get; init; } = "";
    public string adUnit { get; init; } = "";
    public string adFormat { get; init; } = "";
    public string country { get; init; } = "";
    public string placement { get; init; } = "";
    public string adNetwork { get; init; } = "";
    public string instanceId { get; init; } = "";
    public double? revenue { get; init; }
    public string precision { get; init; } = "";
    public string allData { get; init; } = "";
}
