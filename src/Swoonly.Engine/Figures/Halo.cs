using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>A white glow and a plum shadow behind a figure. Without them she drowns in the colours of the place.</summary>
static class Halo
{
    /// <summary>How far it reaches around the figure.</summary>
    public const int Reach = 56;

    public const float ByDay = 0.9f;
    public const float AtNight = 0.45f;

    // Soft things need few pixels.
    const float Scale = 0.2f;

    static readonly SKColor Plum = SKColor.Parse("#4B2346");

    public static void Draw(SKCanvas canvas, Composition figure, float light = ByDay)
    {
        var area = new SKRect(-240, -Reach, Composition.Width + 240, Composition.Height + Reach);
        var info = new SKImageInfo((int)(area.Width * Scale), (int)(area.Height * Scale), SKColorType.Bgra8888, SKAlphaType.Premul);
        using var sharp = SKSurface.Create(info);
        sharp.Canvas.Scale(Scale);
        sharp.Canvas.Translate(-area.Left, -area.Top);
        figure.Draw(sharp.Canvas);
        using var outline = sharp.Snapshot();
        using var soft = SKSurface.Create(info);
        Cast(soft.Canvas, outline, 0, 16, SKColors.White.WithAlpha((byte)(light * 255)));
        Cast(soft.Canvas, outline, 10, 12, Plum.WithAlpha(56));
        using var halo = soft.Snapshot();
        canvas.DrawImage(halo, area, Skia.Smooth);
    }

    static void Cast(SKCanvas canvas, SKImage outline, float away, float blur, SKColor colour)
    {
        using var filter = SKImageFilter.CreateDropShadowOnly(away * Scale, away * Scale, blur * Scale, blur * Scale, colour);
        using var paint = new SKPaint { ImageFilter = filter };
        canvas.DrawImage(outline, 0, 0, paint);
    }
}
