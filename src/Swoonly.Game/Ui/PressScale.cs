namespace Swoonly.Game;

/// <summary>Answers a press with its size. Only what can be used answers; letting go always restores.</summary>
public abstract class PressScale : Component
{
    public bool Interactable() => Object.Get<Button>()?.Interactable ?? true;

    private protected void ScaleTo(Vector2 scale)
    {
        if (Interactable()) Object.Scale = scale;
    }
}

/// <summary>Grows under the pointer and shrinks under the press.</summary>
public sealed class ButtonScale : PressScale
{
    Vector2 _original = Vector2.One;

    protected override void OnStart() => _original = Object.Scale;
    protected override void OnPointerEnter(PointerEvent e) => ScaleTo(_original * 1.05f);
    protected override void OnPointerDown(PointerEvent e) => ScaleTo(_original * 0.95f);
    protected override void OnPointerLeave(PointerEvent e) => Object.Scale = _original;
    protected override void OnPointerUp(PointerEvent e) => Object.Scale = _original;
}

/// <summary>Gives way a little under the press.</summary>
public sealed class ButtonScaleDown : PressScale
{
    protected override void OnPointerDown(PointerEvent e) => ScaleTo(new(0.99f));
    protected override void OnPointerUp(PointerEvent e) => Object.Scale = Vector2.One;
}
