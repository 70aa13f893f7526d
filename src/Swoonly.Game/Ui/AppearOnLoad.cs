namespace Swoonly.Game;

/// <summary>Lets its object appear within half a second and says when it is there.</summary>
public abstract class AppearOnLoad : Component
{
    const float Speed = 2;

    Action? _onComplete;

    private protected abstract float? Shown { get; set; }

    public void Then(Action onComplete) => _onComplete = onComplete;

    protected override void OnFrame()
    {
        if (Shown is not { } shown || shown == 1) return;
        Shown = shown = Math.Clamp(shown + Speed * Time.Delta, 0, 1);
        if (shown == 1) _onComplete?.Invoke();
    }
}

/// <summary>Fades in, as soon as there is a picture.</summary>
public sealed class FadeOnLoad : AppearOnLoad
{
    Image? _image;

    protected override void OnStart() => _image = Object.Get<Image>();

    private protected override float? Shown
    {
        get => _image is { Exists: true, Sprite: not null } ? _image.Alpha : null;
        set => _image!.Alpha = value!.Value;
    }
}

public sealed class ScaleOnLoad : AppearOnLoad
{
    private protected override float? Shown { get => Object.Scale.X; set => Object.Scale = new(value!.Value); }
}
