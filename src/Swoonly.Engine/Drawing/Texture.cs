using System.Runtime.InteropServices;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>
/// A picture: vector art that is drawn for whatever size is needed, a photo, or a mask whose bytes code changes in place.
/// </summary>
public sealed class Texture
{
    readonly Lazy<SKPicture>? vector;
    readonly SKImage? bitmap;
    byte[]? alpha;

    Texture(string name, int width, int height, Lazy<SKPicture>? vector = null, SKImage? bitmap = null, byte[]? alpha = null)
    {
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

    /// <summary>Counts what <see cref="Update"/> announced.</summary>
    internal int Version { get; private set; }

    /// <summary>Sharp at any size.</summary>
    internal bool IsVector => vector != null;

    /// <summary>A mask to paint on: opaque nowhere.</summary>
    public static Texture OfAlpha(int width, int height) => new("mask", width, height, alpha: new byte[width * height]);

    /// <summary>The opacity of every pixel, first row at the top. Of a loaded picture it is what to start from; changes are shown after <see cref="Update"/>.</summary>
    public Span<byte> Alpha => alpha ??= ReadAlpha();

    public void Update()
    {
        Version++;
        Changes.Looks();
    }

    public byte[] ToPng()
    {
        using var image = Raster(Width, Height);
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    internal static Texture FromSvg(byte[] data, string name)
    {
        // The size stands in the first line; the rest is read when somebody wants to see it.
        var (width, height) = VectorSize.Of(data);
        return new Texture(name, width, height, new Lazy<SKPicture>(() => ReadVector(data, name)));
    }

    internal static Texture FromPicture(Func<SKPicture> draw, int width, int height, string name) =>
        new(name, width, height, new Lazy<SKPicture>(draw));

    internal static Texture FromImage(SKImage image, string name) => new(name, image.Width, image.Height, bitmap: image);

    internal static Texture FromPng(byte[] data, string name) =>
        SKImage.FromEncodedData(data) is { } image ? FromImage(image, name) : Missing(name, "no picture");

    /// <summary>What is shown in place of a damaged picture.</summary>
    internal static Texture Missing(string name, string problem)
    {
        Log.Error($"[Texture] {name}: {problem}");
        return new Texture(name, 64, 64, new Lazy<SKPicture>(Placeholder));
    }

    /// <summary>Reads vector art ahead, on the calling thread.</summary>
    internal void Prepare() => _ = vector?.Value;

    internal SKImage Raster(int width, int height)
    {
        if (alpha != null && vector == null && bitmap == null) return MaskImage();
        if (bitmap != null && bitmap.Width == width && bitmap.Height == height) return bitmap;
        using var surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Premul));
        Draw(surface.Canvas, new SKRect(0, 0, width, height));
        return surface.Snapshot();
    }

    internal void Draw(SKCanvas canvas, SKRect into)
    {
        if (vector != null)
        {
            canvas.Save();
            canvas.Translate(into.Left, into.Top);
            canvas.Scale(into.Width / Width, into.Height / Height);
            canvas.DrawPicture(vector.Value);
            canvas.Restore();
            return;
        }
        var image = bitmap ?? MaskImage();
        canvas.DrawImage(image, into, new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
    }

    SKImage MaskImage()
    {
        var pixels = GCHandle.Alloc(alpha, GCHandleType.Pinned);
        try
        {
            return SKImage.FromPixelCopy(new SKImageInfo(Width, Height, SKColorType.Alpha8, SKAlphaType.Premul), pixels.AddrOfPinnedObject(), Width);
        }
        finally
        {
            pixels.Free();
        }
    }

    byte[] ReadAlpha()
    {
        using var surface = SKSurface.Create(new SKImageInfo(Width, Height, SKColorType.Bgra8888, SKAlphaType.Premul));
        Draw(surface.Canvas, new SKRect(0, 0, Width, Height));
        using var pixels = surface.PeekPixels();
        var bytes = pixels.GetPixelSpan();
        var read = new byte[Width * Height];
        for (var i = 0; i < read.Length; i++) read[i] = bytes[i * 4 + 3];
        return read;
    }

    static SKPicture ReadVector(byte[] data, string name)
    {
        try
        {
            return VectorFile.Read(data).Record();
        }
        catch (Exception e) when (e is FormatException or System.Xml.XmlException or InvalidOperationException or ArgumentException)
        {
            Log.Error($"[Texture] {name}: {e.Message}");
            return Placeholder();
        }
    }

    static SKPicture Placeholder()
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new SKRect(0, 0, 64, 64));
        using var paint = new SKPaint { Color = SKColors.Magenta };
        canvas.DrawRect(0, 0, 64, 64, paint);
        paint.Color = SKColors.Black;
        canvas.DrawRect(0, 0, 32, 32, paint);
        canvas.DrawRect(32, 32, 32, 32, paint);
        return recorder.EndRecording();
    }
}
