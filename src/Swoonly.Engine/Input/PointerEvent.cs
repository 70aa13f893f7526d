using System.Numerics;

namespace Swoonly.Engine;

/// <summary>All positions are canvas units; <see cref="SceneObject.ToLocal"/> turns them into a rectangle's own.</summary>
public sealed class PointerEvent
{
    public Vector2 Position { get; init; }
    public Vector2 Delta { get; init; }
}
