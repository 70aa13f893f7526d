namespace Swoonly.Game.Tests;

/// <summary>What a season sells, from its first day to its last.</summary>
public sealed class SeasonStoreTests
{
    const string Special = "Store Revamp/Content/Special Content/PES Special/Content/";
    const string Tab = "Store Revamp/Top/Parent/Tabs/Parent/Tab ";

    [Fact]
    public void A_shelf_without_prices_says_why()
    {
        const string page = "Store Revamp/Content/Currency Content/Event Currency/";
        using var game = SeasonPlace.OpenPage("pes28");
        SeasonPlace.Enter(game);
        new SeasonPlayer(game).Read();
        // The catalog has never arrived.
        Store2.StartRun();
        game.Tap("Bottom UI/StoreBTN");
        game.Frame(30);
        game.Screenshot("season-store-empty");
        Assert.Equal((true, false), (game.Get(page + "No Connection").IsShown, game.Get(page + "Content/Currency Tab").IsShown));
        Scenes.First<TitleDataUpdater>()!.PingKorvane();
        game.Until(() => game.Get(page + "Content/Currency Tab").IsShown && !game.Get(page + "No Connection").IsShown);
    }

    [Fact]
    public void Shells_for_diamonds_and_a_pack_for_each_half()
    {
        using var game = GameHost.Start(clock: GameHost.BeachDays, taught: true);
        PlayerPrefs.SetInt("DO-NOT-BACKUPMNM_SEEN_PP", 1, ignorePes: true);
        game.Until(static () => PesManager.LoadedPES.Count > 0 && Store2.PesCurrencyItems != null, TimeSpan.FromSeconds(30));
        PlayerResources.Diamonds = 100;
        var now = Utilities.ServerTimeWithOffset;
        GameState.currentState!.Run(PesManager.LoadPes([new() { Id = 28, AssetBundle = "pes/beachbash", StartOfPES = now.AddDays(-1).ToBinary(), EndOfStarter = now.AddDays(2).ToBinary(), EndOfPES = now.AddDays(6).ToBinary(), StarterpackItemId = "pes28_starterpack", FinishpackItemId = "pes28_finishpack" }, new() { Id = 99, AssetBundle = "pes/beachbash" }]));
        game.Until(static () => PesManager.Initialized && PesManager.LoadedPES.Count == 2);
        SeasonPlace.Jump(game);
        game.Frame(120);
        game.ClosePopups();
        game.Frame(30);
        game.Screenshot("season-store-girls");

        game.Tap("Girls/HUD Container/Event Center Button");
        game.Frame(30);
        game.Screenshot("season-event-center");
        game.Tap("Popups/Event Center/Dialog/Pages/PesPreviewPopup_Beach Bash_pes28/Footer/PES Rewards");
        game.Frame(60);
        game.Screenshot("season-event-prizes");
        game.Tap("Popups/PES Rewards Popup/Parent/Dialog/Close Button");
        game.Tap("Popups/Event Center/Dialog/Tabs/TicketBooth");
        game.Frame(30);
        game.Screenshot("season-event-center-booth");
        game.Tap("Popups/Event Center/Dialog/Pages/TicketBooth/Open Button");
        game.Frame(30);
        game.Screenshot("season-booth");
        game.Tap("Popups/Ticket Booth Popups/Ticket Booth Mobile/Tabs/outfit Tab");
        game.Frame(30);
        game.Screenshot("season-booth-outfits");
        game.Tap("Popups/Ticket Booth Popups/Ticket Booth Mobile/Head/Close");

        // Whoever has made a friend hears of the pack.
        Girl.FindGirl((short)1)!.Love = 1;
        Assert.Equal("Season Starter Pack", game.PlayOn());
        game.Frame(30);
        game.Screenshot("season-starter");
        game.Tap("Popups/PES/Season Starter Pack/Dialog/Store Button");
        // The next visit is left in peace.
        game.Skip(TimeSpan.FromHours(3));
        Assert.Null(game.PlayOn());

        game.Tap("Bottom UI/StoreBTN");
        // Reports name whatever has a price.
        Assert.All(game.Get("Store Revamp").AllBelow<Button>().Where(static b => b.Object.Find("Price") != null), static b => Assert.NotEmpty(b.Object.GetAbove<StoreItem>()?.ItemId ?? ""));
        game.Tap("Store Revamp/Top/Parent/Nav Bar/Parent/Currency Button");
        game.Tap(Tab + 1);
        game.Frame(30);
        game.Screenshot("season-store-currency");
        game.Tap("Store Revamp/Content/Currency Content/Event Currency/Content/Currency Tab/Row 1/First Panel 1/Small Diamond Purchase 1/Button");
        game.Frame(20);
        game.Screenshot("season-store-confirm");
        game.Tap("Popups/Confirm Purchase/Dialog/Pay Button");
        game.Until(static () => PlayerResources.Diamonds == 10);
        Assert.Equal(92, Utilities.GetDiamonds());
        game.Frame(60);
        game.ClosePopups();

        game.Tap("Store Revamp/Top/Parent/Nav Bar/Parent/Special Button");
        // A price shows the money that is taken.
        Assert.Same(game.Get<Image>("Popups/Confirm Purchase/Dialog/Pay Button/Alternate Icon").Sprite, game.Get<Image>("Store Revamp/Content/Special Content/Time Blocks/Top Container/Time Slot Purchase 1/Background/Button/Icon").Sprite);
        game.Tap(Tab + 1);
        game.Frame(30);
        game.Screenshot("season-store-special");
        // Nobody pays for a boost that has no room left without hearing of it.
        GameState.PurchasedMultiplier = 64;
        game.Tap(Special + "Starter Pack/Button");
        game.Tap("Popups/Max Speed Boost/Dialog/No Button");
        GameState.PurchasedMultiplier = 1;
        game.Tap(Special + "Starter Pack/Button");
        game.Frame(20);
        game.Tap("Popups/Confirm Payment/Dialog/Pay Button");
        game.Until(static () => PlayerResources.Diamonds == 30);
        Assert.Equal((4, true), ((int)GameState.PurchasedMultiplier, KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.PESStarterPack)));
        game.Frame(60);
        game.ClosePopups();
        Assert.Equal((false, true), (game.Get(Special + "Starter Pack/Button").IsShown, game.Get(Special + "Starter Pack/Owned").IsShown));
        game.Screenshot("season-starter-owned");
        // x8 is only sold as the first boost of a season.
        Assert.False(game.Get<Button>("Store Revamp/Content/Special Content/Speed Boosts/Parent/Layout/Selection/Large Boost/Button").Interactable);

        // A login lasts a day.
        game.Expect("*HTTP 401*");
        // The last days have a pack of their own.
        game.Skip(TimeSpan.FromDays(3));
        // He has no job, so there is nothing to report, and the open shelf has changed.
        game.Frame(120);
        game.ClosePopups();
        Assert.Equal((false, true), (game.Get(Special + "Starter Pack").Active, game.Get(Special + "Strong Finish").IsShown));
        // Who has won everything needs no help.
        PlayerPrefs.SetInt("Goals", Universe.Goals.Keys.Sum(static id => 1 << id));
        Assert.Null(game.PlayOn());
        PlayerPrefs.SetInt("Goals", 0);
        Assert.Equal("Strong Finish Popup", game.PlayOn());
        game.Frame(30);
        game.Screenshot("season-finish");
        game.Tap("Popups/PES/Strong Finish Popup/Dialog/Store Button");
        game.Until(() => game.Get(Special + "Strong Finish").Active);
        Assert.False(game.Get(Special + "Starter Pack").Active);

        // Nobody has to leave by themselves.
        game.Skip(TimeSpan.FromDays(4));
        game.Until(static () => !Universe.PES, TimeSpan.FromSeconds(30));
        game.UntilReady();
        Assert.Equal(92, PlayerResources.Diamonds);
    }
}
