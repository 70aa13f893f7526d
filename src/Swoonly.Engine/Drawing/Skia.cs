using System.Numerics;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>Between the engine's colours and rectangles and the drawing library's.</summary>
static class Skia
{
    public static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear);

    /// <summary>For pictures that are much larger than what is shown of them: without it they flicker.</summary>
    public static readonly SKSamplingOptions Shrinking = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    public static SKColor Color(Color c) => new(Byte(c.R), Byte(c.G), Byte(c.B), Byte(c.A));

    /// <summary>A paint that multiplies a picture by a tint. Slow: pictures that stay are kept in their tint.</summary>
    public static SKPaint Paint(Color tint, float alpha)
    {
        var paint = new SKPaint { Color = SKColors.White.WithAlpha(Byte(alpha)) };
        if (tint.R >= 1 && tint.G >= 1 && tint.B >= 1) return paint;
        using var filter = SKColorFilter.CreateBlendMode(Color(tint.WithAlpha(1)), SKBlendMode.Modulate);
        paint.ColorFilter = filter;
        return paint;
    }

    public static SKPaint Paint(float alpha) => new() { Color = SKColors.White.WithAlpha(Byte(alpha)) };

    /// <summary>How many pixels a box covers.</summary>
    public static (int Width, int Height) Pixels(SKRect box, in Pen pen) =>
        (Math.Max(1, (int)MathF.Round(box.Width * pen.PixelsPerUnit)), Math.Max(1, (int)MathF.Round(box.Height * pen.PixelsPerUnit * pen.Stretch)));

    /// <summary>
    /// Shows a picture in a box. One that was drawn for just this size is put on whole pixels and copied as it is, which is
    /// fifteen times faster than any other way.
    /// </summary>
    public static void DrawPicture(SKCanvas canvas, SKImage image, SKRect box, SKPaint paint, in Pen pen)
    {
        if (!pen.IsUpright || (image.Width, image.Height) != Pixels(box, pen))
        {
            paint.IsAntialias = !pen.IsUpright;
            canvas.DrawImage(image, box, image.Width > 2 * box.Width * pen.PixelsPerUnit ? Shrinking : Smooth, paint);
            return;
        }
        var at = canvas.TotalMatrix.MapPoint(box.Left, box.Top);
        canvas.Save();
        canvas.SetMatrix(SKMatrix.Identity);
        canvas.DrawImage(image, MathF.Round(at.X), MathF.Round(at.Y), paint);
        canvas.Restore();
    }

    /// <summary>The rectangle around both. An empty one takes no room.</summary>
    public static SKRect Both(SKRect a, SKRect b) => a.IsEmpty ? b : b.IsEmpty ? a : SKRect.Union(a, b);

    /// <summary>The largest part of a box with this width ÷ height, in its middle.</summary>
    public static SKRect Fitted(SKRect box, float ratio) => About(box, Math.Min(box.Width, box.Height * ratio), ratio);

    /// <summary>The smallest rectangle with this width ÷ height that leaves nothing of the box free.</summary>
    public static SKRect Covering(SKRect box, float ratio) => About(box, Math.Max(box.Width, box.Height * ratio), ratio);

    static SKRect About(SKRect box, float width, float ratio) => SKRect.Create(box.MidX - width / 2, box.MidY - width / ratio / 2, width, width / ratio);

    /// <summary>The rectangle around a box wherever it is taken.</summary>
    public static SKRect Around(SKRect box, in Matrix3x2 m)
    {
        var a = Vector2.Transform(new Vector2(box.Left, box.Top), m);
        var b = Vector2.Transform(new Vector2(box.Right, box.Bottom), m);
        if (m.M12 == 0 && m.M21 == 0) return new SKRect(Math.Min(a.X, b.X), Math.Min(a.Y, b.Y), Math.Max(a.X, b.X), Math.Max(a.Y, b.Y));
        var c = Vector2.Transform(new Vector2(box.Right, box.Top), m);
        var d = Vector2.Transform(new Vector2(box.Left, box.Bottom), m);
        var min = Vector2.Min(Vector2.Min(a, b), Vector2.Min(c, d));
        var max = Vector2.Max(Vector2.Max(a, b), Vector2.Max(c, d));
        return new SKRect(min.X, min.Y, max.X, max.Y);
    }

    static byte Byte(float part) => (byte)Math.Clamp(MathF.Round(part * 255), 0, 255);
}
