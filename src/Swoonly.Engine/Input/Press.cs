using System.Numerics;

namespace Swoonly.Engine;

/// <summary>A finger on the screen, from down to up.</summary>
sealed class Press(SceneObject target, Vector2 at)
{
    /// <summary>A press that moved further is a drag and can no longer become a click.</summary>
    public const float DragDistance = 18;

    Vector2 before = at;

    public SceneObject Target => target;
    public Vector2 PressedAt { get; } = at;
    public Vector2 Position { get; private set; } = at;

    /// <summary>Who hears of the release; null once told.</summary>
    public SceneObject? Holder { get; set; }

    /// <summary>Who is clicked when the finger goes up above it.</summary>
    public SceneObject? Clickable { get; init; }

    /// <summary>It answers the press itself and is no button: it goes with the hand from the first pixel on.</summary>
    public bool IsKnob { get; init; }

    public SceneObject? Dragged { get; set; }

    /// <summary>When this is hidden or destroyed, the press is over.</summary>
    public SceneObject Held => Dragged ?? Clickable ?? Holder ?? Target;

    public void MoveTo(Vector2 to)
    {
        before = Position;
        Position = to;
    }

    public PointerEvent Event() => new() { Position = Position, Delta = Position - before };
}
