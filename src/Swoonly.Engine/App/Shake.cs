using System.Diagnostics;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>Moves the picture to and fro for a moment: what a phone does with its motor.</summary>
sealed class Shake
{
    const float Reach = 14;
    const float Swings = 4;
    static readonly TimeSpan Length = TimeSpan.FromSeconds(0.25);

    long begun;

    /// <summary>The picture on the screen is not in its place.</summary>
    public bool HasMoved { get; private set; }

    public void Begin()
    {
        begun = Stopwatch.GetTimestamp();
        HasMoved = true;
    }

    /// <param name="picture">The finished frame.</param>
    /// <param name="pixelsPerUnit">How large a canvas unit is.</param>
    /// <returns>Whether anything was moved.</returns>
    public bool Move(SKSurface picture, float pixelsPerUnit)
    {
        if (!HasMoved) return false;
        var passed = (float)(Stopwatch.GetElapsedTime(begun) / Length);
        HasMoved = passed < 1;
        if (!HasMoved) return false;
        var aside = MathF.Sin(passed * Swings * MathF.Tau) * (1 - passed) * Reach * pixelsPerUnit;
        using var image = picture.Snapshot();
        picture.Canvas.DrawImage(image, MathF.Round(aside), 0);
        return true;
    }
}
