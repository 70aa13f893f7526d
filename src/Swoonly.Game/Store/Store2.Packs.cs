namespace Swoonly.Game;

/// <summary>The shelf "Currency": diamonds for money.</summary>
public sealed partial class Store2
{
    const int ReadsLong = 999;
    const float LongTitle = 40;
    static readonly int[] LargePacks = [2, 5];

    static readonly string[] PackPaths =
    [
        "Row 1/First Panel 1/Small Diamond Purchase 1", "Row 1/First Panel 1/Small Diamond Purchase 2", "Row 1/Large Diamond Purchase 1",
        "Row 2/First Panel 2/Small Diamond Purchase 1", "Row 2/First Panel 2/Small Diamond Purchase 2", "Row 2/Large Diamond Purchase 2",
    ];

    /// <summary>Words for outfits in the ids of what comes with a pack.</summary>
    static readonly string[] OutfitRewardTypes = ["unique", "bikini", "school", "wedding", "xmas", "animated", "deluxe"];
    static readonly string[] OutfitIconOrder = ["bikini", "xmas", "wedding", "school", "unique", "animated", "deluxe"];

    SceneObject?[] diamonds = [];
    int[]? defaultPrices;
    int[]? defaultDiamonds;

    /// <summary>In the order bikini, Christmas, wedding, school, unique, animated, deluxe.</summary>
    public Sprite[] OutfitIcons { get; set; } = [];

    /// <summary>A picture, a girl.</summary>
    public Sprite[] MiscIcons { get; set; } = [];

    /// <summary>Kept from the first day without a sale: sales are measured by it.</summary>
    public void CalculateDefaultPrices()
    {
        if (defaultDiamonds != null || DefaultDiamondItems is not { Length: DiamondPacksOnShow } packs) return;
        defaultPrices = [.. packs.Select(static p => (int)p.Price)];
        defaultDiamonds = [.. packs.Select(static p => p.Diamonds)];
    }

    /// <summary>Shows what comes with a pack besides diamonds.</summary>
    public void HandleDiamondsMetadata(KorvaneItem item, SceneObject? diamondTransform)
    {
        if (diamondTransform?.Find<Image>("Bonus") is not { } bonus) return;
        bonus.Object.Active = false;
        bonus.Sprite = null;
        if (!item.GrantsAdditionalItems) return;
        foreach (var id in (item.Metadata?.AdditionalItems ?? []).Select(static i => i.ToLowerInvariant()))
        {
            if (Array.Find(OutfitRewardTypes, word => Has(id, word)) is { } outfit) SetDiamondsBonusIcon(bonus, outfit);
            if (bonus.Sprite != null) return;
            var isGirl = Utilities.GirlFromString(Utilities.LastPart(id)) != Balance.GirlName.Unknown;
            SetDiamondsBonusIcon(bonus, isGirl ? "girl" : "pinup");
            if (isGirl) return;
        }
    }

    public void SetDiamondsBonusIcon(Image image, string rewardType)
    {
        var outfit = Array.IndexOf(OutfitIconOrder, rewardType);
        image.Sprite = outfit >= 0 ? OutfitIcons.ElementAtOrDefault(outfit) : MiscIcons.ElementAtOrDefault(rewardType == "girl" ? 1 : 0);
        image.Object.Active = image.Sprite != null;
    }

    void FindPacks() => diamonds = [.. PackPaths.Select(path => diamondsTab?.Find(path))];

    void SetPacksBuyable(bool buyable)
    {
        foreach (var pack in diamonds)
            pack?.Find<Button>("Button")?.Interactable = buyable;
    }

    void BuildPacks()
    {
        CalculateDefaultPrices();
        var isSale = false;
        for (var i = 0; i < diamonds.Length; i++)
        {
            if (diamonds[i] is not { } card) continue;
            card.Active = i < DiamondItems!.Length;
            if (card.Active) isSale |= BuildPack(card, i);
        }
        UpdateDiamondsSaleBanner(isSale);
        if (diamondsTab?.Find("Row 1/Great Value") is { } label && defaultDiamonds is [var least, ..] && (least == 0 || DiamondItems![0].Price / (uint)least == 0))
            label.Active = false;
    }

    /// <returns>Whether it is cheaper or larger than usual.</returns>
    bool BuildPack(SceneObject card, int index)
    {
        var pack = DiamondItems![index];
        SetItemId(card, pack.Id);
        WriteAmount(card, index, pack.Diamonds);
        var (usual, usualPrice) = (defaultDiamonds?[index] ?? pack.Diamonds, defaultPrices?[index] ?? (int)pack.Price);
        var hasMore = pack.Diamonds != usual;
        card.Show("Promo", hasMore);
        card.Show("Title", !hasMore);
        card.Write("Promo/Original Price", Translations.Number(usual));
        card.Write("Promo/Promo Price", Translations.Number(pack.Diamonds));
        card.Write("Button/Price", () => PriceToString(pack));
        card.Show("Discount", index > 0 || hasMore || pack.Price != usualPrice);
        card.Write("Discount/Text", DiscountOf(pack, usual, usualPrice));
        HandleDiamondsMetadata(pack, card);
        card.Find<Button>("Button").Rebind(() =>
        {
            SetPacksBuyable(false);
            disabledTime = PurchaseLock;
            Payments.Buy(pack, EndPause);
        });
        return hasMore || pack.Price != usualPrice;
    }

    static string DiscountOf(KorvaneItem pack, int usual, int usualPrice)
    {
        if (pack.Diamonds != usual) return Translations.Format("text_percent_bonus", "{0}% Bonus!", MorePercent((float)pack.Diamonds / usual));
        if (pack.Price != usualPrice) return Translations.Format("text_percent_off", "{0}% Off", MathF.Round((1 - (float)pack.Price / usualPrice) * 100));
        return Translations.Format("everything_else_40_2", "{0}% Bonus", BonusOf(pack, DiamondItems![0]));
    }

    /// <summary>How many more diamonds a dollar buys than in the smallest pack, whose price counts in whole dollars.</summary>
    internal static int BonusOf(KorvaneItem pack, KorvaneItem smallest)
    {
        var dollars = (smallest.Price + 99) / 100;
        var rate = smallest.Diamonds / (float)(dollars * 100);
        return (int)MathF.Round(pack.Diamonds / (float)pack.Price * 100 / rate - 100);
    }

    /// <summary>Rounded down, unless only a hair is missing.</summary>
    internal static int MorePercent(float times)
    {
        var more = (times - 1) * 100;
        return (int)(more - MathF.Floor(more) < 0.95f ? MathF.Floor(more) : MathF.Round(more));
    }

    static void WriteAmount(SceneObject card, int index, int amount)
    {
        if (card.Find<Text>("Title") is not { } title) return;
        title.Value = Translations.Number(amount);
        if (amount > ReadsLong && !LargePacks.Contains(index)) title.Size = LongTitle;
    }
}
