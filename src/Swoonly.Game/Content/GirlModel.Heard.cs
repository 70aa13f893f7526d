namespace Swoonly.Game;

/// <summary>People who look in five times a day would soon know every joke: none comes twice before the others did.</summary>
public partial class GirlModel
{
    /// <summary>The latest last.</summary>
    readonly List<GirlText> heard = [];

    /// <summary>One of these lines by chance; when all were heard, the one of longest ago. Null when there are none.</summary>
    public GirlText? Next(List<GirlText> lines)
    {
        if (lines.Count == 0) return null;
        var fresh = lines.FindAll(t => !heard.Contains(t));
        var chosen = fresh.Count > 0 ? fresh[Chance.Range(0, fresh.Count)] : heard.Find(lines.Contains)!;
        Remember(chosen);
        return chosen;
    }

    /// <summary>What she has to say about somebody else is news once. Null until all her usual greetings were heard after it.</summary>
    public GirlText? NextNews(List<GirlText> lines, int level)
    {
        var usual = Fitting(TextType.Greet, level);
        return Next(lines.FindAll(t => !heard.Contains(t) || usual.TrueForAll(u => heard.IndexOf(u) > heard.IndexOf(t))));
    }

    public void Remember(GirlText line)
    {
        heard.Remove(line);
        heard.Add(line);
    }

    /// <summary>What was heard in earlier games, of her and of others, the latest last.</summary>
    public void Recall(IEnumerable<string> ids)
    {
        var lines = Text.Concat(OtherText.Values.SelectMany(static l => l)).ToLookup(static t => t.LocaContext.Id);
        foreach (var line in ids.SelectMany(id => lines[id])) Remember(line);
    }
}
