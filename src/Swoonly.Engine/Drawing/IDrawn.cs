using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>A component that leaves something on the screen.</summary>
interface IDrawn
{
    /// <summary>Counts every change of looks. The renderer draws again what has a new version; places need not be reported.</summary>
    int Version { get; }

    /// <summary>What may be painted, in box units: more than the box for outlines and shadows.</summary>
    SKRect Extent(float width, float height) => new(0, 0, width, height);

    /// <summary>What changed since an earlier version, in box units; null when it is all.</summary>
    SKRect? Touched(int since) => null;

    /// <summary>What moves by itself, counted in the smallest steps that show (a quarter of a pixel): less is no change.</summary>
    int Step(in Pen pen) => 0;

    /// <summary>Nothing behind its rectangle can be seen, so nothing there has to be drawn.</summary>
    bool IsSolid(in Pen pen) => false;

    /// <summary>Draws in box units: (0, 0) is the upper left corner of the object's rectangle, y grows downwards.</summary>
    void Draw(SKCanvas canvas, in Pen pen);
}

/// <summary>What a component needs to know to draw itself.</summary>
/// <param name="Width">The object's rectangle in canvas units.</param>
/// <param name="Height">The object's rectangle in canvas units.</param>
/// <param name="Alpha">The product of the groups above.</param>
/// <param name="PixelsPerUnit">How large a canvas unit is on screen, scaling of the object included.</param>
/// <param name="IsUpright">Neither turned nor sheared: pictures may then stand on whole pixels.</param>
readonly record struct Pen(float Width, float Height, float Alpha, float PixelsPerUnit, bool IsUpright)
{
    /// <summary>How much larger a unit is upwards than sideways.</summary>
    public float Stretch { get; init; } = 1;
}
