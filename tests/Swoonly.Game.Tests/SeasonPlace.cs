namespace Swoonly.Game.Tests;

/// <summary>The way into a season, as a player takes it.</summary>
static class SeasonPlace
{
    /// <summary>On the third day of a season, with its page open.</summary>
    public static GameHost OpenPage(string season, string saves = "", TestClock? clock = null)
    {
        var game = GameHost.Start(saves, clock: clock ?? DayOf(season), taught: true);
        PlayerPrefs.SetInt("DO-NOT-BACKUPMNM_SEEN_PP", 1, ignorePes: true);
        game.Until(() => PesManager.LoadedPES.Exists(s => s.Id == season) && PesEventCenterManager.Current is { IsInitialized: true });
        game.Frame(30);
        game.Tap("Girls/HUD Container/Event Center Button");
        game.Frame(5);
        game.Tap("Popups/Event Center/Dialog/Tabs/" + season);
        game.Frame(30);
        return game;
    }

    public static void Enter(GameHost game)
    {
        game.Tap(game.Get("Popups/Event Center/Dialog/Pages").Children.Single(static p => p.Active).Find("Footer/Enter Button")!);
        game.Until(static () => Universe.PES);
        UntilReady(game);
    }

    public static void UntilReady(GameHost game)
    {
        game.Until(static () => GameState.UniverseReady.Value && GameState.currentState is { Exists: true }, TimeSpan.FromSeconds(60));
        game.Frame(60);
    }

    static TestClock DayOf(string season) => new(new DateTimeOffset(season switch
    {
        "pes57" => new(2027, 1, 17, 12, 0, 0),
        "pes55" => new(2027, 2, 14, 12, 0, 0),
        "pes59" => new(2027, 3, 14, 12, 0, 0),
        _ => new DateTime(2026, 12, 20, 12, 0, 0),
    }, TimeSpan.Zero));
}
