using System.Numerics;

namespace Swoonly.Engine;

public enum TouchPhase { Began, Moved, Held }

/// <summary>The mouse with its button down, or a finger, in canvas units.</summary>
public readonly record struct Touch(Vector2 Position, TouchPhase Phase);

public static class Pointer
{
    /// <summary>In seconds: so long a click or a key is on its way that was meant for what was there before.</summary>
    public const float Reaction = 0.4f;

    static InputState Input => Host.Current.Input;

    /// <summary>Where the mouse or the finger is, in canvas units.</summary>
    public static Vector2 Position => Input.Position;

    /// <summary>Null while nothing is pressed.</summary>
    public static Touch? Touch => Input.Touch;

    /// <summary>The wheel was turned in this frame: who leafs through a list touches nothing.</summary>
    public static bool IsTurned => Input.IsTurned;

    /// <summary>Whether a tap in the middle of its face (its own middle, if it has none) would arrive: nothing lies over it.</summary>
    public static bool Reaches(SceneObject o, SceneObject? face = null) =>
        o.IsShown && Input.TargetAt((face ?? o).WorldMiddle) is { } target && (target == o || target.IsBelow(o));

    /// <summary>The player's last move was with the mouse, not with a key.</summary>
    public static bool LeadsNow => Input.PointerWasUsed;

    /// <summary>For whatever comes without having been called: a finger on its way means what lay there before.</summary>
    public static void Ignore() => Input.Strays.Ignore();

    /// <summary>Takes the caret out of an input field.</summary>
    public static void ClearSelection() => Input.Edit(null);
}
