using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>A season from its last goal on.</summary>
public sealed class SeasonEndTests
{
    const short FirstTickets = 6;
    const short LastGoal = 16;
    const string Story = "Popups/Modern Intro";

    [Fact]
    public void The_last_goal_brings_a_girl_home_and_a_place_on_the_board()
    {
        using var game = GameHost.Start(clock: GameHost.BeachDays, taught: true);
        PlayerPrefs.SetInt("DO-NOT-BACKUPMNM_SEEN_PP", 1, ignorePes: true);
        game.Until(static () => PesManager.LoadedPES.Count > 0, TimeSpan.FromSeconds(30));
        Assert.False(Girls.IsUnlocked(Balance.GirlName.Nixie));
        EnterSeason(game);
        PlayerPrefs.SetInt("Goals", (1 << LastGoal) - 2 - (1 << FirstTickets));
        var goals = game.Get<Goals>("Goals");
        goals.CheckGoals(false);
        var tickets = PlayerResources.Tickets;
        goals.Claim(Universe.Goals[FirstTickets], showPopup: true);
        // The backend hears of all goals at once, and pays for each of them.
        game.Until(() => PlayerResources.Tickets == tickets + 10 + 25 + 50);
        ShowWhatTicketsBuy(game);
        goals.Claim(Universe.Goals[LastGoal], showPopup: true);
        game.Until(() => goals.HasGoal(LastGoal));
        game.Until(() => game.Get(Story + "/Accept Button").IsShown || game.Get("Popups/Affection Milestone").IsShown);
        game.Frame(60);
        game.Screenshot("season-end");
        HearHerOut(game);
        Assert.True(game.Get("Popups/Affection Milestone").IsShown);
        game.Frame(30);
        game.Screenshot("season-end-prize");
        game.Tap("Popups/Affection Milestone/Accept Button");

        GameState.currentState!.DisablePES();
        game.UntilReady();
        game.Until(static () => Girls.IsUnlocked(Balance.GirlName.Nixie));

        CloseAll(game);
        game.Tap("Bottom UI/LeaderboardBTN");
        game.Until(() => game.Get("Leaderboard/Name Picker").IsShown);
        game.Tap("Leaderboard/Name Picker/Confirm Button");
        game.Until(() => game.Get("Leaderboard/Table/Rows/Rank 1").IsShown);
        game.Frame(30);
        game.Screenshot("leaderboard-own");
        var own = Assert.Single(game.Get("Leaderboard/Table/Rows").AllBelow<LeaderboardEntry>(), static row => row.Bold && row.Highlight);
        Assert.Equal(("1", Leaderboard.Username), (own.RankText!.Value, own.NameText!.Value));
    }

    [Fact]
    public void Who_leaves_before_the_backend_answers_has_his_prize_at_home()
    {
        using var game = GameHost.Start(clock: GameHost.BeachDays, taught: true);
        game.Until(static () => PesManager.LoadedPES.Count > 0, TimeSpan.FromSeconds(30));
        var tickets = PlayerResources.Tickets;
        EnterSeason(game);
        PlayerPrefs.SetInt("Goals", (1 << FirstTickets) - 2);
        LocalBackend.Current!.Delay = TimeSpan.FromSeconds(9);
        game.Get<Goals>("Goals").Claim(Universe.Goals[FirstTickets], showPopup: true);
        GameState.currentState!.DisablePES();
        game.UntilReady();
        game.Until(() => PlayerResources.Tickets == tickets + 10, TimeSpan.FromSeconds(40));
        // Its mark belongs to the season.
        Assert.Equal(0, PlayerPrefs.GetInt("Goals"));
    }

    /// <summary>He plays on until then, has left the season or begun everything anew before, or has closed the program in it.</summary>
    [Theory]
    [InlineData("plays")]
    [InlineData("left")]
    [InlineData("began anew")]
    [InlineData("closed")]
    public void What_was_reached_comes_home_when_the_time_is_up(string player)
    {
        var (saves, clock) = (Directory.CreateTempSubdirectory("swoonly").FullName, GameHost.BeachDays);
        var game = GameHost.Start(saves, clock: clock, taught: true);
        game.Until(static () => PesManager.LoadedPES.Count > 0, TimeSpan.FromSeconds(30));
        var tickets = PlayerResources.Tickets;
        EnterSeason(game);
        PlayerPrefs.SetInt("Goals", (1 << FirstTickets) - 2);
        Girl.FindGirl((short)1)!.Love = 5;
        game.Frame(30);
        if (player is "left" or "began anew")
        {
            GameState.currentState!.StoreState(force: true);
            if (player == "left") GameState.currentState.DisablePES();
            else GameState.currentState.ResetAll();
            game.UntilReady();
        }
        if (player == "closed")
        {
            game.Close();
            game.Dispose();
            clock.Advance(TimeSpan.FromDays(16));
            game = GameHost.Start(saves, clock: clock);
        }
        else
        {
            // A login lasts a day, and a computer that sleeps gets no answers.
            foreach (var usual in new[] { "*HTTP 401*", "*no answer*" }) game.Expect(usual);
            game.Skip(TimeSpan.FromDays(16));
        }
        game.Until(static () => !Universe.PES, TimeSpan.FromMinutes(2));
        game.UntilReady();
        game.Until(() => PlayerResources.Tickets == tickets + 10, TimeSpan.FromMinutes(2));
        // A new game begins with its guide; he reads of it when she is through.
        if (player != "began anew")
        {
            Assert.Equal(["Beach Bash is over, and this has followed you home:", "10 Tickets!"], ReadPrizes(game)!);
            game.Screenshot("season-late-prizes-" + player);
            game.Press(Key.Escape);
            game.Frame(30);
            game.Close();
            game.Dispose();
            game = GameHost.Start(saves, clock: clock);
            Assert.Null(ReadPrizes(game));
        }
        game.Dispose();
        Directory.Delete(saves, recursive: true);
    }

    [Fact]
    public void Who_wakes_after_the_end_reads_what_he_earned_before_he_is_sent_home()
    {
        const string Thanks = "Canvas/Popups/Offline Progress/VerticalLayoutContainer/Dialog/Buttons/Close Button";
        var clock = GameHost.BeachDays;
        using var game = GameHost.Start(clock: clock, taught: true);
        game.Until(static () => PesManager.LoadedPES.Count > 0, TimeSpan.FromSeconds(30));
        EnterSeason(game);
        PlayerResources.TotalIncome = 1000;
        game.Frame(30);
        foreach (var usual in new[] { "*HTTP 401*", "*no answer*" }) game.Expect(usual);
        clock.Advance(TimeSpan.FromDays(16));
        game.Until(IsReporting);
        game.Frame(400);
        Assert.True(Universe.PES && IsReporting());
        game.Tap(Thanks);
        game.Until(static () => !Universe.PES, TimeSpan.FromMinutes(2));

        static bool IsReporting() => Scenes.Find(Thanks) is { IsShown: true };
    }

    /// <summary>He may have had a question of the store before him, and shells to claim that stay there.</summary>
    [Fact]
    public void Who_is_sent_home_reads_why()
    {
        var clock = GameHost.BeachDays;
        using var game = GameHost.Start(clock: clock, taught: true);
        game.Until(static () => PesManager.LoadedPES.Count > 0, TimeSpan.FromSeconds(30));
        EnterSeason(game);
        PlayerResources.Cash = 1000;
        foreach (var usual in new[] { "*HTTP 401*", "*no answer*" }) game.Expect(usual);
        Popup.Show("Confirm Payment");
        game.Skip(TimeSpan.FromDays(14));
        game.Until(static () => !Universe.PES, TimeSpan.FromMinutes(2));
        game.UntilReady();
        game.Until(() =>
        {
            if (Popup.IsAnyOpen) game.Press(Key.Escape);
            return Scenes.First<Notifications>()!.NotificationTexts.Any(static t => t.Value == "Beach Bash is over");
        }, TimeSpan.FromMinutes(1));
    }

    [Fact]
    public void Who_begins_a_season_anew_takes_along_what_is_left_of_the_last_round()
    {
        using var game = SeasonPlace.OpenPage(SeasonPlace.Bought);
        SeasonPlace.Buy(game);
        game.Press(Key.Escape);
        var tickets = PlayerResources.Tickets;
        LateSeason.Change(GameState.BoughtSeason, static late => (late.Sheets, late.Reached) = (GameState.BoughtSeasonBundle, 1 << FirstTickets));
        GameState.currentState!.StartPurchasedPesEvent();
        game.Until(static () => PesManager.LoadedPES.Exists(static s => s.Id == SeasonPlace.Bought));
        game.Until(() => PlayerResources.Tickets == tickets + 10);
        Assert.Equal(0, PlayerPrefs.GetInt("pes27Goals", ignorePes: true));
        Assert.Equal(["Ginger & Wasabi is over, and this has followed you home:", "10 Tickets!"], ReadPrizes(game)!);
    }

    /// <summary>Who comes home reads several things, one after the other.</summary>
    static string[]? ReadPrizes(GameHost game)
    {
        const string prizes = "Popups/PES Rewards Popup/Parent/Dialog/";
        for (var looks = 0; looks < 30; looks++)
        {
            game.Frame(30);
            if (game.Get(prizes + "Rewards").IsShown)
            {
                game.Frame(60);
                return [game.Get<Text>(prizes + "Text").Value, .. game.Get(prizes + "Rewards").Children.Select(static p => p.Find<Text>("Text")!.Value)];
            }
            if (Popup.IsAnyOpen) game.Press(Key.Escape);
        }
        return null;
    }

    [Fact]
    public void Whom_the_last_goal_brings_comes_home_though_nobody_has_claimed_her()
    {
        using var game = GameHost.Start(clock: GameHost.BeachDays, taught: true);
        game.Until(static () => PesManager.LoadedPES.Count > 0, TimeSpan.FromSeconds(30));
        EnterSeason(game);
        PlayerPrefs.SetInt("Goals", (1 << LastGoal) - 2);
        Girl.FindGirl(Universe.Goals[LastGoal].Target)!.Love = 9;
        game.Frame(30);
        foreach (var usual in new[] { "*HTTP 401*", "*no answer*" }) game.Expect(usual);
        game.Skip(TimeSpan.FromDays(16));
        game.Until(static () => !Universe.PES, TimeSpan.FromMinutes(2));
        game.UntilReady();
        game.Until(static () => Girls.IsUnlocked(Balance.GirlName.Nixie), TimeSpan.FromMinutes(2));
        Assert.Contains("Event Girl: Nixie!", ReadPrizes(game)!);
    }

    static void EnterSeason(GameHost game)
    {
        SeasonPlace.Jump(game);
        CloseAll(game);
    }

    static void HearHerOut(GameHost game)
    {
        while (game.Get(Story).Active)
        {
            game.Get("Popups/Notifications Popup").Active = false;
            if (game.Get(Story + "/Accept Button").IsShown) game.Tap(Story + "/Accept Button");
            game.Frame(10);
        }
    }

    /// <summary>The guide leads from the first tickets to the booth.</summary>
    static void ShowWhatTicketsBuy(GameHost game)
    {
        const string guide = "Popups/Intro Tutorial";
        // However the congratulations were closed.
        game.Until(() => game.Get("Popups/Affection Milestone").IsShown);
        game.Press(Key.Escape);
        game.Until(() => game.Get(guide).IsShown);
        game.Frame(60);
        game.Screenshot("season-tickets");
        while (game.Get(guide).IsShown)
        {
            game.Get<IntroScreen>(guide).Button!.Press();
            game.Frame(30);
        }
        game.Until(() => game.Get("Popups/Ticket Booth Popups/Ticket Booth Mobile").IsShown);
        game.Frame(40);
        game.Screenshot("season-end-booth");
        game.Get("Popups/Ticket Booth Popups/Ticket Booth Mobile").Active = false;
    }

    /// <summary>Greetings and questions that come with a start.</summary>
    static void CloseAll(GameHost game)
    {
        game.Frame(120);
        game.ClosePopups();
    }
}
