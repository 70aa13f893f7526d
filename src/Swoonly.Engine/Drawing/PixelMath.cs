using System.Runtime.InteropServices;
using System.Runtime.Intrinsics;

namespace Swoonly.Engine;

/// <summary>
/// Tints and masks for premultiplied pixels of four bytes. The drawing library needs ten times longer for either than for
/// copying the result.
/// </summary>
static class PixelMath
{
    static readonly Vector128<byte> AlphaOfEach = Vector128.Create((byte)3, 3, 3, 3, 7, 7, 7, 7, 11, 11, 11, 11, 15, 15, 15, 15);

    public static void Tint(Span<byte> pixels, byte red, byte green, byte blue)
    {
        var tint = Vector128.Create((uint)(blue | green << 8 | red << 16 | 255 << 24)).AsByte();
        var four = MemoryMarshal.Cast<byte, Vector128<byte>>(pixels);
        foreach (ref var p in four) p = Times(p, tint);
        for (var i = four.Length * 16; i < pixels.Length; i++) pixels[i] = Times(pixels[i], tint[i % 4]);
    }

    /// <summary>Keeps of every pixel as much as the one in the mask is opaque.</summary>
    public static void Mask(Span<byte> pixels, ReadOnlySpan<byte> mask)
    {
        var four = MemoryMarshal.Cast<byte, Vector128<byte>>(pixels);
        var masks = MemoryMarshal.Cast<byte, Vector128<byte>>(mask);
        for (var i = 0; i < four.Length; i++) four[i] = Times(four[i], Vector128.Shuffle(masks[i], AlphaOfEach));
        for (var i = four.Length * 16; i < pixels.Length; i++) pixels[i] = Times(pixels[i], mask[i | 3]);
    }

    /// <summary>White pixels of another size from opacities of one byte each.</summary>
    public static void Stretch(ReadOnlySpan<byte> alpha, int fromWidth, int fromHeight, Span<byte> pixels, int width, int height)
    {
        var white = MemoryMarshal.Cast<byte, uint>(pixels);
        var columns = new (int From, int Next, int Share)[width];
        for (var x = 0; x < width; x++) columns[x] = Between(x, width, fromWidth);
        Span<byte> row = new byte[fromWidth];
        for (var y = 0; y < height; y++)
        {
            var (above, below, share) = Between(y, height, fromHeight);
            Mix(alpha.Slice(above * fromWidth, fromWidth), alpha.Slice(below * fromWidth, fromWidth), share, row);
            var line = white.Slice(y * width, width);
            for (var x = 0; x < line.Length; x++)
            {
                var (from, next, part) = columns[x];
                line[x] = (uint)((row[from] * (256 - part) + row[next] * part) >> 8) * 0x01010101u;
            }
        }
    }

    /// <summary>Between which two places of the source a target pixel's middle lies, in 256ths.</summary>
    static (int From, int Next, int Share) Between(int at, int length, int fromLength)
    {
        var place = Math.Clamp((at + 0.5f) * fromLength / length - 0.5f, 0, fromLength - 1);
        var from = (int)place;
        return (from, Math.Min(from + 1, fromLength - 1), (int)((place - from) * 256));
    }

    static void Mix(ReadOnlySpan<byte> a, ReadOnlySpan<byte> b, int share, Span<byte> mixed)
    {
        var (first, second) = (Vector128.Create((ushort)(256 - share)), Vector128.Create((ushort)share));
        var many = MemoryMarshal.Cast<byte, Vector128<byte>>(mixed);
        var manyA = MemoryMarshal.Cast<byte, Vector128<byte>>(a);
        var manyB = MemoryMarshal.Cast<byte, Vector128<byte>>(b);
        for (var i = 0; i < many.Length; i++)
        {
            var (lowA, highA) = Vector128.Widen(manyA[i]);
            var (lowB, highB) = Vector128.Widen(manyB[i]);
            many[i] = Vector128.Narrow((lowA * first + lowB * second) >> 8, (highA * first + highB * second) >> 8);
        }
        for (var i = many.Length * 16; i < mixed.Length; i++) mixed[i] = (byte)((a[i] * (256 - share) + b[i] * share) >> 8);
    }

    static Vector128<byte> Times(Vector128<byte> a, Vector128<byte> b)
    {
        var (lowA, highA) = Vector128.Widen(a);
        var (lowB, highB) = Vector128.Widen(b);
        return Vector128.Narrow(Share(lowA * lowB), Share(highA * highB));
    }

    // A product of two bytes divided by 255, rounded: 0 and 255 stay exact.
    static Vector128<ushort> Share(Vector128<ushort> product)
    {
        product += Vector128.Create((ushort)128);
        return (product + (product >> 8)) >> 8;
    }

    static byte Times(byte a, byte b)
    {
        var product = a * b + 128;
        return (byte)((product + (product >> 8)) >> 8);
    }
}
