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
        GameState.currentState!.EnablePES(PesManager.LoadedPES[0]);
        game.Until(static () => Universe.PES);
        WaitForGame(game);
        CloseAll(game);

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
        while (game.Get(Story).Active)
        {
            if (game.Get(Story + "/Accept Button").IsShown) game.Tap(Story + "/Accept Button");
            game.Frame(10);
        }
        Assert.True(game.Get("Popups/Affection Milestone").IsShown);
        game.Frame(30);
        game.Screenshot("season-end-prize");
        game.Tap("Popups/Affection Milestone/Accept Button");

        GameState.currentState!.DisablePES();
        WaitForGame(game);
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

    /// <summary>The guide leads from the first tickets to the booth.</summary>
    static void ShowWhatTicketsBuy(GameHost game)
    {
        const string guide = "Popups/Intro Tutorial";
        game.Tap("Popups/Affection Milestone/Accept Button");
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
        game.Screenshot("season-booth");
        game.Get("Popups/Ticket Booth Popups/Ticket Booth Mobile").Active = false;
    }

    /// <summary>Greetings and questions that come with a start.</summary>
    static void CloseAll(GameHost game)
    {
        game.Frame(120);
        // Two of them only hold others.
        foreach (var popup in game.Get("Popups").Children.Where(static p => p.Name is not ("Ticket Booth Popups" or "PES"))) popup.Active = false;
    }

    static void WaitForGame(GameHost game) => game.Until(static () => GameState.UniverseReady.Value && GameState.currentState is { Exists: true }, TimeSpan.FromSeconds(60));
}
