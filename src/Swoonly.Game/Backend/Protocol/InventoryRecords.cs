namespace Swoonly.Game;

/// <summary>Real currencies given back, as flags.</summary>
[Flags]
public enum CurrencyType { DiamondRefunds = 1, EventTokenRefunds = 2, CurrencyC = 4, CurrencyD = 8, All = 15 }

public sealed class InventoryItem
{
    /// <summary>Dotted; the last part names the item.</summary>
    public string? ItemId { get; set; }
    public int Quantity { get; set; }
    public bool Consumable { get; set; }
    public string? CustomData { get; set; }
    public uint Price { get; set; }
    public DateTime ExpirationUtc { get; set; }
}

public sealed class GetUserInventoryRequest : AuthenticatedKorvaneRequest;

public sealed class GetUserInventoryResponse : KorvaneResponse
{
    public List<InventoryItem>? Items { get; set; }
}

public sealed class ConsumeUserItemRequest : AuthenticatedKorvaneRequest
{
    public string? ItemId { get; set; }
    public int Quantity { get; set; }
}

public sealed class ConsumeUserItemResponse : KorvaneResponse;

public sealed class MorphUserItemRequest : AuthenticatedKorvaneRequest
{
    public string? ItemId { get; set; }
    public string? TargetItemId { get; set; }
}

public sealed class MorphUserItemResponse : KorvaneResponse
{
    public string? ItemId { get; set; }
}

public sealed class ConsumeUserVirtualCurrencyRequest : AuthenticatedKorvaneRequest
{
    public CurrencyType Currencies { get; set; }
}

public sealed class ConsumeUserVirtualCurrencyResponse : KorvaneResponse
{
    public Dictionary<CurrencyType, int> ConsumedCurrency { get; set; } = [];
}
