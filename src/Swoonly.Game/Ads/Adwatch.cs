namespace Swoonly.Game;

using static AdManager;

/// <summary>Offers an ad: what it brings, when it can be watched, and how far the next free diamond is.</summary>
public sealed partial class Adwatch : Component
{
    const string Dialog = "VerticalLayoutContainer/Dialog/";
    const string Full = "Speed Boost Panel/Reward/Speed Boost Stuck";

    /// <summary>One panel of the dialog for each purpose; some share one.</summary>
    static readonly Dictionary<AdType, string> panels = new()
    {
        [AdType.Skip30Minutes] = "Time Skip Panel",
        [AdType.Add2xBoost] = "Speed Boost Panel",
        [AdType.PhoneFlingsSkip] = "Phone Flings Skip Panel",
        [AdType.TotalMoneyIncrease] = "Money Increase Panel",
        [AdType.TotalMoneyIncreaseDiamondOnly] = "Money Increase Panel",
        [AdType.AdsDisabled] = "Ads Disabled Panel",
        [AdType.SkipLTE1] = "Skip LTE Panel",
        [AdType.SkipLTE2] = "Skip LTE Panel",
        [AdType.SurpriseOfferMoney] = "Surpise Offer Money Panel",
        [AdType.SurpriseOfferTime] = "Surprise Offer Time Skip Panel",
        [AdType.SurpriseOfferJob] = "Surprise Offer Time Skip Panel",
    };

    AdType adType;

    /// <summary>One press is one ad.</summary>
    bool isStarting;
    string panelName = "";
    Text? barText;
    Image? barFill;
    float verticalLayoutOriginalHeight;

    static AdsConfig Config => KorvaneIntegration.AdsConfig;
    static GameState? State => GameState.currentState;

    Button? WatchButton => Object.Find<Button>(Dialog + "Footer/Watch Button/Button");

    public void Close() => Object.Active = false;

    public void OpenPrivacyMenu()
    {
        Close();
        State?.Object.Find<PrivacySettings>("Popups/Privacy Popup")?.OpenPrivacyMenu();
    }

    /// <summary>Shows the panel of that purpose.</summary>
    public void Init(AdType type)
    {
        adType = PrivacySettings.AdsDisabled ? AdType.AdsDisabled : type;
        isStarting = false;
        panelName = panels.GetValueOrDefault(type, "");
        barText = Part<Text>("Reward/Bar Parent/Bar/Text");
        barFill = type == AdType.Add2xBoost ? Part<Image>("Reward/Bar Parent/Bar/Fill") : null;
        ShowFull(false);
        Show("Footer/Open Privacy Menu Button", PrivacySettings.AdsDisabled);
        CheckUpdateAdState();
        ShowState();
        ShowDiamonds(!IsSurprise(type));
        var shown = panels.GetValueOrDefault(adType);
        foreach (var panel in panels.Values.Distinct()) Show(panel, panel == shown);
        ShowRemoval(RemoveAdsExpiration.Value);
        Object.Active = true;
    }

    /// <returns>Whether the ad can be watched now; its button follows.</returns>
    public bool CheckUpdateAdState()
    {
        var canWatch = !isStarting && IsReady() && BringsSomething(adType) && AdAvailable.Value;
        WatchButton?.Interactable = canWatch;
        return canWatch;
    }

    /// <summary>No more boost fits.</summary>
    public void MaxBoost()
    {
        var (hours, minutes) = (Config.BoostMaxInMinutes / 60, Config.BoostMaxInMinutes % 60);
        ShowFull(true);
        Object.Write($"{Dialog}{Full}/Bar/Text", (hours, minutes) switch
        {
            (_, 0) => Translations.Format("the_rest_adwatch_time_3", "Max {0} Hours", hours),
            (0, _) => Translations.Format("the_rest_adwatch_time_4", "Max {0} Minutes", minutes),
            _ => Translations.Format("the_rest_adwatch_time_2", "Max {0} Hours {1} Minutes", hours, minutes),
        });
    }

    void ShowFull(bool isFull)
    {
        Show(Full, isFull);
        Show("Footer/Stuck Watch Button", isFull);
        Show("Footer/Watch Button", !isFull && !PrivacySettings.AdsDisabled);
    }

    protected override void OnStart()
    {
        WatchButton?.Clicked.Add(Watch);
        Object.Find<Button>(Dialog + "Diamonds/Collect")?.Clicked.Add(() =>
        {
            CollectDiamond();
            Object.Find<Particles>("Diamond System")?.Play();
        });
    }

    protected override void OnEnabled()
    {
        Diamonds.Follow(OnDiamonds);
        RemoveAdsExpiration.AddLateListener(ShowRemoval);
    }

    protected override void OnDisabled()
    {
        Diamonds.RemoveLateListener(OnDiamonds);
        RemoveAdsExpiration.RemoveLateListener(ShowRemoval);
    }

    protected override void OnFrame()
    {
        ShowState();
        // Somebody may wait here until he can watch again.
        CheckUpdateAdState();
        if (adType == AdType.Add2xBoost && IsReady() && Object.Find(Dialog + Full) is { Active: true }) ShowFull(false);
        Utilities.CheckCachedServerTime();
    }

    /// <summary>Who has turned the clock must not watch ahead of time.</summary>
    void Watch()
    {
        isStarting = true;
        CheckUpdateAdState();
        Utilities.CheckCachedServerTime(_ => DoWatchAd(), this);
    }

    void DoWatchAd()
    {
        isStarting = false;
        if (CheckUpdateAdState()) ShowAd(adType);
    }

    bool IsReady() => adType switch
    {
        AdType.Skip30Minutes => IsOver(State?.TimeSkip2EndTime),
        AdType.Add2xBoost => State is { } state && Utilities.ServerTimeWithOffset.AddMinutes(Config.BoostMaxInMinutes) - state.Boost2EndTime > TimeSpan.FromMinutes(Config.BoostPartialDelayInMin),
        AdType.PhoneFlingsSkip => GameState.GetCellphone()?.AdsAvailable() > 0,
        AdType.TotalMoneyIncrease or AdType.TotalMoneyIncreaseDiamondOnly => IsOver(State?.IncreaseIncome2EndTime),
        AdType.SkipLTE1 or AdType.SkipLTE2 => true,
        _ => IsSurprise(adType),
    };

    void OnDiamonds(int count)
    {
        var needed = Config.AdsRequiredForDiamond;
        Object.Find<Image>(Dialog + "Diamonds/Bar/Fill")?.Fill = (float)count / needed;
        Object.Write(Dialog + "Diamonds/Bar/Text", $"{count} / {needed}");
        Show("Diamonds/Collect", count >= needed);
        Show("Diamonds/Collect Inactive", count < needed);
    }

    /// <summary>Without the way to the next diamond the sheet is shorter.</summary>
    void ShowDiamonds(bool leadsToDiamond)
    {
        if (Object.Find("VerticalLayoutContainer") is not { } sheet || Object.Find(Dialog + "Diamonds") is not { } diamonds) return;
        if (verticalLayoutOriginalHeight == 0) verticalLayoutOriginalHeight = sheet.Height;
        diamonds.Active = leadsToDiamond && !Universe.PES && Config.AwardDiamonds;
        sheet.Height = diamonds.Active ? verticalLayoutOriginalHeight : verticalLayoutOriginalHeight - diamonds.Height;
    }

    void ShowRemoval(DateTime _) => IsAdRemovalActive(isActive =>
    {
        if (!Exists) return;
        Object.Find("VerticalLayoutContainer/RemoveAdsIsland")?.Active = !isActive && RemoveAdsOffer.IsWorthwhile;
        Show("Footer/RemoveAdLabel", isActive);
    });

    T? Part<T>(string path) where T : class => Object.Find<T>($"{Dialog}{panelName}/{path}");

    void Show(string part, bool isShown) => Object.Show(Dialog + part, isShown);

    static bool IsOver(DateTime? end) => end is { } date && RemainingTime(date) <= TimeSpan.Zero;
    static TimeSpan RemainingTime(DateTime endDate) => endDate - Utilities.ServerTimeWithOffset;
}
