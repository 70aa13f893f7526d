namespace Swoonly.Game.Tests;

/// <summary>The store as a player walks through it, with pictures in "artifacts/screens".</summary>
public sealed class StoreScreenTests : IDisposable
{
    readonly GameHost game = GameHost.Start(taught: true);

    public StoreScreenTests()
    {
        game.Until(() => Store2.DiamondItems != null && KorvaneIntegration.KorvaneLoaded.Value);
        PlayerResources.Diamonds = 1000;
        game.Tap("Bottom UI/StoreBTN");
        game.Frame(30);
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void Every_page_opens()
    {
        game.Screenshot("store-diamonds");
        game.Tap("Store Revamp/Top/Parent/Nav Bar/Parent/Bundles Button");
        Shoot("limited");
        foreach (var (tab, name) in new[] { (1, "phone"), (2, "value"), (3, "regular") })
        {
            game.Tap($"Store Revamp/Top/Parent/Tabs/Parent/Tab {tab}");
            Shoot(name);
        }
        game.Tap("Store Revamp/Top/Parent/Nav Bar/Parent/Special Button");
        Shoot("blocks");
        foreach (var (tab, name) in new[] { (1, "reset"), (2, "boosts"), (3, "skips") })
        {
            game.Tap($"Store Revamp/Top/Parent/Tabs/Parent/Tab {tab}");
            Shoot(name);
        }

        void Shoot(string name)
        {
            game.Frame(30);
            game.Screenshot("store-" + name);
        }
    }
}
