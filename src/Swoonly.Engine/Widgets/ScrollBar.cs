namespace Swoonly.Engine;

/// <summary>Shows how far a view is scrolled; its handle can be dragged.</summary>
public sealed class ScrollBar : Control, IPointerArea
{
    /// <summary>The view it belongs to. Without one its value is set and read by code.</summary>
    public ScrollView? View { get; set; }

    public SceneObject? Handle { get; set; }

    /// <summary>0 at the bottom, 1 at the top.</summary>
    public float Value { get; set { field = Math.Clamp(value, 0, 1); Show(); } } = 1;

    /// <summary>The handle's part of the bar.</summary>
    public float HandleSize { get; set { field = Math.Clamp(value, 0.05f, 1); Show(); } } = 0.2f;

    protected override void OnLateFrame()
    {
        if (View == null) return;
        var (seen, all) = (View.Viewport.Height, View.Content.Height);
        HandleSize = all <= 0 ? 1 : Math.Min(1, seen / all);
        Value = View.Scrolled.Y;
    }

    protected internal override void OnPointerDown(PointerEvent e) => Follow(e);
    protected internal override void OnDrag(PointerEvent e) => Follow(e);

    void Follow(PointerEvent e)
    {
        if (!CanInteract || HandleSize >= 1) return;
        var rect = Object.OwnRect;
        var share = (Object.ToLocal(e.Position).Y - rect.Y) / rect.Height;
        Value = (share - HandleSize / 2) / (1 - HandleSize);
        if (View != null) View.Scrolled = View.Scrolled with { Y = Value };
    }

    void Show()
    {
        if (Handle == null) return;
        var from = Value * (1 - HandleSize);
        Handle.AnchorMin = Handle.AnchorMin with { Y = from };
        Handle.AnchorMax = Handle.AnchorMax with { Y = from + HandleSize };
    }
}
