namespace Swoonly.Engine;

/// <summary>A row of the art kit's tables. A cell that is missing is empty.</summary>
sealed class ArtRow(string[] columns, string[] cells)
{
    public string Name => cells[0];
    public IReadOnlyList<string> Columns => columns;
    public string this[string column] => Array.IndexOf(columns, column) is var i and >= 0 && i < cells.Length ? cells[i] : "";

    public string[] Words(string column) => this[column].Split(' ', StringSplitOptions.RemoveEmptyEntries);

    public float Number(string column) => this[column] is { Length: > 0 } text ? Values.Number(text) : 0;

    /// <summary>The same row with other cells.</summary>
    public ArtRow With(params IReadOnlyCollection<(string Column, string Cell)> changes) =>
        new(columns, [.. columns.Select((c, i) => changes.FirstOrDefault(x => x.Column == c).Cell ?? cells.ElementAtOrDefault(i) ?? "")]);
}
