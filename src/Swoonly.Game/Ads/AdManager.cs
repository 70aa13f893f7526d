namespace Swoonly.Game;

/// <summary>Rewarded ads: shows one for a purpose and grants what that purpose promises. One file per subject.</summary>
public sealed partial class AdManager : Component
{
    /// <summary>What an ad is watched for. The names are also reported.</summary>
    public enum AdType
    {
        Skip30Minutes, Add2xBoost, DoubleOfflineProgress, PhoneFlingsSkip,

        /// <summary>Raises cash.</summary>
        TotalMoneyIncrease,

        /// <summary>For whoever is too rich for that: only the diamond counts.</summary>
        TotalMoneyIncreaseDiamondOnly,

        /// <summary>The state of a panel whose ads are switched off.</summary>
        AdsDisabled,

        SkipLTE1, SkipLTE2, SurpriseOfferMoney, SurpriseOfferTime, SurpriseOfferJob,
    }

    const double HighestCash = 1e24;

    static AdType lastAdType;

    /// <summary>Survives scene changes.</summary>
    public static AdManager Instance => Scenes.Lasting<AdManager>("AdManager");

    /// <summary>There is a manager: who shows ads may ask it.</summary>
    public static ReactiveProperty<bool> OnInitialized { get; } = new();

    /// <summary>An ad is ready, or none is needed.</summary>
    public static ReactiveProperty<bool> AdAvailable { get; } = new();

    public static bool Initialized { get; private set; }

    /// <summary>Whether watching an ad still raises the player's money.</summary>
    public static bool CanIncreaseMoney => PlayerResources.Cash <= HighestCash;

    /// <summary>What the player's money offers when it is tapped.</summary>
    internal static AdType MoneyOffer => CanIncreaseMoney ? AdType.TotalMoneyIncrease : AdType.TotalMoneyIncreaseDiamondOnly;

    static AdsConfig Config => KorvaneIntegration.AdsConfig;
    static GameState? State => GameState.currentState;

    /// <summary>Offers the ads.</summary>
    internal static Adwatch? Panel => State?.Object.Find<Adwatch>("Popups/Adwatch");

    internal static void StartRun()
    {
        Network = null;
        adProvider = null;
        lastAdType = default;
        Initialized = false;
        foreach (var flag in new[] { OnInitialized, AdAvailable })
        {
            flag.RemoveAllListeners();
            flag.Force(false);
        }
        StartDiamonds();
        StartRemoval();
        StartOffers();
    }

    public static void Init()
    {
        LoadDiamonds();
        if (Initialized) return;
        _ = Instance;
        Initialized = true;
        OnInitialized.Value = true;
        ReInitializeAds();
    }

    /// <summary>Plays an ad; its reward follows when it was watched. While ads are removed, the reward comes at once.</summary>
    public static void ShowAd(AdType type)
    {
        if (!Initialized)
        {
            Log.Error("[AdManager] ShowAd called before initialization");
            return;
        }
        lastAdType = type;
        if (type == AdType.PhoneFlingsSkip) GameState.GetCellphone()?.CacheCurrentGirl();
        IsAdRemovalActive(isRemoved =>
        {
            IsWatched = !isRemoved;
            if (isRemoved) OnAdFinished(type);
            else adProvider?.ShowRewardedVideo(PlacementOf(type));
        });
        AdjustEventManager.Instance.QueueEvent("ad_start", null, new() { ["ad_type"] = "rewarded", ["context_of_offer"] = ContextFromAdType(type) });
    }

    /// <summary>The buttons of the main screen that offer an ad.</summary>
    public static void SetAdButtons(bool enabled)
    {
        if (GameState.GetGirlScreen()?.Object is { } girls)
        {
            girls.Show("HUD Container/Speed Boost Ad Button", enabled);
            girls.Show("HUD Container/Skip Time Ad Button", enabled);
            girls.Write("HUD Container/Skip Time Ad Button/Text", static () => Translations.Format("the_rest_skiptimeadbutton_text_2", "Skip\n{0}m", Config.SkipAmountInMin));
        }
        State?.Object.Show("Top UI/Total Income Increase Ad", enabled && !Universe.PES);
    }

    protected override void OnCreated()
    {
        PrivacySettings.LoadState();
        OnInitialized.Value = true;
    }

    protected override void OnPause(bool paused)
    {
        if (adProvider is { IsInitialized: true } provider) provider.OnApplicationPause(paused);
    }
}
