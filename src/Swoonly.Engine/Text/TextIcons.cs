using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>The pictures that stand inside texts, on one sheet. A season's currency replaces the diamond in every text at once.</summary>
public sealed class TextIcons(Texture sheet, int columns, int rows)
{
    const int CellSize = 64;

    readonly Texture?[] cells = new Texture?[columns * rows];

    public Texture Sheet { get; } = sheet;
    public int Columns { get; } = columns;
    public int Rows { get; } = rows;

    public static TextIcons? Current
    {
        get => Host.Current.TextIcons;
        set
        {
            Host.Current.TextIcons = value;
            Changes.Looks();
        }
    }

    /// <summary>A sheet of one row, put together from single pictures. Null leaves a gap.</summary>
    public static TextIcons Of(params Sprite?[] pictures)
    {
        var sheet = Texture.FromPicture(() => Recorded(pictures.Length * CellSize, CellSize, canvas =>
        {
            for (var i = 0; i < pictures.Length; i++) pictures[i]?.Texture.Draw(canvas, SKRect.Create(i * CellSize, 0, CellSize, CellSize));
        }), pictures.Length * CellSize, CellSize, "text icons");
        return new TextIcons(sheet, pictures.Length, 1);
    }

    /// <summary>One picture of the sheet, drawn for its size on the screen; null when there is none, or not yet.</summary>
    internal SKImage? Picture(int index, int pixels)
    {
        if (index >= cells.Length) return null;
        return Host.Current.Renderer.Pictures.Get(new PictureKey(cells[index] ??= Cell(index), pixels, pixels));
    }

    Texture Cell(int index)
    {
        var (width, height) = (Sheet.Width / Columns, Sheet.Height / Rows);
        var (left, top) = (index % Columns * width, index / Columns * height);
        return Texture.FromPicture(() => Recorded(width, height, canvas =>
        {
            canvas.ClipRect(new SKRect(0, 0, width, height));
            Sheet.Draw(canvas, SKRect.Create(-left, -top, Sheet.Width, Sheet.Height));
        }), width, height, $"{Sheet.Name} {index}");
    }

    static SKPicture Recorded(int width, int height, Action<SKCanvas> draw)
    {
        using var recorder = new SKPictureRecorder();
        draw(recorder.BeginRecording(new SKRect(0, 0, width, height)));
        return recorder.EndRecording();
    }
}
