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
        KorvaneIntegration.OnEventDataReady.RemoveLateListener(MobileNotificationsManager.OnEventDataReady);
        _ = KorvaneIntegration.OnEventDataReady + MobileNotificationsManager.OnEventDataReady;
    }

    void LaunchPromotionCallback(bool loaded)
    {
        if (!loaded) return;
        KorvaneIntegration.PromotionReady.RemoveLateListener(LaunchPromotionCallback);
        if (!_isDestroyed) LaunchPromotion();
    }

    /// <summary>Claims the anniversary gift.</summary>
    public void AwardAnniversary() => KorvaneClient.AwardKorvaneItem(KorvaneInventory.KorvaneItem.Anniversary2022, static reply =>
    {
        if (reply.Succeeded) KorvaneInventory.AwardItem(KorvaneInventory.KorvaneItem.Anniversary2022);
        else Notifications.AddNotification(Notifications.NotificationType.Message, "achievements_409_0", "There was a problem adding the purchased bundle to your inventory. Please contact the support.");
    });
}
