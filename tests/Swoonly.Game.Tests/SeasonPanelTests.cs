namespace Swoonly.Game.Tests;

/// <summary>What one does in a season, with the main game's cast in a season's clothes.</summary>
public sealed class SeasonPanelTests
{
    const string Claim = "Goals/Claim";

    static readonly string[] Things = ["goals_", "gift_", "jobs_", "hobby_", "stats_", "tutorial_"];

    static readonly string[] Track =
    [
        "1``Money`10`Money`500`500 Shells`", "2``Money`10`TimeBlocks`2`2 Time Blocks`", "3``Money`10`Diamond`5`5 Diamonds`",
        "4``Money`1000000`Ticket`50`50 Tickets`", "5``Money`2000000`Girl`Riraz`Riraz comes\\nhome with you!`",
    ];

    static GameHost Open(string name = "Beach Party", (int, int)? size = null, int claimed = 0)
    {
        var game = GameHost.Start(taught: true, size: size);
        PesManager.ActivePES = new PesManager(new PESData { Id = 9 }, new PesData { name = name });
        Universe.PES = true;
        PlayerPrefs.SetInt("Goals", claimed);
        foreach (var row in Track)
        {
            var goal = new GoalModel(row.Replace("\\n", "\n").Split('`'), Universe.MainUniverse, "pes9");
            Universe.Goals.Add(goal.Id, goal);
        }
        foreach (var (button, shown) in new[] { ("SkillsBTN", false), ("ResetBTN", false), ("LeaderboardBTN", false), ("GoalsBTN", true), ("ReturnBTN", true), ("TimeWarpBTN", name.Contains("Warp")) })
            game.Get("Bottom UI/" + button).Active = shown;
        return game;
    }

    [Fact]
    public void Goals_are_claimed_one_after_the_other()
    {
        using var game = Open();
        PlayerResources.Cash = 100;
        var goals = game.Get<Goals>("Goals");
        goals.CheckGoals(false);
        Assert.True(game.Get("Bottom UI/GoalsBTN/Notification").Active);
        game.Tap("Bottom UI/GoalsBTN");
        game.Frame(30);
        game.Screenshot("goals");
        Assert.Equal(("Reward Progress: 0/5", 1), (game.Get<Text>("Goals/Text").Value, goals.GetNextGoal()));
        game.Tap(Claim + "/Claim Button");
        Assert.Equal(2, PlayerPrefs.GetInt("Goals"));
        Assert.InRange(PlayerResources.Cash, 600, 601);
        game.Frame(30);
        game.Screenshot("goals-claimed");
        game.Tap("Popups/Affection Milestone/Accept Button");
        game.Frame(2);
        game.Tap(Claim + "/Claim Button");
        Assert.Equal(2, FreeTime.PurchasedTime);
        // Nobody claims the same goal again.
        goals.Claim(Universe.Goals[2], showPopup: false);
        Assert.Equal(2, FreeTime.PurchasedTime);
        Assert.Equal((6, 3), (PlayerPrefs.GetInt("Goals"), goals.GetNextGoal()));
    }

    /// <summary>In the season's colours it seemed to be about the season.</summary>
    [Fact]
    public void Who_wants_to_start_over_goes_home_first()
    {
        using var game = Open();
        const string settings = "Popups/Settings Popup";
        game.Get(settings).Active = true;
        Assert.False(game.Get(settings + "/Dialog/Start Over Button").IsShown);
        game.Get(settings).Active = false;
        Universe.PES = false;
        game.Get(settings).Active = true;
        Assert.True(game.Get(settings + "/Dialog/Start Over Button").IsShown);
    }

    [Fact]
    public void A_season_without_goals_has_nothing_to_claim()
    {
        using var game = Open();
        Universe.Goals.Clear();
        var goals = game.Get<Goals>("Goals");
        goals.CheckGoals(claim: true);
        Assert.Equal((-1, 0), (goals.GetNextGoal(), PlayerPrefs.GetInt("Goals")));
    }

    [Fact]
    public void A_goal_that_the_backend_must_grant_waits_for_it()
    {
        using var game = Open(size: (720, 960), claimed: 0b1110);
        PlayerResources.Cash = 1_500_000;
        game.Tap("Bottom UI/GoalsBTN");
        game.Frame(30);
        // No season with this id is known there.
        game.Expect("*Failed to save item to Korvane. Error: *");
        game.Tap(Claim + "/Claim Button");
        game.Frame(30);
        Assert.Equal((0b1110, 4), (PlayerPrefs.GetInt("Goals"), game.Get<Goals>("Goals").GetNextGoal()));
        Assert.True(game.Get<Button>(Claim + "/Claim Button").Interactable);
        game.Screenshot("goals-wide");
    }

    [Fact]
    public void A_track_that_is_done_says_so()
    {
        using var game = Open(claimed: 0b111110);
        game.Tap("Bottom UI/GoalsBTN");
        game.Frame(30);
        Assert.Equal(("100% Complete!", 6), (game.Get<Text>("Goals/Text").Value, game.Get<Goals>("Goals").GetNextGoal()));
        Assert.Equal(0.051f + 4 * 0.734f / 15, game.Get<Image>("Goals/Progress/Fill").Fill, 4);
        game.Screenshot("goals-done");
    }

    [Fact]
    public void Crystals_open_the_next_era()
    {
        using var game = GameHost.Start(taught: true);
        PlayerPrefs.SetInt("DO-NOT-BACKUPMNM_SEEN_PP", 1, ignorePes: true);
        // The people of the beach, sent through the ages.
        var season = new PesManager(new PESData { Id = 9, AssetBundle = "pes/beachbash" }, new PesData { name = "Time Warp Event", dataAssetBundleName = "pes/beachbash_data" });
        SeasonPlace.Jump(game, season);
        GameState.currentState!.SetTimeCrystals(9);
        PlayerResources.Cash = 5000;
        Skills.SkillLevel[3] = 12;
        game.Frame(120);
        game.ClosePopups();
        game.Tap("Bottom UI/TimeWarpBTN");
        game.Frame(30);
        game.Screenshot("time-warp");
        Assert.Equal("7 / 7", game.Get<Text>("Time Warp/Eras/Era Rows/Stone Age/Progress/Amount").Value);
        // For the money.
        const string prize = "Bottom UI/GoalsBTN/Notification";
        Assert.True(game.Get(prize).Active);
        var last = Universe.Goals[16];
        Girl.FindGirl(last.Target)!.SetLove(9);
        game.Tap("Time Warp/Eras/Era Rows/Stone Age/Button");
        game.Frame(5);
        game.UntilReady();
        Assert.Equal((1, 2, 2), (GameState.Timeline.Value, GameState.currentState!.TimeCrystals, TimeWarp.GetMultiplier()));
        Assert.Equal((0, 0), ((int)PlayerResources.Cash, Skills.SkillLevel[3]));
        Assert.Equal([true, true, false], Enumerable.Range(1, 3).Select(static id => Girl.FindGirl((short)id)!.Hearts > 0));
        game.Frame(120);
        Assert.True(game.Get(prize).Active, "a prize that nobody had fetched was lost in time");
        PlayerPrefs.SetInt("Goals", 0b1111_1111_1111_1100);
        game.Get<Goals>("Goals").Claim(Universe.Goals[1], showPopup: false);
        game.ClosePopups();
        game.Tap("Bottom UI/GoalsBTN");
        game.Frame(30);
        Assert.Equal(0, Girl.FindGirl(last.Target)!.Love);
        Assert.True(game.Get<Button>(Claim + "/Claim Button").Interactable, "whom he had won before her turn must be won again");
    }

    [Fact]
    public void The_last_era_completes_the_warp_and_costs_nothing()
    {
        using var game = Open("Time Warp Event");
        GameState.Timeline.Value = 3;
        GameState.currentState!.SetTimeCrystals(25);
        Assert.Equal(10, TimeWarp.GetMultiplier());
        game.Tap("Bottom UI/TimeWarpBTN");
        game.Frame(30);
        game.Tap("Time Warp/Eras/Era Rows/The 90's/Button");
        Assert.Equal((1, 25), (PlayerPrefs.GetInt("GameStateTimelineComplete"), GameState.currentState.TimeCrystals));
        Assert.All(game.Get("Time Warp/Eras/Era Rows").Children, static row => Assert.True(row.Find("Complete")!.Active));
    }

    [Fact]
    public void A_time_skip_of_the_last_pack_is_used_once()
    {
        using var game = Open();
        var pack = game.Get<StrongFinish>("Store Revamp/Content/Special Content/PES Special/Content/Strong Finish");
        PlayerPrefs.SetInt("StrongFinish", 15);
        pack.UpdateState();
        Assert.False(pack.Object.Find("Time Skip Inventory")!.Active);
        KorvaneInventory.AwardItem(KorvaneInventory.KorvaneItem.PESFinishPack);
        pack.UpdateState();
        var skip = pack.Object.Find<Button>("Time Skip Inventory/Layout/Skip 3/Button")!;
        Assert.True(skip.Interactable);
        pack.UseSkip(2);
        pack.UseSkip(2);
        game.Get("Popups/Offline Progress").Active = false;
        game.Get<PanelScript>("Canvas").ClickPESBundles();
        pack.Object.Active = true;
        game.Frame(30);
        game.Screenshot("strong-finish");
        Assert.Equal((11, "Used", false), (PlayerPrefs.GetInt("StrongFinish"), skip.Object.Find<Text>("Price")!.Value, skip.Interactable));
        Assert.Equal(("", "+$0"), (skip.Object.Parent!.Find<Text>("Gain")!.Value, pack.Object.Find<Text>("Time Skip Inventory/Layout/Skip 4/Gain")!.Value));
        Assert.Throws<ArgumentOutOfRangeException>(() => pack.UseSkip(4));
    }

    [Fact]
    public void The_prizes_of_a_season_are_seen_from_outside()
    {
        using var game = GameHost.Start(taught: true);
        var season = new PesManager(new PESData { Id = 9, AssetBundle = "pes/beachbash" }, new PesData { previewText = new() { ["pes_name"] = "Beach Bash" } });
        // The first tickets were claimed there.
        PlayerPrefs.SetInt("pes9Goals", 1 << 6, ignorePes: true);
        var popup = game.Get("Popups/PES Rewards Popup");
        popup.Get<PesRewards>()!.Init(season);
        game.Until(() => popup.Find("Parent/Dialog/Rewards")!.IsShown);
        game.Frame(120);
        game.Screenshot("season-rewards");
        var entries = popup.Find("Parent/Dialog/Rewards")!.Children;
        Assert.Equal(("Beach Bash Rewards", "10 Tickets!"), (popup.Find<Text>("Parent/Dialog/Title")!.Value, entries[0].Find<Text>("Text")!.Value));
        Assert.Equal([true, false, false, false, false], entries.Select(static e => e.Find("Check")!.Active));
    }

    /// <summary>What a season's table lacks shows in English, like what people say everywhere.</summary>
    [Theory, MemberData(nameof(SeasonPlace.Bundles), MemberType = typeof(SeasonPlace))]
    public void Everything_in_a_season_has_a_name_in_every_language(string season)
    {
        using var host = Worlds.Load();
        host.Finish(PesManager.LoadPes([new() { Id = 9, AssetBundle = season }]));
        var (loaded, names) = (PesManager.LoadedPES[0], new List<string>());
        GameState.AssetManager!.GetBundle(season, downloadWithoutPrompt: true, sheets => names.AddRange(SeasonTexts.Of(sheets!, loaded.IsTimeWarp).Keys.Where(static k => Things.Any(k.StartsWith))));
        host.Until(() => names.Count > 0);
        // Who stands at which place is chosen by the player, so a table can't know whose profile it translates.
        if (loaded.PesSystemMode == PesManager.PesSystem.PlayerChoice) names.RemoveAll(static k => k.StartsWith("stats_", StringComparison.Ordinal));
        foreach (var code in new[] { "de", "fr", "ja" })
        {
            var table = File.ReadLines(Path.Combine(Checkout.Content, "languages", loaded.GetLocalizationBundles()![code], code + ".txt")).Select(static line => line.Split(' ')[0]);
            Assert.Equal($"{code}: ", $"{code}: {string.Join(", ", names.Except(table))}");
        }
    }
}
