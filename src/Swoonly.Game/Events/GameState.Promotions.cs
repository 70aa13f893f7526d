namespace Swoonly.Game;

/// <summary>Once a run, and not before the player has settled in, the game tells what else is going on.</summary>
public sealed partial class GameState
{
    /// <summary>Seconds.</summary>
    const float BusyBeforeOffer = 60;

    static bool _shownPromo;
    static bool _shownPESPopup;

    /// <summary>The launcher has run in this main scene; the event center waits for that.</summary>
    bool hasLaunchedPromotions;
    bool hasProcessedPes;
    Routine? evening;

    public static bool HasShownPESPopup => _shownPESPopup;
    public bool HasProcessedPES => hasProcessedPes;

    /// <summary>There are other seasons than before.</summary>
    public void ForgetPESPopups() => hasProcessedPes = false;

    /// <summary>They may be shown once more.</summary>
    public static void ResetShownPromo() => _shownPromo = _shownPESPopup = _shownPESStarterPopup = _shownPESFinishPopup = false;

    public void LaunchPromotion()
    {
        hasLaunchedPromotions = true;
        ProcessPESPopups();
        if (!KorvaneIntegration.PromotionReady.Value)
        {
            KorvaneIntegration.PromotionReady.RemoveLateListener(LaunchPromotionCallback);
            KorvaneIntegration.PromotionReady.AddLateListener(LaunchPromotionCallback);
            return;
        }
        if (Universe.PES || _shownPromo || PlayerResources.TotalTime < PromotionAfterMinutes) return;
        _shownPromo = true;
        Promote(KorvaneIntegration.OnEventDataReady.Value);
        evening?.Stop();
        if (KorvaneInventory.IsPromoted("vedovadlc-popup")) evening = Run(OfferEvening());
    }

    /// <summary>Sets up the event center, once its seasons are known.</summary>
    public void ProcessPESPopups()
    {
        // The list may have been loading when the player entered a season; there nobody waits for it.
        if (!hasLaunchedPromotions || hasProcessedPes || !(PesManager.Initialized || Universe.PES)) return;
        hasProcessedPes = true;
        if (Universe.PES) CheckShowPESPromo();
        if (Object.Get<PesEventCenterManager>() is not { } center) return;
        center.Initialize();
        if (_shownPESPopup || Universe.PES || PlayerResources.TotalTime < PromotionAfterMinutes || !KorvaneInventory.IsPromoted("pespopup")) return;
        if (IntroScreen.TutorialState < IntroScreen.State.HobbiesActive || PesManager.LoadedPES.Count == 0) return;
        center.ShowEventCenter(true);
        _shownPESPopup = true;
    }

    /// <summary>What the backend announces, at the start of the scene and after every login. Whoever reads it must bear being called again.</summary>
    void ReadNews(BundleEventData? news)
    {
        if (news == null) return;
        ShowSale(news.SaleData);
        ListSeasons(news);
        if (_shownPromo && !Universe.PES) Promote(news);
    }

    void Promote(BundleEventData? news)
    {
        if (news != null) (Object.Get<EventsPopup>() ?? Object.Add<EventsPopup>()).InitEventPopup(news, ProcessPESPopups);
        ShowVote(news?.DatesData);
        MobileNotificationsManager.OnEventDataReady(news);
    }

    /// <summary>Nobody is greeted by an offer: the player has done something for a while, and has finished it.</summary>
    IEnumerator OfferEvening()
    {
        yield return Wait.Until(static () => Pointer.Touches.Count > 0);
        yield return Wait.Seconds(BusyBeforeOffer);
        yield return Wait.Until(static () => Pointer.Touches.Count == 0 && !EventsPopup.IsPlayerBusy);
        if (!KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.VedovaDate)) Utilities.Show(Object, "Popups/Vedova Date Popup", true);
    }

    void LaunchPromotionCallback(bool loaded)
    {
        if (!loaded) return;
        KorvaneIntegration.PromotionReady.RemoveLateListener(LaunchPromotionCallback);
        LaunchPromotion();
    }

    /// <summary>Claims the anniversary gift.</summary>
    public void AwardAnniversary() => KorvaneClient.AwardKorvaneItem(KorvaneInventory.KorvaneItem.Anniversary2022, static reply =>
    {
        if (reply.Succeeded) KorvaneInventory.AwardItem(KorvaneInventory.KorvaneItem.Anniversary2022);
        else Notifications.AddNotification(Notifications.NotificationType.Message, "achievements_409_0", "There was a problem adding the purchased bundle to your inventory. Please contact the support.");
    });
}
