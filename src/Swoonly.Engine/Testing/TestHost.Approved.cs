using SkiaSharp;

namespace Swoonly.Engine;

public partial class TestHost
{
    /// <summary>In pixels. Letters and edges are drawn a little differently on every computer; their average is not.</summary>
    const int Block = 20;
    const int BlockDifference = 24;

    /// <summary>
    /// Takes a screenshot and compares it with a picture that somebody approved. Fails when something is missing, has moved or
    /// has another colour.
    /// </summary>
    /// <param name="name">The screenshot's.</param>
    /// <param name="folder">Holds the approved pictures, inside the checkout.</param>
    public void LooksApproved(string name, string folder)
    {
        Screenshot(name);
        var made = $"artifacts/screens/{name}.png";
        var approved = $"{folder}/{name}.png";
        if (!File.Exists(Path.Combine(Checkout.Root, approved))) throw new TestFailure($"nobody has approved {name}: look at {made}, and copy it to {approved} if it is right");
        using var was = Blocks(Path.Combine(Checkout.Root, approved));
        using var now = Blocks(Path.Combine(Checkout.Root, made));
        if (was.Info.Size != now.Info.Size) throw new TestFailure($"{made} has another size than {approved}");
        for (var y = 0; y < now.Height; y++)
            for (var x = 0; x < now.Width; x++)
                if (Difference(was.GetPixel(x, y), now.GetPixel(x, y)) > BlockDifference)
                    throw new TestFailure($"{made} looks different from {approved} around {x * Block}, {y * Block}. If the new one is right, copy it there");
    }

    static SKBitmap Blocks(string file)
    {
        using var whole = SKBitmap.Decode(file);
        var blocks = new SKBitmap(whole.Width / Block, whole.Height / Block);
        for (var y = 0; y < blocks.Height; y++)
            for (var x = 0; x < blocks.Width; x++) blocks.SetPixel(x, y, Average(whole, x * Block, y * Block));
        return blocks;
    }

    static SKColor Average(SKBitmap picture, int left, int top)
    {
        var (red, green, blue) = (0, 0, 0);
        for (var y = top; y < top + Block; y++)
            for (var x = left; x < left + Block; x++)
            {
                var pixel = picture.GetPixel(x, y);
                (red, green, blue) = (red + pixel.Red, green + pixel.Green, blue + pixel.Blue);
            }
        const int all = Block * Block;
        return new SKColor((byte)(red / all), (byte)(green / all), (byte)(blue / all));
    }

    static int Difference(SKColor a, SKColor b) => Math.Max(Math.Abs(a.Red - b.Red), Math.Max(Math.Abs(a.Green - b.Green), Math.Abs(a.Blue - b.Blue)));
}
