using System.Numerics;

namespace Swoonly.Engine;

/// <summary>Takes what the window (or a test) reports and delivers it at the start of the next frame. Positions are pixels.</summary>
sealed class InputState
{
    public void PointerMoved(int id, Vector2 pixel) { }
    public void PointerPressed(int id, Vector2 pixel) { }
    public void PointerReleased(int id, Vector2 pixel) { }
    public void Wheel(Vector2 pixel, Vector2 turns) { }
    public void KeyChanged(Key key, bool down) { }
    public void Typed(string text) { }

    /// <summary>Whether something waits to be delivered or is held: the program then runs at its full rate.</summary>
    public bool IsBusy => false;

    /// <summary>What a press at this place of the canvas would reach.</summary>
    public SceneObject? TargetAt(Vector2 canvas) => null;

    public void Deliver() { }
}
