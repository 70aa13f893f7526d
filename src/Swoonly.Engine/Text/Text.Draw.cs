using System.Numerics;
using SkiaSharp;

namespace Swoonly.Engine;

public sealed partial class Text
{
    const float SmallestShare = 0.8f;
    static readonly SKSamplingOptions Smooth = new(SKFilterMode.Linear, SKMipmapMode.Linear);

    (TextLayout Layout, float Size)? laid;
    Vector2 laidFor;

    (TextLayout Layout, float Size) Laid
    {
        get
        {
            var room = Object.LaidSize;
            // The height matters only to texts that choose their size by it.
            if (laid is { } known && laidFor.X == room.X && (laidFor.Y == room.Y || !(AutoSize || Overflow == TextOverflow.Shrink))) return known;
            laidFor = room;
            laid = Lay(room);
            return laid.Value;
        }
    }

    float IMeasured.PreferredWidth => new TextLayout(Spec(Size, null)).Width;
    float IMeasured.PreferredHeight(float width) => new TextLayout(Spec(Size, Wrap ? width : null)).Height;

    internal float CaretAt(int letter) => Laid.Layout.CaretAt(letter) + Object.OwnRect.X;

    private protected override int LooksVersion => base.LooksVersion + (Style?.Version ?? 0);

    void Relay()
    {
        laid = null;
        Changed();
        Object.ContentChanged();
    }

    TextSpec Spec(float size, float? width) => new(value, Tags, Font, size, (int)Weight, Narrow, LineHeight, width, Align, null);

    (TextLayout, float) Lay(Vector2 room)
    {
        // Even a text that does not wrap needs the width, to stand in its middle or at its right edge.
        TextLayout At(float size) => new(Spec(size, room.X) with { MostLines = null, Width = Wrap ? room.X : null });

        if (AutoSize) return Largest(At, room, MinSize, MaxSize > 0 ? MaxSize : Size);
        var layout = At(Size);
        if (Overflow == TextOverflow.Show || Fits(layout, room)) return (layout, Size);
        var (small, size) = Largest(At, room, Size * SmallestShare, Size);
        if (Fits(small, room)) return (small, size);
        var lines = Math.Max(1, (int)(room.Y / (small.Height / small.Lines)));
        return (new TextLayout(Spec(size, room.X) with { MostLines = lines }), size);
    }

    static (TextLayout, float) Largest(Func<float, TextLayout> at, Vector2 room, float least, float most)
    {
        var layout = at(most);
        if (Fits(layout, room)) return (layout, most);
        for (var step = 0; step < 6; step++)
        {
            var middle = (least + most) / 2;
            var tried = at(middle);
            if (Fits(tried, room)) least = middle;
            else most = middle;
        }
        return (at(least), least);
    }

    static bool Fits(TextLayout layout, Vector2 room) => layout.Width <= room.X + 0.5f && layout.Height <= room.Y + 0.5f;

    SKPoint Origin(float width, float height)
    {
        var layout = Laid.Layout;
        var x = Wrap ? 0 : (Align & (TextAlign.Centre | TextAlign.GlyphCentre)) != 0 ? (width - layout.Width) / 2 : (Align & TextAlign.Right) != 0 ? width - layout.Width : 0;
        var baseline = layout.FirstBaseline;
        var y = Align switch
        {
            _ when (Align & TextAlign.Top) != 0 => 0,
            _ when (Align & TextAlign.Bottom) != 0 => height - layout.Height,
            _ when (Align & TextAlign.Baseline) != 0 => height / 2 - baseline,
            // Small letters are 0.535 high, capitals 0.714.
            _ when (Align & TextAlign.Midline) != 0 => height / 2 - baseline + Laid.Size * 0.535f / 2,
            _ when (Align & TextAlign.CapLine) != 0 => height / 2 - baseline + Laid.Size * 0.714f / 2,
            _ => (height - layout.Height) / 2,
        };
        return new SKPoint(x, y);
    }

    private protected override SKRect Extent(float width, float height)
    {
        if (value.Length == 0) return SKRect.Empty;
        var at = Origin(width, height);
        // Accents, italics and outlines reach over the measured lines.
        var more = Laid.Size * (0.15f + (Style?.OutlineWidth ?? 0) + (Style?.UnderlayBlur ?? 0) + (Style?.UnderlayOffset.Length() ?? 0));
        var left = Wrap ? 0 : at.X;
        var right = Wrap ? width : at.X + Laid.Layout.Width;
        return new SKRect(left - more, at.Y - more, Math.Max(right, at.X + Laid.Layout.Width) + more, at.Y + Laid.Layout.Height + more);
    }

    private protected override void Draw(SKCanvas canvas, in Pen pen)
    {
        var alpha = Tint.A * pen.Alpha;
        if (value.Length == 0 || alpha <= 0) return;
        var (layout, size) = Laid;
        var at = Origin(pen.Width, pen.Height);
        if (Style is { } style) DrawBehind(canvas, layout, style, size, at, alpha);
        using var paint = new SKPaint { IsAntialias = true };
        foreach (var run in layout.Runs)
        {
            if (run.Blob(VisibleLetters) is not { } blob) continue;
            var color = run.Color ?? Tint;
            paint.Color = Skia.Color(color.WithAlpha((run.Color?.A ?? 1) * alpha));
            canvas.DrawText(blob, at.X, at.Y, paint);
        }
        if (layout.Icons.Count > 0) DrawIcons(canvas, layout, at, alpha);
    }

    void DrawBehind(SKCanvas canvas, TextLayout layout, TextStyle style, float size, SKPoint at, float alpha)
    {
        using var paint = new SKPaint { IsAntialias = true, StrokeJoin = SKStrokeJoin.Round };
        if (style.Underlay is { } underlay)
        {
            paint.Color = Skia.Color(underlay.WithAlpha(underlay.A * alpha));
            paint.Style = style.OutlineWidth > 0 ? SKPaintStyle.StrokeAndFill : SKPaintStyle.Fill;
            paint.StrokeWidth = style.OutlineWidth * size * 2;
            if (style.UnderlayBlur > 0) paint.MaskFilter = SKMaskFilter.CreateBlur(SKBlurStyle.Normal, style.UnderlayBlur * size / 2);
            var offset = style.UnderlayOffset * size;
            DrawRuns(at + new SKPoint(offset.X, -offset.Y));
            paint.MaskFilter = null;
        }
        if (style.Outline is not { } outline || style.OutlineWidth <= 0) return;
        paint.Color = Skia.Color(outline.WithAlpha(outline.A * alpha));
        paint.Style = SKPaintStyle.Stroke;
        paint.StrokeWidth = style.OutlineWidth * size * 2;
        DrawRuns(at);

        void DrawRuns(SKPoint from)
        {
            foreach (var run in layout.Runs)
                if (run.Blob(VisibleLetters) is { } blob) canvas.DrawText(blob, from.X, from.Y, paint);
        }
    }

    void DrawIcons(SKCanvas canvas, TextLayout layout, SKPoint at, float alpha)
    {
        if (TextIcons.Current is not { } icons) return;
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(alpha * 255)) };
        foreach (var icon in layout.Icons)
        {
            if (icon.Letter >= VisibleLetters || icon.Index >= icons.Columns * icons.Rows) continue;
            var side = Math.Max(1, (int)MathF.Round(icon.Box.Width * canvas.TotalMatrix.ScaleX));
            if (Host.Current.Renderer.Pictures.Get(new PictureKey(icons.Sheet, side * icons.Columns, side * icons.Rows)) is not { } sheet) return;
            var (width, height) = (sheet.Width / (float)icons.Columns, sheet.Height / (float)icons.Rows);
            var from = SKRect.Create(icon.Index % icons.Columns * width, icon.Index / icons.Columns * height, width, height);
            var box = icon.Box;
            box.Offset(at);
            canvas.DrawImage(sheet, from, box, Smooth, paint);
        }
    }
}
