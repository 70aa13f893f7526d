using System.Numerics;

namespace Swoonly.Engine;

/// <summary>
/// Places the shown children of its object, afresh in every pass: what code shifts afterwards stays until then.
/// </summary>
public abstract class LayoutGroup : Component, ILayoutPart
{
    bool stale = true;
    bool placing;
    float? preferredWidth;
    (float Width, float Height)? preferredHeight;

    public Padding Padding { get; set { field = value; ContentChanged(); } }
    public Align Align { get; set { field = value; ContentChanged(); } }

    internal float PreferredWidth => preferredWidth ??= MeasureWidth();

    internal float PreferredHeight(float width)
    {
        if (preferredHeight is not { } known || known.Width != width) preferredHeight = known = (width, MeasureHeight(width));
        return known.Height;
    }

    /// <summary>A child came, went or would like another size.</summary>
    internal void ContentChanged()
    {
        if (placing) return;
        stale = true;
        preferredWidth = null;
        preferredHeight = null;
        Changes.Place();
        Object.ContentChanged();
    }

    internal void ChildResized()
    {
        if (!SizesChildren) ContentChanged();
    }

    internal void Resized() => stale = true;

    internal void PlaceChildren()
    {
        if (!stale || placing) return;
        placing = true;
        stale = false;
        try
        {
            Place([.. Shown], Object.LaidSize - new Vector2(Padding.Left + Padding.Right, Padding.Top + Padding.Bottom));
        }
        finally
        {
            placing = false;
        }
    }

    /// <summary>Whether the children's own sizes don't matter.</summary>
    private protected virtual bool SizesChildren => false;

    private protected abstract float MeasureWidth();
    private protected abstract float MeasureHeight(float width);
    private protected abstract void Place(SceneObject[] children, Vector2 room);

    private protected IEnumerable<SceneObject> Shown => Object.ChildArray.Where(static c => c.TakesRoom);

    /// <summary>0 at the left or upper edge, 1 at the other one.</summary>
    private protected Vector2 Share => new((int)Align % 3 * 0.5f, (int)Align / 3 * 0.5f);

    /// <summary>Puts a child's box at a distance from the upper left corner inside the padding.</summary>
    private protected void Put(SceneObject child, float left, float top, Vector2 size)
    {
        var corner = new Vector2(0, 1);
        var pivot = child.Pivot;
        var at = new Vector2(Padding.Left + left + size.X * pivot.X, -(Padding.Top + top + size.Y * (1 - pivot.Y)));
        child.Give(child.Placement with { AnchorMin = corner, AnchorMax = corner, Size = size, At = at });
    }

    protected override void OnEnabled() => ContentChanged();
}
