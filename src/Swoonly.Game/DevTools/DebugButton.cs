namespace Swoonly.Game;

/// <summary>Opens the debug panel by a short tap, and can be dragged out of the way.</summary>
public sealed class DebugButton : Component
{
    const string PrefsSavedPosX = "DO-NOT-BACKUPDebugPosX";
    const string PrefsSavedPosY = "DO-NOT-BACKUPDebugPosY";
    const float Dragged = 1.5f;

    Vector2 _offset;
    double _time;
    bool _cachedWidgetState;

    /// <summary>Seconds; whoever presses longer wants to move it.</summary>
    public float DetectionTime { get; set; } = 0.15f;

    protected override void OnStart()
    {
        if (PlayerPrefs.HasKey(PrefsSavedPosX, ignorePes: true))
            Object.At = new(PlayerPrefs.GetFloat(PrefsSavedPosX, Object.At.X, ignorePes: true), PlayerPrefs.GetFloat(PrefsSavedPosY, Object.At.Y, ignorePes: true));
        Object.GetAbove<DebugCanvasController>()?.Init();
    }

    /// <summary>It could be pushed beside the game, where nobody reaches it again, and another window is lower.</summary>
    protected override void OnFrame()
    {
        var (corners, edge) = (Object.WorldCorners, Screen.Canvas / 2);
        var back = Vector2.Max(-edge - corners[0], Vector2.Zero) + Vector2.Min(edge - corners[2], Vector2.Zero);
        if (back != Vector2.Zero) Object.WorldPosition += back;
    }

    protected override void OnPointerDown(PointerEvent e)
    {
        _offset = Object.ToLocal(e.Position);
        _time = Time.RealSinceStart;
    }

    protected override void OnPointerUp(PointerEvent e)
    {
        if (Time.RealSinceStart - _time <= DetectionTime) Object.GetAbove<DebugCanvasController>()?.EnablePanel();
    }

    SceneObject? _widget => Object.Parent?.Find("Widget");

    protected override void OnDragBegin(PointerEvent e)
    {
        Object.Scale = new(Dragged);
        // Whoever moves the button wants to see where to.
        if (_widget is not { Active: true } widget) return;
        widget.Active = false;
        _cachedWidgetState = true;
    }

    protected override void OnDrag(PointerEvent e)
    {
        if (Object.Parent is { } canvas) Object.WorldPosition = canvas.ToWorld(canvas.ToLocal(e.Position) - _offset);
    }

    protected override void OnDragEnd(PointerEvent e)
    {
        Object.Scale = Vector2.One;
        if (_cachedWidgetState) _widget?.Active = true;
        _cachedWidgetState = false;
        PlayerPrefs.SetFloat(PrefsSavedPosX, Object.At.X, ignorePes: true);
        PlayerPrefs.SetFloat(PrefsSavedPosY, Object.At.Y, ignorePes: true);
        GameState.currentState?.QueueSave();
    }
}
