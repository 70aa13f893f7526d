using System.Numerics;

namespace Swoonly.Engine;

/// <summary>
/// Every object has a rectangle. It is worked out when somebody asks and something it depends on has changed; the steps
/// are stamped with a number, so that asking again costs a comparison or two.
/// </summary>
public sealed partial class SceneObject
{
    Placement placement = Placement.Default;

    // The size that code or a scene file gave it: what it asks of a group, whatever the group then gives it.
    Vector2 wantedSize = Placement.Default.Size;

    Vector2 laidSize;
    Vector2 laidPivot;
    Vector2 local;
    Matrix3x2 world = Matrix3x2.Identity;
    int sizeStamp = 1;
    int parentSizeStamp;
    int worldStamp = 1;
    int parentWorldStamp;
    float sunk;
    bool placeStale = true;

    /// <summary>All seven values at once.</summary>
    public Placement Placement
    {
        get => placement;
        set
        {
            if (!Exists || placement == value) return;
            var before = placement.Size;
            Give(value);
            if (before == value.Size) return;
            if (before.X != value.Size.X) wantedSize.X = value.Size.X;
            if (before.Y != value.Size.Y) wantedSize.Y = value.Size.Y;
            Parent?.layout?.ChildResized();
        }
    }

    /// <summary>The place that a group gives its child.</summary>
    internal void Give(in Placement value)
    {
        if (placement == value) return;
        placement = value;
        placeStale = true;
        Changes.Place();
    }

    public Vector2 AnchorMin { get => placement.AnchorMin; set => Placement = placement with { AnchorMin = value }; }
    public Vector2 AnchorMax { get => placement.AnchorMax; set => Placement = placement with { AnchorMax = value }; }
    public Vector2 Pivot { get => placement.Pivot; set => Placement = placement with { Pivot = value }; }

    /// <summary>The pivot, measured from its place between the anchors.</summary>
    public Vector2 At { get => placement.At; set => Placement = placement with { At = value }; }

    /// <summary>What is added to the span between the anchors.</summary>
    public Vector2 Size { get => placement.Size; set => Placement = placement with { Size = value }; }

    public Vector2 Scale { get => placement.Scale; set => Placement = placement with { Scale = value }; }

    /// <summary>The part of <see cref="Scale"/> that stays when nothing moves. Letters below take it into account.</summary>
    public float RestingScale
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            foreach (var text in AllBelow<Text>()) text.Relay();
        }
    } = 1;

    internal float RestingScaleOnCanvas => RestingScale * (Parent?.RestingScaleOnCanvas ?? 1);

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation { get => placement.Rotation; set => Placement = placement with { Rotation = value }; }

    public DrawLayer Layer
    {
        get;
        set
        {
            if (field == value) return;
            field = value;
            Changes.Tree();
        }
    }

    /// <summary>The lower left corner, measured from the lower left anchor.</summary>
    public Vector2 OffsetMin
    {
        get => placement.At - placement.Size * placement.Pivot;
        set => SetOffsets(value, OffsetMax);
    }

    /// <summary>The upper right corner, measured from the upper right anchor.</summary>
    public Vector2 OffsetMax
    {
        get => placement.At + placement.Size * (Vector2.One - placement.Pivot);
        set => SetOffsets(OffsetMin, value);
    }

    public float Width
    {
        get => LaidSize.X;
        set => Size = placement.Size with { X = value - Span.X };
    }

    public float Height
    {
        get => LaidSize.Y;
        set => Size = placement.Size with { Y = value - Span.Y };
    }

    /// <summary>The pivot, measured from the parent's pivot.</summary>
    public Vector2 Position
    {
        get
        {
            Settle();
            return local;
        }
        set => At += value - Position;
    }

    /// <summary>The pivot's place on the canvas, whose origin is its centre.</summary>
    public Vector2 WorldPosition
    {
        get => World.Translation;
        set => Position = Parent == null ? value : Parent.ToLocal(value);
    }

    public float WorldRotation
    {
        get => Rotation + (Parent?.WorldRotation ?? 0);
        set => Rotation = value - (Parent?.WorldRotation ?? 0);
    }

    /// <summary>From this rectangle's own units (origin in its pivot) to the canvas.</summary>
    public Vector2 ToWorld(Vector2 own) => Vector2.Transform(own, World);

    public Vector2 ToLocal(Vector2 onCanvas) =>
        Matrix3x2.Invert(World, out var back) ? Vector2.Transform(onCanvas, back) : Vector2.Zero;

    /// <summary>Lower left, upper left, upper right, lower right.</summary>
    public Vector2[] WorldCorners
    {
        get
        {
            var own = OwnRect;
            return [ToWorld(new(own.X, own.Y)), ToWorld(new(own.X, own.Top)), ToWorld(new(own.Right, own.Top)), ToWorld(new(own.Right, own.Y))];
        }
    }

    /// <summary>Of the rectangle, wherever its pivot is.</summary>
    public Vector2 WorldMiddle
    {
        get
        {
            var own = OwnRect;
            return ToWorld(new((own.X + own.Right) / 2, (own.Y + own.Top) / 2));
        }
    }

    /// <summary>Shown, and not clipped away by a scroll view, a mask or the window.</summary>
    public bool IsInView => IsShown && DrawOrder.VisiblePart(this) is { IsEmpty: false };

    /// <summary>The same for all of it.</summary>
    public bool IsWhollyInView => IsShown && DrawOrder.VisiblePart(this) == DrawOrder.Box(this);

    /// <summary>Reads positions in the middle of a call as they will be; sizes need no call.</summary>
    public void LayoutNow() => LayoutPass.SettleTree(this);

    /// <summary>The rectangle in its own units: the pivot is the origin.</summary>
    internal Rect OwnRect
    {
        get
        {
            var size = LaidSize;
            return new Rect(-size.X * placement.Pivot.X, -size.Y * placement.Pivot.Y, size.X, size.Y);
        }
    }

    internal Vector2 LaidSize
    {
        get
        {
            Settle();
            return laidSize;
        }
    }

    internal Matrix3x2 World
    {
        get
        {
            Settle();
            return world;
        }
    }

    Vector2 ParentSize => Parent?.LaidSize ?? Host.Current.Screen.Canvas;

    Vector2 Span => (placement.AnchorMax - placement.AnchorMin) * ParentSize;

    void SetOffsets(Vector2 min, Vector2 max)
    {
        var size = max - min;
        Placement = placement with { Size = size, At = min + size * placement.Pivot };
    }

    /// <summary>Brings size, place and matrix up to date, parents first.</summary>
    internal void Settle()
    {
        Parent?.Settle();
        SettleOwn();
    }

    /// <summary>The same for somebody who walks the tree from above: the parent is up to date.</summary>
    internal void SettleOwn()
    {
        // A destroyed object keeps its last values.
        if (!Exists) return;
        Parent?.layout?.PlaceChildren();
        // What reaches beyond its parent looks at the window as well.
        var around = (Parent?.sizeStamp ?? 0) + (Parent == null || wide != null ? Host.Current.Screen.Stamp : 0);
        if (placeStale || parentSizeStamp != around) SettlePlace(around);
        var above = Parent?.worldStamp ?? 1;
        if (parentWorldStamp != above) SettleWorld(above);
    }

    // The stamps are taken first: whoever asks for this size while it is being worked out gets the one before.
    void SettlePlace(int stamp)
    {
        placeStale = false;
        parentSizeStamp = stamp;
        var around = Parent?.laidSize ?? Host.Current.Screen.Canvas;
        var size = placement.Size + (placement.AnchorMax - placement.AnchorMin) * around;
        if (ratio != null) size = ratio.Fit(size, around);
        if (fit is { Width: true }) size.X = PreferredWidth;
        if (fit is { Height: true }) size.Y = PreferredHeight(size.X);
        size = Vector2.Max(size, Vector2.Zero);
        var (side, below, above) = wide?.Beyond(placement) ?? default;
        size += new Vector2(2 * side, below + above);
        if (size != laidSize) layout?.Resized();
        // Children are measured from the pivot.
        if (size != laidSize || placement.Pivot != laidPivot) sizeStamp++;
        laidSize = size;
        laidPivot = placement.Pivot;
        var anchor = placement.AnchorMin + (placement.AnchorMax - placement.AnchorMin) * placement.Pivot;
        var parentPivot = Parent?.placement.Pivot ?? new Vector2(0.5f);
        local = (anchor - parentPivot) * around + placement.At;
        local += new Vector2(side * (2 * placement.Pivot.X - 1), above * placement.Pivot.Y - below * (1 - placement.Pivot.Y));
        // Last: whoever asked meanwhile has already made a matrix of the old place.
        parentWorldStamp = 0;
    }

    void SettleWorld(int stamp)
    {
        parentWorldStamp = stamp;
        worldStamp++;
        var own = Matrix3x2.CreateTranslation(local);
        if (placement.Rotation != 0) own = Matrix3x2.CreateRotation(placement.Rotation * MathF.PI / 180) * own;
        if (placement.Scale != Vector2.One) own = Matrix3x2.CreateScale(placement.Scale) * own;
        if (Parent is { sunk: not 0 }) own.M32 -= Parent.sunk;
        world = Parent == null ? own : own * Parent.world;
    }

    /// <summary>How far a pressed button's face lies in its lip. Its children go down with it.</summary>
    internal float Sunk
    {
        get => sunk;
        set
        {
            if (sunk == value) return;
            sunk = value;
            worldStamp++;
            Changes.Place();
        }
    }

    void CopyPlace(SceneObject from)
    {
        placement = from.placement;
        wantedSize = from.wantedSize;
        Layer = from.Layer;
    }
}
