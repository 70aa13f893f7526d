using Swoonly.Local;

namespace Swoonly.Game.Tests;

using static Store2.PurchaseType;
using static Translations.Language;

/// <summary>
/// Everything is open while something changes. Afterwards all of it must look as if the game had been started anew, and the game must
/// remember the same: nobody should have to do that to read his own language, the price of today or what he earns.
/// </summary>
public sealed partial class FreshStartTests(FreshStartTests.Player player) : IClassFixture<FreshStartTests.Player>, IDisposable
{
    public sealed class Player : IDisposable
    {
        public string Saves { get; } = Directory.CreateTempSubdirectory("swoonly").FullName;

        public Player()
        {
            using var game = GameHost.Start(Saves, clock: new TestClock(new(Noon.AddHours(-1), TimeSpan.Zero)), taught: true);
            Settle(game);
            game.GrowUp();
            game.Frame(90);
            GameState.currentState!.SaveNow();
        }

        public void Dispose() => Directory.Delete(Saves, recursive: true);
    }

    /// <param name="At">A season and a sale are running on the second of January.</param>
    /// <param name="Happens">While all pages are open.</param>
    sealed record Change(DateTime At, Action<GameHost> Happens)
    {
        public (int, int) Window { get; init; } = Narrow;

        /// <summary>With pages closed.</summary>
        public Action<GameHost> Before { get; init; } = static _ => { };

        /// <summary>Played when it happens, and afterwards.</summary>
        public string? Season { get; init; }

        /// <summary>Compared with somebody who plays for the first time.</summary>
        public bool BeginsAnew { get; init; }
    }

    static readonly (int, int) Narrow = (540, 960), Wide = (1920, 1080);
    static readonly DateTime Noon = new(2027, 1, 2, 12, 0, 0);

    static readonly Dictionary<string, Change> Table = new()
    {
        ["a larger window and three languages"] = new(Noon, static game =>
        {
            Resize(game, Wide);
            Speak(game, German, Japanese, French);
        }) { Before = static game => game.Get<Leaderboard>("Leaderboard").UsernameSelected(0x0102) },
        ["a smaller window and English"] = new(Noon, static game =>
        {
            Resize(game, Narrow);
            Speak(game, English);
        }) { Window = Wide, Before = static game => Speak(game, French) },
        ["a window that is maximised and restored"] = new(Noon, static game => Resize(game, Wide, Narrow)),
        ["the end of a season, and of an ad's boost"] = ItIs(new(2027, 1, 3, 12, 0, 0)) with { Before = static _ => GameState.currentState!.Boost2EndTime = Noon.AddDays(1) },
        ["the end of a sale"] = ItIs(new(2027, 1, 4, 16, 0, 0)),
        ["the beginning of a season"] = ItIs(new(2027, 1, 15, 12, 0, 0)),
        ["the beginning of a sale"] = ItIs(new(2027, 1, 15, 16, 0, 0)),
        ["an event that brings a girl"] = ItIs(new(2027, 2, 11)),
        ["the end of that event"] = ItIs(new(2027, 2, 15)),
        ["a week of sleep"] = new(Noon, static game => game.Skip(TimeSpan.FromDays(7))),
        ["what money buys"] = new(Noon, static game => Pay(game, "diamond55", "zovir", "kaiju", "vedovadlc", "pes27_storebundle", "cstarterpack", "removeadsbundle1", "specialticketbundle")),
        ["what diamonds buy, and the boost of an ad"] = new(Noon, static game =>
        {
            Pay(game, TimeblockSmall, SpeedBoostSmall, SkipReset, JelleQuillzone, Odango, Dorov, OutfitsBikini, FullVoices);
            game.Get("Jobs").AllBelow<Job2>().First().AddMultiplier();
            game.Get("Hobbies").AllBelow<Hobby2>().First().AddMultiplier();
            GameState.currentState!.Boost2EndTime = Utilities.ServerTimeWithOffset.AddHours(2);
        }),
        ["eight hours of work and practice, and a higher boost"] = new(Noon, static game =>
        {
            foreach (var job in game.Get("Jobs").AllBelow<Job2>().Where(static j => !j.IsActive && j.IsUnlocked() && j.HasEnoughFreeTime())) job.OnJobClicked();
            foreach (var hobby in game.Get("Hobbies").AllBelow<Hobby2>().Where(static h => FreeTime.Free >= h.Data.TimeBlocks)) hobby.ToggleHobby();
            GameState.SetTimeMultiplier(5);
            // More at once would count as an absence.
            for (var passed = 0; passed < 480; passed += 8)
            {
                game.Clock.Advance(TimeSpan.FromMinutes(8));
                game.Frame(4);
            }
        }) { Before = static _ => GameState.currentState!.Boost2EndTime = Noon.AddHours(2) },
        ["a reset"] = new(Noon, static game => Leave(game, static () => GameState.currentState!.Prestige())),
        ["starting over"] = new(Noon, static game =>
        {
            Settings.SetData(Settings.GetData() with { IntrosDisabled = false });
            Leave(game, static () => GameState.currentState!.ResetAll());
        }) { BeginsAnew = true },
        ["a saved game"] = new(Noon, static game =>
        {
            var save = PlayerPrefs.Import(PlayerPrefs.Export());
            PlayerResources.Diamonds = 7;
            Pay(game, Odango);
            Leave(game, () => KorvaneIntegration.TakeOver(save));
        }),
        ["the way back from a season"] = new(Noon, static game =>
        {
            Enter(game, "pes28");
            OpenEverything(game);
            Leave(game, static () => GameState.currentState!.DisablePES());
        }),
        ["a smaller window and a language in the season that is bought"] = new(Noon, static game =>
        {
            Resize(game, Narrow);
            Speak(game, Japanese);
        }) { Season = SeasonPlace.Bought, Window = Wide },
        ["a larger window, a language and a purchase in a season with a party"] = new(new(2027, 3, 14, 12, 0, 0), static game =>
        {
            Resize(game, Wide);
            Speak(game, French);
            Pay(game, TimeblockSmall, SpeedBoostSmall);
        }) { Season = "pes59" },
        ["a larger window, a language and midnight in a season"] = new(new(2027, 2, 13, 23, 59, 0), static game =>
        {
            Resize(game, Wide);
            Speak(game, German);
            WaitFor(game, new(2027, 2, 14));
        }) { Season = "pes55" },
    };

    static readonly string[] Panels = ["Girls", "Jobs", "Hobbies", "Stats", "Stats/Stats", "Stats/Achievements", "Reset", "Goals", "Leaderboard", "Store Revamp", "Cellphone", "Task System"];

    /// <summary>All children of these are opened.</summary>
    static readonly string[] Shelves =
    [
        "Girls/Girl List/Scroll View/Viewport/Content Panel", "Girls/Popups", "Popups", "Popups/Ticket Booth Popups", "Popups/Event Center/Dialog/Pages",
        "Store Revamp/Content", "Store Revamp/Content/Currency Content", "Store Revamp/Content/Bundles Content", "Store Revamp/Content/Special Content",
    ];

    /// <summary>What plays by itself, and what the game alone decides to show.</summary>
    static readonly string[] Closed =
    [
        "Final Outro", "Girl Introduction", "Modern Intro", "Intro Tutorial", "Credits", "Adwatch", "VEzara Chibi Ad", "Debug Init", "No Connection", "Event Currency", "Sale", "Banner Mask", "PES Special",
    ];

    readonly string saves = Directory.CreateTempSubdirectory("swoonly").FullName;

    public static TheoryData<string> Changes => [.. Table.Keys];

    public void Dispose() => Directory.Delete(saves, recursive: true);

    [Theory, MemberData(nameof(Changes))]
    public void Everything_looks_as_after_a_fresh_start(string afterwards)
    {
        var change = Table[afterwards];
        var clock = new TestClock(new(change.At, TimeSpan.Zero));
        GameHost.CopySaves(player.Saves, saves);
        Dictionary<string, string> shown;
        (int, int) window;
        using (var game = Start(clock, change.Window))
        {
            if (change.Season != null) Enter(game, change.Season);
            change.Before(game);
            OpenEverything(game);
            change.Happens(game);
            game.Frame(60);
            OpenEverything(game);
            shown = Everything(game);
            window = ((int)Screen.Pixels.X, (int)Screen.Pixels.Y);
            GameState.currentState!.SaveNow();
            // Who plays for the first time has nothing in the cloud.
            if (change.BeginsAnew) LocalBackend.Current!.PlayElsewhere(KorvaneClient.KorvaneId, "");
        }
        if (change.BeginsAnew)
            foreach (var save in Directory.GetFiles(saves, "player.*")) File.Delete(save);
        using var fresh = Start(clock, window);
        if (change.Season != null) Enter(fresh, change.Season);
        OpenEverything(fresh);
        var differences = Sight.Differences(Everything(fresh), shown);
        Assert.True(differences.Length == 0, $"after {afterwards}\n{differences}");
    }

    static Dictionary<string, string> Everything(GameHost game) => Sight.AtRest(game, game.Get("Canvas")).Concat(StaticMemory.Now).ToDictionary();

    GameHost Start(TestClock clock, (int, int) window)
    {
        var game = GameHost.Start(saves, clock: clock, size: window);
        Settle(game);
        return game;
    }

    /// <summary>Seasons come when the report of an absence was read, and some buttons with the second look at the calendar.</summary>
    static void Settle(GameHost game)
    {
        for (var looks = 0; looks < 20 && PesEventCenterManager.Current is not { IsInitialized: true }; looks++)
        {
            game.Frame(30);
            if (Popup.IsAnyOpen) game.Press(Key.Escape);
        }
        game.Until(static () => PesManager.Initialized && PesEventCenterManager.Current is { IsInitialized: true } && Store2.DiamondItems != null);
        game.Frame(180);
    }

    internal static void OpenEverything(GameHost game)
    {
        // Nobody's list changes its order while he reads it.
        game.Get("Stats/Achievements").Active = game.Get("Cellphone").Active = false;
        foreach (var panel in Panels) game.Get(panel).Active = true;
        if (PesManager.ActivePES is { IsTimeWarp: true }) game.Get("Time Warp").Active = true;
        game.Frame();
        if (game.Get<Gifting>("Girls/Popups/Gifting") is { Object.Active: false } gifts) gifts.Init(0);
        foreach (var page in Shelves.SelectMany(shelf => game.Get(shelf).Children.ToArray()))
            if (!Closed.Contains(page.Name) || (Universe.PES && page.Name is "Event Currency" or "PES Special")) page.Active = true;
        game.Frame(30);
    }

    static void Resize(GameHost game, params (int Width, int Height)[] windows)
    {
        foreach (var (width, height) in windows)
        {
            game.Resize(width, height);
            game.Frame(30);
        }
    }

    /// <summary>The settings close when their language is taken.</summary>
    static void Speak(GameHost game, params Translations.Language[] languages)
    {
        foreach (var language in languages)
        {
            game.Get("Popups/Settings Popup").Active = true;
            SettingsUI.NextLanguage = language;
            game.Get<SettingsUI>("Popups/Settings Popup").OnOK();
            game.Until(() => Translations.SelectedLanguage == language);
            game.Frame(30);
        }
    }

    /// <summary>The hour strikes while somebody looks on.</summary>
    static Change ItIs(DateTime time) => new(time.AddSeconds(-25), game => WaitFor(game, time));

    static void WaitFor(GameHost game, DateTime time)
    {
        Assert.True(Time.UtcNow < time, "it had happened before everything was open");
        game.Until(() => Time.UtcNow > time.AddSeconds(2), TimeSpan.FromMinutes(1));
    }

    static void Pay(GameHost game, params string[] bundles)
    {
        foreach (var bundle in bundles)
        {
            Payments.Platform!.Pay(Store2.GetKorvaneItemByIdSuffix("." + bundle)!.Id, 499, static _ => { });
            Payments.HandOverOpen();
            game.Frame(20);
        }
    }

    static void Pay(GameHost game, params Store2.PurchaseType[] goods)
    {
        foreach (var one in goods)
        {
            GameState.GetStore()!.OnConfirmDiamond(one, 10, 2);
            game.Frame(20);
        }
    }

    static void Enter(GameHost game, string season)
    {
        if (season == SeasonPlace.Bought && !IsListed())
        {
            Pay(game, "pes27_storebundle");
            GameState.currentState!.StartPurchasedPesEvent();
            game.Until(IsListed);
        }
        Leave(game, () => GameState.currentState!.EnablePES(PesManager.LoadedPES.Single(s => s.Id == season)));
        while (game.Get("Popups/Modern Intro").Active)
        {
            game.Press(Key.Enter);
            game.Frame(25);
        }

        bool IsListed() => PesManager.LoadedPES.Exists(s => s.Id == season);
    }

    /// <summary>To another scene.</summary>
    static void Leave(GameHost game, Action go)
    {
        go();
        game.Until(static () => !GameState.UniverseReady.Value);
        if (PesManager.ActivePES is { PesSystemMode: PesManager.PesSystem.PlayerChoice }) SeasonPlace.PickParty(game);
        game.UntilReady();
        game.ReadIntroduction();
        Settle(game);
    }
}
