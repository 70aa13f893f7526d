using SkiaSharp;

namespace Swoonly.Engine;

public sealed partial class Figure
{
    /// <summary>How far a picture is stretched before a larger one is made.</summary>
    const float Blur = 1.5f;

    readonly List<SKImage> images = [];
    FigureView? drawn;
    float pixelsPerUnit = 1;
    float shownScale;
    float seenScale;
    float drawnScale;
    int shownIn;
    bool isGrowing;

    /// <summary>False while an earlier picture stands in for the one that is still being made.</summary>
    internal bool IsUpToDate => drawn == view && view?.Of == Skeleton && !isStale;

    private protected override bool IsExchanged => drawn != null && drawn.Of.Who != view?.Of.Who;

    SKRect? IDrawn.Touched(int since)
    {
        if (view == null || drawn == null) return null;
        var area = SKRect.Empty;
        var known = 0;
        foreach (var (version, part) in changes)
        {
            if (version <= since) continue;
            known++;
            area = Skia.Both(area, part);
        }
        // A new tint touches everything and is not in the list.
        if (known == 0 || known != base.LooksVersion - since) return null;
        var own = Object.OwnRect;
        area = Place(view.Canvas, own.Width, own.Height).MapRect(area);
        area.Inflate(2, 2);
        return area;
    }

    private protected override SKRect Extent(float width, float height)
    {
        var box = SKRect.Empty;
        foreach (var shown in new[] { view, drawn })
        {
            if (shown == null) continue;
            var place = Place(shown.Canvas, width, height);
            foreach (var flat in shown.Flats) box = Skia.Both(box, place.MapRect(flat.Box));
        }
        // In steps, so that a breath leaves it alone.
        return new SKRect(Down(box.Left), Down(box.Top), -Down(-box.Right), -Down(-box.Bottom));

        static float Down(float value) => MathF.Floor(value / 8) * 8 - 8;
    }

    private protected override void Draw(SKCanvas canvas, in Pen pen)
    {
        if (view == null || pen.Width <= 0 || pen.Height <= 0) return;
        pixelsPerUnit = Place(view.Canvas, pen.Width, pen.Height).ScaleX * pen.PixelsPerUnit;
        var rough = IsGrowing();
        var scale = rough ? shownScale : pixelsPerUnit;
        if (TryDraw(canvas, pen, view, scale, rough)) (drawn, drawnScale) = (view, scale);
        else if (drawn != null && !TryDraw(canvas, pen, drawn, scale, rough)) TryDraw(canvas, pen, drawn, drawnScale, rough: true);
    }

    /// <summary>From the skeleton's canvas into the rectangle: as large as fits, in the middle of the lower edge.</summary>
    static SKMatrix Place(SKSize canvas, float width, float height)
    {
        var scale = Math.Min(width / canvas.Width, height / canvas.Height);
        return SKMatrix.CreateScaleTranslation(scale, scale, (width - canvas.Width * scale) / 2, height - canvas.Height * scale);
    }

    /// <summary>Draws all or nothing: a girl whose eyes come later is no pretty sight.</summary>
    /// <param name="canvas">The screen.</param>
    /// <param name="pen">Where it stands.</param>
    /// <param name="shown">What to draw.</param>
    /// <param name="scale">Pixels per unit of the pictures that are used.</param>
    /// <param name="rough">They are stretched to the size on the screen.</param>
    bool TryDraw(SKCanvas canvas, in Pen pen, FigureView shown, float scale, bool rough)
    {
        var place = Place(shown.Canvas, pen.Width, pen.Height);
        var across = MathF.Max(1, MathF.Round(shown.Canvas.Width * scale));
        var up = MathF.Max(1, MathF.Round(shown.Canvas.Height * scale * pen.Stretch));
        // What the pictures are drawn for: pixels of the canvas.
        var (perX, perY) = (across / shown.Canvas.Width, up / shown.Canvas.Height);
        images.Clear();
        foreach (var flat in shown.Flats)
        {
            var key = new PictureKey(flat.Flat.Texture, (int)across, (int)up) { Part = Part(flat.Flat, perX, perY), Tint = Skia.Color(Tint.WithAlpha(1)) };
            // All are asked for at once, so that they are drawn side by side.
            if (Host.Current.Renderer.Pictures.Get(key, rough) is { } image) images.Add(image);
        }
        if (images.Count < shown.Flats.Count) return false;
        var toPixels = canvas.TotalMatrix.PreConcat(place).PreConcat(SKMatrix.CreateScale(1 / perX, 1 / perY));
        if (pen.IsUpright && !rough) toPixels = SKMatrix.CreateTranslation(MathF.Round(toPixels.TransX), MathF.Round(toPixels.TransY));
        var alpha = Tint.A * pen.Alpha;
        var before = canvas.Save();
        // The parts must not shine through each other.
        using var faint = Skia.Paint(alpha);
        if (alpha < 1) canvas.SaveLayer(faint);
        for (var i = 0; i < images.Count; i++) DrawFlat(canvas, toPixels, shown.Flats[i], images[i], perX, perY);
        canvas.RestoreToCount(before);
        return true;
    }

    static SKRectI Part(Flat flat, float perX, float perY) => SKRectI.Ceiling(SKMatrix.CreateScale(perX, perY).MapRect(flat.Bounds), outwards: true);

    static void DrawFlat(SKCanvas canvas, SKMatrix toPixels, in PlacedFlat flat, SKImage image, float perX, float perY)
    {
        if (flat.Alpha <= 0) return;
        var part = Part(flat.Flat, perX, perY);
        var moved = SKMatrix.CreateScale(perX, perY).PreConcat(flat.Matrix).PreConcat(SKMatrix.CreateScale(1 / perX, 1 / perY));
        var matrix = toPixels.PreConcat(flat.Matrix.IsIdentity ? SKMatrix.Identity : moved);
        canvas.SetMatrix(matrix);
        using var paint = Skia.Paint(flat.Alpha);
        paint.IsAntialias = matrix.SkewX != 0;
        var isStill = matrix is { ScaleX: 1, ScaleY: 1, SkewX: 0, SkewY: 0 } && image.Width == part.Width && image.Height == part.Height;
        if (isStill) canvas.DrawImage(image, part.Left, part.Top, paint);
        else canvas.DrawImage(image, part, Skia.Smooth, paint);
    }

    /// <summary>While its scale changes the pictures of the last size are stretched; it gets new ones when it rests.</summary>
    bool IsGrowing()
    {
        var frame = Host.Current.Renderer.Frame;
        if (Host.Current.Options.Inline) return false;
        if (shownIn == frame) return isGrowing;
        isGrowing = shownIn > 0 && seenScale != pixelsPerUnit;
        seenScale = pixelsPerUnit;
        shownIn = frame;
        if (isGrowing) Host.Current.Renderer.Pictures.Missed = true;
        // Who grows out of nothing would be a few large squares.
        if (!isGrowing || pixelsPerUnit > Blur * shownScale) shownScale = pixelsPerUnit;
        return isGrowing;
    }
}
