namespace Swoonly.Engine;

/// <summary>A small table of the art kit whose first column names the row. Lines that start with # are remarks.</summary>
sealed class ArtTable
{
    readonly Dictionary<string, ArtRow> byName = [];

    public List<ArtRow> Rows { get; } = [];
    public IEnumerable<string> Names => Rows.Select(static r => r.Name);
    public ArtRow this[string name] => Find(name) ?? throw new FormatException($"there is no row \"{name}\"");
    public ArtRow? Find(string name) => byName.GetValueOrDefault(name);

    /// <summary>Several files with the same kind of rows make one table. One that does not exist has no rows.</summary>
    public static ArtTable Read(string folder, params string[] files)
    {
        var table = new ArtTable();
        foreach (var file in files.Select(f => Path.Combine(folder, f)).Where(File.Exists))
        {
            var lines = File.ReadLines(file).Where(static l => l.Length > 0 && l[0] != '#').Select(static l => l.Split(',', StringSplitOptions.TrimEntries)).ToArray();
            foreach (var cells in lines.Skip(1)) table.Add(new ArtRow(lines[0], cells));
        }
        return table;
    }

    void Add(ArtRow row)
    {
        Rows.Add(row);
        // Where several rules carry one name the last one is found; rules are also walked through in order.
        byName[row.Name] = row;
    }
}
