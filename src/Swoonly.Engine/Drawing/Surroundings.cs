using System.Numerics;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>
/// What stands beside the canvas: a picture on it goes on to the window's edges, out of focus and in the dark. It is drawn once
/// for each picture and window size; a frame that changes nothing beside the canvas never touches it.
/// </summary>
public sealed class Surroundings : Component
{
    // So few that the eye finds nothing to look at.
    const int Columns = 64;

    /// <summary>Canvas units from one point that is worked out to the next. Every pixel of a large window takes half a second, and the sides are empty until then.</summary>
    const int Step = 8;

    /// <summary>Canvas units that the column's shadow falls on.</summary>
    const float Shadow = 90;

    (Sprite? Sprite, SKRect Box, Vector2 Window) seen;
    SKRect last;

    /// <summary>The sides of the picture that comes next, and what they were worked out for.</summary>
    ((Sprite? Sprite, SKRect Box, Vector2 Window) For, Sprite Sides)? ahead;

    public Image? Place { get; set; }

    /// <summary>Goes with it; otherwise the place stays while other pages lie over it.</summary>
    public bool OnlyWithPlace { get; set; }

    /// <summary>More hides people who stand in the picture.</summary>
    public float Softness { get; set; } = 3.2f;

    protected override void OnEnabled() => Follow();
    protected override void OnLateFrame() => Follow();

    void Follow()
    {
        var window = Host.Current.Screen.Window;
        if (Place?.Sprite is not { } sprite || Object.Get<Image>() is not { } picture) return;
        if (OnlyWithPlace) picture.Alpha = Place.Object.IsShown ? 1 : 0;
        var box = DrawOrder.Box(Place.Object);
        // From the canvas (origin in its centre, y up) to the window (upper left corner, y down).
        var place = new SKRect(box.Left + window.X / 2, window.Y / 2 - box.Bottom, box.Right + window.X / 2, window.Y / 2 - box.Top);
        // A picture that shakes has the sides of the one that rests: each frame would wait for its own.
        var isMoving = place != last && window == seen.Window && Vector2.Distance(new(place.Width, place.Height), new(seen.Box.Width, seen.Box.Height)) < 1;
        last = place;
        if (isMoving) place = seen.Box;
        if (seen == (sprite, place, window)) return;
        seen = (sprite, place, window);
        var isFilled = window.X < ScreenState.CanvasWidth + 1 && window.Y < Host.Current.Screen.Canvas.Y + 1;
        picture.Sprite = isFilled ? null : SidesOf(sprite);
        ahead = isFilled || Place.Next is not { } next ? null : (seen with { Sprite = next }, SidesOf(next));
        picture.Next = ahead?.Sides;
        // The title may still lie over it.
        picture.Prepare();
    }

    Sprite SidesOf(Sprite sprite)
    {
        var (_, box, window) = seen;
        return ahead is { } made && made.For == (sprite, box, window) ? made.Sides
            : Sprite.Of(Texture.FromDrawing(canvas => Draw(canvas, sprite.Texture, box, window, Softness), (int)window.X, (int)window.Y, sprite.Name + " beside"), "surroundings");
    }

    static void Draw(SKCanvas canvas, Texture place, SKRect box, Vector2 window, float softness)
    {
        var rows = Math.Max(1, (int)(Columns * box.Height / box.Width));
        using var small = SKSurface.Create(new SKImageInfo(Columns, rows, SKColorType.Bgra8888, SKAlphaType.Premul));
        using (var sharp = place.Raster(Columns * 4, rows * 4))
        using (var blur = SKImageFilter.CreateBlur(softness, softness, SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { ImageFilter = blur })
        {
            small.Canvas.Clear(new SKColor(0x8F, 0xC9, 0xEC));
            small.Canvas.DrawImage(sharp, new SKRect(0, 0, Columns, rows), Skia.Shrinking, paint);
        }
        using var soft = small.Snapshot();
        var steps = new SKImageInfo((int)window.X / Step + 1, (int)window.Y / Step + 1, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var around = SKSurface.Create(steps);
        around.Canvas.Scale(1f / Step);
        // Mirrored at the canvas, so that every line that leaves it goes on.
        var matrix = SKMatrix.CreateScaleTranslation(box.Width / Columns, box.Height / rows, box.Left, box.Top);
        using (var shader = soft.ToShader(SKShaderTileMode.Mirror, SKShaderTileMode.Clamp, new SKSamplingOptions(SKCubicResampler.Mitchell), matrix))
        using (var paint = new SKPaint { Shader = shader }) around.Canvas.DrawPaint(paint);
        Darken(around.Canvas, window);
        using var image = around.Snapshot();
        canvas.DrawImage(image, SKRect.Create(steps.Width * Step, steps.Height * Step), Skia.Smooth);
    }

    static void Darken(SKCanvas canvas, Vector2 window)
    {
        SKColor Night(float alpha) => new(0x2A, 0x14, 0x30, (byte)(255 * alpha));
        // Multiplied: a dark street keeps its colours.
        using (var shader = SKShader.CreateLinearGradient(new(0, 0), new(0, window.Y), [new SKColor(0xB4, 0x98, 0xBE), new SKColor(0x72, 0x42, 0x6C)], SKShaderTileMode.Clamp))
        using (var paint = new SKPaint { Shader = shader, BlendMode = SKBlendMode.Multiply }) canvas.DrawPaint(paint);
        var edge = (window.X - ScreenState.CanvasWidth) / 2;
        foreach (var (from, to) in new[] { (edge, edge - Shadow), (window.X - edge, window.X - edge + Shadow) })
        {
            using var shader = SKShader.CreateLinearGradient(new(from, 0), new(to, 0), [Night(0.45f), Night(0)], SKShaderTileMode.Clamp);
            using var paint = new SKPaint { Shader = shader };
            // Under the column it goes on, or it would be paler beside it.
            var under = edge > 0 ? MathF.Sign(from - to) * 2 * Step : 0;
            canvas.DrawRect(new SKRect(Math.Min(from + under, to), 0, Math.Max(from + under, to), window.Y), paint);
        }
    }
}
