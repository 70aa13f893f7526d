namespace Swoonly.Game;

public sealed partial class Store2 : Component
{
    public static int OutfitCost { get; set; } = 10;
    public static List<CatalogItem>? BundleItems { get; private set; }

    public static string PriceToString(CatalogItem item) => "";
    public void UpdateUI() { }
}
