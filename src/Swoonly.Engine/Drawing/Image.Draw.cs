using System.Numerics;
using SkiaSharp;

namespace Swoonly.Engine;

public sealed partial class Image
{
    static readonly SKSamplingOptions Blocks = new(SKFilterMode.Nearest);

    float shownScale;
    int shownIn;
    bool isGrowing;

    /// <summary>What a mask keeps: the picture without its tint, also while it is not shown itself.</summary>
    internal void DrawShape(SKCanvas canvas, in Pen pen) => Draw(canvas, pen, Color.White, 1);

    private protected override void Draw(SKCanvas canvas, in Pen pen) => Draw(canvas, pen, Tint, Tint.A * pen.Alpha);

    // A picture without borders goes down as a whole when its button is pressed.
    private protected override SKRect Extent(float width, float height) => new(0, 0, width, height + Object.Sunk);

    private protected override int Step(in Pen pen) => Fill < 1 ? (int)(Fill * QuarterPixels(pen)) : int.MaxValue;

    private protected override bool IsSolid(in Pen pen) =>
        Tint.A * pen.Alpha >= 1 && Sprite != null && (Sprite == Sprite.Plain || Sprite.Texture.IsSolid) && pen.IsUpright && Borders == null
        && Fill >= 1 && Wipe >= 1 && MaskedBy == null && !KeepShape && Object.Sunk == 0;

    /// <summary>The way that the edge of the filled part travels.</summary>
    float QuarterPixels(in Pen pen) => 4 * pen.PixelsPerUnit * From switch
    {
        FillFrom.Left or FillFrom.Right => pen.Width,
        FillFrom.Top or FillFrom.Bottom => pen.Height * pen.Stretch,
        _ => 2 * (pen.Width + pen.Height * pen.Stretch),
    };

    void Draw(SKCanvas canvas, in Pen pen, Color tint, float alpha)
    {
        if (Sprite == null || alpha <= 0 || pen.Width <= 0 || pen.Height <= 0 || Fill <= 0 || Wipe <= 0) return;
        var box = new SKRect(0, 0, pen.Width, pen.Height);
        if (KeepShape) box = Fitted(box, Sprite.Width / Sprite.Height);
        if (Borders == null) box.Offset(0, Object.Sunk);
        if (MaskedBy == null) DrawInLayer(canvas, box, tint, alpha, pen);
        else DrawMasked(canvas, box, MaskedBy.Texture, tint, alpha, pen);
    }

    void DrawMasked(SKCanvas canvas, SKRect box, Texture mask, Color tint, float alpha, Pen pen)
    {
        var matrix = canvas.TotalMatrix;
        var area = SKRectI.Ceiling(matrix.MapRect(box), outwards: true);
        area.Intersect(canvas.DeviceClipBounds);
        using var layer = new CutLayer(canvas, area);
        layer.Canvas.SetMatrix(matrix);
        DrawInLayer(layer.Canvas, box, tint, alpha, pen);
        layer.Finish(under =>
        {
            under.SetMatrix(matrix);
            if (Picture(mask, Color.White, box, pen) is not { } image) return;
            using var paint = new SKPaint();
            Skia.DrawPicture(under, image, box, paint, pen);
        });
    }

    void DrawInLayer(SKCanvas canvas, SKRect box, Color tint, float alpha, in Pen pen)
    {
        var layered = Wipe < 1 || Stripes != null;
        if (layered) canvas.SaveLayer(box, null);
        DrawPart(canvas, box, tint, alpha, pen);
        if (!layered) return;
        if (Stripes is { } phase) DrawStripes(canvas, box, phase, alpha);
        if (Wipe < 1) WipeAcross(canvas, box);
        canvas.Restore();
    }

    void DrawPart(SKCanvas canvas, SKRect box, Color tint, float alpha, in Pen pen)
    {
        var filled = Fill < 1 ? Step(pen) / QuarterPixels(pen) : 1;
        var before = canvas.Save();
        if (Borders is { } borders && Pixels == null)
        {
            if (From > FillFrom.Top) Cut(canvas, box, filled);
            DrawFrame(canvas, box, From > FillFrom.Top ? 1 : filled, borders, tint, alpha, pen);
        }
        else
        {
            if (filled < 1) Cut(canvas, box, filled);
            if (Sprite == Sprite.Plain) DrawPlain(canvas, box, tint, alpha);
            else if (Pixels is { } pixels && (pixels.From > 1 || pixels.To > 1)) DrawPixelated(canvas, box, pixels, tint, alpha, pen);
            else DrawWhole(canvas, box, tint, alpha, pen);
        }
        canvas.RestoreToCount(before);
    }

    static void DrawPlain(SKCanvas canvas, SKRect box, Color tint, float alpha)
    {
        using var paint = new SKPaint { Color = Skia.Color(tint.WithAlpha(alpha)), IsAntialias = true };
        canvas.DrawRect(box, paint);
    }

    void DrawWhole(SKCanvas canvas, SKRect box, Color tint, float alpha, in Pen pen)
    {
        if (Picture(Sprite!.Texture, tint, box, pen) is not { } image) return;
        using var paint = Skia.Paint(alpha);
        Skia.DrawPicture(canvas, image, box, paint, pen);
    }

    void DrawFrame(SKCanvas canvas, SKRect box, float filled, Edges borders, Color tint, float alpha, in Pen pen)
    {
        var texture = Sprite!.Texture;
        if (pen.IsUpright && Object.Sunk == 0 && filled < 1 && From == FillFrom.Left && !IsGrowing(pen))
        {
            DrawBar(canvas, box, filled, borders, tint, alpha, pen);
            return;
        }
        box = Filled(box, filled);
        if (pen.IsUpright && (filled < 1 || Object.Sunk != 0 || IsGrowing(pen)))
        {
            // Its size changes with every frame: not worth keeping. Drawing it again is also faster than stretching it.
            var pixels = canvas.TotalMatrix.MapRect(box);
            var sunk = Object.Sunk * pen.PixelsPerUnit * pen.Stretch;
            pixels = new SKRect(From == FillFrom.Right ? pixels.Left : MathF.Round(pixels.Left), From == FillFrom.Bottom ? pixels.Top : MathF.Round(pixels.Top + sunk), pixels.Right, pixels.Bottom);
            canvas.SetMatrix(SKMatrix.Identity);
            if (IsGrowing(pen)) Host.Current.Renderer.Pictures.Missed = true;
            using var tinted = Skia.Paint(tint, alpha);
            var layered = alpha < 1 || tinted.ColorFilter != null;
            if (layered) canvas.SaveLayer(pixels, tinted);
            FrameParts.Draw(canvas, texture, pixels, borders, pen.PixelsPerUnit, sunk);
            if (layered) canvas.Restore();
            return;
        }
        var (width, height) = Skia.Pixels(box, pen);
        var key = new PictureKey(texture, width, height) { Borders = borders, Scale = pen.PixelsPerUnit, Tint = Skia.Color(tint.WithAlpha(1)) };
        if (Host.Current.Renderer.Pictures.Get(key) is not { } image) return;
        using var paint = Skia.Paint(alpha);
        Skia.DrawPicture(canvas, image, box, paint, pen);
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
        var end = pictures.Get(Key(Math.Min(length, shortest), missing: length - quarters / 4f));
        var corner = canvas.TotalMatrix.MapPoint(box.Left, box.Top);
        var at = new SKPointI((int)MathF.Round(corner.X), (int)MathF.Round(corner.Y));
        using var paint = Skia.Paint(alpha);
        canvas.SetMatrix(SKMatrix.Identity);
        if (length <= shortest)
        {
            if (end != null) canvas.DrawImage(end, at.X, at.Y, paint);
            return;
        }
        if (end == null || pictures.Get(Key(width, missing: 0)) is not { } full) return;
        var joint = at.X + length - (int)MathF.Ceiling(borders.Right * scale) - 1;
        canvas.Save();
        canvas.ClipRect(new SKRect(at.X, at.Y, joint, at.Y + height));
        canvas.DrawImage(full, at.X, at.Y, paint);
        canvas.Restore();
        canvas.ClipRect(new SKRect(joint, at.Y, at.X + length, at.Y + height));
        canvas.DrawImage(end, at.X + length - shortest, at.Y, paint);
    }

    SKImage? Picture(Texture texture, Color tint, SKRect box, in Pen pen)
    {
        var (width, height) = Skia.Pixels(box, pen);
        return Host.Current.Renderer.Pictures.Get(new PictureKey(texture, width, height) { Tint = Skia.Color(tint.WithAlpha(1)) }, IsGrowing(pen));
    }

    /// <summary>While its scale changes any size of the picture will do; it gets its own when it rests.</summary>
    bool IsGrowing(in Pen pen)
    {
        var frame = Host.Current.Renderer.Frame;
        if (shownIn == frame) return isGrowing;
        isGrowing = shownIn > 0 && shownScale != pen.PixelsPerUnit;
        shownScale = pen.PixelsPerUnit;
        shownIn = frame;
        return isGrowing;
    }

    SKRect Filled(SKRect box, float share) => From switch
    {
        FillFrom.Left => box with { Right = box.Left + box.Width * share },
        FillFrom.Right => box with { Left = box.Right - box.Width * share },
        FillFrom.Bottom => box with { Top = box.Bottom - box.Height * share },
        FillFrom.Top => box with { Bottom = box.Top + box.Height * share },
        _ => box,
    };

    void Cut(SKCanvas canvas, SKRect box, float share)
    {
        if (share >= 1) return;
        if (From <= FillFrom.Top)
        {
            canvas.ClipRect(Filled(box, share), SKClipOperation.Intersect, antialias: true);
            return;
        }
        using var part = new SKPath();
        var middle = new SKPoint(box.MidX, box.MidY);
        var reach = new Vector2(box.Width, box.Height).Length();
        part.MoveTo(middle);
        part.ArcTo(new SKRect(middle.X - reach, middle.Y - reach, middle.X + reach, middle.Y + reach), -90, (From == FillFrom.Clock ? 360 : -360) * share, false);
        part.Close();
        canvas.ClipPath(part, SKClipOperation.Intersect, antialias: true);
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

    static SKRect Fitted(SKRect box, float ratio)
    {
        var width = Math.Min(box.Width, box.Height * ratio);
        var height = width / ratio;
        return SKRect.Create(box.MidX - width / 2, box.MidY - height / 2, width, height);
    }
}
