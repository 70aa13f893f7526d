namespace Swoonly.Game;

/// <summary>Shortcuts that open the store at a certain shelf.</summary>
public sealed partial class PanelScript
{
    /// <summary>At the shelf that was looked at last.</summary>
    public void ClickStore()
    {
        GameState.HideStoreNotification();
        Switch(StorePanel, StoreButton);
    }

    /// <summary>The bar's button. Its badge speaks of a sale, and that is on the diamonds' shelf.</summary>
    public void FollowStoreBadge()
    {
        if (HasBadge("StoreBTN")) ClickDiamonds();
        else ClickStore();
    }

    public void ClickDiamonds()
    {
        // Before everything is open, a plus beside the diamonds would lead nowhere.
        if (IntroScreen.TutorialState < IntroScreen.State.AllActive) return;
        OpenShelf(StoreUI.StoreCategories.Currency, 0);
    }

    public void ClickHardCurrency()
    {
        if (Universe.PES) ClickPESCurrency();
        else ClickDiamonds();
    }

    public void ClickPESCurrency() => OpenShelf(StoreUI.StoreCategories.Currency, 1);
    public void ClickTimeBlocks() => ShowShelf(StoreUI.StoreCategories.Special, 0);
    public void ClickPESBundles() => OpenShelf(StoreUI.StoreCategories.Special, 1);
    public void ClickSpeedBoosts() => ShowShelf(StoreUI.StoreCategories.Special, 2);
    public void ClickTimeSkips() => ShowShelf(StoreUI.StoreCategories.Special, 3);
    public void ClickLTEBundles() => OpenShelf(StoreUI.StoreCategories.Bundles, 0);
    public void ClickPhoneBundles() => OpenShelf(StoreUI.StoreCategories.Bundles, 1);
    public void ClickValueBundles() => OpenShelf(StoreUI.StoreCategories.Bundles, 2);
    public void ClickEvening() => GirlPanel?.Get<DateDlcDisplay>()?.DateDlcGirls.FirstOrDefault()?.ShowInStore();
    public void ClickBundles() => OpenShelf(StoreUI.StoreCategories.Bundles, 3);
    public void ClickOutfits() => OpenShelf(StoreUI.StoreCategories.Bundles, 3);

    // The portal of another edition.
    public void ShowVelvoraSignIn() { }
    public void GotoVelvoraSignIn() { }

    void OpenShelf(StoreUI.StoreCategories category, int tab)
    {
        GameState.HideStoreNotification();
        ShowShelf(category, tab);
    }

    /// <summary>Many ways to the store begin in a popup.</summary>
    void ShowShelf(StoreUI.StoreCategories category, int tab)
    {
        Popup.CloseAll();
        HideAll(hideTopBar: false);
        StorePanel?.Active = true;
        StorePanel?.Get<StoreUI>()?.SetCategoryAndTab(category, tab);
        SetBackground(StoreButton);
    }
}
