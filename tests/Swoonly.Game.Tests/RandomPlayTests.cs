namespace Swoonly.Game.Tests;

/// <summary>Somebody taps whatever there is, turns the window about, and closes it in the middle of everything. An error in the log fails the test.</summary>
public sealed class RandomPlayTests : IDisposable
{
    const int Steps = 500;

    readonly string saves = Directory.CreateTempSubdirectory("swoonly").FullName;
    readonly TestClock clock = new(new DateTimeOffset(2026, 12, 25, 9, 39, 52, TimeSpan.Zero));

    public void Dispose() => Directory.Delete(saves, recursive: true);

    static (int, long, int, int) Owned => (PlayerResources.Diamonds, Girl.ActiveGirls.Sum(static g => g?.Love ?? 0), Skills.SkillLevel.Sum(), Achievements.AchievementCount);

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Nothing_breaks_and_nothing_is_lost(int seed)
    {
        var dice = new Random(seed);
        var game = GameHost.Start(saves, clock: clock, taught: true);
        try
        {
            PlayerResources.Cash = 1e12;
            PlayerResources.Diamonds = 5000;
            for (var step = 1; step <= Steps; step++)
            {
                // A season has a purse and girls of its own.
                if (step % 125 == 0 && GameState.UniverseReady.Value && !Universe.PES) game = Reopened(game, dice);
                if (dice.Next(60) == 0) game.Skip(TimeSpan.FromMinutes(dice.Next(1, 1000)));
                if (dice.Next(60) == 0) game.Resize(dice.Next(250, 1300), dice.Next(250, 1300));
                if (dice.Next(30) == 0) game.Press(Key.Escape);
                TapSomething(game, dice);
                game.Frame(dice.Next(1, 15));
            }
        }
        finally
        {
            game.Dispose();
        }
    }

    GameHost Reopened(GameHost game, Random dice)
    {
        var owned = Owned;
        game.Close();
        game.Dispose();
        game = GameHost.Open(saves, clock: clock, size: (dice.Next(250, 1300), dice.Next(250, 1300)));
        game.UntilReady();
        Assert.Equal(owned, Owned);
        return game;
    }

    static void TapSomething(GameHost game, Random dice)
    {
        var buttons = Scenes.All.SelectMany(static s => s.Roots).SelectMany(Below).Where(static o => o.Get<Button>() != null && !o.Path.Contains("Debug", StringComparison.Ordinal)).ToList();
        if (buttons.Count == 0) return;
        try
        {
            game.Tap(buttons[dice.Next(buttons.Count)]);
        }
        catch (TestFailure e) when (e.Message.Contains("can't be tapped", StringComparison.Ordinal))
        {
            // Something lies over it; a player would not have seen it either.
        }
    }

    static IEnumerable<SceneObject> Below(SceneObject o) => o.IsShown ? o.Children.SelectMany(Below).Prepend(o) : [];
}
