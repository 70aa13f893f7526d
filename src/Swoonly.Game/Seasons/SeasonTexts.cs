namespace Swoonly.Game;

/// <summary>Everything that a season's sheets say in English, under the keys by which the game looks for translations.</summary>
public sealed class SeasonTexts
{
    const int Timelines = 6;

    static readonly string[] WithoutTexts = ["Dates", "Girls", "Resources", "PesData", "AssetbundleLocalizations", "pictures", "figures"];

    /// <summary>In the main game their lines have a longer name, because their chat has the short one.</summary>
    static readonly HashSet<string> FormerPfGirls =
        ["Amelia", "Babybelle", "Caitlin", "Honey", "Lake", "Riraz", "Nova", "Vedova", "Renee", "Ruri", "Sawyer", "Sofia", "Dorov", "Willow", "Generica"];

    readonly Dictionary<string, string> texts = [];
    readonly Dictionary<string, Action<List<string[]>>> parsers;
    readonly bool isTimeWarp;

    SeasonTexts(bool isTimeWarp)
    {
        this.isTimeWarp = isTimeWarp;
        parsers = new()
        {
            ["Goals"] = ParseGoals, ["Dialog"] = ParseDialog, ["Jobs"] = ParseJobs, ["Hobbies"] = ParseHobbies, ["Gifts"] = ParseGifts, ["Stats"] = ParseStats, ["Tutorial"] = ParseTutorial,
        };
    }

    public static Dictionary<string, string> Of(Bundle bundle, bool isTimeWarp)
    {
        var read = new SeasonTexts(isTimeWarp);
        foreach (var asset in bundle.AssetNames)
        {
            var sheet = Path.GetFileNameWithoutExtension(asset);
            if (WithoutTexts.Contains(sheet, StringComparer.OrdinalIgnoreCase) || bundle.Load<string>(asset) is not { } source) continue;
            read.Parse(sheet, Universe.FromCsv(source));
        }
        return read.texts;
    }

    void Parse(string sheet, List<string[]> rows)
    {
        if (parsers.TryGetValue(sheet, out var parse)) parse(rows);
        else ParseGirl(sheet, rows);
    }

    void ParseGoals(List<string[]> rows)
    {
        for (var i = 1; i < rows.Count; i++) Add($"goals_{i}", rows[i], 6);
    }

    void ParseDialog(List<string[]> rows)
    {
        foreach (var row in rows.Skip(1)) Add(Cell(row, 11), row, 3);
    }

    void ParseJobs(List<string[]> rows)
    {
        var (job, level) = ("", 0);
        foreach (var row in rows.Skip(1))
        {
            if (Cell(row, 1).Length > 0) (job, level) = (Number(row, 11), 0);
            Add($"jobs_{job}_{level++}", row, 0);
        }
    }

    void ParseHobbies(List<string[]> rows)
    {
        foreach (var row in rows.Skip(1))
        {
            Add($"hobby_{Cell(row, 7)}_0", row, 5);
            Add($"hobby_{Cell(row, 7)}_1", row, 1);
        }
    }

    void ParseGifts(List<string[]> rows)
    {
        foreach (var row in rows.Skip(1)) Add($"gift_{Number(row, 10)}", row, 2);
    }

    void ParseStats(List<string[]> rows)
    {
        foreach (var row in rows.Skip(1))
        {
            var girl = Number(row, 0);
            texts[$"stats_{girl}_2"] = StatsModel.ReadBirthday(Cell(row, 2));
            foreach (var column in new[] { 3, 4, 6, 8 }) Add($"stats_{girl}_{column}", row, column);
        }
    }

    void ParseTutorial(List<string[]> rows)
    {
        for (var i = 1; i < rows.Count; i++) Add($"tutorial_{Cell(rows[i], 0)}_{Cell(rows[i], 1)}{(i == rows.Count - 1 ? "_" + Cell(rows[i], 3) : "")}", rows[i], 4);
    }

    void ParseGirl(string sheet, List<string[]> rows)
    {
        var name = (FormerPfGirls.Contains(sheet) ? sheet + "Full" : sheet).ToLowerInvariant();
        var eras = isTimeWarp ? Eras(rows[0]) : [];
        foreach (var row in rows.Skip(1))
        {
            var id = Number(row, 2);
            // Two who speak together.
            if (sheet == "RerodiVevore" && !isTimeWarp)
            {
                // With recordings their names stand in between.
                var isRecorded = row.Length == 8;
                AddLine($"ginger_{id}", row, isRecorded ? 4 : 3);
                AddLine($"wasabi_{id}", row, isRecorded ? 6 : 5);
            }
            else if (!isTimeWarp || Cell(row, 1).Contains("Intro", StringComparison.Ordinal) || Cell(row, 1).Contains("SexyTimes", StringComparison.Ordinal)) AddLine($"{name}_{id}", row, TextColumn(rows[0]));
            else
                for (var era = 0; era < Timelines; era++)
                    if (eras.TryGetValue(era, out var column) && !Cell(row, column).IsNullOrWhiteSpace()) AddLine($"{name}_{era}_{id}", row, column);
        }
    }

    /// <summary>The text stands behind the name of its recording, if there are recordings.</summary>
    static int TextColumn(string[] head) => Cell(head, 3).Contains("audio", StringComparison.OrdinalIgnoreCase) ? 4 : 3;

    /// <summary>Columns by the number in their title, such as "Timeline 2".</summary>
    static Dictionary<int, int> Eras(string[] head)
    {
        var eras = new Dictionary<int, int>();
        for (var column = 1; column < head.Length; column++)
            if (head[column].Contains("Timeline", StringComparison.Ordinal) && head[column].Split(' ') is [_, var number, ..] && int.TryParse(number, CultureInfo.InvariantCulture, out var era)) eras[era] = column;
        return eras;
    }

    void Add(string key, string[] row, int column) => texts[key] = InOneLine(Cell(row, column));
    void AddLine(string key, string[] row, int column) => texts.TryAdd(key, InOneLine(Cell(row, column)));

    // As tables write it.
    static string InOneLine(string text) => text.Replace("\r", "", StringComparison.Ordinal).Replace("\n", "\\n", StringComparison.Ordinal);

    static string Number(string[] row, int column) => int.TryParse(Cell(row, column), CultureInfo.InvariantCulture, out var number) ? number.ToString(CultureInfo.InvariantCulture) : "?";
    static string Cell(string[] row, int column) => row.ElementAtOrDefault(column) ?? "";
}
