namespace Swoonly.Game;

/// <summary>Once a run, and not before the player has settled in, the game tells what else is going on.</summary>
public sealed partial class GameState
{
    static bool _shownPromo;

    /// <summary>They may be shown once more.</summary>
    public static void ResetShownPromo() => _shownPromo = false;

    public void LaunchPromotion()
    {
        if (!KorvaneIntegration.PromotionReady.Value)
        {
            KorvaneIntegration.PromotionReady.RemoveLateListener(LaunchPromotionCallback);
            KorvaneIntegration.PromotionReady.AddLateListener(LaunchPromotionCallback);
            return;
        }
        if (Universe.PES || _shownPromo || PlayerResources.TotalTime < PromotionAfterMinutes) return;
        _shownPromo = true;
        _ = KorvaneIntegration.OnEventDataReady + OnEventDataReadyDates;
    }

    void LaunchPromotionCallback(bool loaded)
    {
        if (!loaded) return;
        KorvaneIntegration.PromotionReady.RemoveLateListener(LaunchPromotionCallback);
        if (!_isDestroyed) LaunchPromotion();
    }
}
