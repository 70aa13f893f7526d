namespace Swoonly.Game;

public sealed class LeaderboardSubmitScoreRequest : AuthenticatedKorvaneRequest
{
    public double Score { get; set; }
    public string? Event { get; set; }
    public bool KeepExisting { get; set; }
}

public sealed class LeaderboardGetRankRequest : AuthenticatedKorvaneRequest
{
    public string? Event { get; set; }
}

public sealed class LeaderboardGetRankResponse : KorvaneResponse
{
    public long Rank { get; set; }
    public double Score { get; set; }
}

public sealed class LeaderboardGetRankingsRequest : AuthenticatedKorvaneRequest
{
    public string? Event { get; set; }
    public int Count { get; set; }
}

public sealed class LeaderboardGetRankingsResponse : KorvaneResponse
{
    public LeaderboardUser[]? Users { get; set; }
}

public sealed class LeaderboardUser
{
    public double Score { get; set; }
    public string? Identifier { get; set; }
    public long Ranking { get; set; }
    public ushort Username { get; set; }
    public double Money { get; set; }
}
