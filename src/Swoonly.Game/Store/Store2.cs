namespace Swoonly.Game;

/// <summary>The store.</summary>
public sealed partial class Store2 : Component
{
    /// <summary>A sale's items are known and its end is shown.</summary>
    public static bool IsSaleActive => !string.IsNullOrEmpty(KorvaneInventory.Catalog) && GameState.FindChild("Bottom UI/StoreBTN/Sale Countdown") is { Active: true };

    public void UpdateUI() { }

    /// <summary>Buys something for real money.</summary>
    public void PurchaseItem(KorvaneItem item) { }
    public void PreloadUnlockedOutfits() { }
    public void ScrollToGirl(string girlName, bool isMonster, bool isValueBundle, string tab) { }

    /// <summary>Makes room for the countdown above the store's name.</summary>
    public static void SetSaleCountdown(bool active)
    {
        if (GameState.FindChild("Bottom UI/StoreBTN/Sale Countdown") is not { } countdown) return;
        if (countdown.Parent!.Find("Icon") is { } icon) icon.Position = new Vector2(0, active ? -15 : 0);
        countdown.Active = active;
    }

    public void DisableSaleTags()
    {
        if (GameState.FindChild("Store Revamp/Content/Currency Content/Sale/Countdown") is { } countdown) countdown.Active = false;
        SetSaleCountdown(false);
    }
}
