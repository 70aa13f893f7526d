using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>
/// A picture: vector art that is drawn for whatever size is needed, a photo, or a mask whose bytes code changes in place.
/// </summary>
public sealed partial class Texture
{
    readonly Lazy<SKPicture>? vector;
    readonly SKImage? bitmap;
    readonly Action<SKCanvas>? drawing;
    readonly Lazy<SKRect> painted;
    byte[]? alpha;
    bool showsYou;
    int updates;
    (SKImage Image, int Version)? mask;

    Texture(string name, int width, int height, Lazy<SKPicture>? vector = null, SKImage? bitmap = null, byte[]? alpha = null, Action<SKCanvas>? drawing = null)
    {
        this.drawing = drawing;
        painted = new(FindPainted);
        Name = name;
        Width = width;
        Height = height;
        this.vector = vector;
        this.bitmap = bitmap;
        this.alpha = alpha;
    }

    public string Name { get; }
    public int Width { get; }
    public int Height { get; }

    /// <summary>Counts what <see cref="Update"/> announced, and what the player changed about himself where he is in the picture.</summary>
    internal int Version => updates + (showsYou ? Host.Current.You.Version : 0);

    /// <summary>Who is in the picture, as far as it was put together from the art kit.</summary>
    internal IReadOnlyList<Person> People { get; private init; } = [];

    /// <summary>Sharp at any size.</summary>
    internal bool IsVector => vector != null || drawing != null;

    /// <summary>Known to be opaque everywhere, since it was drawn once: nothing behind it has to be drawn.</summary>
    internal bool IsSolid { get; private set; }

    /// <summary>The part that isn't empty, roughly. The first question takes as long as drawing a small one.</summary>
    internal SKRect Painted => showsYou ? SKRect.Create(Width, Height) : painted.Value;

    bool IsMask => !IsVector && bitmap == null;

    /// <summary>A mask to paint on: opaque nowhere. It is drawn white.</summary>
    public static Texture OfAlpha(int width, int height) => new("mask", width, height, alpha: new byte[width * height]);

    /// <summary>
    /// The opacity of every pixel, first row at the top. What is written into a mask is shown after <see cref="Update"/>; of a
    /// loaded picture it is a copy to start from.
    /// </summary>
    public Span<byte> Alpha => alpha ??= ReadAlpha();

    public void Update()
    {
        updates++;
        Changes.Looks();
    }

    public byte[] ToPng()
    {
        using var image = Raster(Width, Height);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    /// <summary>Reads vector art ahead, on the calling thread.</summary>
    internal void Prepare() => _ = vector?.Value;

    /// <summary>The picture's own pixels where they can be shown without being drawn again: a photo of that size, a mask at any.</summary>
    internal SKImage? AsItIs(int width, int height)
    {
        if (IsMask) return MaskImage(width, height);
        return bitmap != null && bitmap.Width == width && bitmap.Height == height ? bitmap : null;
    }

    /// <summary>A new picture of this size. It belongs to the caller.</summary>
    internal SKImage Raster(int width, int height, int quality = 2)
    {
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
        if (IsVector && quality < 2) DrawSofter(surface.Canvas, width, height, quality == 1 ? 0.7f : 0.5f);
        else Draw(surface.Canvas, new SKRect(0, 0, width, height));
        using var pixels = surface.PeekPixels();
        if (!pixels.ComputeIsOpaque()) return surface.Snapshot();
        IsSolid = true;
        // Opaque pictures are copied without being mixed.
        return SKImage.FromPixelCopy(pixels.Info.WithAlphaType(SKAlphaType.Opaque), pixels.GetPixels(), pixels.RowBytes);
    }

    /// <summary>A part of what the whole picture would be at this size.</summary>
    internal SKImage Raster(int width, int height, SKRectI part)
    {
        using var surface = SKSurface.Create(new SKImageInfo(part.Width, part.Height, SKColorType.Bgra8888, SKAlphaType.Premul));
        surface.Canvas.Translate(-part.Left, -part.Top);
        Draw(surface.Canvas, new SKRect(0, 0, width, height));
        return surface.Snapshot();
    }

    internal void Draw(SKCanvas canvas, SKRect into)
    {
        if (!IsVector)
        {
            // The kept picture of a mask belongs to the game thread, and this may be another one.
            using var own = bitmap == null ? Stretched(Width, Height) : null;
            var image = bitmap ?? own!;
            using var paint = new SKPaint { Color = SKColors.White };
            canvas.DrawImage(image, into, into.Width < image.Width * 0.7f ? Skia.Shrinking : Skia.Smooth, paint);
            return;
        }
        canvas.Save();
        canvas.Translate(into.Left, into.Top);
        canvas.Scale(into.Width / Width, into.Height / Height);
        if (drawing != null) drawing(canvas);
        else canvas.DrawPicture(vector!.Value);
        canvas.Restore();
    }

    void DrawSofter(SKCanvas canvas, int width, int height, float share)
    {
        using var small = SKSurface.Create(new SKImageInfo(Math.Max(1, (int)(width * share)), Math.Max(1, (int)(height * share)), SKColorType.Bgra8888, SKAlphaType.Premul));
        Draw(small.Canvas, small.Canvas.DeviceClipBounds);
        using var image = small.Snapshot();
        canvas.DrawImage(image, new SKRect(0, 0, width, height), Skia.Smooth);
    }

    /// <summary>One size is kept: a mask that is painted on changes before a second one is asked for.</summary>
    SKImage MaskImage(int width, int height)
    {
        if (mask is { } known && known.Version == Version && known.Image.Width == width && known.Image.Height == height) return known.Image;
        mask?.Image.Dispose();
        mask = (Stretched(width, height), Version);
        return mask.Value.Image;
    }

    SKImage Stretched(int width, int height)
    {
        using var pixels = new SKBitmap(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
        PixelMath.Stretch(alpha, Width, Height, pixels.GetPixelSpan(), width, height);
        pixels.SetImmutable();
        return SKImage.FromBitmap(pixels);
    }

    SKRect FindPainted()
    {
        const int step = 8;
        var (width, height) = ((Width + step - 1) / step, (Height + step - 1) / step);
        using var small = Raster(width, height, SKRectI.Create(width, height));
        using var pixels = small.PeekPixels();
        var found = SKRect.Empty;
        for (var y = 0; y < height; y++)
            for (var x = 0; x < width; x++)
                if (pixels.GetPixelColor(x, y).Alpha > 0) found = Skia.Both(found, SKRect.Create(x * step, y * step, step, step));
        // What is too thin for a small picture may reach a little further.
        found.Inflate(step, step);
        return SKRect.Intersect(found, SKRect.Create(Width, Height));
    }

    byte[] ReadAlpha()
    {
        using var image = Raster(Width, Height);
        using var pixels = image.PeekPixels();
        var bytes = pixels.GetPixelSpan();
        var read = new byte[Width * Height];
        for (var i = 0; i < read.Length; i++) read[i] = bytes[i * 4 + 3];
        return read;
    }
}
