namespace Swoonly.Game;

/// <summary>One dot below the pages of the event center.</summary>
public sealed class PageIndicator : Component
{
    public Button? IndicatorButton { get; set; }
    public Image? _indicatorSprite { get; set; }
    public Color _activeColor { get; set; } = Color.White;
    public Color _inactiveColor { get; set; } = Color.White;

    public void SetIndicatorActive(bool active) => _indicatorSprite?.Tint = active ? _activeColor : _inactiveColor;
}
