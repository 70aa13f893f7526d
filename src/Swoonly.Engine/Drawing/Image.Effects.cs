using SkiaSharp;

namespace Swoonly.Engine;

public sealed partial class Image
{
    static readonly SKSamplingOptions Blocks = new(SKFilterMode.Nearest);

    void DrawMasked(SKCanvas canvas, SKRect box, Texture mask, SKRect frame, Color tint, float alpha, Pen pen)
    {
        var matrix = canvas.TotalMatrix;
        var area = SKRectI.Ceiling(matrix.MapRect(box), outwards: true);
        area.Intersect(canvas.DeviceClipBounds);
        // What lies between two pixels of its clip shows nothing.
        if (area.Width <= 0 || area.Height <= 0) return;
        using var layer = new CutLayer(canvas, area);
        layer.Canvas.SetMatrix(matrix);
        DrawInLayer(layer.Canvas, box, tint, alpha, pen);
        layer.Finish(under =>
        {
            under.SetMatrix(matrix);
            if (Picture(mask, Color.White, frame, pen) is not { } image) return;
            using var paint = new SKPaint();
            Skia.DrawPicture(under, image, frame, paint, pen);
        });
    }

    void DrawPixelated(SKCanvas canvas, SKRect box, Pixelation pixels, Color tint, float alpha, in Pen pen)
    {
        if (pixels.Blend is <= 0 or >= 1)
        {
            DrawBlocks(canvas, box, pixels.Blend <= 0 ? pixels.From : pixels.To, pixels.Across, tint, alpha, SKBlendMode.SrcOver, pen);
            return;
        }
        // Added up, so that a picture with holes does not get darker halfway.
        canvas.SaveLayer(box, null);
        DrawBlocks(canvas, box, pixels.From, pixels.Across, tint, alpha * (1 - pixels.Blend), SKBlendMode.Plus, pen);
        DrawBlocks(canvas, box, pixels.To, pixels.Across, tint, alpha * pixels.Blend, SKBlendMode.Plus, pen);
        canvas.Restore();
    }

    void DrawBlocks(SKCanvas canvas, SKRect box, float size, float across, Color tint, float alpha, SKBlendMode mode, in Pen pen)
    {
        var isSharp = size <= 1;
        var columns = Math.Max(1, (int)MathF.Round(across / size));
        var rows = Math.Max(1, (int)MathF.Round(columns * box.Height / box.Width));
        var key = new PictureKey(Sprite!.Texture, columns, rows) { Tint = Skia.Color(tint.WithAlpha(1)) };
        var image = isSharp ? Picture(Sprite.Texture, tint, box, pen) : Host.Current.Renderer.Pictures.Get(key);
        if (image == null) return;
        using var paint = Skia.Paint(alpha);
        paint.BlendMode = mode;
        if (isSharp) Skia.DrawPicture(canvas, image, box, paint, pen);
        else canvas.DrawImage(image, box, Blocks, paint);
    }

    static void DrawStripes(SKCanvas canvas, SKRect box, float phase, float alpha)
    {
        const float distance = 44;
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(80 * alpha)), IsAntialias = true, BlendMode = SKBlendMode.SrcATop };
        using var stripe = new SKPath();
        for (var x = box.Left - box.Height - distance + phase * distance; x < box.Right; x += distance)
            stripe.AddPoly([new(x, box.Bottom), new(x + box.Height, box.Top), new(x + box.Height + distance / 2, box.Top), new(x + distance / 2, box.Bottom)]);
        canvas.DrawPath(stripe, paint);
    }

    void WipeAcross(SKCanvas canvas, SKRect box)
    {
        const float softness = 0.25f;
        var edge = box.Left + box.Width * (Wipe * (1 + softness) - softness);
        using var shader = SKShader.CreateLinearGradient(new SKPoint(edge, 0), new SKPoint(edge + box.Width * softness, 0), [SKColors.White, SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.DstIn };
        canvas.DrawRect(box, paint);
    }
}
