using System.Numerics;

namespace Swoonly.Engine;

/// <summary>Shows a part of a larger content. A finger throws it, its ends are soft, and the wheel turns it.</summary>
public sealed partial class ScrollView : Component, IPointerArea
{
    SceneObject? content;
    SceneObject? viewport;

    /// <summary>What moves. Its pivot decides which end stays in place when it grows.</summary>
    public SceneObject Content { get => content ?? Object; set => content = value; }

    /// <summary>What it moves behind: this object when nothing is named.</summary>
    public SceneObject Viewport { get => viewport ?? Object; set => viewport = value; }

    public bool Horizontal { get; set; }
    public bool Vertical { get; set; } = true;

    public Signal<Vector2> Changed { get; } = new();

    /// <summary>x: 0 left, 1 right; y: 0 bottom, 1 top.</summary>
    public Vector2 Scrolled
    {
        get
        {
            var (least, most) = Range;
            var at = Corner;
            return new Vector2(Share(at.X, most.X, least.X, 0), Share(at.Y, most.Y, least.Y, 1));
        }
        set
        {
            var (least, most) = Range;
            Stop();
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
        Stop();
        MoveTo(Inside(Corner + new Vector2(Needed(low.X, high.X, view.X, view.Right), -Needed(-high.Y, -low.Y, -view.Top, -view.Y))));
    }

    // The near edge wins when the child is larger than the view.
    static float Needed(float low, float high, float from, float to) =>
        low < from || high - low > to - from ? from - low : high > to ? to - high : 0;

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
            var room = Viewport.LaidSize - Content.LaidSize * Content.Scale;
            return (new Vector2(Math.Min(0, room.X), room.Y), new Vector2(0, Math.Max(0, room.Y)));
        }
    }

    /// <summary>The nearest place that shows nothing beyond the ends.</summary>
    Vector2 Inside(Vector2 corner)
    {
        var (least, most) = Range;
        return corner + Allowed(Vector2.Clamp(corner, least, most) - corner);
    }

    static float Share(float at, float from, float to, float whenAllIsSeen) => from == to ? whenAllIsSeen : Math.Clamp((at - from) / (to - from), 0, 1);
}
