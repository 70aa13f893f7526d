namespace Swoonly.Engine;

/// <summary>Hands pointer events to listeners of a scene file.</summary>
public sealed class PointerSignals : Component
{
    public Signal<PointerEvent> Down { get; } = new();
    public Signal<PointerEvent> Up { get; } = new();
    public Signal<PointerEvent> Click { get; } = new();
    public Signal<PointerEvent> DragBegin { get; } = new();
    public Signal<PointerEvent> Drag { get; } = new();
    public Signal<PointerEvent> DragEnd { get; } = new();

    /// <summary>The wheel above it, in clicks: up is positive. A touchpad tells parts of one.</summary>
    public Signal<float> Wheel { get; } = new();

    /// <returns>False when nobody listens, and what is around it may turn.</returns>
    internal bool Turn(float turns)
    {
        if (!Wheel.HasListener) return false;
        Wheel.Raise(turns);
        return true;
    }

    protected internal override void OnPointerDown(PointerEvent e) => Down.Raise(e);
    protected internal override void OnPointerUp(PointerEvent e) => Up.Raise(e);
    protected internal override void OnPointerClick(PointerEvent e) => Click.Raise(e);
    protected internal override void OnDragBegin(PointerEvent e) => DragBegin.Raise(e);
    protected internal override void OnDrag(PointerEvent e) => Drag.Raise(e);
    protected internal override void OnDragEnd(PointerEvent e) => DragEnd.Raise(e);

    // What nobody listens to goes on: a row that can be clicked still lets its list scroll.
    internal override bool Handles(string callback) => callback switch
    {
        nameof(OnPointerDown) => Down.HasListener,
        nameof(OnPointerUp) => Up.HasListener,
        nameof(OnPointerClick) => Click.HasListener,
        nameof(OnDrag) => Drag.HasListener || DragBegin.HasListener || DragEnd.HasListener,
        _ => false,
    };
}
