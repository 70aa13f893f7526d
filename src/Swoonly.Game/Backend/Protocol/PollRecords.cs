namespace Swoonly.Game;

public sealed class GetPollRequest : AuthenticatedKorvaneRequest
{
    public uint Id { get; set; }
}

public sealed class VoteForPollRequest : AuthenticatedKorvaneRequest
{
    public uint Id { get; set; }
    public uint QuestionId { get; set; }

    /// <summary>Every vote after the first is bought.</summary>
    public bool UseDiamonds { get; set; }
}

/// <summary>All lists have the same order; ids begin with 1.</summary>
public sealed class GetPollResponse : KorvaneResponse
{
    public string[]? Questions { get; set; }
    public ulong[]? Responses { get; set; }
    public string[]? ImageUrls { get; set; }
    public uint[]? QuestionIds { get; set; }

    /// <summary>How often this player has voted.</summary>
    public byte VoteStatus { get; set; }
}
