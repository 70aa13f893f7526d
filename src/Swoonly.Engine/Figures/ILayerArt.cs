using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>What the layers of a skeleton look like, in units of its canvas. Asked from any thread.</summary>
interface ILayerArt
{
    /// <summary>A light and a shadow lift the whole figure off what is behind it.</summary>
    bool HasHalo { get; }

    /// <summary>Empty when there is nothing to draw.</summary>
    SKRect Bounds(int layer, string art);

    /// <summary>The part of it that has to be drawn.</summary>
    SKRect Painted(int layer, string art) => Bounds(layer, art);

    void Draw(SKCanvas canvas, int layer, string art);

    void DrawHalo(SKCanvas canvas);
}
