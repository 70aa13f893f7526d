namespace Swoonly.Game.Tests;

/// <summary>Limited-time events as a player sees them.</summary>
public sealed class EventPanelTests
{
    [Theory]
    [InlineData("", 540, 960, Translations.Language.English)]
    [InlineData("-wide", 720, 960, Translations.Language.English)]
    [InlineData("-tall", 480, 1066, Translations.Language.English)]
    [InlineData("-german", 540, 960, Translations.Language.German)]
    [InlineData("-japanese", 540, 960, Translations.Language.Japanese)]
    public void The_panel_fits_every_window(string suffix, int width, int height, Translations.Language language)
    {
        using var game = GameHost.Start(size: (width, height), taught: true, clock: new TestClock(new DateTimeOffset(2026, 12, 25, 9, 39, 52, TimeSpan.Zero)));
        game.Until(static () => GameState.GetTaskSystem()!.CurrentEvent != null);
        if (language != Translations.Language.English) Translations.InitLanguage(language);
        game.Until(() => Translations.SelectedLanguage == language);
        // Every state that a row can have.
        var events = GameState.GetTaskSystem()!;
        events.EventTasks[3].DateStart = Utilities.ServerTimeWithOffset.AddHours(-1).Ticks;
        events.EventTasks[4].Complete = true;
        AdManager.AdAvailable.Value = true;
        game.Tap("Bottom UI/EventsBTN");
        game.Frame(90);
        game.Screenshot("events" + suffix);
    }
}
