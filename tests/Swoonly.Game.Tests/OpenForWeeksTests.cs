using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>For somebody who never closes the game.</summary>
public sealed class OpenForWeeksTests : IDisposable
{
    static readonly DateTimeOffset FirstDay = new(2027, 1, 2, 18, 0, 0, TimeSpan.Zero);

    /// <summary>Looked at on these days. Sales begin on the 1st, 15th and 29th of January, a vote ends on the 7th, seasons begin on the 15th of January and the 12th of February, an event every few days.</summary>
    static readonly int[] Days = [1, 4, 7, 10, 12, 14, 17, 21, 25, 28, 30, 32, 36, 42, 47, 58, 60];

    readonly string saves = Directory.CreateTempSubdirectory("swoonly").FullName;

    public void Dispose() => Directory.Delete(saves, recursive: true);

    /// <summary>Every look is compared with that of the same player who closed the game at that moment and started it again.</summary>
    [Fact]
    public void A_game_that_stays_open_shows_what_a_fresh_start_would_show()
    {
        var clock = new TestClock(FirstDay);
        var looks = new List<(int Day, DateTimeOffset At, Dictionary<string, string> Shown)>();
        using (var game = GameHost.Start(Saves("open"), clock: clock, taught: true))
        {
            game.MostFrames = 200_000;
            game.Until(static () => PesManager.Initialized && Store2.DiamondItems != null);
            foreach (var day in Days)
            {
                while (clock.GetUtcNow() < FirstDay.AddDays(day)) Live(game, TimeSpan.FromHours(8));
                looks.Add((day, clock.GetUtcNow(), Look(game)));
                GameState.currentState!.SaveNow();
                GameHost.CopySaves(Saves("open"), Saves($"day {day}"));
            }
        }
        foreach (var what in new[] { "Enter Button", "Coming Soon", "VoteNowText", "ViewResultsText", "% Off" })
            Assert.True(looks.Exists(l => Has(l.Shown, what)) && looks.Exists(l => !Has(l.Shown, what)), $"{what} never began or never ended");
        Assert.True(looks.DistinctBy(static l => l.Shown["/Task System/Title/Text"]).Count() > 2, "the events were always the same");

        foreach (var (day, at, shown) in looks)
        {
            using var fresh = GameHost.Start(Saves($"day {day}"), clock: new TestClock(at), taught: true);
            fresh.Until(static () => PesManager.Initialized && Store2.DiamondItems != null);
            fresh.Frame(90);
            var differences = Sight.Differences(Look(fresh), shown);
            Assert.True(differences.Length == 0, $"day {day}, {at:MMMM d, HH:mm}\n{differences}");
        }
    }

    /// <summary>Without any sleep, and with the store open.</summary>
    [Fact]
    public void A_sale_begins_on_the_minute()
    {
        using var game = GameHost.Start(clock: new TestClock(new(2027, 1, 15, 15, 58, 30, TimeSpan.Zero)), taught: true);
        game.Until(static () => Store2.DiamondItems != null);
        game.Tap("Bottom UI/StoreBTN");
        game.Frame(30);
        var before = Sight.Of(game.Get("Store Revamp"));
        game.Until(() => Time.UtcNow >= new DateTime(2027, 1, 15, 15, 59, 59), TimeSpan.FromMinutes(2));
        Assert.Equal("", Sight.Differences(before, Sight.Of(game.Get("Store Revamp"))));
        game.Advance(TimeSpan.FromSeconds(4));
        Assert.True(Has(Sight.Of(game.Get("Store Revamp")), "% Off"));
        Assert.True(game.Get("Bottom UI/StoreBTN/Sale Countdown").Active);
    }

    /// <summary>The server was asked for its time while the computer was busy: its clock seems to run ahead.</summary>
    [Fact]
    public void Nobody_asks_for_news_a_moment_too_early()
    {
        var end = new DateTimeOffset(2027, 1, 4, 16, 0, 0, TimeSpan.Zero);
        using var game = GameHost.Start(clock: new TestClock(end.AddSeconds(-19.8)), taught: true);
        game.Until(static () => Store2.DiamondItems != null && KorvaneIntegration.KorvaneLoaded.Value && PesManager.Initialized);
        game.Frame(20);
        var reduced = Store2.DiamondItems![0].Price;
        Utilities.UpdateServerTime();
        game.Clock.Advance(TimeSpan.FromSeconds(0.2));
        game.Frame(5);
        Scenes.First<TitleDataUpdater>()!.PingKorvane();
        game.Until(() => Time.UtcNow > end.UtcDateTime.AddSeconds(10), TimeSpan.FromSeconds(40));
        Assert.True(Store2.DiamondItems![0].Price > reduced, "the sale goes on after its end");
    }

    /// <summary>Four months later it is another game with the same people. What was won stays.</summary>
    [Fact]
    public void A_season_that_comes_again_begins_anew()
    {
        using var game = StartWithPack(GameHost.BeachDays);
        KorvaneIntegration.ConsumeKorvaneInventory();
        game.Frame(20);
        Enter(game, "pes28");
        Assert.True(KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.PESStarterPack));
        PlayerResources.Cash = 5e9;
        PlayerPrefs.SetInt("Goals", 0b110);
        GameState.currentState!.DisablePES();
        game.UntilReady();

        for (var day = 0; day < 113; day++) Live(game, TimeSpan.FromDays(1));
        game.Until(static () => PesManager.LoadedPES.Exists(static s => s.Id == "pes128"));
        Assert.Equal(0b110, PlayerPrefs.GetInt("pes28Goals", ignorePes: true));
        Enter(game, "pes128");
        Assert.Equal((false, 0), (KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.PESStarterPack), PlayerPrefs.GetInt("Goals")));
        Assert.True(PlayerResources.Cash < 1e6, "the money of the last round is still there");
    }

    [Fact]
    public void A_date_that_was_wrong_for_a_while_takes_no_pack_of_a_season()
    {
        var clock = GameHost.BeachDays;
        using var game = StartWithPack(clock);
        foreach (var days in new[] { 40, -40 })
        {
            clock.Shift += TimeSpan.FromDays(days);
            KorvaneIntegration.ConsumeKorvaneInventory();
            game.Advance(TimeSpan.FromSeconds(5));
        }
        Enter(game, "pes28");
        Assert.True(KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.PESStarterPack));
    }

    /// <summary>Bought for Beach Bash.</summary>
    static GameHost StartWithPack(TestClock clock)
    {
        var game = GameHost.Start(clock: clock, taught: true);
        game.Until(static () => PesManager.LoadedPES.Count > 0 && KorvaneIntegration.KorvaneLoaded.Value);
        LocalBackend.Current!.Book("ca.quenlow.swoonly.android.pes28_starterpack");
        return game;
    }

    static void Enter(GameHost game, string season)
    {
        SeasonPlace.Jump(game, PesManager.LoadedPES.Single(s => s.Id == season));
        game.Frame(30);
    }

    string Saves(string name) => Path.Combine(saves, name);

    /// <summary>Most of the time the computer sleeps, and the store is open all the while.</summary>
    static void Live(GameHost game, TimeSpan time)
    {
        game.Skip(time - TimeSpan.FromSeconds(3));
        game.Frame(90);
    }

    static bool Has(Dictionary<string, string> seen, string what) => seen.Any(o => o.Key.Contains(what, StringComparison.Ordinal) || o.Value.Contains(what, StringComparison.Ordinal));

    static Dictionary<string, string> Look(GameHost game)
    {
        game.ClosePopups();
        if (!game.Get("Store Revamp").Active) Open("Bottom UI/StoreBTN");
        game.Frame(40);
        var (store, bar) = (Sight.Of(game.Get("Store Revamp")), Sight.Of(game.Get("Bottom UI")));
        Open("Bottom UI/GirlsBTN");
        var girls = Sight.Of(game.Get("Girls/HUD Container"));
        Open("Girls/HUD Container/Event Center Button");
        var center = Sight.Of(game.Get("Popups/Event Center"));
        Open("Bottom UI/EventsBTN");
        var events = Sight.Of(game.Get("Task System"));
        Open("Bottom UI/StoreBTN");
        return new([.. store, .. bar, .. girls, .. center, .. events]);

        void Open(string button)
        {
            game.ClosePopups();
            game.Tap(button);
            game.Frame(40);
        }
    }
}
