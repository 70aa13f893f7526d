using System.Numerics;

namespace Swoonly.Engine;

public enum TouchPhase { Began, Moved, Held, Ended }

/// <summary>A finger or the mouse with its button down, in canvas units.</summary>
public readonly record struct Touch(int Id, Vector2 Position, TouchPhase Phase);

public static class Pointer
{
    static InputState Input => Host.Current.Input;

    /// <summary>Where the mouse or the first finger is, in canvas units.</summary>
    public static Vector2 Position => Input.PositionOf(0);

    public static IReadOnlyList<Touch> Touches => Input.Touches;

    /// <summary>Takes the caret out of an input field.</summary>
    public static void ClearSelection() => Input.Edit(null);
}
