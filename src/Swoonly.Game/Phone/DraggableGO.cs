namespace Swoonly.Game;

/// <summary>A phone that can be pushed aside. Its frame and its screen follow.</summary>
public sealed class DraggableGO : Component
{
    /// <summary>How much of it stays inside the window.</summary>
    const int Margin = 180;

    Vector2 _offset;

    protected override void OnPointerDown(PointerEvent e) => _offset = Object.ToLocal(e.Position);

    protected override void OnDrag(PointerEvent e)
    {
        if (Object.Parent is not { } parent) return;
        var at = parent.ToWorld(parent.ToLocal(e.Position) - _offset);
        var half = (int)Screen.Canvas.X / 2;
        Object.WorldPosition = new(Math.Clamp(at.X, Margin - half, half - Margin), 0);
        parent.Find("Phone UI")?.WorldPosition = Object.WorldPosition + new Vector2(2, 0);
        parent.Find("Foreground")?.WorldPosition = Object.WorldPosition;
    }

    protected override void OnDragEnd(PointerEvent e)
    {
        Object.Scale = Vector2.One;
        GameState.currentState?.QueueSave();
    }
}
