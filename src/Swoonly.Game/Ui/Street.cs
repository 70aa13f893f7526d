namespace Swoonly.Game;

/// <summary>What rolls by passes in front of every panel. Gifts, dates and profiles lie in one, so it is out of sight meanwhile.</summary>
public sealed class Street : Component
{
    protected override void OnFrame() => Object.Get<Group>()?.Alpha = Object.Children.Count > 0 && Popup.IsSheetOpen ? 0 : 1;
}
