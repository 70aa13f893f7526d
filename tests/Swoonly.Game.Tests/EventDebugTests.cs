using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>Testers don't wait for tomorrow.</summary>
public sealed class EventDebugTests
{
    const string Panel = "Canvas/Popups/Debug";
    const string Lte = $"{Panel}/Debug Panels/LTE Panel/Scroll View/Viewport/Content";

    /// <summary>On the first day of Rosa's visit.</summary>
    [Theory]
    [InlineData("Lte All Tokens", 0)]
    [InlineData("Lte Some Tokens", 14)]
    [InlineData("Lte Missed Last Event", 14)]
    public void The_self_test_plays_a_whole_event(string button, int cost)
    {
        using var game = Start(24);
        PlayerResources.Diamonds = 100;
        game.Get<Button>($"{Lte}/{button} Button").Press();
        SceneObject? report = null;
        game.Until(() => (report = GameState.currentState!.Object.Find("Popups/Debug")!.Children.FirstOrDefault(static c => c.Name.StartsWith("LTE ", StringComparison.Ordinal))) != null, TimeSpan.FromSeconds(60));
        Assert.True(report!.Name.EndsWith("Success! Popup", StringComparison.Ordinal), report.Find<Text>("Dialog/Text")!.Value);
        Assert.Equal(100 - cost, PlayerResources.Diamonds);
        Assert.True(Girls.IsUnlocked(Balance.GirlName.Rosa));
    }

    static GameHost Start(int day)
    {
        var game = GameHost.Open(clock: new TestClock(new DateTimeOffset(2026, 12, day, 12, 0, 0, TimeSpan.Zero)), before: static () =>
        {
            LocalBackend.Current!.IsTestDevice = true;
            GameHost.SkipFirstLessons();
        });
        game.AcceptTerms();
        game.UntilReady();
        game.Until(static () => GameState.currentState!.Object.Find("Popups/Debug") != null && GameState.GetTaskSystem()!.CurrentEvent != null);
        game.Frame(10);
        return game;
    }

    [Fact]
    public void A_tester_travels_through_the_calendar_and_claims_what_he_likes()
    {
        using var game = Start(23);
        Assert.Equal(5, GameState.GetTaskSystem()!.CurrentEvent!.EventID);
        game.Tap("Bottom UI/EventsBTN");
        game.Frame(70);
        game.Tap($"{Panel}/Widget/Right Button");
        game.Until(static () => GameState.GetTaskSystem()!.CurrentEvent!.EventID == 6);
        Assert.Equal("12/24/2026", game.Get<Text>($"{Panel}/Widget/Feedback Text").Value);
        game.Screenshot("debug-events-widget");

        game.Tap($"{Panel}/Debug Button");
        game.Tap($"{Panel}/Debug Panels/Debug Panel/Scroll View/Viewport/Content/LTE Button");
        game.Frame(20);
        game.Screenshot("debug-events");
        game.Tap($"{Lte}/LTE Layout/Prev. Button");
        game.Tap($"{Lte}/LTE Layout/Prev. Button");
        Assert.Equal((-1, -1), (Utilities.DateOffset, PlayerPrefs.GetInt("GameStateDateOffset")));
        Assert.Equal("12/22/2026", game.Get<Text>($"{Lte}/LTE Date Title/Title").Value);
        game.Tap($"{Lte}/LTE Layout/Reset Button");
        Assert.Equal(0, Utilities.DateOffset);

        Enter("Check LTE", "40000");
        game.Frame(10);
        Assert.NotNull(GameState.currentState!.Object.Find("Popups/Debug/Error Popup"));
        Enter("Claim LTE", "6");
        Assert.True(Girls.IsUnlocked(Balance.GirlName.Rosa));
        Assert.False(game.Get($"{Panel}/Debug Panels").IsShown);

        void Enter(string field, string text)
        {
            game.Get($"{Lte}/{field} Input Field").GetBelow<InputField>()!.Text = text;
            game.Tap($"{Lte}/{field} Input Field/Button");
        }
    }
}
