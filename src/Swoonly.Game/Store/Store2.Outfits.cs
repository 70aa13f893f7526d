namespace Swoonly.Game;

using static Requirement;

/// <summary>Outfits for everybody.</summary>
public sealed partial class Store2
{
    readonly OutfitCard[] outfitCards =
    [
        new("outfits_wedding", PurchaseType.OutfitsWedding, "Wedding Bundle"),
        new("outfits_school", PurchaseType.OutfitsSchool, "School Uniform Bundle"),
        new("outfits_bikini", PurchaseType.OutfitsBikini, "Bikini Bundle"),
        new("outfits_xmas", PurchaseType.OutfitsChristmas, "Xmas Outfit Bundle"),
    ];

    sealed record OutfitCard(string ItemId, PurchaseType Purchase, string Card)
    {
        public Button? Button { get; set; }
    }

    public void HandleOutfits()
    {
        foreach (var pack in outfitCards)
            if (pack.Button is { } button && Array.Find(BundleItems ?? [], i => Has(i.Id, pack.ItemId)) is { } item) HandleOutfit(pack, button, item);
    }

    public bool HasOutfits(OutfitType outfit) => KorvaneInventory.InventoryObjects.HasFlag(outfit)
        || Girl.ActiveGirls.OfType<Girl>().Where(static g => Girl.IsCoreGirl(g.GirlName) && g.GirlName is not (Balance.GirlName.DarkOne or Balance.GirlName.VEzara)).All(g => g.LifetimeOutfits.HasFlag(outfit));

    void HandleOutfit(OutfitCard pack, Button button, KorvaneItem item)
    {
        SetBuyable(button, !IsOwned(pack.Purchase));
        button.Interactable &= DiamondItems != null;
        button.Rebind(() =>
        {
            button.Interactable = false;
            PurchaseItem(pack.Purchase, (int)item.Price, 1, GoodsOn(button, showsDress: true));
        });
        button.Object.GetAbove<StoreItem>()?.Listen();
        button.Object.Write("Price", Translations.Number(item.Price));
        SetSaleVisible(button, item, false, false);
    }
}
