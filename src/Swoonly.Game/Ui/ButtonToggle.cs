namespace Swoonly.Game;

/// <summary>One of two pictures.</summary>
public sealed class ButtonToggle : Component
{
    public Sprite? ActiveImage { get; set; }
    public Sprite? DefaultImage { get; set; }

    public void SetImage(bool active) => Object.Get<Image>()?.Sprite = active ? ActiveImage : DefaultImage;
}
