using System.Numerics;

namespace Swoonly.Engine;

/// <summary>Equal cells, row by row.</summary>
public sealed class Grid : LayoutGroup
{
    public Vector2 Cell { get; set { field = value; ContentChanged(); } } = new(100);
    public Vector2 Spacing { get; set { field = value; ContentChanged(); } }

    /// <summary>0: as many as there is room for.</summary>
    public int Columns { get; set { field = value; ContentChanged(); } }

    /// <summary>Puts a last row that is not full in the middle.</summary>
    public bool CentreLastRow { get; set { field = value; ContentChanged(); } }

    /// <summary>The last child lies below the others, as large as the room that they leave.</summary>
    public bool LastFills { get; set { field = value; ContentChanged(); } }

    private protected override bool SizesChildren => true;

    private protected override float MeasureWidth()
    {
        var count = Shown.Count();
        var columns = Columns > 0 ? Math.Min(Columns, count) : count;
        return Across(columns) + Padding.Left + Padding.Right;
    }

    private protected override float MeasureHeight(float width)
    {
        var count = Shown.Count();
        var columns = ColumnsIn(width - Padding.Left - Padding.Right, count);
        return Down((count + columns - 1) / columns) + Padding.Top + Padding.Bottom;
    }

    private protected override void Place(SceneObject[] children, Vector2 room)
    {
        if (LastFills && children is [.. var others, var last])
        {
            var across = ColumnsIn(room.X, others.Length);
            var above = Down((others.Length + across - 1) / across);
            var start = others.Length > 0 ? above + Spacing.Y : 0;
            Put(last, 0, start, new(room.X, Math.Max(Cell.Y, room.Y - start)));
            (children, room) = (others, new(room.X, above));
        }
        var columns = ColumnsIn(room.X, children.Length);
        var rows = (children.Length + columns - 1) / columns;
        var left = (room.X - Across(Math.Min(columns, children.Length))) * Share.X;
        var top = (room.Y - Down(rows)) * Share.Y;
        for (var i = 0; i < children.Length; i++)
        {
            var (column, row) = (i % columns, i / columns);
            var inRow = row == rows - 1 ? children.Length - row * columns : columns;
            var shift = CentreLastRow && rows > 1 ? (Across(columns) - Across(inRow)) / 2 : 0;
            Put(children[i], left + shift + column * (Cell.X + Spacing.X), top + row * (Cell.Y + Spacing.Y), Cell);
        }
    }

    int ColumnsIn(float width, int count)
    {
        if (Columns > 0) return Columns;
        return (int)Math.Clamp((width + Spacing.X + 0.01f) / Math.Max(Cell.X + Spacing.X, 1), 1, Math.Max(1, count));
    }

    float Across(int columns) => columns <= 0 ? 0 : columns * (Cell.X + Spacing.X) - Spacing.X;
    float Down(int rows) => rows <= 0 ? 0 : rows * (Cell.Y + Spacing.Y) - Spacing.Y;
}
