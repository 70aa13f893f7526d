namespace Swoonly.Game;

/// <summary>What a season sells: its currency for diamonds.</summary>
public sealed partial class Store2
{
    /// <summary>The usual sign shows the season's money now.</summary>
    const string RealDiamondSign = "<sprite=12> ";
    const string RealDiamonds = "Top/Parent/Nav Bar/Parent/Diamond Count";

    bool setupPesPacks;

    /// <summary>In a season the top bar counts its currency, so the diamonds are counted here.</summary>
    public void UpdateDiamonds()
    {
        if (!Universe.PES) return;
        Object.Write(RealDiamonds + "/Text", Translations.Number(Utilities.GetDiamonds()));
        Object.Show(RealDiamonds, true);
    }

    public void UpdatePESUI()
    {
        if (!Universe.PES) return;
        UpdateDiamonds();
        ShowSeasonCurrency();
        if (PesCurrencyItems is not { Length: >= DiamondPacksOnShow } packs)
        {
            isPriceDataOk = false;
            return;
        }
        for (var i = 0; i < PackPaths.Length; i++)
            if (pesCurrencyTab?.Find(PackPaths[i]) is { } card) BuildSeasonPack(card, packs, i);
    }

    /// <summary>The starter pack makes room for the finish pack in the season's last days.</summary>
    public void CheckPESPacks()
    {
        if (!Universe.PES || !setupPesPacks || PesManager.ActivePES is not { } season) return;
        Utilities.CheckCachedServerTime(isKnown =>
        {
            if (!isKnown) return;
            var isEnding = season.FinishpackItemId != null && Utilities.ServerTimeWithOffset > season.StarterpackAvailableUntil;
            PanelScript.Current?.PesStarterPackStoreItem?.ShowStarterPack(!isEnding && season.StarterpackItemId != null);
            pesSpecialsTab?.Show("Content/Strong Finish", isEnding);
        }, this);
    }

    /// <summary>Both packs go on the shelf once.</summary>
    public void SetupPesStarterPackStoreItem()
    {
        if (setupPesPacks || !Universe.PES || PesManager.ActivePES is not { } season || PanelScript.Current?.PesStarterPackStoreItem is not { } card) return;
        setupPesPacks = true;
        card.SetupStarterPackStoreItem(season);
        pesStarter = card.PurchaseButton;
        pesFinish = pesSpecialsTab?.GetBelow<StrongFinish>()?.Object.Find<Button>("Button");
        if (season.StarterpackItemId is { } starterId)
        {
            Build(starterId, pesStarter, static pack => pack.WithKorvaneItem(KorvaneInventory.KorvaneItem.PESStarterPack).SetPriceMoney());
            pesStarter.Rebind(BuyStarterPack);
        }
        if (season.FinishpackItemId is { } finishId)
            Build(finishId, pesFinish, static pack => pack.WithKorvaneItem(KorvaneInventory.KorvaneItem.PESFinishPack).SetPriceMoney().MakePurchasableWithMoney());
        CheckPESPacks();
    }

    /// <summary>The season that can be bought for good.</summary>
    void BuildSeasonForSale()
    {
        if (valueBundles?.Find<PesStoreBundleUi>("Content/PES Storebundle") is not { } card) return;
        card.Object.Active = GameState.IsBoughtSeasonOffered;
        if (card.Object.Active) card.Init(PesStoreBundleItem!);
    }

    void ShowSeasonCurrency()
    {
        var icon = GameState.FindChild<Image>("Popups/Confirm Purchase/Dialog/Pay Button/Alternate Icon")?.Sprite;
        foreach (var tab in new[] { timeBlocksTab, boostsTab, timeSkipsTab })
            foreach (var button in (tab?.AllBelow<Button>() ?? []).Where(static b => b.Object.Find("Price") != null)) button.Object.Find<Image>("Icon")?.Sprite = icon;
    }

    void BuildSeasonPack(SceneObject card, KorvaneItem[] packs, int index)
    {
        var pack = packs[index];
        SetItemId(card, pack.Id);
        WriteAmount(card, index, (int)pack.Quantity);
        if (PesManager.ActivePES?.GetDiamondIcon(index) is { } heap) card.Find<Image>("Image")?.Sprite = heap;
        card.Write("Button/Price", RealDiamondSign + pack.Price.ToString(CultureInfo.InvariantCulture));
        card.Show("Promo", false);
        card.Show("Discount", index > 0);
        var more = MathF.Round(pack.Quantity / (float)pack.Price * 100 / (packs[0].Quantity / (float)packs[0].Price) - 100);
        card.Write("Discount/Text", Translations.Format("everything_else_40_2", "{0}% Bonus", more));
        card.Find<Button>("Button").Rebind(() => BuySeasonPack(pack, card.Find<Image>("Image")?.Sprite));
    }

    void BuySeasonPack(KorvaneItem pack, Sprite? picture)
    {
        var quantity = (int)pack.Quantity;
        var goods = new Utilities.Goods(Utilities.Amount(Utilities.CurrencyType.EventCurrency, quantity), picture) { IsSettled = static () => PesManager.ActivePES is { HasEnded: true } };
        Utilities.ConfirmPurchase((int)pack.Price, goods, StoreBundle, "", pack.Id, () =>
        {
            Utilities.AwardDiamondsPlayerInitiated(quantity, StoreBundle, pack.Id);
            UpdateDiamonds();
            GameState.GetIntroScreen()?.ShowPurchaseCelebration(IntroScreen.CelebrationType.PES);
        }, forceDiamonds: true);
    }
}
