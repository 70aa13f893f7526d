namespace Swoonly.Game;

/// <summary>Tells the date's <see cref="UISounds"/> what is clicked and pointed at.</summary>
public sealed class ControlSounds : Component
{
    public UISounds? Sounds { get; set; }

    protected override bool HearsFirst => true;

    protected override void OnPointerClick(PointerEvent e) => Sounds?.Click();
    protected override void OnPointerEnter(PointerEvent e) => Sounds?.Hover();
}
