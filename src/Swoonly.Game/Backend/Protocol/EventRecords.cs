namespace Swoonly.Game;

public sealed class ClaimEventRewardRequest : AuthenticatedKorvaneRequest
{
    public string? EventId { get; set; }
}

public sealed class UpdateEventBitmapRequest : AuthenticatedKorvaneRequest
{
    public string? EventId { get; set; }

    /// <summary>A bit for every goal that was claimed.</summary>
    public int Bitmap { get; set; }
    public int RewardMapping { get; set; }
}

public sealed class UpdateEventBitmapResponse : KorvaneResponse
{
    public string[]? ItemIDs { get; set; }
    public List<InventoryItem>? Items { get; set; }

    /// <summary>What the goals have brought, by its ids.</summary>
    internal IEnumerable<string> Given() => (ItemIDs ?? []).Concat((Items ?? []).Select(static i => i.ItemId).OfType<string>());
}

public sealed class GetEventRewardMappingRequest : AuthenticatedKorvaneRequest
{
    public string? EventId { get; set; }
}

public sealed class GetEventRewardMappingResponse : KorvaneResponse
{
    public int RewardMapping { get; set; }
}

public sealed class StartEventResponse : KorvaneDataResponse
{
    public BundleEventData? EventData { get; set; }
}

public sealed class RedeemCouponRequest : AuthenticatedKorvaneRequest
{
    public string? CouponCode { get; set; }
}
