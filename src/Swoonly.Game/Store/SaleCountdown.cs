namespace Swoonly.Game;

/// <summary>Counts down to the end of a sale and then takes its tags off the store.</summary>
public sealed class SaleCountdown : Component
{
    protected override void OnEnabled() => SaleReady(KorvaneIntegration.OnEventDataReady.Value);

    public void OnCompleted()
    {
        Object.Active = false;
        if (GameState.GetStore() is not { } store) return;
        store.DisableSaleTags();
        if (store.Object.Active) store.UpdateUI();
    }

    void SaleReady(BundleEventData? data)
    {
        if (data?.SaleData is not { } sale || Object.Get<CountdownBehaviour>() is not { } countdown) return;
        Utilities.CheckCachedServerTime(isKnown =>
        {
            if (!isKnown || !Exists) return;
            countdown.EndDate = sale.GetEndOfSale();
            if (countdown.EndDate < Utilities.ServerTimeWithOffset) return;
            countdown.OnCompleted = OnCompleted;
            Object.Active = true;
        }, this);
    }
}
