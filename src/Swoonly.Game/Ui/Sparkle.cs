namespace Swoonly.Game;

/// <summary>Blinks when it likes.</summary>
public sealed class Sparkle : Component
{
    float _sparkle;

    protected override void OnStart() => _sparkle = Chance.Range(0.5f, 1.5f);

    protected override void OnFrame()
    {
        _sparkle -= Time.Delta;
        if (_sparkle >= 0) return;
        _sparkle = Chance.Range(0.5f, 1.5f);
        if (Object.Get<Image>() is { } image) image.Enabled = !image.Enabled;
    }
}
