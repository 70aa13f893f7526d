namespace Swoonly.Game;

/// <summary>What a season sells: its currency for diamonds.</summary>
public sealed partial class Store2
{
    const string RealDiamonds = "Top/Parent/Nav Bar/Parent/Diamond Count";

    /// <summary>In a season the top bar counts its currency, so the diamonds are counted here.</summary>
    public void UpdateDiamonds()
    {
        if (!Universe.PES) return;
        Utilities.SetText(Object, RealDiamonds + "/Text", Whole(Utilities.GetDiamonds()));
        Show(RealDiamonds, true);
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

    /// <summary>Which of the season's packs is on offer changes with its last days.</summary>
    public void CheckPESPacks() { }

    void ShowSeasonCurrency()
    {
        var icon = GameState.FindChild<Image>("Popups/Confirm Purchase/Dialog/Pay Button/Alternate Icon")?.Sprite;
        foreach (var tab in new[] { timeBlocksTab, boostsTab, timeSkipsTab })
            foreach (var image in (tab?.AllBelow<Image>() ?? []).Where(static i => i.Object.Name == "Currency")) image.Sprite = icon;
    }

    void BuildSeasonPack(SceneObject card, KorvaneItem[] packs, int index)
    {
        var pack = packs[index];
        SetItemId(card, pack.Id);
        WriteAmount(card, index, (int)pack.Quantity);
        Utilities.SetText(card, "Button/Price", DiamondSign + pack.Price.ToString(CultureInfo.InvariantCulture));
        Show(card, "Promo", false);
        Show(card, "Discount", index > 0);
        var more = MathF.Round(pack.Quantity / (float)pack.Price * 100 / (packs[0].Quantity / (float)packs[0].Price) - 100);
        Utilities.SetText(card, "Discount/Text", more + Translations.GetTranslation("everything_else_40_2", "% Bonus"));
        Utilities.Rebind(card.Find<Button>("Button"), () => Utilities.ConfirmPurchase((int)pack.Price, StoreBundle, "", pack.Id, () =>
        {
            Utilities.AwardDiamondsPlayerInitiated((int)pack.Quantity, StoreBundle, pack.Id);
            UpdateDiamonds();
            GameState.GetIntroScreen()?.ShowPurchaseCelebration(IntroScreen.CelebrationType.PES);
        }, forceDiamonds: true));
    }
}
