using SkiaSharp;

namespace Swoonly.Engine;

public partial class TestHost
{
    // Edges cut by a clip differ a little where rectangles meet.
    const int EdgeDifference = 60;
    const int EdgeBytes = 4000;

    /// <summary>Quick to write; the files are looked at once and made anew.</summary>
    static readonly SKPngEncoderOptions Png = new(SKPngEncoderFilterFlags.Sub, zLibLevel: 1);

    /// <summary>Looks at every screen that a test takes a picture of, and fails if something on it is broken.</summary>
    public static Action<TestHost, string>? Looked { get; set; }

    SKSurface? picture;

    /// <summary>
    /// Draws the changes over the picture before, then everything at once, and keeps the second. Both must look the same:
    /// that finds every change that nobody reported.
    /// </summary>
    /// <param name="name">The picture is written to "artifacts/screens/{name}.png".</param>
    public void Screenshot(string name)
    {
        var byParts = Drawn(whole: picture == null);
        var whole = Drawn(whole: true);
        var file = Path.Combine(Artifacts, "screens", name + ".png");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using var pixels = picture!.PeekPixels();
        using (var stream = File.Create(file)) pixels.Encode(stream, Png);
        Compare(name, byParts, whole);
        Looked?.Invoke(this, name);
    }

    /// <summary>The "artifacts" folder of the checkout that holds the running test.</summary>
    public static string Artifacts { get; } = Path.Combine(Checkout.Root, "artifacts");

    byte[] Drawn(bool whole)
    {
        var (width, height) = ((int)Host.Screen.Pixels.X, (int)Host.Screen.Pixels.Y);
        var info = new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque);
        if (picture == null || picture.Canvas.DeviceClipBounds.Size != info.Size)
        {
            picture?.Dispose();
            picture = SKSurface.Create(info);
            whole = true;
        }
        Host.Renderer.Draw(picture, whole);
        using var pixels = picture.PeekPixels();
        return pixels.GetPixelSpan().ToArray();
    }

    static void Compare(string name, byte[] byParts, byte[] whole)
    {
        if (byParts.AsSpan().SequenceEqual(whole)) return;
        var different = 0;
        for (var i = 0; i < whole.Length; i++)
        {
            var by = Math.Abs(whole[i] - byParts[i]);
            if (by > EdgeDifference) throw new TestFailure($"{name}: pixel {i / 4} was not drawn again though it changed");
            if (by > 8) different++;
        }
        if (different > EdgeBytes) throw new TestFailure($"{name}: {different} bytes were not drawn again though they changed");
    }
}
