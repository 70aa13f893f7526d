namespace Swoonly.Game.Tests;

/// <summary>What is offered outside the store, and for how long.</summary>
public sealed class OfferTests : IDisposable
{
    const string Pack = "Canvas/Top UI/Starter Pack/Button";

    readonly GameHost game = GameHost.Start(taught: true);

    public OfferTests() => game.Until(() => game.Get(Pack).Active);

    public void Dispose() => game.Dispose();

    [Fact]
    public void The_starter_pack_is_sold_for_three_days()
    {
        // A login lasts a day; the client renews it and asks again.
        game.Expect("[Korvane] Error while sending Korvane data: * HTTP 401*");
        Assert.StartsWith("2d 23h", game.Get<Text>(Pack + "/Text").Value);
        game.Skip(TimeSpan.FromHours(5));
        game.Advance(TimeSpan.FromSeconds(3));
        Assert.StartsWith("2d 18h", game.Get<Text>(Pack + "/Text").Value);
        game.Get<PanelScript>("Canvas").ClickJob();
        game.Frame(3);
        Assert.False(game.Get(Pack).Active);
        game.Get<PanelScript>("Canvas").ClickGirl();
        game.Frame(3);
        Assert.True(game.Get(Pack).IsShown);
        game.Skip(TimeSpan.FromDays(3));
        game.Until(() => !game.Get(Pack).IsShown);
        Assert.True(game.Get("Canvas/Girls/Sale/Button").Active);
    }

    [Fact]
    public void The_starter_pack_is_bought_once()
    {
        game.Tap(Pack);
        game.Frame(20);
        var promised = game.Get<Text>("Canvas/Popups/Starter Pack/Dialog/Diamonds/Text").Value;
        game.Tap("Canvas/Popups/Starter Pack/Dialog/Buy Now");
        game.Frame(20);
        game.Tap("Canvas/Popups/Confirm Payment/Dialog/Pay Button");
        game.Until(static () => KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.StarterPack));
        Assert.Equal((2, 130), (GameState.PurchasedMultiplier, PlayerResources.Diamonds));
        Assert.Equal($"{PlayerResources.Diamonds} diamonds", promised);
        game.Until(() => !game.Get(Pack).IsShown);
    }

    [Fact]
    public void Who_is_as_fast_as_can_be_is_asked_first()
    {
        GameState.PurchasedMultiplier = GameState.HighestPurchased;
        game.Tap(Pack);
        game.Frame(20);
        game.Tap("Canvas/Popups/Starter Pack/Dialog/Buy Now");
        game.Frame(20);
        Assert.False(game.Get("Canvas/Popups/Confirm Payment").Active);
        game.Tap("Canvas/Popups/Max Speed Boost/Dialog/Buy Button");
        game.Frame(20);
        Assert.True(game.Get("Canvas/Popups/Confirm Payment").IsShown);
    }

    [Fact]
    public void A_catch_up_pack_says_what_its_parts_are_worth()
    {
        game.Until(static () => Store2.GetKorvaneItemByIdSuffix(".catchup") != null);
        var popup = Scenes.Template("catch-up-pack")!.CopyTo(game.Get("Canvas/Popups"), "Catch-up").Get<CatchupPackPopup>()!;
        popup.SetCurrentItem(Store2.GetKorvaneItemByIdSuffix(".catchup")!);
        popup.Object.Active = true;
        game.Frame(30);
        game.Screenshot("offer-catch-up");
        Assert.Equal(("260 diamonds and 60 tickets", "$9.99"), (popup.BundleContentText!.Value, popup.PriceText!.Value));
        Assert.True(CatchupPackPopup.GetActualValue(Store2.GetKorvaneItemByIdSuffix(".catchup")!) > 10);
        Assert.Throws<ArgumentException>(() => popup.SetCurrentItem(Store2.GetKorvaneItemByIdSuffix(".timelord")!));
        game.Tap(popup.PurchaseButton!.Object);
        game.Frame(20);
        Assert.True(game.Get("Canvas/Popups/Confirm Payment").IsShown);
    }

    [Fact]
    public void A_popup_that_the_backend_sends_comes_to_life()
    {
        const string sale = "Canvas/Popups/newcomer2023-sale";
        game.Expect("[ABM] No hash existed for the bundle events/nowhere.");
        PlayerResources.TotalTime = 20;
        KorvaneIntegration.OnEventDataReady.Value = new()
        {
            Popups = [new() { asset = "events/newcomer2023-sale", displayDelayMinutes = 30 }, new() { asset = "events/nowhere" }],
            SaleData = new() { CatalogId = "androidweekend", EndOfSale = Utilities.ServerTimeWithOffset.AddHours(30).ToBinary() },
        };
        GameState.ResetShownPromo();
        GameState.currentState!.LaunchPromotion();
        game.Advance(TimeSpan.FromSeconds(2));
        Assert.Null(Scenes.Find(sale));
        PlayerResources.TotalTime = 31;
        Assert.Equal("newcomer2023-sale", game.PlayOn());
        game.Advance(TimeSpan.FromSeconds(3));
        game.Screenshot("event-popup");
        Assert.StartsWith("Offer ends in: 1:05:5", game.Get<Text>(sale + "/Parent/Dialog/Date Text").Value);
        IntroScreen.TutorialState = IntroScreen.State.HobbiesActive;
        game.Tap(sale + "/Parent/Dialog/Store Button");
        game.Frame(5);
        Assert.Null(Scenes.Find(sale));
        Assert.True(game.Get("Canvas/Store Revamp").IsShown);
        GameState.ResetShownPromo();
        GameState.currentState.LaunchPromotion();
        game.Advance(TimeSpan.FromSeconds(2));
        Assert.Null(Scenes.Find(sale));
    }

    /// <summary>Nobody was there to close it. One that tells of no sale waits for him.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_sale_takes_its_popup_along(bool isSale)
    {
        PlayerResources.TotalTime = 20;
        KorvaneIntegration.OnEventDataReady.Value = new()
        {
            Popups = [new() { asset = "events/newcomer2023-sale" }],
            SaleData = isSale ? new() { CatalogId = "androidweekend", EndOfSale = Utilities.ServerTimeWithOffset.AddHours(1).ToBinary() } : null,
        };
        GameState.ResetShownPromo();
        GameState.currentState!.LaunchPromotion();
        Assert.Equal("newcomer2023-sale", game.PlayOn());
        game.Skip(TimeSpan.FromHours(2));
        game.Frame(5);
        game.Until(() => Scenes.Find("Canvas/Popups/newcomer2023-sale") == null == isSale);
    }

    /// <summary>A bought season is on the list for two weeks from its start.</summary>
    [Theory]
    [InlineData(null, false, "27 30")]
    [InlineData(null, true, "30")]
    [InlineData(13, true, "30 27")]
    [InlineData(15, true, "27 30")]
    public void A_season_begins_when_its_owner_likes(int? daysAgo, bool isOwned, string listed)
    {
        if (isOwned) KorvaneInventory.AwardItem(KorvaneInventory.KorvaneItem.pes27_storebundle);
        if (daysAgo is { } days) PlayerPrefs.SetLong("Pes27Start", Utilities.ServerTimeWithOffset.AddDays(-days).ToBinary(), ignorePes: true);
        var data = new BundleEventData { EventData = [new() { Id = 27, AssetBundle = "universe/pes/fuzzy_rerodivevore" }, new() { Id = 30, AssetBundle = "universe/pes/other" }] };
        GameState.MaybeAddFuzzyPES(data);
        Assert.Equal(listed, string.Join(' ', data.EventData.Select(static s => s.Id)));
    }
}
