using System.Numerics;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>
/// How the canvas lies in the window: always 1080 units wide, as high as the window asks for between 3:4 and 9:21;
/// beyond that it is centred between plain bars.
/// </summary>
sealed class ScreenState((int Width, int Height) size)
{
    public const float CanvasWidth = 1080;
    public const float LowestCanvas = 1440;
    const float HighestCanvas = 2520;

    public Vector2 Pixels { get; private set; } = new(size.Width, size.Height);

    public Vector2 Canvas => new(CanvasWidth, Math.Clamp(CanvasWidth * Pixels.Y / Pixels.X, LowestCanvas, HighestCanvas));

    public float PixelsPerUnit => Math.Min(Pixels.X / CanvasWidth, Pixels.Y / Canvas.Y);

    /// <summary>The whole window in canvas units.</summary>
    public Vector2 Window => Pixels / PixelsPerUnit;

    public Vector2 ToCanvas(Vector2 pixel) => new((pixel.X - Pixels.X / 2) / PixelsPerUnit, (Pixels.Y / 2 - pixel.Y) / PixelsPerUnit);

    public Vector2 ToPixels(Vector2 canvas) => new(Pixels.X / 2 + canvas.X * PixelsPerUnit, Pixels.Y / 2 - canvas.Y * PixelsPerUnit);

    /// <summary>A rectangle with y up, as one with y down.</summary>
    public SKRect ToPixelBox(SKRect canvas)
    {
        var (from, to) = (ToPixels(new Vector2(canvas.Left, canvas.Bottom)), ToPixels(new Vector2(canvas.Right, canvas.Top)));
        return new SKRect(from.X, from.Y, to.X, to.Y);
    }

    public bool VSync { get; set; } = true;
    public int TargetRate { get; set; } = 60;
    public bool IsMeasured { get; set; }
    public int Quality { get; set; } = 2;

    /// <summary>Margins of display cut-outs in pixels.</summary>
    public Padding Insets { get; set; }

    public Rect SafeArea
    {
        get
        {
            var lower = ToCanvas(new Vector2(Insets.Left, Pixels.Y - Insets.Bottom));
            var upper = ToCanvas(new Vector2(Pixels.X - Insets.Right, Insets.Top));
            var half = Canvas / 2;
            lower = Vector2.Max(lower, -half);
            upper = Vector2.Min(upper, half);
            return new Rect(lower.X, lower.Y, upper.X - lower.X, upper.Y - lower.Y);
        }
    }

    /// <summary>Counts changes of the canvas.</summary>
    public int Stamp { get; private set; } = 1;

    public void Resize(int width, int height)
    {
        var pixels = new Vector2(Math.Max(1, width), Math.Max(1, height));
        if (pixels == Pixels) return;
        Pixels = pixels;
        Stamp++;
        Changes.Place();
    }
}
