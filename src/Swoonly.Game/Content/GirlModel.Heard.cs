namespace Swoonly.Game;

/// <summary>People who look in five times a day would soon know every joke: none comes twice before the others did.</summary>
public partial class GirlModel
{
    readonly List<GirlText> heard = [];

    /// <summary>One of these lines by chance, of those that were not heard yet; null when there are none.</summary>
    public GirlText? Next(List<GirlText> lines)
    {
        if (lines.Count == 0) return null;
        var fresh = lines.FindAll(t => !heard.Contains(t));
        if (fresh.Count == 0)
        {
            // Begins again, but not with the line just heard.
            var last = heard.FindLast(lines.Contains);
            heard.RemoveAll(lines.Contains);
            fresh = lines.Count > 1 ? lines.FindAll(t => t != last) : lines;
        }
        var chosen = fresh[Chance.Range(0, fresh.Count)];
        heard.Add(chosen);
        return chosen;
    }
}
