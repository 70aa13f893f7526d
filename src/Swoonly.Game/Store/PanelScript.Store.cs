namespace Swoonly.Game;

/// <summary>Shortcuts that open the store at a certain shelf.</summary>
public sealed partial class PanelScript
{
    public void ClickStore()
    {
        GameState.HideStoreNotification();
        Switch(StorePanel, StoreButton);
    }

    public void ClickDiamonds()
    {
        // Before everything is open, a plus beside the diamonds would lead nowhere.
        if (IntroScreen.TutorialState < IntroScreen.State.AllActive) return;
        GameState.HideStoreNotification();
        OpenStore(StoreUI.StoreCategories.Currency, 0, closesEvents: false);
    }

    public void ClickHardCurrency()
    {
        if (Universe.PES) ClickPESCurrency();
        else ClickDiamonds();
    }

    public void ClickPESCurrency() => OpenShelf(StoreUI.StoreCategories.Currency, 1);
    public void ClickTimeBlocks() => OpenStore(StoreUI.StoreCategories.Special, 0, closesEvents: true);
    public void ClickPESBundles() => OpenShelf(StoreUI.StoreCategories.Special, 1);
    public void ClickSpeedBoosts() => OpenStore(StoreUI.StoreCategories.Special, 2, closesEvents: true);
    public void ClickTimeSkips() => OpenStore(StoreUI.StoreCategories.Special, 3, closesEvents: false);
    public void ClickLTEBundles() => OpenShelf(StoreUI.StoreCategories.Bundles, 0);
    public void ClickPhoneBundles() => OpenShelf(StoreUI.StoreCategories.Bundles, 1);
    public void ClickValueBundles() => OpenShelf(StoreUI.StoreCategories.Bundles, 2);
    public void ClickBundles() => OpenShelf(StoreUI.StoreCategories.Bundles, 3);
    public void ClickOutfits() => OpenShelf(StoreUI.StoreCategories.Bundles, 3);

    // The portal of another edition.
    public void ShowVelvoraSignIn() { }
    public void GotoVelvoraSignIn() { }

    void OpenShelf(StoreUI.StoreCategories category, int tab)
    {
        GameState.HideStoreNotification();
        HideAll(hideTopBar: false);
        Show(StorePanel, true);
        StorePanel?.Get<StoreUI>()?.SetCategoryAndTab(category, tab);
        SetBackground(StoreButton);
    }

    /// <summary>Also puts the phone away, which may lie above the store.</summary>
    void OpenStore(StoreUI.StoreCategories category, int tab, bool closesEvents)
    {
        HideAll(hideTopBar: false);
        Show(StorePanel, true);
        StorePanel?.Get<StoreUI>()?.SetCategoryAndTab(category, tab);
        Hide(GameState.GetCellphone()?.Object);
        if (closesEvents) Hide(GameState.GetTaskSystem()?.Object);
        SetBackground(StoreButton);
    }
}
