namespace Swoonly.Game;

/// <summary>The end of a sale is counted down at the store's button.</summary>
public sealed partial class GameState
{
    void OnEventDataReadySales(BundleEventData? data)
    {
        if (data?.SaleData is not { } sale) return;
        KorvaneIntegration.OnEventDataReady.RemoveLateListener(OnEventDataReadySales);
        Utilities.CheckCachedServerTime(isKnown =>
        {
            if (isKnown) Store2.SetSaleCountdown(sale.GetEndOfSale() > Utilities.ServerTimeWithOffset);
        }, this);
    }
}
