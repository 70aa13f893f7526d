namespace Swoonly.Game;

/// <summary>The store.</summary>
public sealed partial class Store2 : Component
{
    public void UpdateUI() { }
    public void PreloadUnlockedOutfits() { }
}
