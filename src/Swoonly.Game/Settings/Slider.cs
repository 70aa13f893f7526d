namespace Swoonly.Game;

/// <summary>The knob of a volume. It lets the volume be heard; whoever shows it keeps the value.</summary>
public sealed class Slider : Component
{
    /// <summary>The knob's way from 0 to 1 in its parent's units.</summary>
    const float width = 240;

    bool adjustMusic;
    bool adjustSound;
    float pointerDeltaX;

    /// <summary>How far left of the parent's pivot the way begins.</summary>
    [InScene] float _deviationX { get; set; } = width / 2;

    public float Value
    {
        get => (Object.Position.X + _deviationX) / width;
        set
        {
            Object.Position = new(Math.Clamp(value, 0, 1) * width - _deviationX, 0);
            ShowFill();
        }
    }

    SceneObject? sliderFill => Object.Parent?.Find("Slider Fill");

    protected override void OnStart()
    {
        var name = Object.Parent?.Name ?? "";
        adjustMusic = name.Contains("Music", StringComparison.Ordinal);
        adjustSound = name.Contains("SFX", StringComparison.Ordinal);
        ShowFill();
    }

    protected override void OnPointerDown(PointerEvent e) => pointerDeltaX = PointOf(e) - Object.Position.X;

    protected override void OnDrag(PointerEvent e)
    {
        Object.Position = Object.Position with { X = Math.Clamp(PointOf(e) - pointerDeltaX, -_deviationX, width - _deviationX) };
        ShowFill();
        if (adjustMusic) Audio.Current?.SetMusicVolume(Value);
    }

    protected override void OnPointerUp(PointerEvent e)
    {
        if (adjustSound) Audio.Current?.PlayWithVolume(Value);
    }

    float PointOf(PointerEvent e) => Object.Parent?.ToLocal(e.Position).X ?? 0;

    void ShowFill() => sliderFill?.Get<Image>()?.Fill = Value;
}
