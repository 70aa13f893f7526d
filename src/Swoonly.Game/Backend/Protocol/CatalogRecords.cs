namespace Swoonly.Game;

/// <summary>What a catalog item is paid with.</summary>
public enum PurchaseType { Diamond, RealMoney, Tickets }

public sealed class CatalogItem
{
    public string? ItemID { get; set; }

    /// <summary>Cents, diamonds or tickets.</summary>
    public uint Price { get; set; }
    public uint Quantity { get; set; }
    public bool Consumable { get; set; }
    public CatalogMetadata? Metadata { get; set; }
    public PurchaseType CurrencyType { get; set; }

    /// <summary>The platform's price step: cents up to 50, then fives.</summary>
    public string GetTierName(float scaling)
    {
        var price = MathF.Round(Price * scaling);
        var tier = price <= 50 ? price : 50 + MathF.Round((price - 50) / 5);
        return ((int)tier).ToString("D2", CultureInfo.InvariantCulture);
    }

    /// <summary>An id that ends in a price step must name the right one; all others are fine.</summary>
    public bool ValidTier(float scaling) => LastPart switch
    {
        null or "" => false,
        ['t', var tens, var ones, ..] when char.IsAsciiDigit(tens) && char.IsAsciiDigit(ones) => $"{tens}{ones}" == GetTierName(scaling),
        ['t'] => false,
        ['t', var only] when char.IsAsciiDigit(only) => false,
        _ => true,
    };

    public uint PriceFromTierName()
    {
        if (LastPart is not ['t', .. var rest]) return 0;
        if (!uint.TryParse(rest.Split('_')[0], CultureInfo.InvariantCulture, out var tier)) return 0;
        return tier <= 50 ? tier * 100 : tier * 500 - 20000;
    }

    string? LastPart => ItemID == null ? null : Utilities.LastPart(ItemID);
}

public sealed class CatalogMetadata
{
    /// <summary>Items that come with this one.</summary>
    public string[]? AdditionalItems { get; set; }
    public CatalogAlternatePrice[]? AlternatePrice { get; set; }
    public string? OfferID { get; set; }
    public string? AudienceItemID { get; set; }

    /// <summary>The key is spelled so in every catalog.</summary>
    public string? Descripton { get; set; }
}

public sealed class CatalogAlternatePrice
{
    public string? Promotion { get; set; }
    public uint Price { get; set; }
    public uint Quantity { get; set; }
    public string[]? AdditionalItems { get; set; }
}

public sealed class BundleItem
{
    public string? BundleID { get; set; }
    public uint Price { get; set; }
    public string[]? ItemIDs { get; set; }
}

public sealed class GetCatalogRequest : AuthenticatedKorvaneRequest;

public sealed class GetFilteredCatalogRequest : AuthenticatedKorvaneRequest
{
    /// <summary>How the ids begin.</summary>
    public string? Prefix { get; set; }
}

public sealed class GetCatalogResponse : KorvaneResponse
{
    public CatalogItem[]? Catalog { get; set; }
}

public sealed class GetBundleRequest : AuthenticatedKorvaneRequest;

public sealed class GetBundleResponse : KorvaneResponse
{
    public BundleItem[]? Bundles { get; set; }
}

/// <summary>A purchase with tickets.</summary>
public sealed class StartPurchaseRequest : AuthenticatedKorvaneRequest
{
    public string? ItemID { get; set; }
    public string? Description { get; set; }
}
