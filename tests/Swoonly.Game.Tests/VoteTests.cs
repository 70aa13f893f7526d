using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>The vote between two girls, from the button above the girls to the result.</summary>
public sealed class VoteTests : IDisposable
{
    const string HudButton = "Canvas/Girls/HUD Container/PES 0/Vote Between 2";
    const string Popup = "Canvas/Popups/Vote Between Two Girls Popup";

    GameHost game = null!;

    public void Dispose() => game?.Dispose();

    [Fact]
    public void The_first_vote_is_free_and_the_second_costs_diamonds()
    {
        Start(day: 2);
        Assert.Equal("Vote Between Two Girls Popup", game.PlayOn());
        game.Frame(40);
        game.Screenshot("vote/open");
        game.Tap(Popup + "/Dialog/VoteLeft");
        game.Until(() => Label("NormalBodyText/VoteCount") == "You have voted 1/10 times.");

        game.Screenshot("vote/bought");
        PlayerResources.Diamonds = 7;
        game.Tap(Popup + "/Dialog/VoteRight");
        game.Frame(20);
        game.Tap("Canvas/Popups/Confirm Purchase/Dialog/Pay Button");
        game.Until(() => Label("NormalBodyText/VoteCount") == "You have voted 2/10 times.");
        Assert.Equal(2, PlayerResources.Diamonds);

        // A vote that doesn't count costs nothing.
        LocalBackend.Current!.Fault = BackendFault.Maintenance;
        PlayerResources.Diamonds = 7;
        game.Tap(Popup + "/Dialog/VoteRight");
        game.Frame(20);
        game.Tap("Canvas/Popups/Confirm Purchase/Dialog/Pay Button");
        game.Until(() => !game.Get(Popup).Active);
        Assert.Equal(7, PlayerResources.Diamonds);
        LocalBackend.Current.Fault = BackendFault.None;
        game.Press(Key.Escape);

        game.Frame(20);
        game.Tap("Canvas/Bottom UI/GirlsBTN");
        game.Frame(20);
        game.Screenshot("vote/button");
        Assert.False(game.Get(HudButton + "/VoteNowText").Active, "it still calls");
        game.Tap(HudButton);
        game.Frame(20);
        PlayerResources.Diamonds = 0;
        game.Tap(Popup + "/Dialog/VoteRight");
        game.Frame(20);
        game.Tap("Canvas/Popups/Diamonds Popup/Dialog/Accept Button");
        Assert.Equal((true, false), (game.Get("Canvas/Store Revamp").IsShown, Game.Popup.IsAnyOpen));
    }

    [Fact]
    public void The_result_is_shown_when_the_vote_is_over()
    {
        Start(day: 12);
        game.PlayOn();
        game.Until(() => Label("WinText/NameTitle") == "Dakota!");
        game.Advance(TimeSpan.FromSeconds(6));
        game.Screenshot("vote/result");
        Assert.Equal("5,210 votes for Dakota", Label("BottomTextLeft"));
        Assert.False(game.Get(Popup + "/Dialog/VoteLeft").Active);
        Assert.True(game.Get(HudButton + "/ViewResultsText").Active);
    }

    [Fact]
    public void The_hours_and_minutes_of_the_last_day_stay_on_their_tag()
    {
        Start(day: 9);
        Translations.InitLanguage(Translations.Language.Japanese);
        game.Skip(TimeSpan.FromHours(2.5));
        var time = game.Get<Text>(HudButton + "/Countdown/Text");
        game.Until(() => time.Value == "23時間29分");
        Assert.Equal(1, time.LineCount);
        Assert.InRange(time.TextSize.X, 0, time.Object.Width);
    }

    [Fact]
    public void Whoever_looks_on_sees_how_it_ends_and_votes_anew_before_the_next_round()
    {
        Start(day: 10);
        game.Until(() => game.Get(HudButton + "/VoteNowText").IsShown);
        game.Tap(HudButton);
        game.Until(() => Label("NormalBodyText/VoteCount") == "You have voted 0/10 times.");
        PlayerResources.Diamonds = 20;
        game.Tap(Popup + "/Dialog/VoteLeft");
        game.Until(() => Label("NormalBodyText/VoteCount") == "You have voted 1/10 times.");
        game.Tap(Popup + "/Dialog/VoteRight");
        game.Until(() => game.Get("Popups/Confirm Purchase").IsShown);
        game.Skip(TimeSpan.FromHours(2.1));
        game.Until(() => Label("WinText/NameTitle") == "Dakota!");
        Assert.False(game.Get("Popups/Confirm Purchase").Active);
        Assert.False(game.Get(Popup + "/Dialog/VoteLeft").Active);
        game.Press(Key.Escape);

        game.Skip(TimeSpan.FromDays(104));
        game.Until(() => game.Get(HudButton + "/VoteNowText").IsShown);
        game.Tap(HudButton);
        game.Until(() => game.Get(Popup + "/Dialog/VoteLeft").IsShown);
        game.Frame(40);
        game.Screenshot("vote/again");
        Assert.True(game.Get(Popup + "/Dialog/NormalBodyText").Active);
    }

    /// <summary>An answer that failed is not kept.</summary>
    [Fact]
    public void A_poll_that_was_unreachable_can_be_asked_again()
    {
        Start(day: 2, () =>
        {
            var isKnown = false;
            Utilities.CheckCachedServerTime(valid => isKnown = valid);
            game.Until(() => isKnown);
            LocalBackend.Current!.Fault = BackendFault.Maintenance;
        });
        game.Until(() => game.Get(HudButton).IsShown);
        game.Tap(HudButton);
        game.Until(() => game.Get("Canvas").AllBelow<Text>().Any(static t => t.Value == Poll.Unreachable && t.Object.IsShown));
        game.Frame(30);
        game.Screenshot("vote/unreachable");
        Assert.False(game.Get(Popup).Active);
        LocalBackend.Current!.Fault = BackendFault.None;
        game.Press(Key.Escape);
        game.Frame(20);
        game.Tap(HudButton);
        game.Until(() => Label("NormalBodyText/VoteCount") == "You have voted 0/10 times.");
        Assert.Equal("Vote Dakota\nFree", Label("VoteLeft/ButtonTex"));

        // Without the server's clock nobody knows whether it is over.
        game.Press(Key.Escape);
        LocalBackend.Current!.Fault = BackendFault.Maintenance;
        game.Skip(TimeSpan.FromMinutes(16));
        game.Tap(HudButton);
        game.Until(() => game.Get("Canvas").AllBelow<Text>().Any(static t => t.Value == Poll.Unreachable && t.Object.IsShown));
        Assert.False(game.Get(Popup).Active);
    }

    [Fact]
    public void Without_a_vote_there_is_no_button()
    {
        Start(day: 17);
        game.Advance(TimeSpan.FromSeconds(2));
        Assert.False(game.Get(HudButton).IsShown);
        Assert.False(game.Get(Popup).IsShown);
    }

    [Fact]
    public void The_first_three_of_a_ranking_have_their_place()
    {
        using var host = Worlds.Load();
        var poll = new GetPollResponse { Questions = ["lake", "MissDesiree", "nova", "honey"], Responses = [4, 9, 2, 5] };
        Assert.Equal("1st: Miss Desirée\n2nd: Honey\n3rd: Lake\nNova", Voting.RankingOf(poll));
        Assert.Equal("", Voting.RankingOf(new() { Error = new() }));
    }

    /// <summary>Votes are taken for ten days, and the result stands for five more.</summary>
    void Start(int day, Action? before = null)
    {
        game = GameHost.Start(clock: new TestClock(new DateTimeOffset(2026, 12, 28, 10, 0, 0, TimeSpan.Zero).AddDays(day)), taught: true);
        game.Until(static () => KorvaneClient.LoggedIn);
        PlayerPrefs.SetInt("Tutorial", 1);
        game.Frame(30);
        PlayerResources.TotalTime = 20;
        before?.Invoke();
        GameState.currentState!.LaunchPromotion();
    }

    string Label(string part) => game.Get<Text>($"{Popup}/Dialog/{part}").Value;
}
