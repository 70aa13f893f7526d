using SkiaSharp;

namespace Swoonly.Engine;

public sealed partial class Image
{
    void DrawFrame(SKCanvas canvas, SKRect box, float filled, Edges borders, Color tint, float alpha, in Pen pen)
    {
        if (pen.IsUpright && Object.Sunk <= 0 && filled < 1 && From == FillFrom.Left && !IsGrowing(pen))
        {
            DrawBar(canvas, box, filled, borders, tint, alpha, pen);
            return;
        }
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
        var pixels = canvas.TotalMatrix.MapRect(Filled(box, filled));
        var sunk = Object.Sunk * pen.PixelsPerUnit * pen.Stretch;
        // A pressed button must not change its width by a soft edge.
        if (filled >= 1) pixels = SKRect.Create(MathF.Round(pixels.Left), MathF.Round(pixels.Top), MathF.Round(pixels.Width), MathF.Round(pixels.Height));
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

    /// <summary>
    /// Bars move all day. Their body is copied from the full bar and their end from a short one, of which there are four: one
    /// for each quarter of a pixel.
    /// </summary>
    void DrawBar(SKCanvas canvas, SKRect box, float filled, Edges borders, Color tint, float alpha, in Pen pen)
    {
        var pictures = Host.Current.Renderer.Pictures;
        var scale = pen.PixelsPerUnit;
        var (width, height) = Skia.Pixels(box, pen);
        PictureKey Key(int wide, float missing) => new(Sprite!.Texture, wide, height) { Borders = borders, Scale = scale, Short = missing, Tint = Skia.Color(tint.WithAlpha(1)) };
        var quarters = Math.Max(1, (int)MathF.Round(box.Width * scale * filled * 4));
        var length = (quarters + 3) / 4;
        var shortest = (int)MathF.Ceiling((borders.Left + borders.Right) * scale) + 3;
        // A full bar in place of its end would flash.
        var end = pictures.Get(Key(Math.Min(length, shortest), missing: length - quarters / 4f), exact: true);
        var full = length > shortest ? pictures.Get(Key(width, missing: 0), exact: true) : end;
        if (end == null || full == null)
        {
            DrawFrameAnew(canvas, box, filled, borders, tint, alpha, pen);
            return;
        }
        var corner = canvas.TotalMatrix.MapPoint(box.Left, box.Top);
        var at = new SKPointI((int)MathF.Round(corner.X), (int)MathF.Round(corner.Y));
        using var paint = Skia.Paint(alpha);
        canvas.SetMatrix(SKMatrix.Identity);
        if (length <= shortest)
        {
            canvas.DrawImage(end, at.X, at.Y, paint);
            return;
        }
        var joint = at.X + length - (int)MathF.Ceiling(borders.Right * scale) - 1;
        canvas.Save();
        canvas.ClipRect(new SKRect(at.X, at.Y, joint, at.Y + height));
        canvas.DrawImage(full, at.X, at.Y, paint);
        canvas.Restore();
        canvas.ClipRect(new SKRect(joint, at.Y, at.X + length, at.Y + height));
        canvas.DrawImage(end, at.X + length - shortest, at.Y, paint);
    }
}
