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
    byte[] byParts = [];

    /// <summary>
    /// Draws the changes over the picture before, then everything at once, and keeps the second. Both must look the same:
    /// that finds every change that nobody reported.
    /// </summary>
    /// <param name="name">The picture is written to "artifacts/screens/{name}.png".</param>
    public void Screenshot(string name)
    {
        Draw(whole: picture == null);
        using (var parts = picture!.PeekPixels())
        {
            if (byParts.Length != parts.BytesSize) byParts = new byte[parts.BytesSize];
            parts.GetPixelSpan().CopyTo(byParts);
        }
        Draw(whole: true);
        var file = Path.Combine(Artifacts, "screens", name + ".png");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        using var pixels = picture.PeekPixels();
        // Tests that look at the same screen may run side by side.
        var fresh = file + Environment.ProcessId;
        using (var stream = File.Create(fresh)) pixels.Encode(stream, Png);
        File.Move(fresh, file, overwrite: true);
        Compare(name, byParts, pixels.GetPixelSpan());
        Looked?.Invoke(this, name);
    }

    /// <summary>The "artifacts" folder of the checkout that holds the running test.</summary>
    public static string Artifacts { get; } = Path.Combine(Checkout.Root, "artifacts");

    void Draw(bool whole)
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
    }

    static void Compare(string name, ReadOnlySpan<byte> byParts, ReadOnlySpan<byte> whole)
    {
        if (byParts.SequenceEqual(whole)) return;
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
