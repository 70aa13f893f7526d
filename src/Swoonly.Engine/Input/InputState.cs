using System.Numerics;

namespace Swoonly.Engine;

/// <summary>
/// Takes what the window (or a test) reports and delivers it at the start of the next frame. The window speaks in pixels,
/// everybody else in canvas units.
/// </summary>
sealed class InputState
{
    readonly Queue<Action> waiting = new();
    readonly Dictionary<int, Press> presses = [];
    readonly HashSet<Key> pressedKeys = [];
    readonly HashSet<Key> heldKeys = [];
    readonly List<Touch> touches = [];
    List<SceneObject> hovered = [];
    Vector2 hover;
    InputField? editing;

    public IReadOnlySet<Key> PressedKeys => pressedKeys;
    public IReadOnlySet<Key> HeldKeys => heldKeys;
    public IReadOnlyList<Touch> Touches => touches;

    /// <summary>Something waits to be delivered or is held: the program then runs at its full rate.</summary>
    public bool IsBusy => waiting.Count > 0 || presses.Count > 0;

    static ScreenState Screen => Host.Current.Screen;

    public void PointerMoved(int id, Vector2 pixel) => waiting.Enqueue(() => Move(id, Screen.ToCanvas(pixel)));
    public void PointerPressed(int id, Vector2 pixel) => waiting.Enqueue(() => Down(id, Screen.ToCanvas(pixel)));
    public void PointerReleased(int id, Vector2 pixel) => waiting.Enqueue(() => Up(id, Screen.ToCanvas(pixel)));
    public void Wheel(Vector2 pixel, Vector2 turns) => waiting.Enqueue(() => TargetAt(Screen.ToCanvas(pixel))?.GetAbove<ScrollView>()?.Turn(turns));
    public void Typed(string text) => waiting.Enqueue(() => editing?.Insert(text));

    public void KeyChanged(Key key, bool down) => waiting.Enqueue(() =>
    {
        if (!down)
        {
            heldKeys.Remove(key);
            return;
        }
        heldKeys.Add(key);
        // Escape leaves the field and still reaches the game.
        if (editing.IsAlive() && editing.TakesKey(key)) return;
        pressedKeys.Add(key);
    });

    public Vector2 PositionOf(int id) => presses.TryGetValue(id, out var press) ? press.Position : hover;

    public bool IsEditing(InputField field) => editing == field;

    /// <summary>Gives the caret to a field; null takes it away.</summary>
    public void Edit(InputField? field)
    {
        if (editing == field) return;
        var before = editing;
        editing = field;
        if (before.IsAlive()) before.LostCaret();
        Host.Current.App.Platform.TakeText(field != null);
    }

    public void Deliver()
    {
        pressedKeys.Clear();
        AgeTouches();
        foreach (var press in presses.Values.ToArray())
            if (!press.Target.IsShown) Cancel(press);

        // A press and its release in one frame still are two events; what they cause may post more.
        for (var left = waiting.Count; left > 0; left--) waiting.Dequeue()();
        Hover();
    }

    /// <summary>The topmost object that takes the pointer at this place of the canvas.</summary>
    public SceneObject? TargetAt(Vector2 point)
    {
        var order = Host.Current.DrawOrder;
        var items = order.Items;
        for (var i = items.Count - 1; i >= 0; i--)
        {
            var item = items[i];
            if (item.TakesPointer && item.Object.IsShown && order.ClipOf(item).Box.Contains(point.X, point.Y) && item.Object.OwnRect.Contains(item.Object.ToLocal(point))) return item.Object;
        }
        return null;
    }

    void Down(int id, Vector2 at)
    {
        hover = at;
        touches.RemoveAll(t => t.Id == id);
        touches.Add(new Touch(id, at, TouchPhase.Began));
        var target = TargetAt(at);
        if (editing != null && (target == null || target.GetAbove<InputField>() != editing)) Edit(null);
        if (target == null) return;
        var press = new Press(id, target, at);
        presses[id] = press;
        press.Holder = Send(target, press, "OnPointerDown", static (c, e) => c.OnPointerDown(e));
    }

    void Move(int id, Vector2 at)
    {
        if (id == 0) hover = at;
        Touched(id, at, TouchPhase.Moved);
        if (!presses.TryGetValue(id, out var press)) return;
        press.MoveTo(at);
        if (press.Dragged == null && Vector2.Distance(at, press.PressedAt) > Press.DragDistance)
            press.Dragged = Send(press.Target, press, "OnDrag", static (c, e) => c.OnDragBegin(e));
        if (press.Dragged is { Exists: true }) Tell(press.Dragged, press, static (c, e) => c.OnDrag(e));
    }

    void Up(int id, Vector2 at)
    {
        Touched(id, at, TouchPhase.Ended);
        if (!presses.Remove(id, out var press)) return;
        press.MoveTo(at);
        if (press.Holder is { Exists: true }) Tell(press.Holder, press, static (c, e) => c.OnPointerUp(e));
        if (press.Dragged != null)
        {
            if (press.Dragged.Exists) Tell(press.Dragged, press, static (c, e) => c.OnDragEnd(e));
            return;
        }
        // A click needs the same receiver at both ends: a finger that slides off the button changes its mind.
        if (Handler(press.Target, "OnPointerClick") is { } clicked && TargetAt(at) is { } over && Handler(over, "OnPointerClick") == clicked)
            Tell(clicked, press, static (c, e) => c.OnPointerClick(e));
    }

    /// <summary>The held object has gone: no click, but a drag is told that it ended.</summary>
    void Cancel(Press press)
    {
        presses.Remove(press.Id);
        if (press.Holder is { IsShown: true }) Tell(press.Holder, press, static (c, e) => c.OnPointerUp(e));
        if (press.Dragged is { Exists: true }) Tell(press.Dragged, press, static (c, e) => c.OnDragEnd(e));
    }

    void Hover()
    {
        var now = new List<SceneObject>();
        for (var at = TargetAt(hover); at != null; at = at.Parent) now.Add(at);
        if (now.Count == hovered.Count && now.SequenceEqual(hovered)) return;
        var before = hovered;
        hovered = now;
        var pointer = new Press(0, now.Count > 0 ? now[0] : before[0], hover);
        foreach (var left in before)
            if (left.Exists && !now.Contains(left)) Tell(left, pointer, static (c, e) => c.OnPointerLeave(e));
        foreach (var entered in now)
            if (!before.Contains(entered)) Tell(entered, pointer, static (c, e) => c.OnPointerEnter(e));
    }

    static SceneObject? Send(SceneObject target, Press press, string kind, Action<Component, PointerEvent> call)
    {
        var handler = Handler(target, kind);
        if (handler != null) Tell(handler, press, call);
        return handler;
    }

    /// <summary>The first object from the target upwards that handles this kind of event.</summary>
    static SceneObject? Handler(SceneObject target, string kind)
    {
        for (var at = target; at != null; at = at.Parent)
            if (at.Components.Exists(c => c.IsRunning && c.Callbacks.Has(kind))) return at;
        return null;
    }

    static void Tell(SceneObject o, Press press, Action<Component, PointerEvent> call)
    {
        var e = press.Event();
        foreach (var component in o.Components.ToArray())
        {
            if (!component.IsRunning) continue;
            try
            {
                call(component, e);
            }
            catch (Exception problem)
            {
                Log.Exception(problem, $"pointer event of {component.GetType().Name} on {o.Path}");
            }
        }
    }

    void AgeTouches()
    {
        touches.RemoveAll(static t => t.Phase == TouchPhase.Ended);
        for (var i = 0; i < touches.Count; i++) touches[i] = touches[i] with { Phase = TouchPhase.Held };
    }

    void Touched(int id, Vector2 at, TouchPhase phase)
    {
        var i = touches.FindIndex(t => t.Id == id);
        if (i >= 0) touches[i] = new Touch(id, at, touches[i].Phase == TouchPhase.Began && phase == TouchPhase.Moved ? TouchPhase.Began : phase);
    }
}
