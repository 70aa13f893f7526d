namespace Swoonly.Game.Tests;

public sealed class AdTests : IDisposable
{
    readonly GameHost game = GameHost.Start(taught: true);

    public void Dispose() => game.Dispose();

    [Fact]
    public void Pictures()
    {
        game.Frame(60);
        game.Get<PanelScript>("Canvas").ClickGirl();
        game.Frame(60);
        game.Screenshot("ads-girls");
        var panel = game.Get<Adwatch>("Canvas/Popups/Adwatch");
        foreach (var (name, open) in new (string, Action)[] { ("boost", panel.InitBoost), ("skip", panel.InitSkip), ("money", panel.InitTotalMoneyIncrease), ("surprise", panel.InitSurpriseOfferTime) })
        {
            open();
            game.Frame(40);
            game.Screenshot("ads-" + name);
            panel.Close();
        }
        panel.InitSkip();
        game.Frame(2);
        Assert.True(panel.CheckUpdateAdState());
        game.Tap("Canvas/Popups/Adwatch/VerticalLayoutContainer/Dialog/Footer/Watch Button/Button");
        for (var i = 0; i < 4; i++)
        {
            game.Advance(TimeSpan.FromSeconds(1.5));
            game.Screenshot("commercial-" + i);
        }
        game.Advance(TimeSpan.FromSeconds(2));
        game.Screenshot("commercial-4");
        game.Get("Canvas/Popups/Offline Progress").Active = false;
        panel.Close();
        foreach (var name in new[] { "Starter Pack", "RemoveAdsOffer", "Special Ticket Offer", "Max Speed Boost", "Vedova Date Popup" })
        {
            game.Get("Canvas/Popups/" + name).Active = true;
            game.Frame(40);
            game.Screenshot("offer-" + name.Replace(" ", "-").ToLowerInvariant());
            game.Get("Canvas/Popups/" + name).Active = false;
        }
    }
}
