using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>Layers that move alike, as one picture on the whole canvas of their skeleton.</summary>
/// <param name="Texture">The whole canvas, with what lies beyond its edges cut off nowhere.</param>
/// <param name="Bounds">The part that holds anything, in canvas units.</param>
sealed record Flat(Texture Texture, SKRect Bounds);
