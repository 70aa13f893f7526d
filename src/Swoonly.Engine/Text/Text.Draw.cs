using System.Runtime.CompilerServices;
using SkiaSharp;

namespace Swoonly.Engine;

public sealed partial class Text
{
    // Of the letter size, in the interface's font.
    const float SmallLetterHeight = 0.535f;
    const float CapitalHeight = 0.714f;

    bool hasIcons;

    // A style and the icons are shared: they change without this text being told.
    private protected override int LooksVersion => Style == null && !hasIcons ? base.LooksVersion
        : HashCode.Combine(base.LooksVersion, RuntimeHelpers.GetHashCode(Style), Style?.Version, hasIcons ? RuntimeHelpers.GetHashCode(TextIcons.Current) : 0);

    /// <summary>Where the layout's upper left corner lies in the rectangle.</summary>
    internal SKPoint Origin(float width, float height)
    {
        var layout = Laid;
        // Lines that end at a width are already aligned within it.
        var room = layout.Spec.Width == null ? width - layout.Width : 0;
        var x = (Align & (TextAlign.Centre | TextAlign.GlyphCentre)) != 0 ? room / 2 : (Align & TextAlign.Right) != 0 ? room : 0;
        var size = layout.Spec.Size;
        var y = Align switch
        {
            _ when (Align & TextAlign.Top) != 0 => 0,
            _ when (Align & TextAlign.Bottom) != 0 => height - layout.Height,
            _ when (Align & TextAlign.Baseline) != 0 => height / 2 - layout.FirstBaseline,
            _ when (Align & TextAlign.Midline) != 0 => height / 2 - layout.FirstBaseline + size * SmallLetterHeight / 2,
            _ when (Align & TextAlign.CapLine) != 0 => height / 2 - layout.FirstBaseline + size * CapitalHeight / 2,
            _ => (height - layout.Height) / 2,
        };
        return new SKPoint(x, y);
    }

    private protected override SKRect Extent(float width, float height)
    {
        if (value.Length == 0) return SKRect.Empty;
        var at = Origin(width, height);
        var layout = Laid;
        // Accents, italics and outlines reach over the measured lines.
        var more = layout.Lift + layout.Spec.Size * (0.15f + (Style?.OutlineWidth ?? 0) + (Style?.UnderlayBlur ?? 0) + (Style?.UnderlayOffset.Length() ?? 0));
        var right = at.X + Math.Max(layout.Width, layout.Spec.Width ?? 0);
        return new SKRect(at.X - more, at.Y - more, right + more, at.Y + layout.Height + more);
    }

    private protected override void Draw(SKCanvas canvas, in Pen pen)
    {
        var alpha = Tint.A * pen.Alpha;
        if (value.Length == 0 || alpha <= 0) return;
        var at = Origin(pen.Width, pen.Height);
        using var paint = new SKPaint { IsAntialias = true };
        if (Style is { } style) DrawBehind(canvas, style, at, alpha, paint);
        foreach (var run in Laid.Runs)
        {
            paint.Color = Skia.Color((run.Color ?? Tint).WithAlpha((run.Color?.A ?? 1) * alpha));
            DrawRun(canvas, run, at, paint);
        }
        if (hasIcons) DrawIcons(canvas, TextIcons.Current, at, alpha, pen);
    }

    void DrawRun(SKCanvas canvas, GlyphRun run, SKPoint at, SKPaint paint)
    {
        if (run.Blob(VisibleLetters) is { } blob) canvas.DrawText(blob, at.X, at.Y, paint);
    }

    void DrawBehind(SKCanvas canvas, TextStyle style, SKPoint at, float alpha, SKPaint paint)
    {
        var size = Laid.Spec.Size;
        var width = style.Outline == null ? 0 : style.OutlineWidth * size;
        paint.StrokeJoin = SKStrokeJoin.Round;
        paint.StrokeWidth = width * 2;
        if (style.Underlay is { } underlay)
        {
            using var blur = style.UnderlayBlur > 0 ? SKMaskFilter.CreateBlur(SKBlurStyle.Normal, style.UnderlayBlur * size / 2) : null;
            paint.MaskFilter = blur;
            paint.Style = width > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
            paint.Color = Skia.Color(underlay.WithAlpha(underlay.A * alpha));
            var offset = style.UnderlayOffset * size;
            foreach (var run in Laid.Runs) DrawRun(canvas, run, at + new SKPoint(offset.X, -offset.Y), paint);
            paint.MaskFilter = null;
        }
        if (width > 0)
        {
            paint.Style = SKPaintStyle.Stroke;
            paint.Color = Skia.Color(style.Outline!.Value.WithAlpha(style.Outline.Value.A * alpha));
            foreach (var run in Laid.Runs) DrawRun(canvas, run, at, paint);
        }
        paint.Style = SKPaintStyle.Fill;
    }

    void DrawIcons(SKCanvas canvas, TextIcons icons, SKPoint at, float alpha, in Pen pen)
    {
        using var paint = Skia.Paint(alpha);
        foreach (var icon in Laid.Icons)
        {
            if (icon.Letter >= VisibleLetters) continue;
            var box = icon.Box;
            box.Offset(at);
            if (icons.Picture(icon.Index, Skia.Pixels(box, pen).Width) is { } picture) Skia.DrawPicture(canvas, picture, box, paint, pen);
        }
    }
}
