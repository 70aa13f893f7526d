using System.Numerics;
using SkiaSharp;

namespace Swoonly.Engine;

public sealed partial class Particles : IDrawn
{
    /// <summary>In pixels. At the rim of larger ones the steps would show.</summary>
    const int LargestTurned = 72;

    // While particles fly every frame is another one; code may also have moved them.
    int IDrawn.Version => count == 0 ? 0 : Time.Frame;

    SKRect IDrawn.Extent(float width, float height)
    {
        if (count == 0 || Sprite == null) return SKRect.Empty;
        var (min, max) = (new Vector2(float.MaxValue), new Vector2(float.MinValue));
        var toBox = ToBox(width, height);
        foreach (ref readonly var p in Alive)
        {
            var at = Vector2.Transform(p.Position, toBox);
            var reach = new Vector2(Reach(p));
            min = Vector2.Min(min, at - reach);
            max = Vector2.Max(max, at + reach);
        }
        return new SKRect(min.X, min.Y, max.X, max.Y);
    }

    SKRect[]? IDrawn.Pieces(float width, float height)
    {
        if (count == 0 || Sprite == null) return null;
        var toBox = ToBox(width, height);
        var pieces = new SKRect[count];
        for (var i = 0; i < count; i++)
        {
            var at = Vector2.Transform(all[i].Position, toBox);
            var reach = Reach(all[i]);
            pieces[i] = new SKRect(at.X - reach, at.Y - reach, at.X + reach, at.Y + reach);
        }
        return pieces;
    }

    void IDrawn.Draw(SKCanvas canvas, in Pen pen)
    {
        if (count == 0 || Sprite is not { } sprite) return;
        var toBox = ToBox(pen.Width, pen.Height);
        // Drawn once for the largest; the others are made smaller.
        var width = Math.Max(1, (int)MathF.Ceiling(Size.To * pen.PixelsPerUnit));
        var height = Math.Max(1, (int)MathF.Ceiling(width * sprite.Height / sprite.Width));
        using var paint = Skia.Paint(1);
        foreach (ref readonly var p in Alive)
        {
            var alpha = AlphaOverLife.At(p.Age) * p.Tint.A * pen.Alpha;
            var size = p.Size * SizeOverLife.At(p.Age);
            if (alpha <= 0 || size <= 0) continue;
            var key = new PictureKey(sprite.Texture, width, height) { Tint = Skia.Color(p.Tint.WithAlpha(1)) };
            if (Host.Current.Renderer.Pictures.Get(key) is not { } image) continue;
            paint.Color = SKColors.White.WithAlpha((byte)(Math.Clamp(alpha, 0, 1) * 255));
            Draw(canvas, key, image, Vector2.Transform(p.Position, toBox), size / image.Width, p.Rotation, paint);
        }
    }

    static void Draw(SKCanvas canvas, in PictureKey key, SKImage image, Vector2 at, float scale, float rotation, SKPaint paint)
    {
        // A stand-in of another size is not worth keeping.
        var isKept = image.Width == key.Width && Math.Max(image.Width, image.Height) <= LargestTurned;
        if (isKept) image = Host.Current.Renderer.Pictures.Turned(key, image, rotation);
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        if (!isKept) canvas.RotateDegrees(-rotation);
        canvas.DrawImage(image, SKRect.Create(-image.Width * scale / 2, -image.Height * scale / 2, image.Width * scale, image.Height * scale), Skia.Smooth, paint);
        canvas.Restore();
    }

    /// <summary>Half its diagonal, however it is turned.</summary>
    float Reach(in Particle p)
    {
        var size = p.Size * SizeOverLife.At(p.Age);
        return new Vector2(size, size * Sprite!.Height / Sprite.Width).Length() / 2 + 2;
    }

    /// <summary>From where particles live to box units: the upper left corner of the object, y down.</summary>
    Matrix3x2 ToBox(float width, float height) => new(1, 0, 0, -1, width * Object.Pivot.X, height * (1 - Object.Pivot.Y));
}
