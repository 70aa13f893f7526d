using System.Numerics;

namespace Swoonly.Engine;

public sealed partial class SceneObject
{
    Placement placement = Placement.Default;

    /// <summary>All seven values at once.</summary>
    public Placement Placement { get => placement; set { if (!Exists || placement == value) return; placement = value; PlaceChanged(); } }

    public Vector2 AnchorMin { get => placement.AnchorMin; set => Placement = placement with { AnchorMin = value }; }
    public Vector2 AnchorMax { get => placement.AnchorMax; set => Placement = placement with { AnchorMax = value }; }
    public Vector2 Pivot { get => placement.Pivot; set => Placement = placement with { Pivot = value }; }
    public Vector2 At { get => placement.At; set => Placement = placement with { At = value }; }
    public Vector2 Size { get => placement.Size; set => Placement = placement with { Size = value }; }
    public Vector2 Scale { get => placement.Scale; set => Placement = placement with { Scale = value }; }
    public float Rotation { get => placement.Rotation; set => Placement = placement with { Rotation = value }; }
    public DrawLayer Layer { get; set; }

    public Vector2 OffsetMin { get; set; }
    public Vector2 OffsetMax { get; set; }
    public float Width { get; set; }
    public float Height { get; set; }
    public Vector2 Position { get; set; }
    public Vector2 WorldPosition { get; set; }
    public float WorldRotation { get; set; }
    public Vector2 ToWorld(Vector2 local) => local;
    public Vector2 ToLocal(Vector2 world) => world;
    public Vector2[] WorldCorners => [];
    public bool IsInView => IsShown;
    public Vector2 PreferredSize => Size;
    public void LayoutNow() { }

    /// <summary>From this rectangle's units (origin in its pivot, y up) to the canvas (origin in its centre, y up).</summary>
    internal Matrix3x2 World => Matrix3x2.Identity;

    /// <summary>A text or picture of this object would like another size now.</summary>
    internal void ContentChanged() { }

    void PlaceChanged() { }

    void ChildrenShownChanged() { }

    void CopyPlace(SceneObject from)
    {
        placement = from.placement;
        Layer = from.Layer;
    }
}
