using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>Tickets are bought, and turned into girls and dresses.</summary>
public sealed class TicketBoothTests : IDisposable
{
    const string Booth = "Canvas/Popups/Ticket Booth Popups/Ticket Booth Mobile";
    const string Page = "Canvas/Popups/Event Center/Dialog/Pages/TicketBooth";
    const string Shop = "Canvas/Popups/Ticket Booth Popups/Ticket Shop";

    readonly GameHost game = GameHost.Start(clock: GameHost.BeachDays, taught: true);

    public TicketBoothTests()
    {
        game.Until(static () => Center.IsInitialized && Store2.IsTicketBoothReady);
        game.Frame(5);
    }

    public void Dispose() => game.Dispose();

    static PesEventCenterManager Center => GameState.currentState!.Object.Get<PesEventCenterManager>()!;
    TicketBoothPrizeItem[] Cards => [.. game.Get(Booth + "/Prize List/Viewport/Prizes").Children.Select(static c => c.Get<TicketBoothPrizeItem>()!).Where(static c => c.IsActive)];

    [Fact]
    public void A_dress_for_tickets()
    {
        game.Screenshot("ticket-button");
        OpenCenter();
        game.Screenshot("event-center");
        game.Tap("Canvas/Popups/Event Center/Dialog/Pages/TicketBooth/Open Button");
        game.Frame(20);
        Assert.Equal("Cassia", Cards[0].Name);
        Assert.Equal("26% Off", Cards[0].Object.Find<Text>("Sale Banner/Percent")!.Value);
        Assert.All(Cards, static c => Assert.False(c._purchaseButton!.Interactable));
        game.Screenshot("ticket-booth-poor");

        game.Tap(Booth + "/Head/Tickets");
        game.Frame(20);
        game.Screenshot("ticket-shop");
        game.Tap(Shop + "/Dialog/Packs/Pack 4/Buy Button");
        game.Frame(20);
        game.Tap("Canvas/Popups/Confirm Payment/Dialog/Pay Button");
        game.Until(static () => PlayerResources.Tickets == 150);
        game.Advance(TimeSpan.FromSeconds(8));
        ReadThanks();
        if (game.Get(Shop).Active) game.Tap(Shop + "/Close Button");

        game.Tap(Booth + "/Tabs/outfit Tab");
        game.Frame(20);
        game.Screenshot("ticket-booth-outfits");
        // Whom one knows comes first, and wedding dresses are the last.
        Assert.All(Cards[..5], static c => Assert.StartsWith("Dadive's ", c.Name, StringComparison.Ordinal));
        Assert.All(Cards[^15..], static c => Assert.EndsWith("'s DX Wedding Dress", c.Name, StringComparison.Ordinal));
        var bunny = Cards.Single(static c => c.Name == "Dadive's Bunny Outfit");
        game.Tap(bunny._purchaseButton!.Object);
        game.Frame(20);
        game.Screenshot("ticket-confirm");
        game.Tap("Canvas/Popups/Confirm Purchase/Dialog/Pay Button");
        game.Until(() => game.Get(Booth + "/Prize Won").Active);
        game.Frame(30);
        game.Screenshot("ticket-won");
        Assert.Equal("You've unlocked Dadive's Bunny Outfit!", game.Get<Text>(Booth + "/Prize Won/Bottom Text").Value);
        Assert.Equal(30, PlayerResources.Tickets);
        Assert.True(Utilities.DoesGirlHaveOutfit(Balance.GirlName.Dadive, Requirement.OutfitType.Bunny));
        game.Tap(Booth + "/Prize Won/Accept Button");
        game.Frame(5);
        Assert.Equal("Dadive's Bunny Outfit", Cards[^1].Name);
        Assert.False(Cards[^1]._purchaseButton!.Object.Active, "it can be bought twice");
        game.Tap(Booth + "/Tabs/pinup Tab");
        game.Frame(20);
        game.Screenshot("ticket-booth-pinups");
        Assert.Equal(6, Cards.Select(static c => c.ItemImage!.Sprite).OfType<Sprite>().Distinct().Count());
        game.Tap(Booth + "/Head/Close");
        Assert.False(game.Get(Booth).Active);
    }

    /// <summary>News waits until he leaves: the same line stood there three times, one above the other.</summary>
    [Fact]
    public void Three_dresses_say_once_where_they_are()
    {
        game.Get(Booth).Active = true;
        for (var i = 0; i < 3; i++) Utilities.TellWhereOutfitsAre();
        game.Frame(5);
        game.Tap(Booth + "/Head/Close");
        game.Until(() => Said() > 0);
        game.Advance(TimeSpan.FromSeconds(5));
        Assert.Equal(1, Said());

        int Said() => game.Get("Toasts/Rows").AllBelow<Text>().Count(static t => t.Value == "Outfits are under Gift, on the last pages!");
    }

    /// <summary>Somebody whom he hasn't met has no gifts yet to look among.</summary>
    [Fact]
    public void Only_the_dress_of_a_friend_is_looked_for()
    {
        for (var i = 0; i < 2; i++) Payments.Platform!.Pay(Store2.GetKorvaneItemByIdSuffix(".ticket150")!.Id, 799, static _ => { });
        Payments.HandOverOpen();
        game.Until(static () => PlayerResources.Tickets == 300);
        game.ClosePopups();
        foreach (var (girl, isFriend) in new[] { ("Dadive", true), ("Quill", false) })
        {
            PesEventCenterManager.ShowTicketBoothDeeplink($"ca.quenlow.swoonly.pes.outfit.{girl.ToLowerInvariant()}bunny");
            game.Frame(10);
            game.Tap(Cards.Single(c => c.Name == girl + "'s Bunny Outfit")._purchaseButton!.Object);
            game.Frame(20);
            game.Tap("Canvas/Popups/Confirm Purchase/Dialog/Pay Button");
            game.Until(() => game.Get(Booth + "/Prize Won").Active);
            Assert.Equal(isFriend, Notifications.TakeBack("outfits_are_among_gifts"));
            game.Tap(Booth + "/Prize Won/Accept Button");
        }
    }

    /// <summary>He looks for it on the lover who stands before him, and there she changes no clothes.</summary>
    [Fact]
    public void A_dress_from_a_season_is_worn_at_home()
    {
        SeasonPlace.Jump(game);
        Girl.FindGirl(Balance.GirlName.Bearverly)!.SetLove((int)Girl.LoveLevel.Lover);
        PesEventCenterManager.ShowTicketBoothDeeplink("ca.quenlow.swoonly.pes.outfit.bearverlybunny");
        PlayerResources.Tickets = 900;
        game.Frame(10);
        game.Tap(Cards.Single(static c => c.Name == "Bearverly's Bunny Outfit")._purchaseButton!.Object);
        game.Frame(20);
        Assert.Equal("Waiting for you at home", game.Get<Text>("Canvas/Popups/Confirm Purchase/Dialog/Small Print").Value);
    }

    /// <summary>The booth loses patience before the backend does.</summary>
    [Fact]
    public void What_is_on_its_way_is_not_bought_twice()
    {
        PesEventCenterManager.ShowTicketBoothDeeplink("ca.quenlow.swoonly.pes.girl.aurora");
        PlayerResources.Tickets = 900;
        game.Frame(10);
        LocalBackend.Current!.Delay = TimeSpan.FromSeconds(9);
        game.Tap(Cards.Single(static c => c.Name == "Aurora")._purchaseButton!.Object);
        game.Frame(20);
        game.Tap("Canvas/Popups/Confirm Purchase/Dialog/Pay Button");
        game.Until(() => game.Get("Canvas/Popups/Reward Claim Error").Active);
        Assert.Equal(["Aurora"], Cards.Where(static c => !c._purchaseButton!.Interactable).Select(static c => c.Name));
        game.Expect("[TicketBooth] Ticket Purchase FAIL*");
        game.Until(() => Cards.All(static c => c._purchaseButton!.Interactable), TimeSpan.FromSeconds(20));
    }

    /// <summary>Her sheet knows what the booth has, and offers whatever she owns.</summary>
    [Fact]
    public void Her_sheet_leads_to_her_dress()
    {
        var quill = Girl.FindGirl(Balance.GirlName.Quill)!;
        quill.SetLove((int)Girl.LoveLevel.Lover);
        GameState.GetGirlScreen()!.SetGirl(quill);
        game.Frame(20);
        GameState.GetGirlScreen()!.ClickGift();
        game.Frame(20);
        var dress = Slot(Requirement.OutfitType.DeluxeWedding);
        Assert.Equal("120", dress.Object.Find<Text>("Price/Gift Price")!.Value);
        game.Screenshot("gifts-tickets");
        game.Tap(dress.Object);
        game.Frame(20);
        Assert.Contains(Cards, static c => c.Name == "Quill's DX Wedding Dress");
        game.Tap(Booth + "/Head/Close");

        var vedova = Girl.FindGirl(Balance.GirlName.Vedova)!;
        vedova.SetLove((int)Girl.LoveLevel.Lover);
        Assert.DoesNotContain(Requirement.OutfitType.DeluxeWedding, Balance.GetOutfitTypes(vedova.Data.Id));
        vedova.OwnOutfit(Requirement.OutfitType.DeluxeWedding);
        GameState.GetGirlScreen()!.SetGirl(vedova);
        game.Frame(20);
        GameState.GetGirlScreen()!.ClickGift();
        game.Frame(20);
        game.Tap(Slot(Requirement.OutfitType.DeluxeWedding).Object);
        game.Frame(20);
        Assert.Equal(Requirement.OutfitType.DeluxeWedding, vedova.Clothing);

        Gift Slot(Requirement.OutfitType outfit)
        {
            var sheet = GameState.GetGirlScreen()!.GiftInteraction!;
            for (var page = 0; page < 6 && !sheet.AllBelow<Gift>().Any(s => s.Object.Active && s.OutfitType == outfit); page++) sheet.Get<Gifting>()!.NextPage();
            game.Frame(2);
            return sheet.AllBelow<Gift>().Single(s => s.Object.Active && s.OutfitType == outfit);
        }
    }

    /// <summary>The booth waits for an answer, and every way out of the question is one.</summary>
    [Theory]
    [InlineData("Close Button")]
    [InlineData("Background Transparent")]
    [InlineData("")]
    public void Who_thinks_better_of_it_can_go_on_choosing(string wayOut)
    {
        PesEventCenterManager.ShowTicketBoothDeeplink("ca.quenlow.swoonly.pes.girl.aurora");
        PlayerResources.Tickets = 300;
        game.Frame(10);
        var alive = Alive();
        game.Tap(Cards.Single(static c => c.Name == "Aurora")._purchaseButton!.Object);
        game.Frame(20);
        Assert.True(Alive() < alive);
        // The middle of the background lies behind the question.
        if (wayOut.Length > 0) game.Get<Button>("Canvas/Popups/Confirm Purchase/" + wayOut).Clicked.Raise();
        else game.Press(Key.Escape);
        game.Frame(20);
        Assert.Equal((alive, 300, false), (Alive(), PlayerResources.Tickets, Popup.IsOpen("Confirm Purchase")));

        int Alive() => game.Get(Booth).AllBelow<Button>().Count(static b => b.Object.IsShown && b.Interactable);
    }

    [Fact]
    public void Nobody_pays_for_a_prize_that_has_come_from_elsewhere()
    {
        PesEventCenterManager.ShowTicketBoothDeeplink("ca.quenlow.swoonly.pes.girl.aurora");
        PlayerResources.Tickets = 300;
        game.Frame(10);
        game.Tap(Cards.Single(static c => c.Name == "Aurora")._purchaseButton!.Object);
        game.Frame(20);
        KorvaneIntegration.AwardItem(KorvaneInventory.KorvaneItem.Aurora);
        game.Advance(TimeSpan.FromSeconds(2));
        Assert.Equal(("Aurora", false, false), (Cards[^1].Name, Cards[^1]._purchaseButton!.Object.Active, Popup.IsOpen("Confirm Purchase")));
        Assert.True(Cards[0]._purchaseButton!.Interactable);

        // Nor for the girl whom the event center recommends.
        game.Tap(Booth + "/Head/Close");
        OpenCenter();
        game.Tap(game.Get<TicketBoothPanel>(Page)._purchaseButton!.Object);
        game.Frame(20);
        Assert.True(Popup.IsOpen("Confirm Purchase"));
        KorvaneIntegration.AwardItem(KorvaneInventory.KorvaneItem.Cassia);
        game.Frame(3);
        Assert.False(Popup.IsOpen("Confirm Purchase"));
    }

    [Fact]
    public void Her_row_leads_to_her()
    {
        PesEventCenterManager.ShowTicketBoothDeeplink("ca.quenlow.swoonly.pes.girl.aurora");
        game.Frame(10);
        var aurora = Cards.Single(static c => c.Name == "Aurora");
        PlayerResources.Tickets = 300;
        game.Frame(2);
        game.Screenshot("ticket-booth");
        // The backend knows better how many tickets there are, and takes nothing.
        game.Expect("[TicketBooth] Ticket Purchase FAIL. Error: [InsufficientVirtualCurrency]");
        game.Tap(aurora._purchaseButton!.Object);
        game.Frame(20);
        game.Tap("Canvas/Popups/Confirm Purchase/Dialog/Pay Button");
        game.Until(() => game.Get("Canvas/Popups/Reward Claim Error").Active);
        Assert.Equal((300, false), (PlayerResources.Tickets, KorvaneInventory.HasItem("aurora")));
    }

    [Fact]
    public void The_event_center_recommends_the_cheapest_girl()
    {
        OpenCenter();
        var page = game.Get<TicketBoothPanel>(Page);
        Assert.Equal(("CASSIA", "220", "Featured Girl: <color=#CF2B5B>26% off!</color>", false), (page._featuredGirlName!.Value, page._featuredGirlPrice!.Value, page._featuredGirlLabel!.Value, page._purchaseButton!.Interactable));
        PlayerResources.Tickets = 220;
        game.Frame(3);
        Assert.True(page._purchaseButton.Interactable);
        game.Tap(page._openTicketBoothBtn!.Object);
        Assert.True(game.Get(Booth).Active);
    }

    void OpenCenter()
    {
        game.Tap("Canvas/Girls/HUD Container/Event Center Button");
        game.Frame(20);
        game.Tap("Canvas/Popups/Event Center/Dialog/Tabs/TicketBooth");
        game.Frame(5);
    }

    /// <summary>The guide is glad about every purchase.</summary>
    void ReadThanks()
    {
        while (game.Get("Canvas/Popups/Intro Tutorial") is { IsShown: true } guide)
        {
            game.Frame(5);
            if (guide.Find("Speech Box/Next Button") is { IsShown: true } next) game.Tap(next);
        }
    }
}
