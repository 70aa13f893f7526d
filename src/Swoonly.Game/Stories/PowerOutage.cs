namespace Swoonly.Game;

/// <summary>The lights go out from one side to the other, on a backdrop that may be fading itself.</summary>
public sealed class PowerOutage : Component
{
    const float Duration = 0.5f;

    float _currentTime;
    float darkness;

    /// <summary>When it goes, the light comes back with it.</summary>
    [InScene] Image? _parentBackground { get; set; }

    protected override void OnCreated() => darkness = Object.Get<Image>()?.Alpha ?? 0;

    protected override void OnEnabled()
    {
        _currentTime = 0;
        Object.Get<Image>()?.Wipe = 0;
    }

    protected override void OnFrame()
    {
        if (Object.Get<Image>() is not { } image) return;
        image.Wipe = Math.Min(1, _currentTime);
        _currentTime += Time.Delta / Duration;
        if (_parentBackground != null) image.Alpha = darkness * Math.Clamp(_parentBackground.Alpha, 0, 1);
    }
}
