namespace Swoonly.Game;

/// <summary>What a season sells.</summary>
public sealed partial class PanelScript
{
    public PesStarterPackPopup? PesStarterPackPopup { get; set; }
    public PesStarterPackStoreItem? PesStarterPackStoreItem { get; set; }
}
