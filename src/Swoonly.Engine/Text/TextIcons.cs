using System.Diagnostics.CodeAnalysis;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>The pictures that stand inside texts, on one sheet. A season's currency replaces the diamond in every text at once.</summary>
public sealed class TextIcons(Texture sheet, int columns, int rows)
{
    const int CellSize = 64;

    public Texture Sheet { get; } = sheet;
    public int Columns { get; } = columns;
    public int Rows { get; } = rows;

    /// <summary>At first those that the templates name. Null brings these back.</summary>
    [AllowNull]
    public static TextIcons Current
    {
        get => Host.Current.TextIcons ??= Host.Current.Assets.Templates.TextIcons();
        set
        {
            Host.Current.TextIcons = value;
            Changes.Looks();
        }
    }

    /// <summary>A sheet of one row, put together from single pictures. Null leaves a gap.</summary>
    public static TextIcons Of(params Sprite?[] pictures)
    {
        var sheet = Texture.FromDrawing(canvas =>
        {
            for (var i = 0; i < pictures.Length; i++) pictures[i]?.Texture.Draw(canvas, SKRect.Create(i * CellSize, 0, CellSize, CellSize));
        }, pictures.Length * CellSize, CellSize, "text icons");
        return new TextIcons(sheet, pictures.Length, 1);
    }

    /// <summary>The same pictures with another one in this place, if there is such a place.</summary>
    public TextIcons With(int index, Sprite picture)
    {
        if (index >= Columns * Rows) return this;
        var (width, height) = (Sheet.Width / Columns, Sheet.Height / Rows);
        var cell = SKRect.Create(index % Columns * width, index / Columns * height, width, height);
        var sheet = Texture.FromDrawing(canvas =>
        {
            picture.Texture.Draw(canvas, cell);
            canvas.ClipRect(cell, SKClipOperation.Difference);
            Sheet.Draw(canvas, new SKRect(0, 0, Sheet.Width, Sheet.Height));
        }, Sheet.Width, Sheet.Height, Sheet.Name);
        return new TextIcons(sheet, Columns, Rows);
    }

    /// <summary>One picture of the sheet, drawn for its size on the screen; null when there is none, or not yet.</summary>
    internal SKImage? Picture(int index, int pixels)
    {
        if (index >= Columns * Rows) return null;
        var part = SKRectI.Create(index % Columns * pixels, index / Columns * pixels, pixels, pixels);
        return Host.Current.Renderer.Pictures.Get(new PictureKey(Sheet, Columns * pixels, Rows * pixels) { Part = part });
    }
}
