using System.Numerics;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>
/// Takes what the window (or a test) reports and delivers it at the start of the next frame. The window speaks in pixels,
/// everybody else in canvas units.
/// </summary>
sealed class InputState
{
    readonly Queue<Action> waiting = new();
    readonly List<Key> pressedKeys = [];
    readonly HashSet<Key> heldKeys = [];
    readonly Hover hover = new();
    Press? held;
    bool isDown;
    InputField? editing;

    public IReadOnlyList<Key> PressedKeys => pressedKeys;
    public bool TakeKey(Key key) => pressedKeys.RemoveAll(k => k == key) > 0;
    public IReadOnlySet<Key> HeldKeys => heldKeys;

    /// <summary>Still there in the frame in which it ends: a short tap would not be seen otherwise.</summary>
    public Touch? Touch { get; private set; }

    /// <summary>The wheel, in this frame.</summary>
    public bool IsTurned { get; private set; }

    public bool HasNews => waiting.Count > 0;
    public bool IsHeld => held != null;

    /// <summary>When the player did something last. A mouse that only passes by does nothing.</summary>
    public double LastUse { get; private set; } = double.NegativeInfinity;

    public StrayClicks Strays { get; } = new();

    static ScreenState Screen => Host.Current.Screen;

    /// <summary>The last thing that the player touched was the mouse.</summary>
    public bool PointerWasUsed { get; private set; } = true;

    public void PointerMoved(Vector2 pixel) => waiting.Enqueue(() => Move(Screen.ToCanvas(pixel)));

    /// <param name="pixel">Where.</param>
    /// <param name="isRepeated">The second click of a double click.</param>
    /// <param name="isEarly">It came while the last picture was still being drawn.</param>
    public void PointerPressed(Vector2 pixel, bool isRepeated = false, bool isEarly = false) => Use(() => Down(Screen.ToCanvas(pixel), isRepeated, isEarly));

    public void PointerReleased(Vector2 pixel) => Use(() => Up(Screen.ToCanvas(pixel)));

    /// <summary>The mouse left the window.</summary>
    public void PointerLeft() => waiting.Enqueue(() => hover.Place = null);

    public void Wheel(Vector2 pixel, Vector2 turns) => Use(() => Turn(Screen.ToCanvas(pixel), turns));
    public void Typed(string text) => Use(() => editing?.Insert(text));
    public void KeyChanged(Key key, bool down) => Use(() => ChangeKey(key, down));

    void Use(Action action) => waiting.Enqueue(() =>
    {
        LastUse = Time.RealSinceStart;
        action();
    });

    public Vector2 Position => held?.Position ?? hover.Place ?? Vector2.Zero;

    public bool IsEditing(InputField field) => editing == field;

    /// <summary>Where the next letter will stand, in pixels; null while nobody writes.</summary>
    public SKRect? Caret => editing?.CaretBox is { } box ? Screen.ToPixelBox(box) : null;

    /// <summary>Gives the caret to a field; null takes it away.</summary>
    public void Edit(InputField? field)
    {
        if (editing == field) return;
        var before = editing;
        editing = field;
        if (before.IsAlive()) before.LostCaret();
        Host.Current.App.Platform.TakeText(editing != null);
    }

    public void Deliver()
    {
        pressedKeys.Clear();
        IsTurned = false;
        Touch = isDown && Touch is { } touch ? touch with { Phase = TouchPhase.Held } : null;
        if (held is { Held.IsShown: false } hidden) End(hidden);
        Strays.Frame();

        // A press and its release in one frame still are two events; what they cause may post more.
        for (var left = waiting.Count; left > 0; left--) waiting.Dequeue()();
        hover.Update(this);
    }

    /// <summary>The topmost object that takes the pointer at this place of the canvas.</summary>
    public SceneObject? TargetAt(Vector2 point)
    {
        if (Host.Current.Scenes.IsLeaving) return null;
        var order = Host.Current.DrawOrder;
        var items = order.Items;
        for (var i = items.Count - 1; i >= 0; i--)
        {
            var item = items[i];
            if (item.TakesPointer && item.Object.IsShown && order.ClipOf(item).Box.Contains(point.X, point.Y) && item.Object.OwnRect.Contains(item.Object.ToLocal(point))) return item.Object;
        }
        return null;
    }

    /// <summary>What a click there would press.</summary>
    public SceneObject? ClickableAt(Vector2 point) => TargetAt(point) is { } target ? PointerCall.Click.Handler(target) : null;

    void Down(Vector2 at, bool isRepeated, bool isEarly)
    {
        PointerWasUsed = true;
        hover.Place = at;
        (isDown, Touch) = (true, new(at, TouchPhase.Began));
        // A release that got lost, with the window in the background.
        if (held is { } lost) End(lost);

        var target = Strays.Misses(at) ? null : TargetAt(at);
        if (editing != null && (target == null || target.GetAbove<InputField>() != editing)) Edit(null);
        if (target == null) return;
        for (var above = target; above != null; above = above.Parent)
            if (above.Get<ScrollView>() is { IsRunning: true } view && view.Catch()) target = above;
        var clickable = PointerCall.Click.Handler(target);
        if (Strays.Misses(at, clickable, isRepeated, isEarly))
        {
            // It can still pull a list.
            if (PointerCall.Drag.Handler(target) is not { } pulled) return;
            (target, clickable) = (pulled, null);
        }
        var pressed = PointerCall.Down.Handler(target);
        var isKnob = pressed != null && pressed != clickable && pressed == PointerCall.Drag.Handler(target);
        var press = held = new Press(target, at) { Clickable = clickable, Holder = PointerCall.Up.Handler(target), IsKnob = isKnob };
        if (pressed != null) PointerCall.Down.Tell(pressed, press);
    }

    void Move(Vector2 at)
    {
        PointerWasUsed = true;
        hover.Place = at;
        if (isDown) Touch = new(at, Touch is { Phase: TouchPhase.Began } ? TouchPhase.Began : TouchPhase.Moved);
        if (held is not { } press) return;
        press.MoveTo(at);
        if (press.Dragged == null && Vector2.Distance(at, press.PressedAt) > (press.IsKnob ? 0 : Press.DragDistance)) BeginDrag(press);
        if (press.Dragged is { IsShown: true } dragged) PointerCall.Drag.Tell(dragged, press);
    }

    static void BeginDrag(Press press)
    {
        if (PointerCall.Drag.Handler(press.Target) is not { } dragged) return;
        press.Dragged = dragged;
        // A button in a list comes up as soon as the finger moves the list.
        if (press.Holder != dragged) Release(press);
        PointerCall.DragBegin.Tell(dragged, press);
    }

    void Up(Vector2 at)
    {
        isDown = false;
        if (held is not { } press) return;
        press.MoveTo(at);
        var isClick = press is { Dragged: null, Clickable.IsShown: true };
        End(press);
        // A click needs the same receiver at both ends: a finger that slides off the button changes its mind.
        if (!isClick || ClickableAt(at) != press.Clickable) return;
        Strays.Follow(press.Clickable!, at);
        PointerCall.Click.Tell(press.Clickable!, press);
    }

    void End(Press press)
    {
        held = null;
        Release(press);
        if (press.Dragged is { } dragged) PointerCall.DragEnd.Tell(dragged, press);
    }

    static void Release(Press press)
    {
        if (press.Holder is not { } holder) return;
        press.Holder = null;
        PointerCall.Up.Tell(holder, press);
    }

    /// <summary>The wheel turns the innermost view under the pointer that can go that way.</summary>
    void Turn(Vector2 at, Vector2 turns)
    {
        IsTurned = true;
        for (var o = TargetAt(at); o != null; o = o.Parent)
        {
            if (o.Get<ScrollView>() is { IsRunning: true } view && view.Turn(turns)) return;
            if (o.Get<PointerSignals>() is { IsRunning: true } signals && signals.Turn(turns.Y)) return;
        }
    }

    void ChangeKey(Key key, bool down)
    {
        // A phone's back key is its Escape.
        if (key == Key.Back) ChangeKey(Key.Escape, down);
        if (!down)
        {
            heldKeys.Remove(key);
            return;
        }
        PointerWasUsed = false;
        var isRepeat = !heldKeys.Add(key);
        // Escape leaves the field and still reaches the game.
        if (editing.IsAlive() && editing.TakesKey(key)) return;
        if (!isRepeat && !Host.Current.Scenes.IsLeaving) pressedKeys.Add(key);
    }
}
