namespace Swoonly.Game;

/// <summary>The end of a sale is counted down at the store's button.</summary>
public sealed partial class GameState
{
    void ShowSale(SaleData? sale) => Utilities.CheckCachedServerTime(isKnown =>
    {
        if (!isKnown) return;
        // The countdown looks up the end when it appears.
        Store2.SetSaleCountdown(false);
        Store2.SetSaleCountdown(sale?.GetEndOfSale() > Utilities.ServerTimeWithOffset);
        Store2.AnnounceSale();
    }, this);
}
