namespace Swoonly.Game;

/// <summary>The event center's panel: a tab, a page and a dot for each season, for the ticket booth and for the ticket shop.</summary>
public sealed partial class PesEventCenterDisplay : Component
{
    public const string TicketBooth = "TicketBooth";
    public const string TicketShop = "TicketShop";

    readonly List<Tab> tabs = [];
    int _currentTabIndex = -1;

    public SceneObject? _tabParent { get; set; }
    public SceneObject? _contentPanelParent { get; set; }
    public SceneObject? _pageIndicatorParent { get; set; }
    public SceneObject? _navigationParent { get; set; }
    public Button? _nextButton { get; set; }
    public Button? _previousButton { get; set; }
    public Sprite? _selectedTabSprite { get; set; }
    public Sprite? _unselectedTabSprite { get; set; }

    public bool HasTabs => tabs.Count > 0;
    public string CurrentTab => tabs.ElementAtOrDefault(_currentTabIndex)?.Id ?? "";

    public void ShowEventCenter(bool show)
    {
        if (tabs.Count == 0) return;
        Object.Active = show;
        if (!show) return;
        _currentTabIndex = -1;
        SelectFirstInteractableTab();
    }

    public void ShowTicketBoothInfoPopup() => Popup.Show("Ticket Booth Info");

    public void SelectTab(int index)
    {
        if (index < 0 || index >= tabs.Count || !tabs[index].Button.Interactable) return;
        // Also what it was marked for while it was open.
        HandleTabViewed(CurrentTab);
        _currentTabIndex = index;
        for (var i = 0; i < tabs.Count; i++)
        {
            var tab = tabs[i];
            tab.Page.Active = i == index;
            tab.Dot.SetIndicatorActive(i == index);
            tab.Button.Object.Get<Image>()?.Sprite = i == index ? _selectedTabSprite : _unselectedTabSprite;
        }
        HandleTabViewed(tabs[index].Id);
    }

    public void SelectFirstInteractableTab() => SelectTab(tabs.FindIndex(static t => t.Button.Interactable));
    public void ShowTabByName(string id) => SelectTab(tabs.FindIndex(t => t.Id == id));
    public void GoToNextTab() => Step(1);
    public void GoToPreviousTab() => Step(-1);

    /// <summary>The prizes have arrived.</summary>
    public void EnableTicketBoothTab()
    {
        if (tabs.Find(static t => t.Id == TicketBooth) is not { } booth) return;
        booth.Button.Interactable = true;
        booth.Dot.IndicatorButton?.Interactable = true;
    }

    protected override void OnCreated()
    {
        _nextButton.Rebind(GoToNextTab);
        _previousButton.Rebind(GoToPreviousTab);
    }

    // However it was closed.
    protected override void OnDisabled() => PesEventCenterManager.Current?.ClearAllNotifications();

    /// <summary>What is not ready yet is left out, and behind the last one comes the first.</summary>
    void Step(int by)
    {
        for (var steps = 1; steps <= tabs.Count; steps++)
        {
            var index = (_currentTabIndex + by * steps + tabs.Count * 2) % tabs.Count;
            if (!tabs[index].Button.Interactable) continue;
            SelectTab(index);
            return;
        }
    }

    /// <param name="Id">The season's, or one of the constants.</param>
    sealed record Tab(string Id, Button Button, SceneObject Page, PageIndicator Dot);
}
