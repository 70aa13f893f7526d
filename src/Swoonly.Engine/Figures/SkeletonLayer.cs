using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>A bone with a picture.</summary>
/// <param name="Name">What animations call it.</param>
/// <param name="Parent">Index of the layer it moves with, −1 for none. That one may be drawn later.</param>
/// <param name="Pivot">What it turns about, on the figure's canvas.</param>
/// <param name="Art">Its picture; empty for a layer that only moves others.</param>
/// <param name="At">The picture's upper left corner on the canvas.</param>
sealed record SkeletonLayer(string Name, int Parent, SKPoint Pivot, string Art = "", SKPoint At = default);
