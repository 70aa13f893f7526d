namespace Swoonly.Game;

/// <summary>Where the ads come from, and what they earn.</summary>
public sealed partial class AdManager
{
    const float LongestWait = 5;

    static IAdProvider? adProvider;

    /// <summary>Null: this computer shows no ads.</summary>
    public static IAdNetwork? Network { get; set; }

    /// <summary>Also when the player has switched ads on or off: whoever refuses them sees none from then on.</summary>
    public static void ReInitializeAds()
    {
        adProvider = null;
        Network?.Listener = null;
        AdAvailable.Value = false;
        if (Network == null || Config.AdsDisabled || PrivacySettings.AdsDisabled) return;
        adProvider = new AppLovinAdProviderMultiAdBasic(Network)
        {
            onRewardedVideoAvailabilityChangedEvent = OnAvailabilityChanged,
            onRewardedVideoAdRewardedEvent = static _ => OnAdFinished(lastAdType),
            onImpressionDataReadyEvent = OnImpressionData,
        };
        adProvider.Initialize(Config);
    }

    /// <summary>Ends when ads can be shown, or are not wanted, or do not come.</summary>
    public static IEnumerator WaitForAdsOrTimeout()
    {
        for (var waited = 0f; adProvider is { IsInitialized: false } && waited < LongestWait; waited += Time.Delta) yield return null;
    }

    static void OnAvailabilityChanged(bool isAvailable)
    {
        Log.Info($"[AdManager]: RewardedVideoAvailabilityChangedEvent reports {isAvailable}");
        AdAvailable.Value = isAvailable;
        Panel?.CheckUpdateAdState();
    }

    static void OnImpressionData(AdProviderImpressionData data)
    {
        if (PrivacySettings.AnalyticsDisabled) return;
        var report = Filled(("adUnit", data.adUnit), ("country", data.country), ("placement", data.placement), ("adNetwork", data.adNetwork), ("instanceId", data.instanceId), ("revenue", Number(data.revenue)), ("precision", data.precision));
        Log.Info($"[AdManager] OnImpressionData {data.allData}");
        FacebookEventManager.Instance.QueueEvent("ad_revenue", null, report);
        AdjustEventManager.Instance.QueueEvent("ad_revenue", null, report);
        if (data.revenue is { } revenue) FacebookEventManager.Instance.QueueEvent("AdImpression", (float)revenue, new() { ["fb_currency"] = "USD" });
        if (!FirebaseClient.Ready) return;
        var impression = Filled(("ad_platform", data.ad_platform), ("ad_source", data.adNetwork), ("ad_unit_name", data.adUnit), ("ad_format", data.adFormat), ("instance_name", data.instanceId), ("currency", "USD"));
        impression["value"] = data.revenue ?? 0;
        FirebaseClient.Platform?.Report("ad_impression", impression);

        static Dictionary<string, object> Filled(params ReadOnlySpan<(string Name, string Value)> entries)
        {
            var filled = new Dictionary<string, object>();
            foreach (var (name, value) in entries)
                if (value.Length > 0) filled[name] = value;
            return filled;
        }

        static string Number(double? value) => value?.ToString(CultureInfo.InvariantCulture) ?? "";
    }
}
