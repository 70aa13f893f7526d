using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>A figure as it is drawn: pictures of a skeleton from back to front.</summary>
sealed record FigureView(Skeleton Of, IReadOnlyList<PlacedFlat> Flats)
{
    public SKSize Canvas => Of.Plan.Canvas;
}
