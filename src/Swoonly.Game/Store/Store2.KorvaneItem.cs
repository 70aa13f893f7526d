namespace Swoonly.Game;

public sealed partial class Store2
{
    /// <summary>An item on sale. Cheap ones come first.</summary>
    public sealed class KorvaneItem(string id, Game.PurchaseType currencyType, uint price, uint quantity, CatalogMetadata? metadata) : IComparable<KorvaneItem>
    {
        const int LengthOfDiamond = 7;

        public string Id { get; } = id;

        /// <summary>Who or what it is.</summary>
        public string Key => Utilities.LastPart(Id);
        public Game.PurchaseType CurrencyType { get; } = currencyType;

        /// <summary>Cents, or whole diamonds or tickets.</summary>
        public uint Price { get; } = price;
        public uint Quantity { get; } = quantity;
        public CatalogMetadata? Metadata { get; } = metadata;

        /// <summary>What it costs when there is no sale; 0 outside one.</summary>
        public uint OriginalPrice { get; set; }

        // Filled by the platform's store, in the player's currency.
        public decimal LocalizedPrice { get; set; }
        public string? CurrencySymbol { get; set; }
        public Func<string>? WritePrice { get; set; }
        public string? LocalizedPriceString => WritePrice?.Invoke();

        public int Diamonds => Quantity != 1 ? (int)Math.Min(Quantity, int.MaxValue) : DiamondsInName();
        public bool OnSale => Price < OriginalPrice;
        public decimal Discount => OriginalPrice == 0 ? 0 : 1 - (decimal)Price / OriginalPrice;

        public bool GrantsAdditionalItems => Metadata switch
        {
            null => false,
            { AlternatePrice: { } prices } => prices.Any(static p => p.AdditionalItems is { Length: > 0 }),
            _ => Metadata.AdditionalItems is { Length: > 0 },
        };

        public CatalogAlternatePrice? GetAlternatePrice(string promotion) =>
            Metadata?.AlternatePrice?.FirstOrDefault(p => string.Equals(p.Promotion, promotion, StringComparison.InvariantCultureIgnoreCase));

        public int CompareTo(KorvaneItem? other) => Price.CompareTo(other?.Price ?? 0);
        public override string ToString() => Id;

        /// <summary>A pack "diamond500" holds 500.</summary>
        int DiamondsInName() => Key.Length > LengthOfDiamond && int.TryParse(Key.AsSpan(LengthOfDiamond), CultureInfo.InvariantCulture, out var count) ? count : 0;
    }
}
