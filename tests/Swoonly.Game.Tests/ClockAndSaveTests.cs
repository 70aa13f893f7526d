namespace Swoonly.Game.Tests;

/// <summary>What a wrong clock, a damaged number or a missing server may do to a game: nothing that lasts.</summary>
public sealed class ClockAndSaveTests
{
    [Fact]
    public void A_clock_put_right_by_decades_costs_no_time_and_counts_as_a_week()
    {
        using var game = GameHost.Start(withBackend: false, taught: true);
        var before = PlayerResources.TotalTime;
        game.Skip(TimeSpan.FromDays(40 * 365));
        game.Frame();
        Assert.Equal(7 * 1440, PlayerResources.TotalTime - before);
    }

    /// <summary>Both ways: forward, and back again while the game runs.</summary>
    [Fact]
    public void What_began_by_a_wrong_clock_ends_when_it_is_put_right()
    {
        var clock = GameHost.BeachDays;
        using var game = GameHost.Start(clock: clock, taught: true);
        game.Until(static () => GameState.GetTaskSystem()!.CurrentEvent != null);
        var now = GameState.GetTaskSystem()!.CurrentEvent!.EventID;
        clock.Shift = TimeSpan.FromDays(30);
        game.Until(() => GameState.GetTaskSystem()!.CurrentEvent!.EventID != now);
        clock.Shift = default;
        game.Until(() => GameState.GetTaskSystem()!.CurrentEvent!.EventID == now);
    }

    [Fact]
    public void Somebody_who_never_stops_clicking_is_saved_once_a_minute()
    {
        using var game = GameHost.Start(withBackend: false, taught: true);
        game.Advance(TimeSpan.FromSeconds(15));
        var saved = PlayerPrefs.GetString("GameStateDateUTC");
        for (var second = 0; second < 62; second++)
        {
            if (second == 50) Assert.Equal(saved, PlayerPrefs.GetString("GameStateDateUTC"));
            GameState.currentState!.QueueSave();
            game.Advance(TimeSpan.FromSeconds(1));
        }
        Assert.NotEqual(saved, PlayerPrefs.GetString("GameStateDateUTC"));
    }

    [Fact]
    public void What_is_saved_at_once_waits_for_nobody_else()
    {
        using var game = GameHost.Start(withBackend: false, taught: true);
        game.Advance(TimeSpan.FromSeconds(15));
        var isSaved = false;
        PlayerPrefs.SaveCallbacks.Add(() => isSaved = true);
        GameState.currentState!.QueueQuickSave();
        GameState.currentState.QueueSave();
        game.Frame(2);
        Assert.True(isSaved);
    }

    sealed class Broken : IUpdateable
    {
        public GameState.UpdateType PerformUpdate(float dt) => throw new InvalidOperationException("broken on purpose");
        public void SaveCurrentTime() { }
    }

    [Fact]
    public void Somebody_for_whom_time_does_not_pass_stops_nobody_else_and_no_save()
    {
        using var game = GameHost.Start(withBackend: false, taught: true);
        game.Expect("*broken on purpose*");
        GameState.FrameUpdates.Insert(0, new Broken());
        game.Get("Jobs").AllBelow<Job2>().First().OnJobClicked();
        var saved = PlayerPrefs.GetString("GameStateDateUTC");
        game.Advance(TimeSpan.FromSeconds(15));
        Assert.True(PlayerResources.Cash > 0);
        Assert.NotEqual(saved, PlayerPrefs.GetString("GameStateDateUTC"));
    }

    [Fact]
    public void A_season_without_the_servers_time_says_so()
    {
        using var game = GameHost.Start(withBackend: false, taught: true);
        Universe.PES = true;
        game.Frame(2);
        Assert.True(game.Get("Canvas/Popups/PES Offline").IsShown);
        Assert.False(GameState.Initialized);
        game.Frame(20);
        game.Screenshot("account/season-offline");

        game.Tap("Canvas/Popups/PES Offline/Dialog/Leave Button");
        game.Until(static () => GameState.UniverseReady.Value);
        Assert.False(Universe.PES);
        game.Advance(TimeSpan.FromSeconds(1));
        Assert.False(game.Get("Canvas/Popups/PES Offline").IsShown);
    }

    [Fact]
    public void A_season_that_never_ticked_keeps_its_date()
    {
        using var host = new TestHost(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly] });
        Run.Start();
        var state = SceneObject.New("Canvas").Add<GameState>();
        GameState.UniverseReady.Value = Universe.PES = true;
        PlayerPrefs.SetString("GameStateDate", "638400000000000000");
        state.StoreState(force: true);
        Assert.Equal("638400000000000000", PlayerPrefs.GetString("GameStateDate"));
    }

    [Fact]
    public void One_damaged_number_leaves_the_other_alone()
    {
        using var host = new TestHost(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly] });
        Run.Start();
        var state = SceneObject.New("Canvas").Add<GameState>();
        GameState.Initialized = true;
        PlayerPrefs.SetString("GameStateMoney", "12x");
        PlayerPrefs.SetString("GameStateTotalIncome", "500");
        host.Expect("SendAnalyticException Exception GameStateMoney*");
        state.LoadState();
        Assert.Equal((0, 500), (PlayerResources.Cash, PlayerResources.TotalIncome));
    }
}
