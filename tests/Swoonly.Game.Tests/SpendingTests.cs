namespace Swoonly.Game.Tests;

/// <summary>What diamonds, tickets and the season's currency pay, and what happens when they don't suffice.</summary>
public sealed class SpendingTests : IDisposable
{
    readonly GameHost game = GameHost.Start(withBackend: false, taught: true);
    readonly List<string> heard = [];

    static Utilities.Goods Test => new("A test", null);

    public void Dispose() => game.Dispose();

    void Ask(int price, Utilities.CurrencyType currency) => Utilities.ConfirmPurchase(price, currency, Test, "store_bundle", "", "test", () => heard.Add("bought"), () => heard.Add("cancelled"));

    void Pay()
    {
        game.Frame(20);
        game.Tap("Popups/Confirm Purchase/Dialog/Pay Button");
    }

    [Fact]
    public void Diamonds_are_taken_when_the_player_agrees_and_kept_when_they_went_meanwhile()
    {
        PlayerResources.Diamonds = 100;
        Ask(30, Utilities.CurrencyType.Diamonds);
        Assert.Equal(100, PlayerResources.Diamonds);
        Pay();
        Assert.Equal(70, PlayerResources.Diamonds);

        Ask(30, Utilities.CurrencyType.Diamonds);
        PlayerResources.Diamonds = 20;
        Pay();
        Assert.Equal((20, true), (PlayerResources.Diamonds, game.Get("Popups/Diamonds Popup").IsShown));
        Ask(-1, Utilities.CurrencyType.Diamonds);
        Assert.False(game.Get("Popups/Confirm Purchase").IsShown);
        Assert.Equal(["bought", "cancelled"], heard);
    }

    [Theory]
    [InlineData(false, 100)]
    [InlineData(true, 70)]
    public void What_can_not_be_handed_over_costs_nothing(bool hasArrived, int left)
    {
        game.Expect("*broken on purpose*");
        PlayerResources.Diamonds = 100;
        var isOwned = false;
        Utilities.ConfirmPurchase(30, Utilities.CurrencyType.Diamonds, Test with { IsSettled = () => isOwned }, "store_bundle", "", "test", () =>
        {
            isOwned = hasArrived;
            throw new InvalidOperationException("broken on purpose");
        }, () => heard.Add("cancelled"));
        Pay();
        Assert.Equal((left, !hasArrived), (PlayerResources.Diamonds, game.Get("Popups/Purchase Error Popup").IsShown));
        Assert.Equal(hasArrived ? [] : ["cancelled"], heard);
    }

    [Theory]
    [InlineData(Utilities.CurrencyType.Diamonds, 30, "You need 30 diamonds to purchase that!")]
    [InlineData(Utilities.CurrencyType.Tickets, 5, "You need 5 Tickets to purchase that!")]
    [InlineData(Utilities.CurrencyType.Tickets, 1, "You need 1 Ticket to purchase that!")]
    public void Who_can_not_pay_is_told_the_price(Utilities.CurrencyType currency, int price, string told)
    {
        PlayerResources.Diamonds = PlayerResources.Tickets = price - 1;
        Ask(price, currency);
        Assert.Equal(["cancelled"], heard);
        Assert.Equal((false, told), (game.Get("Popups/Confirm Purchase").IsShown, game.Get<Text>("Popups/Diamonds Popup/Dialog/Top Text").Value));
        Assert.Equal(currency == Utilities.CurrencyType.Tickets, game.Get("Popups/Diamonds Popup/Dialog/Ticket Icon").Active);
    }

    /// <summary>There the purse holds the season's currency, and the real diamonds wait in the save.</summary>
    [Fact]
    public void A_season_has_its_own_purse()
    {
        PlayerPrefs.SetInt("GameStateDiamonds", 100, ignorePes: true);
        Universe.PES = true;
        PlayerResources.Diamonds = 10;
        Utilities.AwardDiamonds(5);
        Utilities.AwardDiamonds(50, forceDiamonds: true);
        Assert.Equal((15, 150), (PlayerResources.Diamonds, Utilities.GetDiamonds()));
        Utilities.ConfirmPurchase(4, Test, "store_bundle", "", "test", () => heard.Add("season"));
        Pay();
        Utilities.ConfirmPurchase(40, Test, "store_bundle", "", "test", () => heard.Add("diamonds"), forceDiamonds: true);
        Pay();
        Assert.Equal((11, 110), (PlayerResources.Diamonds, Utilities.GetDiamonds()));
        Assert.Equal(["season", "diamonds"], heard);
        Universe.PES = false;
    }
}
