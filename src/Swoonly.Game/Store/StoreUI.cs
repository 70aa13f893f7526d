namespace Swoonly.Game;

/// <summary>Leads through the store: three categories with up to four pages each.</summary>
public sealed class StoreUI : Component
{
    public enum StoreCategories { Currency, Bundles, Special }

    const int SeasonSpecials = 4;

    /// <summary>With the gap below them. The main game's only currency has none.</summary>
    const float TabsHeight = 100;

    static readonly int[] MainPages = [0, 1, 2, 3];

    StoreUICategoryData[] _categoriesData = [];
    StoreUICategoryData? _currentCategory;
    SceneObject[] _tabsTransforms = [];
    bool _hasInit;
    bool wasReported;

    public StoreCategories _defaultCategory { get; set; }
    public Sprite? TabSelectedSprite { get; set; }
    public Sprite? TabDeselectedSprite { get; set; }

    // The pages of each category. The last special one takes the second one's place in a season.
    public SpriteLabel[] CurrencyTabSprites { get; set; } = [];
    public SpriteLabel[] BundleTabSprites { get; set; } = [];
    public SpriteLabel[] SpecialTabSprites { get; set; } = [];

    public SceneObject? NeedHelpButton { get; set; }
    public SceneObject? PesDisclaimerContainer { get; set; }
    public Text? PesDisclaimerText { get; set; }
    public Sprite? BackgroundSprite { get; set; }
    public Sprite? PesAltBackground { get; set; }
    public Image? BackgroundImage { get; set; }

    public StoreCategories CurrentCategory => _currentCategory?.Category ?? _defaultCategory;
    public int CurrentTabIndex => _currentCategory?.TabIndex ?? 0;
    public bool IsDiamondsTab => CurrentCategory == StoreCategories.Currency && CurrentTabIndex == 0;
    internal bool IsSaleInSight => Object.IsShown && IsDiamondsTab;

    // Before the shelves are filled for the first time: that is what it waits for.
    protected override void OnCreated() => Init();

    /// <summary>Once; the store may be asked for a page before it was ever shown.</summary>
    public void Init()
    {
        if (_hasInit) return;
        _hasInit = true;
        NeedHelpButton?.Active = !Universe.PES;
        PesDisclaimerContainer?.Active = Universe.PES;
        BackgroundImage?.Sprite = Universe.PES ? PesAltBackground : BackgroundSprite;
        _tabsTransforms = [.. MainPages.Select(i => Object.Find($"Top/Parent/Tabs/Parent/Tab {i}")).OfType<SceneObject>()];
        if (!Universe.PES) CurrencyTabSprites = CurrencyTabSprites[..Math.Min(1, CurrencyTabSprites.Length)];
        SpriteLabel[] specials = [.. MainPages.Select(i => SpecialTabSprites[i == 1 && Universe.PES ? SeasonSpecials : i])];
        _categoriesData =
        [
            Category(StoreCategories.Currency, CurrencyTabSprites),
            Category(StoreCategories.Bundles, BundleTabSprites),
            Category(StoreCategories.Special, specials),
        ];
        if (Universe.PES) MakeRoomForSeason();
        ClickCategory(_categoriesData[(int)_defaultCategory]);
        if (Universe.PES) _currentCategory!.SetTab(1);
        if (GameState.GetStore() is { } store) store.OnUiUpdated += OnStoreUiUpdated;
        else Log.Error("[StoreUI] Missing Store!");
    }

    public void SetCategoryAndTab(StoreCategories category, int tabIndex)
    {
        Init();
        var wanted = _categoriesData[(int)category];
        ClickCategory(wanted);
        wanted.SetTab(tabIndex);
    }

    /// <summary>Shows again what was open last.</summary>
    public void RefreshCategoryAndTab()
    {
        if (_hasInit) SetCategoryAndTab(CurrentCategory, CurrentTabIndex);
    }

    public void ClickCategory(StoreUICategoryData category)
    {
        _currentCategory = category;
        foreach (var each in _categoriesData) each.SetActiveCategory(each == category);
        if (IsSaleInSight) Store2.FollowSale();
    }

    /// <summary>The offers of others come and go while the store is open.</summary>
    public void ShowOffers() => Array.ForEach(_categoriesData, static c => c.HandleDiamondsPage());

    /// <summary>Names the page with the season's money.</summary>
    public void SetPesCurrency(Sprite? sprite)
    {
        if (CurrencyTabSprites is not [_, { TabPanelName: "Event Currency" } page, ..])
            throw new InvalidOperationException("Expected CurrencyTabSprites[1] to be the PES currency.");
        var season = PesManager.ActivePES;
        page.Name = season?.StoreTabLabel ?? "";
        page.Sprite = sprite;
        page.PesDisclaimer = $"{season?.CurrencyNamePlural} cannot be transferred to your Main Game.";
    }

    /// <summary>A catalog that arrives late ends the notice that there is no connection. Reports begin with the first one.</summary>
    public void OnStoreUiUpdated()
    {
        _currentCategory?.HandleOffline();
        if (wasReported) return;
        foreach (var category in _categoriesData) category.SetIsStoreUiInitialized(true);
        wasReported = true;
        AnalyticsManager.UpdateViewId();
        StoreItem.OnStoreItemsChanged(_currentCategory?.GetPageId() ?? "");
    }

    /// <summary>A season sells no bundles, but two kinds of money, and has a note at the bottom.</summary>
    void MakeRoomForSeason()
    {
        foreach (var path in new[] { "Top/Parent/Nav Bar/Parent/Bundles Button", "Content/Currency Content/Banner Mask" })
            Object.Show(path, false);
        if (Object.Find("Content") is { } pages && PesDisclaimerContainer != null) pages.OffsetMin += new Vector2(0, PesDisclaimerContainer.Height);
        Object.Find("Content/Currency Content")?.OffsetMax -= new Vector2(0, TabsHeight);
    }

    StoreUICategoryData Category(StoreCategories category, SpriteLabel[] pages) =>
        new(Object, _tabsTransforms, category, pages, TabSelectedSprite, TabDeselectedSprite, PesDisclaimerText, ClickCategory);
}
