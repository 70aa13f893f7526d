namespace Swoonly.Game;

/// <summary>What the short names in a date's script let her do: id, a note, motion, expression and pose, with backquotes between.</summary>
public sealed class AnimationData
{
    const int Columns = 5;

    readonly Dictionary<string, Info> infos = [];

    /// <summary>What is null stays as it is.</summary>
    public readonly record struct Info(string Id, string? Animation, string? Expression, string? Pose);

    public bool TryGetInfo(string id, out Info info) => infos.TryGetValue(id, out info);

    public static AnimationData Parse(string source)
    {
        var data = new AnimationData();
        foreach (var line in source.ReplaceLineEndings("\n").Split('\n').Where(static l => !l.IsNullOrWhiteSpace()))
        {
            var cells = line.Split('`');
            if (cells.Length < Columns) throw new ArgumentException("Malformed input CSV");
            if (!cells[0].IsNullOrWhiteSpace()) data.infos.Add(cells[0], new Info(cells[0], Name(cells[2]), Name(cells[3]), Name(cells[4])));
        }
        return data;

        static string? Name(string cell) => cell.IsNullOrWhiteSpace() ? null : cell;
    }
}
