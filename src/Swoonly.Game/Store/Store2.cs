namespace Swoonly.Game;

/// <summary>The store: what stands on its shelves, what it costs, and what the player gets for it. One file per subject.</summary>
public sealed partial class Store2 : Component
{
    const string Special = "Content/Special Content/";
    const string Currency = "Content/Currency Content/";
    const string Bundles = "Content/Bundles Content/";

    SceneObject? boostsTab;
    SceneObject? timeBlocksTab;
    SceneObject? diamondsTab;
    SceneObject? skipResetTab;
    SceneObject? timeSkipsTab;
    SceneObject? bundlesTab;
    SceneObject? pesCurrencyTab;
    SceneObject? pesSpecialsTab;
    SceneObject? lteBundles;
    SceneObject? phoneFlingsBundles;
    SceneObject? valueBundles;

    /// <summary>The shelves were filled.</summary>
    public event Action OnUiUpdated { add => ListenerList.Add(ref uiUpdated, value); remove => ListenerList.Remove(ref uiUpdated, value); }
    Action? uiUpdated;

    public Color BoostColor { get; set; }
    public Color TimeColor { get; set; }

    /// <summary>A sale's items are known and its end is shown.</summary>
    public static bool IsSaleActive => !string.IsNullOrEmpty(KorvaneInventory.Catalog) && SaleTag is { Active: true };

    protected override void OnEnabled()
    {
        FindTabs();
        Object.Get<StoreUI>()?.RefreshCategoryAndTab();
        OfferWallManager.LookAgain();
        DisableBundles();
        UpdateDiamonds();
        UpdateSpeedBoosts();
        CheckPESPacks();
        AdManager.RemoveAdsExpiration.Follow(OnRemoveAdsTimeChanged);
    }

    protected override void OnStart()
    {
        smallBio = GameState.FindChild<SmallBio>("Popups/Store Small Bio");
        revuviBio = GameState.FindChild<SmallBio>("Popups/Revuvi Bio");
        UpdateUI();
    }

    protected override void OnFrame()
    {
        if (disabledTime <= 0) return;
        disabledTime -= Time.Delta;
        if (disabledTime <= 0) EndPause();
    }

    protected override void OnDisabled()
    {
        AnalyticsManager.ClearViewId();
        AdManager.RemoveAdsExpiration.RemoveLateListener(OnRemoveAdsTimeChanged);
    }

    /// <summary>Fills all shelves from the catalog. Nothing before the store was opened once.</summary>
    public void UpdateUI()
    {
        if (boostsTab == null) return;
        isPriceDataOk = true;
        BuildSpeedBoosts();
        BuildTimeSkips();
        BuildTimeBlocks();
        BuildSkipReset();
        FindPacks();
        FindBundles();
        HandleMonsterInfoButtons();
        UpdatePESUI();
        BuildSeasonForSale();
        if (DiamondItems is { Length: > 0 })
        {
            BuildPacks();
            BuildBundles();
        }
        FollowBoost();
        UpdateSpeedBoosts();
        diamondsTab?.Parent?.Find<Button>("Offer Wall Layout/Offer Wall/Button").Rebind(static () =>
        {
            if (!PrivacySettings.AdsDisabled) OfferWallManager.ShowOfferwall();
        });
        foreach (var item in Object.AllBelow<StoreItem>()) item.Listen();
        ListenerList.Living(ref uiUpdated)?.Invoke();
    }

    void FindTabs()
    {
        if (boostsTab != null) return;
        boostsTab = Object.Find(Special + "Speed Boosts");
        timeBlocksTab = Object.Find(Special + "Time Blocks");
        skipResetTab = Object.Find(Special + "Skip Reset");
        timeSkipsTab = Object.Find(Special + "Time Skips");
        pesSpecialsTab = Object.Find(Special + "PES Special");
        diamondsTab = Object.Find(Currency + "Diamonds/Content/Diamonds Tab");
        pesCurrencyTab = Object.Find(Currency + "Event Currency/Content/Currency Tab");
        bundlesTab = Object.Find(Bundles + "Regular Bundles Scroll View");
        lteBundles = Object.Find(Bundles + "LTE Scroll View");
        phoneFlingsBundles = Object.Find(Bundles + "Phone Flings Scroll View");
        valueBundles = Object.Find(Bundles + "Value Bundles Scroll View");
    }
}
