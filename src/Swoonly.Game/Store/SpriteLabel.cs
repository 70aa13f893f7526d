namespace Swoonly.Game;

/// <summary>How the tab of a page looks. Lies on the page itself.</summary>
public sealed class SpriteLabel : Component
{
    /// <summary>In English; the store knows the translations.</summary>
    public string Name { get; set; } = "";
    public Sprite? Sprite { get; set; }
    public string PesDisclaimer { get; set; } = "";
    public string TabPanelName => Object.Name;
}
