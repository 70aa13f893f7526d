namespace Swoonly.Game;

using static KorvaneInventory;
using static Requirement;

/// <summary>What is in the bundles that cost money.</summary>
public sealed partial class Store2
{
    const string FirstPurchase = "GameStatePurchased";
    const string StoreBundle = "store_bundle";
    const int LengthOfTicket = 6;

    /// <summary>A season, an evening and three friends: they come complete, also for whoever knows one of the girls.</summary>
    static readonly string[] Sets = ["pes27_storebundle", "vedovadlc", "kaiju"];

    /// <summary>The season that can be bought for good was bought.</summary>
    public event Action OnFuzzyPesStateUpdated { add => ListenerList.Add(ref fuzzyPesStateUpdated, value); remove => ListenerList.Remove(ref fuzzyPesStateUpdated, value); }
    Action? fuzzyPesStateUpdated;

    /// <summary>Hands over a bought item. Runs once for each payment.</summary>
    /// <param name="item">From the catalog.</param>
    /// <param name="revenue">In the player's currency.</param>
    /// <param name="currency">Its ISO code.</param>
    public void GrantPurchasedBundle(KorvaneItem item, float revenue, string currency)
    {
        ReportPurchase(item, revenue, currency);
        try
        {
            if (Grant(item) is not { } celebration) return;
            GameState.GetIntroScreen()?.ShowPurchaseCelebration(celebration);
            Girl.InitDeeplinking();
        }
        catch (Exception e)
        {
            Log.Exception(e, $"[Store2] {item.Id} was bought and not given completely");
        }
        GrantAdditionalItems(item);
        EndPause();
        KorvaneIntegration.ClearInventoryCache();
        KorvaneIntegration.ConsumeKorvaneInventory();
    }

    static void ReportPurchase(KorvaneItem item, float revenue, string currency)
    {
        if (PlayerPrefs.GetInt(FirstPurchase, ignorePes: true) == 0)
        {
            PlayerPrefs.SetInt(FirstPurchase, 1, ignorePes: true);
            AdjustEventManager.Instance.QueueEvent("first_purchase");
        }
        if (revenue <= 0) return;
        FacebookEventManager.Instance.QueuePurchase(revenue, currency, item.Id);
        AdjustEventManager.Instance.QueuePurchase(revenue, currency, item.Id);
    }

    /// <returns>What flies while she says thank you; null when there is nothing to hand over here.</returns>
    IntroScreen.CelebrationType? Grant(KorvaneItem item)
    {
        var id = item.Id;
        if (Has(id, ".diamond")) return GrantDiamonds(item);
        if (Has(id, ".starterpack") || Has(id, ".cstarterpack")) return GrantStarterPack(id);
        if (IsSeasonPack(id, PesManager.ActivePES?.StarterpackItemId)) return GrantSeasonStarter(id);
        if (IsSeasonPack(id, PesManager.ActivePES?.FinishpackItemId)) return GrantSeasonFinish();
        // Paid in the last moment there: it waits in its season.
        if (Has(id, "_starterpack") || Has(id, "_finishpack")) return null;
        if (Array.Find(Sets, set => Has(id, "." + set)) is { } name) GrantSet(ItemGrant.Known[name]);
        else if (Has(id, ".removeadsbundle1")) GrantPromotion(item, KorvaneInventory.KorvaneItem.RemoveAdsBundle1, "remove_ads_bundle", RemoveAdsOffer.Contents);
        else if (Has(id, ".specialticketbundle")) GrantPromotion(item, KorvaneInventory.KorvaneItem.SpecialTicketBundle, "special_ticket_bundle", SpecialTicketOffer.Contents);
        else if (Universe.TryGetGirlFromKorvaneItemId(Utilities.LastPart(id), out var girl))
        {
            if (OwnsWithOutfits(girl)) return null;
            AwardGirlStore(girl);
        }
        else if (Has(id, ".ticket")) return GrantTickets(item);
        else if (ItemGrant.Known.TryGetValue(Utilities.LastPart(id), out var grant))
        {
            var effects = new ItemEffects();
            grant.Collect(effects);
            effects.Add();
        }
        // What catches up comes as additional items.
        else if (!Has(id, ".catchup")) Log.Error($"[Store2] Cannot handle item {id}");
        return IntroScreen.CelebrationType.Diamond;
    }

    IntroScreen.CelebrationType GrantDiamonds(KorvaneItem item)
    {
        Utilities.ForceAwardDiamondsPlayerInitiated(item.Diamonds, StoreBundle, item.Id);
        UpdateDiamonds();
        return IntroScreen.CelebrationType.Diamond;
    }

    IntroScreen.CelebrationType? GrantStarterPack(string id)
    {
        if (HasItem(KorvaneInventory.KorvaneItem.StarterPack)) return null;
        AwardItem(KorvaneInventory.KorvaneItem.StarterPack);
        Boost(StarterGift.Main.Boost);
        FreeTime.SetPurchasedTime(FreeTime.PurchasedTime + StarterGift.Main.Blocks);
        Utilities.ForceAwardDiamondsPlayerInitiated(StarterGift.Main.Diamonds, StoreBundle, id);
        UpdateSpeedBoosts();
        Object.Show("Content/Bundles Content/Regular Bundles Scroll View/Content/Starter Pack", false);
        if (Has(id, ".cstarterpack"))
        {
            // Who has bought her alone keeps what he reached with her.
            if (!HasItem(KorvaneInventory.KorvaneItem.Vaviduvev)) Achievements.Reopen(nameof(Balance.GirlName.Vaviduvev));
            AwardItem(KorvaneInventory.KorvaneItem.Vaviduvev);
            GameState.GetGirlScreen()?.UnlockGirls();
            CheckJobs();
            GameState.GetAchievements()?.Rebuild();
            DisableBundles();
            GameState.currentState?.QueueQuickSave();
        }
        Popup.Show("Starter Pack", false);
        return IntroScreen.CelebrationType.Diamond;
    }

    IntroScreen.CelebrationType? GrantSeasonStarter(string id)
    {
        if (HasItem(KorvaneInventory.KorvaneItem.PESStarterPack)) return null;
        AwardItem(KorvaneInventory.KorvaneItem.PESStarterPack);
        Boost(StarterGift.Season.Boost);
        PlayerResources.PlayerAddCash(StarterGift.Season.Money, StoreBundle, "", id);
        FreeTime.SetPurchasedTime(FreeTime.PurchasedTime + StarterGift.Season.Blocks);
        Utilities.AwardDiamondsPlayerInitiated(StarterGift.Season.Diamonds, StoreBundle, id);
        UpdateSpeedBoosts();
        pesStarter?.Interactable = false;
        return IntroScreen.CelebrationType.PES;
    }

    IntroScreen.CelebrationType? GrantSeasonFinish()
    {
        if (HasItem(KorvaneInventory.KorvaneItem.PESFinishPack)) return null;
        AwardItem(KorvaneInventory.KorvaneItem.PESFinishPack);
        StrongFinish.Give();
        pesFinish?.Interactable = false;
        return IntroScreen.CelebrationType.PES;
    }

    void GrantSet(ItemGrant set)
    {
        AwardItems(set.Items);
        foreach (var girl in set.Dressed)
        {
            Utilities.Dress(girl, set.Outfits);
            Girl.FindGirl(girl)?.LoadAssets(false, false);
        }
        Girls.Welcome();
        ListenerList.Living(ref fuzzyPesStateUpdated)?.Invoke();
    }

    /// <summary>Tickets come as additional items.</summary>
    static void GrantPromotion(KorvaneItem item, KorvaneInventory.KorvaneItem durable, string itemType, BundleContents contents)
    {
        AwardItem(durable);
        FreeTime.GiveAtHome(contents.CountOf("timeblock", item));
        Utilities.ForceAwardDiamondsPlayerInitiated(contents.CountOf("diamond", item), itemType, item.Id);
    }

    static IntroScreen.CelebrationType GrantTickets(KorvaneItem item)
    {
        var each = int.Parse(item.Key.AsSpan(LengthOfTicket), CultureInfo.InvariantCulture);
        PlayerResources.SetTickets(PlayerResources.Tickets + each * (int)item.Quantity);
        return IntroScreen.CelebrationType.Ticket;
    }

    static void GrantAdditionalItems(KorvaneItem item)
    {
        if (!item.GrantsAdditionalItems) return;
        foreach (var id in item.Metadata?.AdditionalItems ?? [])
        {
            KorvaneIntegration.ConsumeKorvaneItem(new() { ItemId = id });
            Girl.ActiveGirls.OfType<Girl>().FirstOrDefault(g => Has(Utilities.LastPart(id), g.GirlName.ToLowerFriendlyString()))?.StoreState();
        }
        KeepOutfitPacks();
        GameState.currentState?.QueueQuickSave();
    }

    /// <summary>Who has her without her wardrobe, from an event for instance, buys the wardrobe.</summary>
    static bool OwnsWithOutfits(GirlModel girl) => HasItem(girl.Name) && HasBathingSuit(girl.GirlName);

    static bool HasBathingSuit(Balance.GirlName girl) =>
        Utilities.DoesGirlHaveOutfit(girl, OutfitType.BathingSuit) || (Girl.FindGirl(girl)?.LifetimeOutfits ?? 0).HasFlag(OutfitType.BathingSuit);

    static bool IsSeasonPack(string id, string? pack) => !string.IsNullOrEmpty(pack) && Has(id, "." + pack);

    static void Boost(int times) => GameState.PurchasedMultiplier = Math.Max(times, times * GameState.PurchasedMultiplier);

    static void CheckJobs()
    {
        foreach (var job in GameState.currentState?.Rows<Job2>("Jobs") ?? []) job.CheckLock();
    }
}
