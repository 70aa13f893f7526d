namespace Swoonly.Game;

/// <summary>Popups sell what lies in the store's catalog.</summary>
static class Offers
{
    /// <summary>Hands the bundle to the store and closes its popup.</summary>
    public static void Buy(string itemIdSuffix, SceneObject popup)
    {
        if (Store2.GetKorvaneItemByIdSuffix(itemIdSuffix) is not { } item) return;
        GameState.GetStore()?.PurchaseItem(item);
        popup.Active = false;
    }
}
