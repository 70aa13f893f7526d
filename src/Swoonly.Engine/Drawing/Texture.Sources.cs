using SkiaSharp;

namespace Swoonly.Engine;

public sealed partial class Texture
{
    /// <summary>More than any screen shows; a file that claims more is damaged, or meant to use up the memory.</summary>
    const int LargestSide = 8192;
    const int LargestArea = 4096 * 4096;

    internal static Texture Plain()
    {
        var white = OfAlpha(1, 1);
        white.Alpha[0] = 255;
        return white;
    }

    /// <summary>The size stands in the first line; the rest is read when somebody wants to see it, or by <see cref="Prepare"/>.</summary>
    internal static Texture FromSvg(byte[] data, string name)
    {
        if (VectorSize.Of(data) is not { } size || !IsSane(size.Width, size.Height)) return Missing(name, "its size can't be read");
        return new Texture(name, size.Width, size.Height, new Lazy<SKPicture>(() => ReadVector(data, name, size.Width, size.Height)));
    }

    /// <summary>Drawn anew for every size, on any thread: nothing is kept of it but its pixels.</summary>
    internal static Texture FromDrawing(Action<SKCanvas> draw, int width, int height, string name, IReadOnlyList<Person>? people = null) =>
        new(name, width, height, drawing: draw) { People = people ?? [], showsYou = people?.Any(You.Is) == true };

    internal static Texture FromImage(SKImage image, string name) => new(name, image.Width, image.Height, bitmap: image);

    /// <summary>Decodes at once, as a damaged picture must be known before it is drawn.</summary>
    internal static Texture FromPng(byte[] data, string name)
    {
        using var stream = SKData.CreateCopy(data);
        using var codec = SKCodec.Create(stream);
        if (codec == null) return Missing(name, "this is no picture");
        if (!IsSane(codec.Info.Width, codec.Info.Height)) return Missing(name, $"{codec.Info.Width} x {codec.Info.Height} is too large");
        using var bitmap = new SKBitmap(codec.Info.Width, codec.Info.Height, SKColorType.Bgra8888, codec.Info.IsOpaque ? SKAlphaType.Opaque : SKAlphaType.Premul);
        if (codec.GetPixels(bitmap.Info, bitmap.GetPixels()) is not SKCodecResult.Success and var problem) return Missing(name, $"damaged ({problem})");
        bitmap.SetImmutable();
        return FromImage(SKImage.FromBitmap(bitmap), name);
    }

    /// <summary>What is shown in place of a damaged picture, with one line in the log.</summary>
    internal static Texture Missing(string name, string problem)
    {
        Log.Error($"[Texture] {name}: {problem}");
        return Missing(name);
    }

    internal static Texture Missing(string name) => new(name, 64, 64, new Lazy<SKPicture>(static () => Placeholder(64, 64)));

    static bool IsSane(int width, int height) => width is > 0 and <= LargestSide && height is > 0 and <= LargestSide && width * height <= LargestArea;

    static SKPicture ReadVector(byte[] data, string name, int width, int height)
    {
        try
        {
            return VectorFile.Read(data).Record();
        }
        catch (Exception e)
        {
            // Files come from outside as well: whatever is wrong with one must not reach the frame that shows it.
            Log.Error($"[Texture] {name}: {e.Message}");
            return Placeholder(width, height);
        }
    }

    static SKPicture Placeholder(float width, float height)
    {
        using var recorder = new SKPictureRecorder();
        var canvas = recorder.BeginRecording(new SKRect(0, 0, width, height));
        using var paint = new SKPaint { Color = SKColors.Magenta };
        canvas.DrawRect(0, 0, width, height, paint);
        paint.Color = SKColors.Black;
        canvas.DrawRect(0, 0, width / 2, height / 2, paint);
        canvas.DrawRect(width / 2, height / 2, width / 2, height / 2, paint);
        return recorder.EndRecording();
    }
}
