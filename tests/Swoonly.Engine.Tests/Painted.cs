using System.Numerics;
using SkiaSharp;

namespace Swoonly.Engine.Tests;

/// <summary>Something to draw on, and what can be seen there.</summary>
static class Painted
{
    public static SKSurface Surface(int width = 540, int height = 960) => SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque));

    public static SKColor At(SKSurface surface, Vector2 place)
    {
        var at = Host.Current.Screen.ToPixels(place);
        using var pixels = surface.PeekPixels();
        return pixels.GetPixelColor((int)at.X, (int)at.Y);
    }

    /// <summary>Pixels that differ by more than an edge does that was cut elsewhere.</summary>
    public static int Different(SKSurface a, SKSurface b)
    {
        using var first = a.PeekPixels();
        using var second = b.PeekPixels();
        var left = first.GetPixelSpan();
        var right = second.GetPixelSpan();
        var different = 0;
        for (var row = 0; row < left.Length; row += first.RowBytes)
        {
            if (left.Slice(row, first.RowBytes).SequenceEqual(right.Slice(row, first.RowBytes))) continue;
            for (var i = row; i < row + first.RowBytes; i++)
                if (Math.Abs(left[i] - right[i]) > 24) different++;
        }
        return different;
    }
}
