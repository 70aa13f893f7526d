using SkiaSharp;

namespace Swoonly.Engine;

public sealed partial class Image
{
    void DrawFrame(SKCanvas canvas, SKRect box, float filled, Edges borders, Color tint, float alpha, in Pen pen)
    {
        if (pen.IsUpright && (filled < 1 || Object.Sunk > 0 || IsGrowing(pen)))
        {
            DrawFrameAnew(canvas, box, filled, borders, tint, alpha, pen);
            return;
        }
        box = Filled(box, filled);
        var (width, height) = Skia.Pixels(box, pen);
        var key = new PictureKey(Sprite!.Texture, width, height) { Borders = borders, Scale = pen.PixelsPerUnit, Tint = Skia.Color(tint.WithAlpha(1)) };
        if (Host.Current.Renderer.Pictures.Get(key) is not { } image) return;
        using var paint = Skia.Paint(alpha);
        Skia.DrawPicture(canvas, image, box, paint, pen);
    }

    /// <summary>Its size changes with every frame: not worth keeping. Drawing it again is also faster than stretching it.</summary>
    void DrawFrameAnew(SKCanvas canvas, SKRect box, float filled, Edges borders, Color tint, float alpha, in Pen pen)
    {
        var pixels = canvas.TotalMatrix.MapRect(box);
        var sunk = Math.Max(0, Object.Sunk) * pen.PixelsPerUnit * pen.Stretch;
        // Only the end of a bar may be soft: a pressed button must not change its width.
        pixels = Filled(SKRect.Create(MathF.Round(pixels.Left), MathF.Round(pixels.Top), MathF.Round(pixels.Width), MathF.Round(pixels.Height)), filled);
        pixels.Top += sunk;
        canvas.SetMatrix(SKMatrix.Identity);
        // Once it rests it gets a picture of its own.
        if (IsGrowing(pen)) Host.Current.Renderer.Pictures.Missed = true;
        using var tinted = Skia.Paint(tint, alpha);
        var layered = alpha < 1 || tinted.ColorFilter != null;
        if (layered) canvas.SaveLayer(pixels, tinted);
        FrameParts.Draw(canvas, Sprite!.Texture, pixels, borders, pen.PixelsPerUnit, sunk);
        if (layered) canvas.Restore();
    }
}
