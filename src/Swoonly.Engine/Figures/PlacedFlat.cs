using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>A picture of some layers and where it went.</summary>
/// <param name="Flat">The picture.</param>
/// <param name="Mover">The layer it moves with, −1 for none.</param>
/// <param name="Matrix">Where it went from its place, in canvas units.</param>
/// <param name="Alpha">How much of it is seen.</param>
readonly record struct PlacedFlat(Flat Flat, int Mover, SKMatrix Matrix, float Alpha)
{
    public SKRect Box => Matrix.MapRect(Flat.Bounds);

    /// <summary>Whether anybody could see the difference: a quarter of a pixel, or a step of transparency.</summary>
    public bool IsAlmost(in PlacedFlat other, float pixelsPerUnit)
    {
        if (Math.Abs(Alpha - other.Alpha) >= 1 / 255f) return false;
        if (Matrix == other.Matrix) return true;
        var (box, own) = (Flat.Bounds, Matrix);
        return IsNear(new(box.Left, box.Top), other) && IsNear(new(box.Right, box.Top), other) && IsNear(new(box.Left, box.Bottom), other) && IsNear(new(box.Right, box.Bottom), other);

        bool IsNear(SKPoint corner, in PlacedFlat there) => SKPoint.Distance(own.MapPoint(corner), there.Matrix.MapPoint(corner)) * pixelsPerUnit < 0.25f;
    }
}
