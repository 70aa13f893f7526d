namespace Swoonly.Game;

/// <summary>The shelves, as the backend's catalogs fill them after each login.</summary>
public sealed partial class Store2
{
    /// <summary>A sale shows its own diamond packs only when it has a whole row of them.</summary>
    const int DiamondPacksOnShow = 6;

    public static KorvaneItem[]? DefaultDiamondItems { get; private set; }

    /// <summary>The packs on show. Null until the first catalog arrived.</summary>
    public static KorvaneItem[]? DiamondItems { get; private set; }
    public static KorvaneItem[]? PesCurrencyItems { get; private set; }
    public static KorvaneItem[]? BundleItems { get; private set; }
    public static KorvaneItem? PesStoreBundleItem { get; private set; }
    public static KorvaneItem[]? TicketBoothItems { get; private set; }

    public static event Action OnTicketBoothItemsReady { add => ListenerList.Add(ref ticketBoothItemsReady, value); remove => ListenerList.Remove(ref ticketBoothItemsReady, value); }
    static Action? ticketBoothItemsReady;

    public static int SkipResetCost { get; private set; }
    public static int OutfitCost { get; private set; }
    public static int JobGildCost { get; private set; }
    public static int HobbyGildCost { get; private set; }

    public static bool IsTicketBoothReady => TicketBoothItems is { Length: > 0 };

    internal static void StartRun()
    {
        DefaultDiamondItems = DiamondItems = PesCurrencyItems = BundleItems = TicketBoothItems = null;
        PesStoreBundleItem = null;
        saleOnShow = null;
        ticketBoothItemsReady = null;
        SkipResetCost = 30;
        OutfitCost = JobGildCost = HobbyGildCost = 10;
    }

    /// <summary>Fills everything but the ticket booth.</summary>
    /// <param name="catalogReply">The regular catalog, with the items of a sale among them.</param>
    /// <param name="catalogId">The regular catalog's name, which is a part of its items' ids.</param>
    /// <param name="saleCatalogId">The same for the running sale; empty without one.</param>
    public static void FillMainCatalog(GetCatalogResponse catalogReply, string catalogId, string? saleCatalogId)
    {
        if (!catalogReply.Succeeded) return;
        var regular = $".{catalogId}.";
        var sale = string.IsNullOrEmpty(saleCatalogId) ? "" : $".{saleCatalogId}.";
        var items = ItemsOf(catalogReply);
        var onSale = items.Where(i => IsOnSale(i.Id)).ToArray();
        var always = items.Where(i => !IsOnSale(i.Id) && (Has(i.Id, regular) || Has(i.Id, ".generic."))).ToArray();

        PesStoreBundleItem = items.LastOrDefault(static i => Has(i.Id, "_storebundle")) ?? PesStoreBundleItem;
        PesCurrencyItems = [.. items.Where(static i => Has(i.Id, ".pescurrency")).Order()];
        DefaultDiamondItems = [.. always.Where(IsDiamondPack).Order()];
        var salePacks = onSale.Where(IsDiamondPack).ToArray();
        DiamondItems = salePacks.Length == DiamondPacksOnShow ? [.. salePacks.Order()] : DefaultDiamondItems;
        BundleItems = BundlesOf(onSale, always, regular, sale);

        SetKorvanePricingOverrides();
        Payments.Platform?.FetchProducts([.. OnShow.Where(static i => i.CurrencyType == Game.PurchaseType.RealMoney)], OnProductsFetched);
        saleOnShow = onSale.Length > 0 ? sale : "";
        if (GameState.currentState != null)
        {
            GameState.GetStore()?.UpdateUI();
            AnnounceSale();
        }
        Payments.HandOverOpen();

        bool IsOnSale(string id) => sale.Length > 0 && sale != regular && Has(id, sale);
    }

    public static void FillTicketBoothCatalog(GetCatalogResponse catalogReply, IReadOnlyCollection<string> boothWords)
    {
        if (!catalogReply.Succeeded) return;
        TicketBoothItems = [.. ItemsOf(catalogReply).Where(i => Has(i.Id.ToLowerInvariant(), ".pes.") && boothWords.Contains(i.Key.ToLowerInvariant()))];
        SetTicketBoothItemsReady();
        Girl.InitDeeplinking();
    }

    public static void SetTicketBoothItemsReady() => ListenerList.Living(ref ticketBoothItemsReady)?.Invoke();

    /// <summary>Some prices of the game itself stand in the catalog too.</summary>
    public static void SetKorvanePricingOverrides()
    {
        foreach (var item in BundleItems ?? [])
            switch (item.Key.ToLowerInvariant())
            {
                case "skipreset": SkipResetCost = (int)item.Price; break;
                case "girloutfit": OutfitCost = (int)item.Price; break;
                case "jobgild": JobGildCost = (int)item.Price; break;
                case "hobbygild": HobbyGildCost = (int)item.Price; break;
            }
        if (BundleItems != null && GameState.currentState is { } state) Translations.UpdateUI(state.Object);
    }

    public static KorvaneItem? GetKorvaneItemById(string id)
    {
        var all = OnShow.ToArray();
        if (Array.Find(all, i => i.Id.Equals(id, StringComparison.OrdinalIgnoreCase)) is { } exact) return exact;
        var dot = id.LastIndexOf('.');
        return dot < 0 ? null : GetKorvaneItemByIdSuffix(id[dot..]);
    }

    public static KorvaneItem? GetKorvaneItemByIdSuffix(string idSuffix) => OnShow.FirstOrDefault(i => i.Id.EndsWith(idSuffix, StringComparison.OrdinalIgnoreCase));

    /// <summary>The platform's price where it is known, else dollars.</summary>
    public static string PriceToString(KorvaneItem item)
    {
        if (!string.IsNullOrEmpty(item.LocalizedPriceString)) return item.LocalizedPriceString;
        var (whole, cents) = (item.Price / 100, item.Price % 100);
        return cents == 0 ? string.Create(CultureInfo.InvariantCulture, $"${whole:n0}") : string.Create(CultureInfo.InvariantCulture, $"${whole:n0}.{cents:D2}");
    }

    static IEnumerable<KorvaneItem> OnShow => (BundleItems ?? []).Concat(DiamondItems ?? []);

    static KorvaneItem[] ItemsOf(GetCatalogResponse reply) =>
        [.. (reply.Catalog ?? []).Where(static c => !string.IsNullOrEmpty(c.ItemID)).Select(static c => new KorvaneItem(c.ItemID!, c.CurrencyType, c.Price, c.Quantity, c.Metadata))];

    /// <summary>Sale bundles first. One that replaces a regular bundle remembers what that costs.</summary>
    static KorvaneItem[] BundlesOf(KorvaneItem[] onSale, KorvaneItem[] always, string regular, string sale)
    {
        // Of two sale entries with one id the last counts, of two regular ones the first.
        var shown = onSale.Where(static i => !IsDiamondPack(i)).GroupBy(static i => i.Id).Select(static same => same.Last()).ToList();
        var saleTwins = shown.ToDictionary(static i => i.Id);
        foreach (var item in always.Where(static i => !IsDiamondPack(i)).DistinctBy(static i => i.Id))
        {
            if (saleTwins.TryGetValue(item.Id.Replace(regular, sale, StringComparison.Ordinal), out var twin)) twin.OriginalPrice = item.Price;
            else shown.Add(item);
        }
        return [.. shown];
    }

    static bool IsDiamondPack(KorvaneItem item) => Has(item.Id, ".diamond");
    static bool Has(string id, string part) => id.Contains(part, StringComparison.Ordinal);
}
