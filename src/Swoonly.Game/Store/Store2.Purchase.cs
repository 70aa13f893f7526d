namespace Swoonly.Game;

using static KorvaneInventory;

/// <summary>What diamonds buy.</summary>
public sealed partial class Store2
{
    const int SecondsPerHour = 3600;

    /// <summary>How long the buttons rest at most, until the player has answered.</summary>
    const float PurchaseLock = 5;

    static readonly Dictionary<PurchaseType, Requirement.OutfitType> OutfitPacks = new()
    {
        [PurchaseType.OutfitsBikini] = Requirement.OutfitType.BathingSuit,
        [PurchaseType.OutfitsSchool] = Requirement.OutfitType.SchoolUniform,
        [PurchaseType.OutfitsWedding] = Requirement.OutfitType.DiamondRing,
        [PurchaseType.OutfitsChristmas] = Requirement.OutfitType.Christmas,
    };

    float disabledTime;

    /// <summary>Buys something for money.</summary>
    public void PurchaseItem(KorvaneItem item) => Payments.Buy(item, DisableBundles);

    /// <summary>Asks for the price and hands out what was bought.</summary>
    public void PurchaseItem(PurchaseType purchaseType, int cost, int quantity, Utilities.Goods goods)
    {
        Utilities.PlaySound(Audio.AudioFile.Click2);
        if (IsOwned(purchaseType))
        {
            DisableBundles();
            return;
        }
        if (purchaseType == PurchaseType.SkipReset && !ResetPage.BringsBoost)
        {
            Notifications.Answer("scene_no_boost_to_gain", "There is no boost to gain yet.");
            return;
        }
        disabledTime = PurchaseLock;
        if (purchaseType <= PurchaseType.TimeSkipLarge) Confirm(quantity);
        else if (OutfitPacks.ContainsKey(purchaseType) && !KorvaneClient.LoggedIn) Refuse();
        else Utilities.CheckConnection(() => AnswerInStore(() => Confirm(1)), () => AnswerInStore(Refuse));

        // A slow backend finds the player elsewhere, or with the thing that a second tap has bought.
        void AnswerInStore(Action answer)
        {
            if (Object.IsShown && !IsOwned(purchaseType)) answer();
            else EndPause();
        }

        void Confirm(int count)
        {
            goods = goods with { IsSettled = () => IsOwned(purchaseType), Diamonds = GirlOf(purchaseType)?.StoreData.AwardDiamonds ?? 0, SmallPrint = SmallPrint.Of(purchaseType) };
            Utilities.ConfirmPurchase(cost, Utilities.HardCurrency, goods, StoreBundle, "", purchaseType.ToString(),
                () => OnConfirmDiamond(purchaseType, cost, count), EndPause);
        }

        void Refuse()
        {
            ShowPurchaseErrorPopup();
            EndPause();
        }
    }

    /// <summary>The player has answered: the cards can be used again, and say what is owned now.</summary>
    void EndPause()
    {
        disabledTime = 0;
        SetPacksBuyable(true);
        DisableBundles();
    }

    /// <summary>Hands out what was paid.</summary>
    public void OnConfirmDiamond(PurchaseType purchaseType, int cost, int quantity)
    {
        switch (purchaseType)
        {
            case PurchaseType.TimeblockSmall or PurchaseType.TimeblockMedium or PurchaseType.TimeblockLarge:
                FreeTime.SetPurchasedTime(FreeTime.PurchasedTime + quantity);
                break;
            case PurchaseType.SkipReset:
                GameState.SetTimeMultiplier(GameState.BoostAfterReset);
                break;
            case PurchaseType.SpeedBoostSmall or PurchaseType.SpeedBoostMedium or PurchaseType.SpeedBoostLarge:
                GameState.PurchasedMultiplier = Math.Max(quantity, GameState.PurchasedMultiplier * quantity);
                break;
            case PurchaseType.TimeSkipSmall or PurchaseType.TimeSkipMedium or PurchaseType.TimeSkipLarge:
                GameState.currentState?.SkipTime(quantity * SecondsPerHour, OfflineProgress.ProgressReason.Timeskip);
                break;
            case PurchaseType.JelleQuillzone or PurchaseType.BonchovySpectrum:
                KorvaneIntegration.AwardItem(Enum.Parse<KorvaneInventory.KorvaneItem>(purchaseType.ToString()));
                AwardKorvaneItem(purchaseType, false, -1, null, null);
                GameState.GetAchievements()?.Rebuild();
                break;
            case PurchaseType.Timelord:
                GrantTimelord();
                break;
            case PurchaseType.FullVoices or PurchaseType.OutfitsBikini or PurchaseType.OutfitsSchool or PurchaseType.OutfitsWedding or PurchaseType.OutfitsChristmas:
                AwardKorvaneItem(purchaseType, true, cost, () => GrantConfirmed(purchaseType), null);
                break;
            default:
                GrantGirl(purchaseType, cost);
                break;
        }
        KorvaneIntegration.ClearInventoryCache();
        EndPause();
        UpdateSpeedBoosts();
        Girl.InitDeeplinking();
        GameState.currentState?.QueueQuickSave();
    }

    /// <summary>A girl with all that comes with her.</summary>
    public void AwardGirlStore(GirlModel girl)
    {
        var (gifts, wasMet, knownJobs) = (girl.StoreData, IsMet(girl), Job2.AvailableJobs);
        if (gifts.AwardDiamonds > 0) Utilities.ForceAwardDiamondsPlayerInitiated(gifts.AwardDiamonds, StoreBundle, girl.KorvaneInventoryId);
        if (gifts.AwardTime > 0) FreeTime.SetPurchasedTime(FreeTime.PurchasedTime + gifts.AwardTime);
        if (ItemOf(girl) is { } durable)
        {
            AwardItem(durable);
            GameState.GetGirlScreen()?.UnlockGirls();
            GameState.currentState?.CheckCellphoneUnlock();
        }
        var brings = ItemOf(girl) is { } hers ? ItemGrant.Girls.GetValueOrDefault(hers) : null;
        Requirement.JobType[] jobs = [.. ((Requirement.JobType)gifts.AwardJob | (brings?.Job ?? 0)).DestructureFlags().Where(static j => j != Requirement.JobType.None)];
        if (jobs.Length > 0) CheckJobs();
        Utilities.Dress(girl.GirlName, Requirement.OutfitType.Core | (brings?.Outfits ?? 0));
        // Whoever buys outfits for a lover keeps what he reached with her.
        if (wasMet) Utilities.TellWhereOutfitsAre();
        else Achievements.Reopen(girl.GirlName.ToFriendlyString());
        foreach (var job in jobs.Where(j => !knownJobs.HasFlag(j))) Achievements.Reopen(job.ToFriendlyString());
        GameState.GetAchievements()?.Rebuild();
        DisableBundles();
        GameState.currentState?.QueueQuickSave();
    }

    public void ShowPurchaseErrorPopup() => Popup.Show("Purchase Error Popup");

    static KorvaneInventory.KorvaneItem? ItemOf(GirlModel girl) =>
        Utilities.EnumTryParse<KorvaneInventory.KorvaneItem>(girl.Name, out var item, ignoreCase: true) && Enum.IsDefined(item) ? item : null;

    internal static GirlModel? GirlOf(PurchaseType purchaseType) => Universe.TryGetGirlFromKorvaneItemId(purchaseType.ToString().ToLowerInvariant(), out var girl) ? girl : null;

    void GrantGirl(PurchaseType purchaseType, int cost)
    {
        if (GirlOf(purchaseType) is not { } girl)
        {
            Log.Error($"[Store2] Cannot handle item {purchaseType}");
            Utilities.AwardDiamonds(cost, forceDiamonds: !Universe.PES);
            return;
        }
        AwardGirlStore(girl);
        AwardKorvaneItem(purchaseType, false, -1, null, null);
    }

    /// <summary>For what counts as bought only when the backend has agreed.</summary>
    void GrantConfirmed(PurchaseType purchaseType)
    {
        if (OutfitPacks.TryGetValue(purchaseType, out var outfit))
        {
            InventoryObjects |= outfit;
            KeepOutfitPacks();
            Utilities.TellWhereOutfitsAre();
            return;
        }
        AwardItem(KorvaneInventory.KorvaneItem.FullVoices);
        Voiceover.CacheBundles();
        GameState.Voiceover?.Init(false);
        GameState.currentState?.QueueQuickSave();
    }
}
