namespace Swoonly.Game;

/// <summary>Lies over the game until it has loaded: the title, and the ways into a season and home.</summary>
public abstract class Cover : Component
{
    /// <summary>A hand that goes on once too often means the cover, and not the report of the night that lies behind.</summary>
    protected override void OnPointerClick(PointerEvent e) { }
}
