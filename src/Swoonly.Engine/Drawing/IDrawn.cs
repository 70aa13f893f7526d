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

    /// <summary>For many small things that fly apart: the place of each, in box units. Only these are drawn again, not all that lies between them.</summary>
    SKRect[]? Pieces(float width, float height) => null;

    /// <summary>What moves by itself, counted in the smallest steps that show (a quarter of a pixel): less is no change.</summary>
    int Step(in Pen pen) => 0;

    /// <summary>Somebody or something else is to be seen there than was drawn last.</summary>
    bool IsExchanged => false;

    /// <summary>Nothing behind its rectangle can be seen, so nothing there has to be drawn.</summary>
    bool IsSolid(in Pen pen) => false;

    /// <summary>Draws in box units: (0, 0) is the upper left corner of the object's rectangle, y grows downwards.</summary>
    void Draw(SKCanvas canvas, in Pen pen);
}
