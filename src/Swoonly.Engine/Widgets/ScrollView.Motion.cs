using System.Numerics;

namespace Swoonly.Engine;

// Finger, wheel, throwing and the way back from behind an end. Times are those after which a third is left.
public sealed partial class ScrollView
{
    const float WheelStep = 160;
    const float WheelTime = 0.07f;
    const float FingerTime = 0.03f;
    const float ThrowTime = 0.4f;
    const float EndTime = 0.07f;
    const float Slowest = 12;
    const float Thrown = 200;

    /// <summary>Behind an end the content follows half as far.</summary>
    const float EndShare = 0.5f;

    Vector2 speed;
    Vector2 wheelLeft;
    Vector2 pulled;
    bool dragging;
    int seenChanges;

    /// <returns>False when this view can't go that way, and the one around it may.</returns>
    internal bool Turn(Vector2 turns)
    {
        // A plain wheel also turns a view that only goes sideways.
        var by = Vertical ? new Vector2(Horizontal ? -turns.X : 0, -turns.Y) : new Vector2(turns.Y - turns.X, 0);
        var (least, most) = Range;
        if (Allowed(by * (most - least)) == Vector2.Zero) return false;
        wheelLeft += by * WheelStep;
        Animated.Start(this, Animate);
        return true;
    }

    /// <summary>A finger anywhere on the view stops it.</summary>
    /// <returns>Whether it was so fast that the finger meant this view and nothing that happened to pass by.</returns>
    internal bool Catch()
    {
        var wasThrown = speed.Length() > Thrown;
        Stop();
        return wasThrown;
    }

    protected internal override void OnDragBegin(PointerEvent e)
    {
        dragging = true;
        Stop();
    }

    protected internal override void OnDrag(PointerEvent e)
    {
        if (!dragging) return;
        var by = Allowed(Viewport.ToLocal(e.Position) - Viewport.ToLocal(e.Position - e.Delta));
        pulled += by;
        var inside = Inside(Corner);
        var finger = inside + (Corner - inside) / EndShare + by;
        inside = Inside(finger);
        MoveTo(inside + (finger - inside) * EndShare);
        Animated.Start(this, Animate);
    }

    protected internal override void OnDragEnd(PointerEvent e)
    {
        dragging = false;
        Animated.Start(this, Animate);
    }

    protected override void OnLateFrame()
    {
        // Rows that went away may leave the content beyond its end.
        var changes = Changes.OfPlaces + Changes.OfTrees;
        if (changes == seenChanges) return;
        seenChanges = changes;
        if (!dragging && Vector2.Distance(Corner, Inside(Corner)) > 1) Animated.Start(this, Animate);
    }

    protected override void OnDisabled()
    {
        dragging = false;
        Stop();
        MoveTo(Inside(Corner));
    }

    void Stop() => speed = wheelLeft = pulled = Vector2.Zero;

    /// <returns>Whether it still moves.</returns>
    bool Animate()
    {
        var passed = Time.RealDelta;
        if (passed <= 0) return true;
        if (dragging)
        {
            // Taken once a frame, however many small moves the mouse reports. A finger that rests lets the content rest.
            speed = Vector2.Lerp(speed, pulled / passed, Part(passed, FingerTime));
            pulled = Vector2.Zero;
            return true;
        }
        var at = Corner;
        if (wheelLeft != Vector2.Zero)
        {
            var step = wheelLeft.LengthSquared() < 1 ? wheelLeft : wheelLeft * Part(passed, WheelTime);
            wheelLeft -= step;
            at = Inside(at + step);
        }
        at += speed * passed;
        var inside = Inside(at);
        speed *= 1 - Part(passed, at == inside ? ThrowTime : EndTime);
        if (speed.Length() < Slowest) speed = Vector2.Zero;
        at = Vector2.Distance(at, inside) < 0.5f ? inside : Vector2.Lerp(at, inside, Part(passed, EndTime));
        MoveTo(at);
        return speed != Vector2.Zero || wheelLeft != Vector2.Zero || at != inside;
    }

    /// <summary>How much of a way that gets shorter and shorter is done in this time.</summary>
    static float Part(float passed, float time) => 1 - MathF.Exp(-passed / time);
}
