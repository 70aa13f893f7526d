using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>Stretches frames: corners keep their size, edges grow along their side, the middle both ways.</summary>
static class Frames
{
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.None);

    /// <summary>The finished frame for one size in pixels.</summary>
    public static SKImage Compose(Texture texture, Edges borders, int width, int height, float scale)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
        using var paint = new SKPaint();
        surface.Canvas.Scale(scale);
        Draw(surface.Canvas, texture, new SKRect(0, 0, width / scale, height / scale), borders, 0, scale, paint);
        return surface.Snapshot();
    }

    /// <param name="canvas">In canvas units.</param>
    /// <param name="texture">The frame's picture.</param>
    /// <param name="box">Where it goes.</param>
    /// <param name="borders">In the picture's own units.</param>
    /// <param name="sunk">How much lower than usual the box begins: the lower border is pressed together by as much.</param>
    /// <param name="scale">Pixels per canvas unit.</param>
    /// <param name="paint">Tint and opacity.</param>
    public static void Draw(SKCanvas canvas, Texture texture, SKRect box, Edges borders, float sunk, float scale, SKPaint paint)
    {
        var (sourceWidth, sourceHeight) = ((int)MathF.Ceiling(texture.Width * scale), (int)MathF.Ceiling(texture.Height * scale));
        var source = Host.Current.Renderer.Pictures.Get((texture, texture.Version, sourceWidth, sourceHeight), () => texture.Raster(sourceWidth, sourceHeight));
        var (kx, ky) = (sourceWidth / (float)texture.Width, sourceHeight / (float)texture.Height);

        // A box smaller than its borders shrinks them alike, so that a short bar is a dot and not a splinter.
        var squeeze = Math.Min(1, Math.Min(box.Width / (borders.Left + borders.Right), box.Height / (borders.Top + borders.Bottom)));
        ReadOnlySpan<float> fromX = [0, borders.Left * kx, sourceWidth - borders.Right * kx, sourceWidth];
        ReadOnlySpan<float> fromY = [0, borders.Top * ky, sourceHeight - borders.Bottom * ky, sourceHeight];
        ReadOnlySpan<float> toX = [box.Left, box.Left + borders.Left * squeeze, box.Right - borders.Right * squeeze, box.Right];
        ReadOnlySpan<float> toY = [box.Top, box.Top + borders.Top * squeeze, box.Bottom - Math.Max(0, borders.Bottom * squeeze - sunk), box.Bottom];
        for (var row = 0; row < 3; row++)
            for (var column = 0; column < 3; column++)
            {
                var to = new SKRect(toX[column], toY[row], toX[column + 1], toY[row + 1]);
                if (to.Width <= 0 || to.Height <= 0) continue;
                canvas.DrawImage(source, new SKRect(fromX[column], fromY[row], fromX[column + 1], fromY[row + 1]), to, Smooth, paint);
            }
    }
}
