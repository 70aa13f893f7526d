namespace Swoonly.Game;

/// <summary>What things cost, also while the catalog is out of reach.</summary>
public sealed partial class Store2
{
    /// <summary>False when a price is missing: the shelf then says that there is no connection.</summary>
    bool isPriceDataOk = true;

    public bool IsPriceDataOk => isPriceDataOk;

    /// <summary>Prices of what diamonds buy are kept with the save, turned over bit by bit: a price of 0 must differ from none.</summary>
    public void GetCurrentItemPriceAndQuantity(string idSuffix, out uint price, out uint quantity)
    {
        if (GetKorvaneItemByIdSuffix(idSuffix) is { } item)
        {
            var season = Universe.PES ? item.GetAlternatePrice("pes") : null;
            (price, quantity) = season == null ? (item.Price, item.Quantity) : (season.Price, season.Quantity);
            PlayerPrefs.SetInt(idSuffix + ".pri", (int)~price);
            PlayerPrefs.SetInt(idSuffix + ".qty", (int)~quantity);
            GameState.currentState?.QueueSave();
            return;
        }
        (price, quantity) = ((uint)PlayerPrefs.GetInt(idSuffix + ".pri"), (uint)PlayerPrefs.GetInt(idSuffix + ".qty"));
        if (price == 0 || quantity == 0)
        {
            price = quantity = 0;
            isPriceDataOk = false;
            Log.Warning($"[Store2] Failed to get price and quantity for {idSuffix}");
            return;
        }
        (price, quantity) = (~price, ~quantity);
        Log.Info($"[Store2] Using cached price and quantity for {idSuffix}: {price}, {quantity}");
    }

    /// <summary>What a diamond costs in the player's money; 0 while the platform has not said it.</summary>
    public static decimal GetDiamondToRealMoneyRatio() =>
        DiamondItems?.MinBy(static i => i.Diamonds) is { Diamonds: > 0 } smallest ? smallest.LocalizedPrice / smallest.Diamonds : 0;

    /// <summary>The platform's store knows what the player's country pays.</summary>
    public static void OnProductsFetched(IReadOnlyList<Product> products)
    {
        foreach (var product in products)
            try
            {
                if (product.Metadata is not { } price) continue;
                foreach (var item in OnShow.Append(PesStoreBundleItem).OfType<KorvaneItem>().Where(i => i.Id == product.Id))
                {
                    item.LocalizedPrice = price.LocalizedPrice;
                    item.CurrencySymbol = CurrencySymbols.GetSymbolFromIsoCode(price.IsoCurrencyCode);
                    item.WritePrice = price.Write;
                }
            }
            catch (Exception e)
            {
                Log.Exception(e, $"[Store2] Initializing an item threw an exception: {product.Id ?? "<NULL>"}");
            }
    }

    /// <summary>For reports.</summary>
    public static string GetItemDescription(string itemId)
    {
        if (itemId.EndsWith("cstarterpack", StringComparison.Ordinal)) return "Purchase Starter Pack (includes Vaviduvev)";
        if (itemId.EndsWith("_starterpack", StringComparison.Ordinal)) return "Purchase Event Starter Pack";
        if (Has(itemId, "vedovadlc")) return "A fully voiced & animated date DLC with Vedova!";
        return Utilities.GirlFromString(Utilities.LastPart(itemId)) is not Balance.GirlName.Unknown and var girl
            ? $"{Translations.TranslateGirlName(girl)} in-game character"
            : "Purchase " + itemId;
    }

    /// <summary>For reports.</summary>
    public static Dictionary<string, object> FieldsFromItems(KorvaneItem? item) => new()
    {
        ["context_of_offer"] = "store",
        ["type"] = TypeOf(item),
        ["hard_currency_change"] = item?.Diamonds ?? 0,
    };

    static string TypeOf(KorvaneItem? item)
    {
        if (item == null) return "Unknown";
        if (!item.Id.Contains('.')) return item.Id;
        var name = item.Key;
        if (name.StartsWith("diamond", StringComparison.Ordinal)) return $"{item.Diamonds} Diamond Bundle";
        if (name is "starterpack" or "cstarterpack") return "Starter Pack";
        return name.Length == 0 ? " Bundle" : $"{char.ToUpperInvariant(name[0])}{name[1..]} Bundle";
    }
}
