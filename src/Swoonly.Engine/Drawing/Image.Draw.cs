using System.Numerics;
using SkiaSharp;

namespace Swoonly.Engine;

public sealed partial class Image
{
    private protected override void Draw(SKCanvas canvas, in Pen pen)
    {
        var alpha = Tint.A * pen.Alpha;
        if (Sprite == null || alpha <= 0 || pen.Width <= 0 || pen.Height <= 0 || Fill <= 0 || Wipe <= 0) return;
        var box = new SKRect(0, Object.Sunk, pen.Width, pen.Height);
        if (KeepShape) box = Fitted(box, Sprite.Width / Sprite.Height);

        var layered = MaskedBy != null || Wipe < 1;
        if (layered) canvas.SaveLayer(box, null);
        var cut = Fill < 1 && !(Borders != null && From <= FillFrom.Top);
        if (cut)
        {
            canvas.Save();
            Cut(canvas, box);
        }
        if (Sprite == Sprite.Plain) DrawPlain(canvas, box, alpha);
        else if (Pixels is { } pixels && pixels.Blend * pixels.To + (1 - pixels.Blend) * pixels.From > 1) DrawPixelated(canvas, box, pixels, alpha, pen);
        else if (Borders is { } borders) DrawFrame(canvas, box, borders, alpha, pen);
        else DrawWhole(canvas, box, alpha, pen);
        if (Stripes is { } phase) DrawStripes(canvas, box, phase, alpha);
        if (cut) canvas.Restore();
        if (!layered) return;
        if (MaskedBy != null) MaskWith(canvas, box, MaskedBy);
        if (Wipe < 1) WipeAcross(canvas, box);
        canvas.Restore();
    }

    void DrawPlain(SKCanvas canvas, SKRect box, float alpha)
    {
        using var paint = new SKPaint { Color = Skia.Color(Tint.WithAlpha(alpha)), IsAntialias = true };
        canvas.DrawRect(box, paint);
    }

    void DrawWhole(SKCanvas canvas, SKRect box, float alpha, in Pen pen)
    {
        var width = Math.Max(1, (int)MathF.Round(box.Width * pen.PixelsPerUnit));
        var height = Math.Max(1, (int)MathF.Round(box.Height * pen.PixelsPerUnit));
        var texture = Sprite!.Texture;
        var image = Host.Current.Renderer.Pictures.Get((texture, texture.Version, width, height), () => texture.Raster(width, height));
        using var paint = Skia.Paint(Tint, alpha);
        Skia.DrawPicture(canvas, image, box, paint, pen.IsUpright);
    }

    void DrawFrame(SKCanvas canvas, SKRect box, Edges borders, float alpha, in Pen pen)
    {
        using var paint = Skia.Paint(Tint, alpha);
        var scale = pen.PixelsPerUnit;
        var filled = Filled(box);
        if (Fill < 1 || Object.Sunk != 0)
        {
            // Its size changes with every frame: not worth keeping.
            Frames.Draw(canvas, Sprite!.Texture, filled, borders, Object.Sunk, scale, paint);
            return;
        }
        var width = Math.Max(1, (int)MathF.Round(box.Width * scale));
        var height = Math.Max(1, (int)MathF.Round(box.Height * scale));
        var image = Host.Current.Renderer.Pictures.Get((Sprite!.Texture, borders, width, height, scale), () => Frames.Compose(Sprite.Texture, borders, width, height, scale));
        Skia.DrawPicture(canvas, image, box, paint, pen.IsUpright);
    }

    SKRect Filled(SKRect box) => From switch
    {
        FillFrom.Left => box with { Right = box.Left + box.Width * Fill },
        FillFrom.Right => box with { Left = box.Right - box.Width * Fill },
        FillFrom.Bottom => box with { Top = box.Bottom - box.Height * Fill },
        FillFrom.Top => box with { Bottom = box.Top + box.Height * Fill },
        _ => box,
    };

    void Cut(SKCanvas canvas, SKRect box)
    {
        if (From <= FillFrom.Top)
        {
            canvas.ClipRect(Filled(box), SKClipOperation.Intersect, antialias: true);
            return;
        }
        using var part = new SKPath();
        var middle = new SKPoint(box.MidX, box.MidY);
        var reach = new Vector2(box.Width, box.Height).Length();
        part.MoveTo(middle);
        part.ArcTo(new SKRect(middle.X - reach, middle.Y - reach, middle.X + reach, middle.Y + reach), -90, (From == FillFrom.Clock ? 360 : -360) * Math.Min(Fill, 0.9999f), false);
        part.Close();
        canvas.ClipPath(part, SKClipOperation.Intersect, antialias: true);
    }

    void DrawPixelated(SKCanvas canvas, SKRect box, Pixelation pixels, float alpha, in Pen pen)
    {
        DrawBlocks(canvas, box, pixels.From, pixels.Across, alpha * (1 - pixels.Blend), pen);
        DrawBlocks(canvas, box, pixels.To, pixels.Across, alpha, pen);
    }

    void DrawBlocks(SKCanvas canvas, SKRect box, float size, float across, float alpha, in Pen pen)
    {
        if (alpha <= 0) return;
        if (size <= 1)
        {
            DrawWhole(canvas, box, alpha, pen);
            return;
        }
        var columns = Math.Max(1, (int)(across / size));
        var rows = Math.Max(1, (int)(columns * box.Height / box.Width));
        var texture = Sprite!.Texture;
        var image = Host.Current.Renderer.Pictures.Get((texture, texture.Version, columns, rows), () => texture.Raster(columns, rows));
        using var paint = Skia.Paint(Tint, alpha);
        canvas.DrawImage(image, box, new SKSamplingOptions(SKFilterMode.Nearest), paint);
    }

    static void DrawStripes(SKCanvas canvas, SKRect box, float phase, float alpha)
    {
        const float distance = 44;
        using var paint = new SKPaint { Color = SKColors.White.WithAlpha((byte)(80 * alpha)), IsAntialias = true };
        canvas.Save();
        using var inside = new SKPath();
        inside.AddRoundRect(box, box.Height / 2, box.Height / 2);
        canvas.ClipPath(inside, SKClipOperation.Intersect, antialias: true);
        using var stripe = new SKPath();
        for (var x = box.Left - box.Height - distance + phase * distance; x < box.Right; x += distance)
            stripe.AddPoly([new(x, box.Bottom), new(x + box.Height, box.Top), new(x + box.Height + distance / 2, box.Top), new(x + distance / 2, box.Bottom)]);
        canvas.DrawPath(stripe, paint);
        canvas.Restore();
    }

    static void MaskWith(SKCanvas canvas, SKRect box, Sprite mask)
    {
        using var paint = new SKPaint { BlendMode = SKBlendMode.DstIn };
        canvas.SaveLayer(box, paint);
        mask.Texture.Draw(canvas, box);
        canvas.Restore();
    }

    void WipeAcross(SKCanvas canvas, SKRect box)
    {
        const float softness = 0.25f;
        var edge = box.Left + box.Width * (Wipe * (1 + softness) - softness);
        using var shader = SKShader.CreateLinearGradient(new SKPoint(edge, 0), new SKPoint(edge + box.Width * softness, 0), [SKColors.White, SKColors.White.WithAlpha(0)], SKShaderTileMode.Clamp);
        using var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.DstIn };
        canvas.DrawRect(box, paint);
    }

    static SKRect Fitted(SKRect box, float ratio)
    {
        var width = Math.Min(box.Width, box.Height * ratio);
        var height = width / ratio;
        return SKRect.Create(box.MidX - width / 2, box.MidY - height / 2, width, height);
    }
}
