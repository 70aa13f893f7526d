using System.Diagnostics;
using System.Globalization;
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
    /// <param name="name">The picture is written to "artifacts/screens/{name}.png". No other picture of the run may have it.</param>
    public void Screenshot(string name)
    {
        Draw(whole: picture == null);
        using (var parts = picture!.PeekPixels())
        {
            if (byParts.Length != parts.BytesSize) byParts = new byte[parts.BytesSize];
            parts.GetPixelSpan().CopyTo(byParts);
        }
        Draw(whole: true);
        using var pixels = picture.PeekPixels();
        Keep(name, pixels);
        Compare(name, byParts, pixels.GetPixelSpan());
        Looked?.Invoke(this, name);
    }

    static void Keep(string name, SKPixmap pixels)
    {
        var file = Path.Combine(Artifacts, "screens", name + ".png");
        Directory.CreateDirectory(Path.GetDirectoryName(file)!);
        if (File.GetLastWriteTimeUtc(file) < RunBegan) File.Delete(file);
        try
        {
            using var stream = new FileStream(file, FileMode.CreateNew);
            pixels.Encode(stream, Png);
        }
        catch (IOException) when (File.Exists(file))
        {
            throw new TestFailure($"two pictures are called {name}, and nobody could tell which one stays");
        }
    }

    /// <summary>What is older was left by another run. Several processes may share one, and were told when it began.</summary>
    static DateTime RunBegan { get; } = long.TryParse(Environment.GetEnvironmentVariable("SWOONLY_TESTS_BEGAN"), CultureInfo.InvariantCulture, out var ticks)
        ? new DateTime(ticks, DateTimeKind.Utc)
        : Process.GetCurrentProcess().StartTime.ToUniversalTime();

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
