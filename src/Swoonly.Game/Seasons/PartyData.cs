namespace Swoonly.Game;

/// <summary>The girls who take part in a season, in their order.</summary>
public sealed class PartyData
{
    public List<string> Names { get; set; } = [];

    /// <summary>Sheets count their places from 1.</summary>
    public bool TryGetGirlById(short id, out string? name)
    {
        name = id > 0 ? Names.ElementAtOrDefault(id - 1) : null;
        return name != null;
    }
}
