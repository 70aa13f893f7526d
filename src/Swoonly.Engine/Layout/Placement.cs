using System.Numerics;

namespace Swoonly.Engine;

/// <summary>Where a rectangle lies in its parent's. Size is what is added to the span between the anchors.</summary>
public readonly record struct Placement(Vector2 AnchorMin, Vector2 AnchorMax, Vector2 Pivot, Vector2 At, Vector2 Size, Vector2 Scale, float Rotation)
{
    static readonly Vector2 Middle = new(0.5f);

    public static readonly Placement Default = new(Middle, Middle, Middle, Vector2.Zero, new Vector2(100), Vector2.One, 0);
}
