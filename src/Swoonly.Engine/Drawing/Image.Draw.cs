using System.Numerics;
using SkiaSharp;

namespace Swoonly.Engine;

public sealed partial class Image
{
    float shownScale;
    int shownIn;
    bool isGrowing;
    Sprite? standIn;
    bool isExchanged;

    /// <summary>What a mask keeps: the picture without its tint, also while it is not shown itself.</summary>
    internal void DrawShape(SKCanvas canvas, in Pen pen) => Draw(canvas, pen, Color.White, 1);

    private protected override void Draw(SKCanvas canvas, in Pen pen) => Draw(canvas, pen, Object.Sunk < 0 ? Warm(Tint) : Tint, Tint.A * pen.Alpha);

    /// <summary>A face under the pointer.</summary>
    static Color Warm(Color c) => new(c.R, c.G * 0.925f, c.B * 0.945f, c.A);

    // A picture without borders goes down as a whole when its button is pressed; under the pointer every one comes up.
    private protected override SKRect Extent(float width, float height)
    {
        var box = new SKRect(0, Math.Min(0, Object.Sunk), width, height + Math.Max(0, Object.Sunk));
        if (Beat > 0) box.Inflate(width * Beat / 2, height * Beat / 2);
        return box;
    }

    private protected override bool IsExchanged => isExchanged;

    private protected override int Step(in Pen pen) => Fill < 1 ? (int)(Fill * QuarterPixels(pen)) : int.MaxValue;

    private protected override bool IsSolid(in Pen pen) =>
        Tint.A * pen.Alpha >= 1 && Sprite != null && (Sprite == Sprite.Plain || Sprite.Texture.IsSolid) && pen.IsUpright && Borders == null
        && Fill >= 1 && !Repeats && Wipe >= 1 && MaskedBy == null && !KeepShape && Object.Sunk == 0;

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
        if (KeepShape) box = Skia.Fitted(box, Sprite.Width / Sprite.Height);
        if (Borders == null || Object.Sunk < 0) box.Offset(0, Object.Sunk);
        if (Beat != 0) box.Inflate(box.Width * Beat / 2, box.Height * Beat / 2);
        var frame = box;
        if (Covers)
        {
            canvas.ClipRect(box, SKClipOperation.Intersect, antialias: !pen.IsUpright);
            box = Skia.Covering(box, Sprite.Width / Sprite.Height);
        }
        if (Hole is { IsShown: true } hole) LeaveFree(canvas, DrawOrder.Box(hole));
        if (MaskedBy == null) DrawInLayer(canvas, box, tint, alpha, pen);
        else DrawMasked(canvas, box, MaskedBy.Texture, frame, tint, alpha, pen);
    }

    void LeaveFree(SKCanvas canvas, SKRect world)
    {
        var own = Object.OwnRect;
        var (low, high) = (Object.ToLocal(new(world.Left, world.Top)), Object.ToLocal(new(world.Right, world.Bottom)));
        var free = new SKRect(low.X - own.X, own.Top - high.Y, high.X - own.X, own.Top - low.Y);
        free.Inflate(-HoleMargin, -HoleMargin);
        using var round = new SKRoundRect(free, HoleCorner);
        canvas.ClipRoundRect(round, SKClipOperation.Difference, antialias: true);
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
            else if (Repeats) DrawRow(canvas, box, tint, alpha, pen);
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
        var image = Picture(Sprite!.Texture, tint, box, pen);
        if (image != null) (standIn, isExchanged) = (Sprite, false);
        // The last picture stands until the new one was drawn: a change of face must not blink.
        else if (standIn != null) image = Picture(standIn.Texture, tint, box, pen);
        if (image == null) return;
        using var paint = Skia.Paint(alpha);
        Skia.DrawPicture(canvas, image, box, paint, pen);
        if (Next != null && standIn == Sprite) Host.Current.Renderer.Pictures.Prepare(Key(Next.Texture, tint, box, pen));
    }

    /// <summary>Draws the picture beside the game, for where it will be seen: a page that opens then needn't wait for it.</summary>
    public void Prepare()
    {
        if (Sprite == null) return;
        var own = Object.OwnRect;
        var box = new SKRect(0, 0, own.Width, own.Height);
        if (Covers) box = Skia.Covering(box, Sprite.Width / Sprite.Height);
        var pen = Seen.PenOf(Renderer.ToPixels(Object, own), new Vector2(own.Width, own.Height), 1);
        Host.Current.Renderer.Pictures.Prepare(Key(Sprite.Texture, Tint, box, pen));
    }

    void DrawRow(SKCanvas canvas, SKRect box, Color tint, float alpha, in Pen pen)
    {
        var width = Sprite!.Width;
        var beside = (int)MathF.Ceiling((box.Width / width - 1) / 2);
        canvas.ClipRect(box);
        for (var i = -beside; i <= beside; i++) DrawWhole(canvas, SKRect.Create(box.MidX + (i - 0.5f) * width, box.Top, width, box.Height), tint, alpha, pen);
    }

    SKImage? Picture(Texture texture, Color tint, SKRect box, in Pen pen) => Host.Current.Renderer.Pictures.Get(Key(texture, tint, box, pen), IsGrowing(pen));

    PictureKey Key(Texture texture, Color tint, SKRect box, in Pen pen)
    {
        // One picture serves all sizes of a beat.
        if (Beat != 0) box = SKRect.Create(box.Width / (1 + Beat), box.Height / (1 + Beat));
        var (width, height) = Skia.Pixels(box, pen);
        return new PictureKey(texture, width, height) { Tint = Skia.Color(tint.WithAlpha(1)) };
    }

    /// <summary>While its scale changes any size of the picture will do; it gets its own when it rests.</summary>
    bool IsGrowing(in Pen pen)
    {
        var frame = Host.Current.Renderer.Frame;
        if (shownIn == frame || Host.Current.Options.Inline) return isGrowing;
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
}
