namespace Swoonly.Game;

/// <summary>Packs that a season offers: one in its first days, one in its last.</summary>
public sealed partial class GameState
{
    const string Starter = "starter";
    const string Finish = "finish";

    Routine? seasonOffer;

    /// <summary>Not before the first girl has taken a liking, and not to whoever has won everything: the packs only help on the way there.</summary>
    public void CheckShowPESPromo()
    {
        if (SeasonOffer == null || seasonOffer is { Done: false }) return;
        seasonOffer = Run(OfferInTurn());

        IEnumerator OfferInTurn()
        {
            yield return Turn.Of(Speaker.Offer);
            SeasonOffer?.Invoke();
        }
    }

    /// <summary>Null: there is nothing to offer now.</summary>
    Action? SeasonOffer
    {
        get
        {
            if (!Universe.PES || PesManager.ActivePES is not { DisableBundles: false } season || !KorvaneInventory.IsPromoted("pesbundle") || Girl.FindGirl((short)1) is not { Love: > 0 } || Goals.AreAllClaimed)
                return null;
            if (Utilities.ServerTimeWithOffset <= season.StarterpackAvailableUntil)
                return IsDue(season, Starter, KorvaneInventory.KorvaneItem.PESStarterPack) ? () => OfferStarterPack(season) : null;
            return season.FinishpackItemId != null && IsDue(season, Finish, KorvaneInventory.KorvaneItem.PESFinishPack) ? () => OfferFinishPack(season) : null;
        }
    }

    /// <summary>Who looks in every few hours is not asked each time.</summary>
    static bool IsDue(PesManager season, string pack, KorvaneInventory.KorvaneItem item) => EventDataResolver.IsEventValid(
        new() { hideEventRequirement = HideEventRequirement.HasItem, itemId = (long)item, maximumDisplayCount = 3, displayCooldownMinutes = 3 * 24 * 60 }, $"{season.Id} {pack}");

    void OfferStarterPack(PesManager season)
    {
        if (PanelScript.Current?.PesStarterPackPopup is not { } offer) return;
        EventDataResolver.CountPopupAndSave($"{season.Id} {Starter}");
        offer.ShowPopup(season);
    }

    void OfferFinishPack(PesManager season)
    {
        if (Object.Find("Popups/PES/Strong Finish Popup") is not { } offer) return;
        offer.Active = true;
        EventDataResolver.CountPopupAndSave($"{season.Id} {Finish}");
        offer.Find<Button>("Dialog/Store Button").Rebind(static () => PanelScript.Current?.ClickPESBundles());
    }

    /// <summary>The bought season is on the shelf, or at home. What is not in the content can't be sold.</summary>
    internal static bool IsBoughtSeasonOffered => !Universe.PES && AssetManager?.IsInManifest(BoughtSeasonBundle) == true && Store2.PesStoreBundleItem is { Price: > 0 }
        && (KorvaneInventory.IsPromoted(KorvaneInventory.StoreBundleWord) || KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.pes27_storebundle));

    /// <summary>Begins the bought season anew. From then on it is listed.</summary>
    /// <param name="onRefused">Hears that it did not begin: the backend can't be reached.</param>
    public void StartPurchasedPesEvent(Action? onRefused = null)
    {
        if (Store2.PesStoreBundleItem == null) return;
        Utilities.CheckCachedServerTime(isKnown =>
        {
            // What is left of the round before comes home first.
            if (isKnown) LatePrizes.Fetch(BoughtSeason, () => ForgetGoals(BeginBoughtSeason, onRefused), onRefused);
            else onRefused?.Invoke();
        }, this);
    }

    /// <summary>The backend pays each goal once, so it must hear that a new round begins: no goal is claimed any more.</summary>
    static void ForgetGoals(Action then, Action? onRefused) => KorvaneClient.UpdateEventBitmap(new() { EventId = BoughtSeasonId, Bitmap = 0 }, reply =>
    {
        if (reply.Succeeded) then();
        else onRefused?.Invoke();
    });

    void BeginBoughtSeason()
    {
        if (!Exists) return;
        ResetPesById(BoughtSeason);
        PlayerPrefs.SetLong(StartKey, Utilities.ServerTimeWithOffset.ToBinary(), ignorePes: true);
        QueueQuickSave();
        // The packs of the last round are gone.
        KorvaneIntegration.ConsumeKorvaneInventory();
        if (KorvaneIntegration.OnEventDataReady.Value is { } news) ListSeasons(news);
    }

    internal static void ForgetBoughtSeasonStart() => PlayerPrefs.DeleteKey(StartKey, isLong: true, ignorePes: true);

    public void EnterPurchasedPesEvent()
    {
        if (KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.pes27_storebundle) && PesManager.LoadedPES.FirstOrDefault(static s => s.IdNumber == BoughtSeason) is { } season) EnablePES(season);
    }
}
