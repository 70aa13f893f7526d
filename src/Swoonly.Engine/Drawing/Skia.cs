using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>Between the engine's colours and rectangles and the drawing library's.</summary>
static class Skia
{
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.None);

    public static SKColor Color(Color c) => new(Byte(c.R), Byte(c.G), Byte(c.B), Byte(c.A));

    /// <summary>A paint that multiplies a picture by a tint.</summary>
    public static SKPaint Paint(Color tint, float alpha)
    {
        var paint = new SKPaint { Color = SKColors.White.WithAlpha(Byte(alpha)) };
        if (tint.R < 1 || tint.G < 1 || tint.B < 1)
            paint.ColorFilter = SKColorFilter.CreateBlendMode(Color(tint.WithAlpha(1)), SKBlendMode.Modulate);
        return paint;
    }

    /// <summary>
    /// Copies a picture that was drawn for just this size. Standing on whole pixels it is copied as it is, which is fifteen times
    /// faster than any other way.
    /// </summary>
    public static void DrawPicture(SKCanvas canvas, SKImage image, SKRect box, SKPaint paint, bool upright)
    {
        if (!upright)
        {
            paint.IsAntialias = true;
            canvas.DrawImage(image, box, Smooth, paint);
            return;
        }
        var at = canvas.TotalMatrix.MapPoint(box.Left, box.Top);
        canvas.Save();
        canvas.SetMatrix(SKMatrix.Identity);
        canvas.DrawImage(image, MathF.Round(at.X), MathF.Round(at.Y), paint);
        canvas.Restore();
    }

    static byte Byte(float part) => (byte)Math.Clamp(MathF.Round(part * 255), 0, 255);
}
