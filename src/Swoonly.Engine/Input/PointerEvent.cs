using System.Numerics;

namespace Swoonly.Engine;

/// <summary>All positions are canvas units; <see cref="SceneObject.ToLocal"/> turns them into a rectangle's own.</summary>
public sealed class PointerEvent
{
    public Vector2 Position { get; init; }
    public Vector2 Delta { get; init; }
    public Vector2 PressedAt { get; init; }
    public int Id { get; init; }

    /// <summary>Seconds since the press.</summary>
    public float HeldFor { get; init; }

    /// <summary>The topmost object under the press.</summary>
    public required SceneObject Target { get; init; }
}
