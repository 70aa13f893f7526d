namespace Swoonly.Engine;

public abstract partial class Component
{
    protected internal virtual void OnPointerEnter(PointerEvent e) { }
    protected internal virtual void OnPointerLeave(PointerEvent e) { }
    protected internal virtual void OnPointerDown(PointerEvent e) { }
    protected internal virtual void OnPointerUp(PointerEvent e) { }
    protected internal virtual void OnPointerClick(PointerEvent e) { }
    protected internal virtual void OnDragBegin(PointerEvent e) { }
    protected internal virtual void OnDrag(PointerEvent e) { }
    protected internal virtual void OnDragEnd(PointerEvent e) { }

    /// <summary>Told before the others on its object: what a button does may hide it, or switch it off.</summary>
    protected internal virtual bool HearsFirst => false;

    /// <summary>Whether an event of this kind stops here instead of going to what holds the object.</summary>
    internal virtual bool Handles(string callback) => Callbacks.Has(callback) || (callback == nameof(OnDrag) && Callbacks.Has(nameof(OnDragBegin)));
}
