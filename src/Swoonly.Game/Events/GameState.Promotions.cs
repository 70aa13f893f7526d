namespace Swoonly.Game;

/// <summary>Once a run, and not before the player has settled in, the game tells what else is going on.</summary>
public sealed partial class GameState
{
    const string Evening = "vedovadlc-popup";

    /// <summary>Until she is taken out, the player hears of it once a week, and after three weeks not for a while.</summary>
    static readonly RequirementData evening = new()
    {
        asset = Evening,
        hideEventRequirement = HideEventRequirement.HasItem,
        itemId = (long)KorvaneInventory.KorvaneItem.VedovaDate,
        maximumDisplayCount = 3,
        displayCooldownMinutes = 7 * 24 * 60,
    };

    /// <summary>Who looks in five times a day needs a week for a season.</summary>
    static readonly TimeSpan TimeToFinish = TimeSpan.FromDays(7);

    static bool _shownPromo;
    static bool _shownPESPopup;

    /// <summary>The launcher has run in this main scene; the event center waits for that.</summary>
    bool hasLaunchedPromotions;
    bool hasProcessedPes;
    Routine? seasonNews;

    public static bool HasShownPESPopup => _shownPESPopup;
    public bool HasProcessedPES => hasProcessedPes;

    /// <summary>There are other seasons than before.</summary>
    public void ForgetPESPopups() => hasProcessedPes = _shownPESPopup = false;

    /// <summary>They may be shown once more.</summary>
    public static void ResetShownPromo() => _shownPromo = _shownPESPopup = false;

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
    }

    /// <summary>Sets up the event center, once its seasons are known, and tells when one of them has begun.</summary>
    public void ProcessPESPopups()
    {
        // The list may have been loading when the player entered a season; there nobody waits for it.
        if (!hasLaunchedPromotions || !(PesManager.Initialized || Universe.PES) || Object.Get<PesEventCenterManager>() is not { } center) return;
        if (!hasProcessedPes)
        {
            hasProcessedPes = true;
            center.Initialize();
        }
        if (_shownPESPopup || Universe.PES || PlayerResources.TotalTime < PromotionAfterMinutes || !KorvaneInventory.IsPromoted("pespopup")) return;
        if (IntroScreen.TutorialState < IntroScreen.State.HobbiesActive || NewSeason == null) return;
        seasonNews?.Stop();
        seasonNews = Run(ShowSeason(center));
    }

    /// <summary>The one that began last, unless the player has heard of it or would come too late. Who has bought one knows when it begins.</summary>
    static PesManager? NewSeason
    {
        get
        {
            var now = Utilities.ServerTimeWithOffset;
            var latest = PesManager.LoadedPES.Where(s => s.StartTime <= now && now + TimeToFinish < s.EndTime && s.IdNumber != BoughtSeason).MaxBy(static s => s.StartTime);
            return latest != null && EventDataResolver.IsNews(NewsOf(latest)) ? latest : null;
        }
    }

    static string NewsOf(PesManager season) => $"season {season.Id}";

    /// <summary>Whoever looks into the event center by himself has heard of it, too.</summary>
    internal static void CountSeasonNews()
    {
        if (NewSeason is { } season) EventDataResolver.CountPopupAndSave(NewsOf(season));
    }

    static IEnumerator ShowSeason(PesEventCenterManager center)
    {
        yield return Turn.Of(Speaker.Season);
        if (NewSeason == null) yield break;
        center.ShowEventCenter(true);
        _shownPESPopup = true;
    }

    /// <summary>What the backend announces, at the start of the scene and after every login. Whoever reads it must bear being called again.</summary>
    void ReadNews(BundleEventData? news)
    {
        if (news == null) return;
        MobileFeaturesUtil.ReadNews(news);
        TaskSystem?.LookAgain();
        ShowSale(news.SaleData);
        ListSeasons(news);
        if (_shownPromo && !Universe.PES) Promote(news);
    }

    void Promote(BundleEventData? news)
    {
        var popups = Object.Get<EventsPopup>() ?? Object.Add<EventsPopup>();
        if (news != null) popups.InitEventPopup(news, ProcessPESPopups);
        // Who is invited has heard from her.
        if (KorvaneInventory.IsPromoted(Evening)) popups.Announce(evening, after: static () => Cellphone.IsUnlocked(PhoneModel.Vedova));
        ShowVote(news?.DatesData);
        MobileNotificationsManager.OnEventDataReady(news);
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
        else Notifications.Answer("achievements_409_0", "There was a problem adding the purchased bundle to your inventory. Please contact the support.");
    });
}
