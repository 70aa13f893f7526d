namespace Swoonly.Game;

/// <summary>Names with a number each, as one text of the save: "Vodi:50,Lydia:60". What can't be read is left out.</summary>
static class CountedNames
{
    public static Dictionary<string, int> Read(string text)
    {
        var counts = new Dictionary<string, int>();
        foreach (var entry in text.Split(','))
            if (entry.Split(':') is [var name, var number] && int.TryParse(number, CultureInfo.InvariantCulture, out var count)) counts[name] = count;
        return counts;
    }

    public static string Write<T>(Dictionary<T, int> counts) where T : notnull => string.Join(',', counts.Select(static c => $"{c.Key}:{c.Value}"));
}
