namespace Swoonly.Game;

/// <summary>One category of the store with its pages. The four tab buttons are shared by all.</summary>
public sealed class StoreUICategoryData
{
    const int TAB_INDEX_DIAMONDS = 0;
    const int TAB_INDEX_SEASON = 1;
    const string SeasonCurrency = "PES Currency";

    static readonly Color CategorySelectedColor = new(1, 0.6666667f, 0.9137256f);

    static readonly Dictionary<string, string> LabelKeys = new()
    {
        ["Diamonds"] = "text_diamonds",
        ["Starter Pack"] = "text_starterpack",
        ["Regular Bundles"] = "the_rest_tab3_text",
        ["Value Bundles"] = "the_rest_tab2_text",
        ["Limited Offers"] = "the_rest_tab0_text",
        ["Phone Flings"] = "text_phone_flings",
        ["Event Special"] = "the_rest_pes_ui_25",
        ["Speed Boosts"] = "everything_else_36_0",
        ["Time Skips"] = "everything_else_37_0",
        ["Skip Reset"] = "everything_else_34_0",
        ["Time Blocks"] = "everything_else_121_2",
    };

    /// <summary>What a season keeps for itself: key and English name.</summary>
    static readonly Dictionary<string, (string Key, string English)> StaysInSeason = new()
    {
        ["Time Blocks"] = ("everything_else_121_2", "Time Blocks"),
        ["Speed Boosts"] = ("everything_else_36_0", "Speed Boosts"),
        ["Time Skips"] = ("everything_else_37_0", "Time Skips"),
        ["Starter Pack"] = ("everything_else_121_1", "Bundles"),
    };

    /// <summary>Opened in this frame, and not reported yet.</summary>
    static StoreUICategoryData? s_opened;

    readonly SceneObject[] _tabsTransforms;
    readonly SceneObject?[] _panelsTransforms;
    readonly Sprite? _tabSelectedSprite;
    readonly Sprite? _tabDeselectedSprite;
    readonly Text? _pesDisclaimerText;
    int _lastTabIndex;
    bool _isStoreUiInitialized;

    public StoreUICategoryData(
        SceneObject root, SceneObject[] tabsTransforms, StoreUI.StoreCategories category, SpriteLabel[] tabsData, Sprite? selectedTab, Sprite? deselectedTab, Text? pesDisclaimerText, Action<StoreUICategoryData>? onClick)
    {
        Category = category;
        CategoryButtonGO = root.Find($"Top/Parent/Nav Bar/Parent/{category} Button")!;
        ContentPanel = root.Find($"Content/{category} Content")!;
        TabsData = tabsData;
        _tabsTransforms = tabsTransforms;
        _panelsTransforms = [.. tabsData.Select(page => ContentPanel.Find(page.TabPanelName))];
        _tabSelectedSprite = selectedTab;
        _tabDeselectedSprite = deselectedTab;
        _pesDisclaimerText = pesDisclaimerText;
        if (onClick != null) CategoryButtonGO.Get<Button>()?.Clicked.Add(() => onClick(this));
    }

    public StoreUI.StoreCategories Category { get; }
    public SceneObject CategoryButtonGO { get; }
    public SceneObject ContentPanel { get; }
    public SpriteLabel[] TabsData { get; }
    public int TabIndex => _lastTabIndex;

    internal static void StartRun() => s_opened = null;

    public void SetActiveCategory(bool active)
    {
        CategoryButtonGO.Get<Image>()?.Tint = active ? CategorySelectedColor : Color.White;
        ContentPanel.Active = active;
        if (active) InitTabs();
    }

    public void InitTabs()
    {
        // A single page needs no choice.
        if (_tabsTransforms is [{ Parent.Parent: { } bar }, ..]) bar.Active = TabsData.Length > 1;
        for (var i = 0; i < _tabsTransforms.Length; i++)
        {
            var tab = _tabsTransforms[i];
            tab.Active = i < TabsData.Length;
            if (i >= TabsData.Length) continue;
            var index = i;
            tab.Find<Image>("Icon")?.Sprite = TabsData[i].Sprite;
            tab.Write("Text", () => LabelOf(TabsData[index].Name));
            tab.Get<Button>().Rebind(() => SetTab(index));
        }
        SetTab(_lastTabIndex);
    }

    public void SetTab(int index)
    {
        if (index < 0 || index >= TabsData.Length) return;
        for (var i = 0; i < _tabsTransforms.Length; i++)
            _tabsTransforms[i].Get<Image>()?.Sprite = i == index ? _tabSelectedSprite : _tabDeselectedSprite;
        for (var i = 0; i < _panelsTransforms.Length; i++)
            _panelsTransforms[i]?.Active = i == index;
        _panelsTransforms[index]?.GetBelow<ScrollView>()?.Scrolled = new(0, 1);
        _lastTabIndex = index;
        HandleOffline();
        HandleDiamondsPage();
        _pesDisclaimerText.Write(() => GetPESDisclaimer(TabsData[index].Name));
        ReportPage();
    }

    public string GetPageId() => $"{Category}{_lastTabIndex:D}";

    public void SetIsStoreUiInitialized(bool isInitialized) => _isStoreUiInitialized = isInitialized;

    /// <summary>Empty shelves say why.</summary>
    public void HandleOffline()
    {
        if (!ContentPanel.Active) return;
        var hasCatalog = Store2.DiamondItems != null;
        var isEmpty = (!hasCatalog && Category == StoreUI.StoreCategories.Bundles) || (Category == StoreUI.StoreCategories.Special && GameState.GetStore() is { IsPriceDataOk: false });
        ContentPanel.Parent!.Show("No Connection", isEmpty);
        if (Category != StoreUI.StoreCategories.Currency)
        {
            _panelsTransforms[_lastTabIndex]?.Active = !isEmpty;
            return;
        }
        ShowPacks(TAB_INDEX_DIAMONDS, "Diamonds Tab", hasCatalog);
        ShowPacks(TAB_INDEX_SEASON, "Currency Tab", Store2.PesCurrencyItems is { Length: > 0 });
    }

    void ShowPacks(int tab, string packs, bool areKnown)
    {
        if (_panelsTransforms.ElementAtOrDefault(tab) is not { } page) return;
        page.Show("No Connection", !areKnown && _lastTabIndex == tab);
        page.Show("Content/" + packs, areKnown && _lastTabIndex == tab);
    }

    /// <summary>Offers of others stand below the packs while there are any.</summary>
    public void HandleDiamondsPage()
    {
        if (Category == StoreUI.StoreCategories.Currency && ContentPanel.Find("Diamonds/Content/Offer Wall Layout") is { } offers)
            offers.Active = !PrivacySettings.AdsDisabled && OfferWallManager.TapjoyOfferAvailable.Value;
    }

    /// <summary>What a season shares with the main game, and what it doesn't.</summary>
    public static string GetPESDisclaimer(string name)
    {
        const string pattern = "{0} cannot be transferred to your Main Game.";
        // A season may call the page otherwise than its money.
        if (IsSeasonCurrency(name) || name == PesManager.ActivePES?.StoreTabLabel)
            return Translations.Format("the_rest_pes_ui_28", pattern, Utilities.CurrencyName(Utilities.CurrencyType.EventCurrency));
        return StaysInSeason.TryGetValue(name, out var kept)
            ? Translations.Format("the_rest_pes_ui_28", pattern, Translations.GetTranslation(kept.Key, kept.English))
            : Translations.GetTranslation("text_pes_disclaimer_diamonds", "Diamonds are shared between the Main Game and Parallel Event.");
    }

    static string LabelOf(string name)
    {
        // French money is written small, but not on its own tab.
        if (IsSeasonCurrency(name)) return Utilities.CurrencyName(Utilities.CurrencyType.EventCurrency).ToTitleCase()!;
        return LabelKeys.TryGetValue(name, out var key) ? Translations.GetTranslation(key, name) : name;
    }

    static bool IsSeasonCurrency(string name) =>
        name == SeasonCurrency || (PesManager.ActivePES is { CurrencyNamePlural.Length: > 0 } season && name == season.CurrencyNamePlural);

    /// <summary>Opening a category also opens a page, and a store that opens shows its old one first. Only the last page of a frame is seen.</summary>
    void ReportPage()
    {
        if (!_isStoreUiInitialized) return;
        if (s_opened == null) App.Post(ReportOpened);
        s_opened = this;
    }

    static void ReportOpened()
    {
        if (s_opened is not { } seen) return;
        s_opened = null;
        AnalyticsManager.UpdateViewId();
        StoreItem.OnStoreItemsChanged(seen.GetPageId());
    }
}
