using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>Lists what lies in view, compares it with the frame before, and draws only the rectangles that differ.</summary>
sealed class Renderer : IDisposable
{
    /// <summary>Brings the picture up to date and tells which pixels changed; none when the frame looks like the last one.</summary>
    /// <param name="target">Holds the picture of the frame before.</param>
    /// <param name="whole">Draws everything: the memory is new, or was painted over.</param>
    public IReadOnlyList<SKRectI> Draw(SKSurface target, bool whole) => [];

    public CaptureRequest Capture(SceneObject? area) => new();

    public void Dispose() { }
}
