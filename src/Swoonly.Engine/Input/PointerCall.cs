namespace Swoonly.Engine;

/// <summary>One kind of pointer event, and how a component is told of it.</summary>
sealed class PointerCall(string callback, Action<Component, PointerEvent> tell, bool alsoHidden = false)
{
    public static readonly PointerCall Enter = new("OnPointerEnter", static (c, e) => c.OnPointerEnter(e));
    public static readonly PointerCall Leave = new("OnPointerLeave", static (c, e) => c.OnPointerLeave(e));
    public static readonly PointerCall Down = new("OnPointerDown", static (c, e) => c.OnPointerDown(e));
    public static readonly PointerCall Up = new("OnPointerUp", static (c, e) => c.OnPointerUp(e), alsoHidden: true);
    public static readonly PointerCall Click = new("OnPointerClick", static (c, e) => c.OnPointerClick(e));
    public static readonly PointerCall DragBegin = new("OnDragBegin", static (c, e) => c.OnDragBegin(e));
    public static readonly PointerCall Drag = new("OnDrag", static (c, e) => c.OnDrag(e));
    public static readonly PointerCall DragEnd = new("OnDragEnd", static (c, e) => c.OnDragEnd(e), alsoHidden: true);

    /// <summary>The first object from the target upwards that handles this kind of event.</summary>
    public SceneObject? Handler(SceneObject target)
    {
        for (var at = target; at != null; at = at.Parent)
            foreach (var component in at.Components)
                if (component.IsRunning && component.Handles(callback)) return at;
        return null;
    }

    /// <summary>All components of the object hear of it, in order. Who heard of a beginning also hears of the end, hidden or not.</summary>
    public void Tell(SceneObject o, Press press)
    {
        var e = press.Event();
        foreach (var component in o.Components.OrderByDescending(static c => c.HearsFirst))
        {
            if (!component.IsRunning && !(alsoHidden && component is { Exists: true, Enabled: true, WasCreated: true })) continue;
            try
            {
                tell(component, e);
            }
            catch (Exception problem)
            {
                Log.Exception(problem, $"pointer event of {component.GetType().Name} on {o.Path}");
            }
        }
    }
}
