using System.Numerics;

namespace Swoonly.Engine;

/// <summary>Shows a part of a larger content. A finger throws it, its ends are soft, and the wheel turns it.</summary>
public sealed class ScrollView : Component, IPointerArea
{
    const float WheelStep = 160;
    const float Friction = 0.08f;
    const float ReturnTime = 0.08f;
    const float Slowest = 12;

    SceneObject? content;
    SceneObject? viewport;
    Vector2 speed;
    Vector2 wheelLeft;
    bool dragging;

    /// <summary>What moves. Its pivot decides which end stays in place when it grows.</summary>
    public SceneObject Content { get => content ?? Object; set => content = value; }

    /// <summary>What it moves behind: this object when nothing is named.</summary>
    public SceneObject Viewport { get => viewport ?? Object; set => viewport = value; }

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    /// <summary>Stops the finger and the wheel, not the code.</summary>
    public bool Locked { get; set; }

    public Signal<Vector2> Changed { get; } = new();

    bool IPointerArea.CatchesPointer => true;

    /// <summary>x: 0 left, 1 right; y: 0 bottom, 1 top.</summary>
    public Vector2 Scrolled
    {
        get
        {
            var (least, most) = Range;
            var at = Corner;
            return new Vector2(Share(at.X, most.X, least.X), Share(at.Y, most.Y, least.Y));
        }
        set
        {
            var (least, most) = Range;
            speed = wheelLeft = Vector2.Zero;
            MoveTo(new Vector2(most.X + (least.X - most.X) * value.X, most.Y + (least.Y - most.Y) * value.Y));
        }
    }

    /// <summary>Scrolls just far enough to see the whole child.</summary>
    public void Show(SceneObject child, float margin = 0)
    {
        var view = Viewport.OwnRect;
        var own = child.OwnRect;
        var low = Viewport.ToLocal(child.ToWorld(new Vector2(own.X, own.Y))) - new Vector2(margin);
        var high = Viewport.ToLocal(child.ToWorld(new Vector2(own.Right, own.Top))) + new Vector2(margin);
        var by = Vector2.Zero;
        if (Horizontal) by.X = Needed(low.X, high.X, view.X, view.Right);
        if (Vertical) by.Y = -Needed(-high.Y, -low.Y, -view.Top, -view.Y);
        speed = wheelLeft = Vector2.Zero;
        MoveTo(Inside(Corner + by));
    }

    // The near edge wins when the child is larger than the view.
    static float Needed(float low, float high, float from, float to) =>
        low < from || high - low > to - from ? from - low : high > to ? to - high : 0;

    internal void Turn(Vector2 turns)
    {
        if (Locked) return;
        // A plain wheel also turns a view that only goes sideways.
        var by = Vertical ? new Vector2(Horizontal ? -turns.X : 0, -turns.Y) : new Vector2(turns.Y - turns.X, 0);
        wheelLeft += by * WheelStep;
        Animated.Start(this, Animate);
    }

    protected internal override void OnPointerDown(PointerEvent e) => speed = wheelLeft = Vector2.Zero;

    protected internal override void OnDragBegin(PointerEvent e) => dragging = !Locked;

    protected internal override void OnDrag(PointerEvent e)
    {
        if (!dragging) return;
        var by = Allowed(e.Delta);
        if (Time.RealDelta > 0) speed = Vector2.Lerp(speed, by / Math.Max(Time.RealDelta, 0.004f), 0.4f);
        var free = Corner + by;
        // Behind the end the content follows half as far.
        MoveTo(Vector2.Lerp(free, Inside(free), 0.5f));
        Animated.Start(this, Animate);
    }

    protected internal override void OnDragEnd(PointerEvent e)
    {
        dragging = false;
        Animated.Start(this, Animate);
    }

    protected override void OnDisabled()
    {
        dragging = false;
        speed = wheelLeft = Vector2.Zero;
        MoveTo(Inside(Corner));
    }

    bool Animate()
    {
        var passed = Time.RealDelta;
        if (dragging)
        {
            // A finger that rests lets the content rest.
            speed *= MathF.Pow(0.0001f, passed);
            return true;
        }
        var at = Corner;
        if (wheelLeft != Vector2.Zero)
        {
            var step = wheelLeft * Math.Min(1, passed / 0.07f);
            wheelLeft = wheelLeft.LengthSquared() < 1 ? Vector2.Zero : wheelLeft - step;
            at = Inside(at + step);
        }
        speed = speed.Length() < Slowest ? Vector2.Zero : speed * MathF.Pow(Friction, passed);
        at += speed * passed;
        var inside = Inside(at);
        if (inside != at)
        {
            speed = Vector2.Zero;
            at = Vector2.Distance(at, inside) < 0.5f ? inside : Vector2.Lerp(at, inside, Math.Min(1, passed / ReturnTime));
        }
        MoveTo(at);
        return speed != Vector2.Zero || wheelLeft != Vector2.Zero || at != inside;
    }

    void MoveTo(Vector2 corner)
    {
        var by = Allowed(corner - Corner);
        if (by == Vector2.Zero) return;
        Content.At += by;
        Changed.Raise(Scrolled);
    }

    Vector2 Allowed(Vector2 by) => new(Horizontal ? by.X : 0, Vertical ? by.Y : 0);

    /// <summary>The content's lower left corner in the viewport.</summary>
    Vector2 Corner
    {
        get
        {
            var own = Content.OwnRect;
            var view = Viewport.OwnRect;
            return Viewport.ToLocal(Content.ToWorld(new Vector2(own.X, own.Y))) - new Vector2(view.X, view.Y);
        }
    }

    /// <summary>Between which places the corner may lie. A content that is smaller than the view stays at the upper left.</summary>
    (Vector2 Least, Vector2 Most) Range
    {
        get
        {
            var size = Content.LaidSize * Content.Scale;
            var room = Viewport.LaidSize - size;
            return (new Vector2(Math.Min(0, room.X), room.Y), new Vector2(0, Math.Max(0, room.Y)));
        }
    }

    Vector2 Inside(Vector2 corner)
    {
        var (least, most) = Range;
        return Vector2.Clamp(corner, least, most);
    }

    static float Share(float at, float from, float to) => from == to ? 0 : Math.Clamp((at - from) / (to - from), 0, 1);
}
