using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>What a skeleton consists of, apart from its pictures.</summary>
sealed record SkeletonPlan(SKSize Canvas, IReadOnlyList<SkeletonLayer> Layers, IReadOnlyList<FigureAnimation> Animations);
