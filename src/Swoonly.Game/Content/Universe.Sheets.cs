namespace Swoonly.Game;

public sealed partial class Universe
{
    const char delimiter = '`';

    /// <summary>
    /// A sheet is text: one row a line, cells between backquotes, no quoting. "\n" in a cell is a line break, and the first empty
    /// line ends the sheet.
    /// </summary>
    public static List<string[]> FromCsv(string text)
    {
        var rows = new List<string[]>();
        using var lines = new StringReader(text);
        while (lines.ReadLine() is { Length: > 0 } line) rows.Add(line.Replace("\\n", "\n", StringComparison.Ordinal).Split(delimiter));
        return rows;
    }

    /// <summary>Whether a list of platforms names this one. Sheets are shared with phones, whose rows are ours as well.</summary>
    public static bool IsCorrectPlatform(string? platforms) =>
        platforms?.Split(',').Any(static p => p.ToLowerInvariant() is "all" or "android") ?? false;
}
