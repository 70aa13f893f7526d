namespace Swoonly.Game;

/// <summary>What popups sell lies in the store's catalog.</summary>
static class Offers
{
    /// <summary>The last bundle whose id ends so.</summary>
    public static Store2.KorvaneItem? Find(string itemIdSuffix) => (Store2.BundleItems ?? []).LastOrDefault(i => i.Id.EndsWith(itemIdSuffix, StringComparison.Ordinal));

    /// <summary>Hands the bundle to the store and closes its popup.</summary>
    public static void Buy(string itemIdSuffix, SceneObject popup)
    {
        if (Find(itemIdSuffix) is not { } item) return;
        GameState.GetStore()?.PurchaseItem(item);
        popup.Active = false;
    }
}
