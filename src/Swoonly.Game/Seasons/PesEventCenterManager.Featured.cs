namespace Swoonly.Game;

/// <summary>The girl whom the event center recommends.</summary>
public sealed partial class PesEventCenterManager
{
    /// <summary>The cheapest girl of the booth.</summary>
    public Store2.KorvaneItem? FeaturedGirl { get; private set; }

    public string FeaturedGirlName => FeaturedGirl == null ? "" : FeaturedGirl.Key;

    /// <summary>What the dearest one costs.</summary>
    public uint RegularGirlPrice { get; private set; }

    /// <summary>In whole percent.</summary>
    public int FeatureGirlDiscount => FeaturedGirl is { } girl && RegularGirlPrice > 0 ? (int)(100f * (RegularGirlPrice - girl.Price) / RegularGirlPrice) : 0;

    public void PurchaseFeaturedItem()
    {
        if (FeaturedGirl is not { } girl)
        {
            Log.Error("[TicketBooth] TicketBoothManager PurchaseFeaturedItem FAILED - No Featured Item");
            return;
        }
        Utilities.ConfirmPurchase((int)girl.Price, Utilities.CurrencyType.Tickets, GoodsOf(girl), "ticketbooth", "featured_girl", girl.Id, () => TicketBooth.BuyWithTickets(girl, "featuregirl", isBought =>
        {
            if (!isBought) return;
            ShowEventCenter(false);
            ShowTicketBooth(false);
            GameState.GetIntroScreen()?.ShowPurchaseCelebration(IntroScreen.CelebrationType.Ticket);
        }));
    }

    static Utilities.Goods GoodsOf(Store2.KorvaneItem girl)
    {
        if (!Universe.TryGetGirlFromKorvaneItemId(girl.Key, out var model)) return new("", null);
        var name = model.GirlName;
        return new(Translations.TranslateGirlName(name), Girl.GetPortrait(name, PersonFrame.Icon), IsPhoto: true) { IsSettled = () => TicketBooth.IsItemOwned(girl, "girl"), SmallPrint = SmallPrint.Of(girl) };
    }

    void FollowPrizes()
    {
        Store2.OnTicketBoothItemsReady -= HandleTicketBoothItemsReady;
        Store2.OnTicketBoothItemsReady += HandleTicketBoothItemsReady;
        FeatureCheapestGirl();
    }

    void HandleTicketBoothItemsReady()
    {
        FeatureCheapestGirl();
        PesEventCenterDisplay?.EnableTicketBoothTab();
    }

    void FeatureCheapestGirl()
    {
        var girls = (Store2.TicketBoothItems ?? []).Where(static i => i.Id.Contains(".pes.girl.", StringComparison.Ordinal)).ToArray();
        FeaturedGirl = girls.Reverse().MinBy(static i => i.Price);
        RegularGirlPrice = girls.Select(static i => i.Price).DefaultIfEmpty().Max();
    }
}
