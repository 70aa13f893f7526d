namespace Swoonly.Engine;

/// <summary>A value from 0 to 1 set with a knob.</summary>
public class ValueSlider : Control, IPointerArea
{
    float value;

    public float Value
    {
        get => value;
        set
        {
            var before = this.value;
            SetQuietly(value);
            if (this.value != before) Changed.Raise(this.value);
        }
    }

    public Signal<float> Changed { get; } = new();

    /// <summary>Filled from the left up to the value.</summary>
    public Image? Fill { get; set { field = value; Show(); } }

    /// <summary>Travels over the width of its parent.</summary>
    public SceneObject? Knob { get; set { field = value; Show(); } }

    /// <summary>Changes the value without telling the listeners.</summary>
    public void SetQuietly(float to)
    {
        value = Math.Clamp(to, 0, 1);
        Show();
    }

    protected internal override void OnPointerDown(PointerEvent e) => Follow(e);
    protected internal override void OnDrag(PointerEvent e) => Follow(e);

    void Follow(PointerEvent e)
    {
        if (!CanInteract) return;
        var track = Knob?.Parent ?? Object;
        var rect = track.OwnRect;
        if (rect.Width > 0) Value = (track.ToLocal(e.Position).X - rect.X) / rect.Width;
    }

    void Show()
    {
        Fill?.Fill = value;
        if (Knob == null) return;
        Knob.AnchorMin = Knob.AnchorMin with { X = value };
        Knob.AnchorMax = Knob.AnchorMax with { X = value };
    }
}
