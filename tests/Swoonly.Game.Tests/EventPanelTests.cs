namespace Swoonly.Game.Tests;

/// <summary>Limited-time events as a player sees them.</summary>
public sealed class EventPanelTests
{
    [Theory]
    [InlineData("", 540, 960)]
    [InlineData("-wide", 720, 960)]
    [InlineData("-tall", 480, 1066)]
    public void The_panel_fits_every_window(string suffix, int width, int height)
    {
        using var game = GameHost.Start(size: (width, height), taught: true, clock: new TestClock(new DateTimeOffset(2026, 12, 25, 9, 39, 52, TimeSpan.Zero)));
        game.Until(static () => GameState.GetTaskSystem()!.CurrentEvent != null);
        game.Tap("Bottom UI/EventsBTN");
        game.Frame(90);
        game.Screenshot("events" + suffix);
    }
}
