using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>A figure as it is drawn: pictures from back to front on a canvas of this size.</summary>
sealed record FigureView(SKSize Canvas, IReadOnlyList<PlacedFlat> Flats);
