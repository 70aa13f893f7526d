namespace Swoonly.Game;

/// <summary>A bad cell of a content sheet. The loader names the sheet and the row and goes on with the next one.</summary>
public sealed class SheetException(string message) : Exception(message)
{
    public string[]? Row { get; init; }
}

/// <summary>Reads the cells of a sheet's row in the culture of the sheets.</summary>
static class Row
{
    public static short Short(this string[] row, int column) =>
        short.TryParse(row[column], NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : throw Bad(row, column, "a small whole number");
    public static int Int(this string[] row, int column) =>
        int.TryParse(row[column], NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : throw Bad(row, column, "a whole number");
    public static long Long(this string[] row, int column) =>
        long.TryParse(row[column], NumberStyles.Integer, CultureInfo.InvariantCulture, out var value) ? value : throw Bad(row, column, "a whole number");
    public static float Float(this string[] row, int column) => (float)row.Double(column);
    public static double Double(this string[] row, int column) =>
        double.TryParse(row[column], NumberStyles.Float | NumberStyles.AllowThousands, CultureInfo.InvariantCulture, out var value)
            ? value
            : throw Bad(row, column, "a number");
    public static bool Flag(this string[] row, int column) => row[column].Trim().ToLowerInvariant() == "true";
    public static T Member<T>(this string[] row, int column) where T : struct, Enum => Member<T>(row[column]) ?? throw Bad(row, column, $"a {typeof(T).Name}");

    /// <summary>By its exact name; numbers are no names.</summary>
    public static T? Member<T>(string name) where T : struct, Enum => Enum.IsDefined(typeof(T), name) ? Enum.Parse<T>(name) : null;

    /// <summary>Whether the row is long enough; a short one is reported under what it calls itself.</summary>
    public static bool HasColumns(this string[] row, int least, int nameColumn = 0)
    {
        if (row.Length >= least) return true;
        Log.Error($"{Universe.PlaceOf(row)}{row.ElementAtOrDefault(nameColumn)} did not load correctly.");
        return false;
    }

    static SheetException Bad(string[] row, int column, string wanted) => new($"column {column + 1} is \"{row[column]}\", not {wanted}") { Row = row };
}
