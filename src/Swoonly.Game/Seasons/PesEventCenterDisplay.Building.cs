namespace Swoonly.Game;

/// <summary>Which tabs there are.</summary>
public sealed partial class PesEventCenterDisplay
{
    int _initializeDisplayId;

    /// <summary>Builds everything anew as soon as the server has said what time it is.</summary>
    public void Initialize(IReadOnlyList<PesManager> pesEvents)
    {
        var id = ++_initializeDisplayId;
        var open = CurrentTab;
        Clear();
        Utilities.CheckCachedServerTime(isKnown =>
        {
            // Of several quick calls only the last one counts.
            if (!isKnown || !Object.Exists || id != _initializeDisplayId) return;
            SetupPanelsAndTabs(pesEvents);
            if (tabs.Exists(t => t.Id == open)) ShowTabByName(open);
            else SelectFirstInteractableTab();
        }, GameState.currentState);
    }

    void Clear()
    {
        foreach (var tab in tabs)
        {
            tab.Button.Object.Destroy();
            tab.Page.Destroy();
            tab.Dot.Object.Destroy();
        }
        tabs.Clear();
        _tabNotifications.Clear();
        _currentTabIndex = -1;
    }

    void SetupPanelsAndTabs(IReadOnlyList<PesManager> pesEvents)
    {
        var isForSale = GameState.IsBoughtSeasonOffered;
        foreach (var season in InOrder(pesEvents, isForSale)) AddSeason(season);
        if (isForSale) AddBoughtSeason(pesEvents.FirstOrDefault(static s => s.Id == GameState.BoughtSeasonId));
        if (PesEventCenterManager.Current is not { TicketBoothDisabled: true }) AddBooth();
        if (PesEventCenterManager.Current is { TicketShopActive: true }) Add(TicketShop, "store", "ticket-shop-page", static () => Translations.GetTranslation("the_rest_ticketbooth_3", "Ticket Shop"));
        foreach (var part in new[] { _pageIndicatorParent, _navigationParent })
            part?.Active = tabs.Count > 1;
    }

    /// <summary>Those that can be played come first, and of these the one that ends soonest after its start.</summary>
    static IEnumerable<PesManager> InOrder(IReadOnlyList<PesManager> pesEvents, bool isForSale)
    {
        if (Universe.PES) return pesEvents.Where(static s => s.Id == PesManager.ActivePES?.Id);
        var now = Utilities.ServerTimeWithOffset;
        return pesEvents.Where(s => !isForSale || s.Id != GameState.BoughtSeasonId).OrderBy(s => !s.IsLive(now)).ThenBy(static s => s.EndTime - s.StartTime);
    }

    void AddSeason(PesManager season) => Add(season.Id ?? "", "season", "season-preview", season.GetLocalizedPesName).Get<PesPreviewPopup>()?.CreatePopup(season, shouldShow: false);

    /// <summary>The season that players buy and begin when they like.</summary>
    void AddBoughtSeason(PesManager? season)
    {
        if (season != null && !KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.pes27_storebundle))
        {
            AddSeason(season);
            return;
        }
        Add(GameState.BoughtSeasonId, "season", "bought-season-page", static () => Translations.GetTranslation("scene_bought_season", "Fuzzy Event")).GetBelow<PesStoreBundleUi>()?.Init(Store2.PesStoreBundleItem!);
    }

    void AddBooth()
    {
        Add(TicketBooth, "ticket", "ticket-booth-page", static () => Store2.IsTicketBoothReady
            ? Translations.GetTranslation("the_rest_ticketbooth_2", "Ticket Booth")
            : Translations.GetTranslation("the_rest_ticketbooth_1", "Ticket Booth (Loading)"));
        var booth = tabs[^1];
        booth.Button.Interactable = Store2.IsTicketBoothReady;
        booth.Dot.IndicatorButton?.Interactable = Store2.IsTicketBoothReady;
    }

    /// <returns>The page, still hidden.</returns>
    SceneObject Add(string id, string icon, string pageTemplate, Func<string> name)
    {
        var index = tabs.Count;
        var button = Scenes.Template("event-tab")!.CopyTo(_tabParent, id);
        button.Active = true;
        button.Find<Image>("Icon")?.Sprite = Assets.Find<Sprite>(icon);
        button.Write("Text", name);
        var page = Scenes.Template(pageTemplate)!.CopyTo(_contentPanelParent, id);
        page.Active = false;
        var dot = Scenes.Template("page-dot")!.CopyTo(_pageIndicatorParent, id).Get<PageIndicator>()!;
        button.Get<Button>().Rebind(() => SelectTab(index));
        dot.IndicatorButton.Rebind(() => SelectTab(index));
        tabs.Add(new(id, button.Get<Button>()!, page, dot));
        RegisterTabNotification(id, button);
        return page;
    }
}
