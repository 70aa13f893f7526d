namespace Swoonly.Game.Tests;

/// <summary>Who speaks to the player without having been asked, and when.</summary>
public sealed class VisitTests : IDisposable
{
    const string Report = "Popups/Offline Progress";
    const string Vote = "Vote Between Two Girls Popup";

    readonly string saves = Directory.CreateTempSubdirectory("swoonly").FullName;

    public void Dispose() => Directory.Delete(saves, recursive: true);

    /// <summary>A vote is on, and has its result from the 7th to the 12th; sales begin on the 1st and the 15th, and with the latter a season.</summary>
    [Theory]
    [InlineData(2, Vote, "newcomer2023-sale", "RemoveAdsOffer")]
    [InlineData(9, Vote, "RemoveAdsOffer", "Special Ticket Offer")]
    [InlineData(13, "RemoveAdsOffer", "Special Ticket Offer", "Vedova Date Popup")]
    [InlineData(16, "Event Center", "newcomer2023-sale", "RemoveAdsOffer")]
    public void Whoever_comes_back_after_a_week_reads_the_report_and_then_one_thing_a_visit(int day, params string[] visits)
    {
        var clock = new TestClock(new(2027, 1, day, 18, 0, 0, TimeSpan.Zero));
        clock.Shift = TimeSpan.FromDays(-7);
        using (var game = GameHost.Start(saves, clock: clock, taught: true))
        {
            EventDataResolver.ClearState();
            PlayerResources.TotalTime = 3000;
            HearFromVedova();
            GameState.currentState!.SaveNow();
        }
        clock.Shift = TimeSpan.Zero;
        foreach (var (i, expected) in visits.Index())
        {
            using var game = GameHost.Start(saves, clock: clock);
            game.Frame(20);
            Assert.Equal(i == 0, game.Get(Report).IsShown);
            if (i == 0) game.Tap(Report + "/VerticalLayoutContainer/Dialog/Buttons/Close Button");
            Assert.Null(game.PlayOn(minutes: 0.6));
            Assert.Equal(expected, game.PlayOn());
            game.Frame(20);
            game.Press(Key.Escape);
            Assert.Null(game.PlayOn(minutes: 10));
            game.Close();
        }
    }

    /// <summary>The vote is heard of first, and the sale on the next visit.</summary>
    [Theory]
    [InlineData("JobsBTN", "newcomer2023-sale")]
    [InlineData("StoreBTN", null)]
    public void Nobody_is_invited_to_a_sale_that_he_has_found(string visited, string? expected)
    {
        using var game = GameHost.Start(clock: new(new(2027, 1, 2, 18, 0, 0, TimeSpan.Zero)), taught: true);
        EventDataResolver.ClearState();
        PlayerResources.TotalTime = 3000;
        GameState.ResetShownPromo();
        GameState.currentState!.LaunchPromotion();
        game.Tap("Bottom UI/" + visited);
        Assert.Equal(Vote, game.PlayOn());
        game.Frame(20);
        game.Press(Key.Escape);
        game.Skip(TimeSpan.FromMinutes(15));
        Assert.Equal(expected, game.PlayOn());
    }

    /// <summary>The minute that he has played at home doesn't count there.</summary>
    [Fact]
    public void A_season_greets_nobody_with_a_question()
    {
        using var game = GameHost.Start(clock: GameHost.BeachDays, taught: true);
        for (var second = 0; second < 70; second++)
        {
            game.Tap(second % 2 == 0 ? "Bottom UI/JobsBTN" : "Bottom UI/HobbyBTN");
            game.Advance(TimeSpan.FromSeconds(1));
        }
        SeasonPlace.Jump(game);
        foreach (var (speaker, button) in new[] { ("Popups/Modern Intro", "Accept Button"), ("Popups/Intro Tutorial", "Speech Box/Next Button") })
        {
            game.Until(() => game.Get(speaker).IsShown);
            for (; game.Get(speaker).IsShown; game.Frame(30))
                if (game.Get(speaker).Find(button) is { IsShown: true } next) game.Tap(next);
        }
        Assert.Null(game.PlayOn(minutes: 0.6));
        Assert.Equal("Notifications Popup", game.PlayOn());
    }

    /// <summary>The vote ends on the 7th of January. Seasons begin on the 15th and on the 12th of February.</summary>
    [Fact]
    public void Whoever_never_closes_the_game_hears_the_same()
    {
        using var game = GameHost.Start(clock: new(new(2027, 1, 6, 18, 0, 0, TimeSpan.Zero)), taught: true);
        PlayerResources.TotalTime = 3000;
        game.Tap("Bottom UI/JobsBTN");
        foreach (var (days, expected) in new[] { (0, Vote), (1, Vote), (8, "Event Center"), (28, "Event Center") })
        {
            game.Skip(TimeSpan.FromDays(days));
            game.Frame(60);
            Assert.Equal(expected, game.PlayOn());
            game.Press(Key.Escape);
        }
    }

    [Fact]
    public void A_young_game_is_left_alone_whatever_was_played_before()
    {
        using var game = GameHost.Start(clock: new(new(2027, 1, 13, 18, 0, 0, TimeSpan.Zero)), taught: true);
        GameState.currentState!.SaveNow();
        var young = PlayerPrefs.Import(PlayerPrefs.Export());
        PlayerResources.TotalTime = 3000;
        GameState.currentState.LaunchPromotion();
        KorvaneIntegration.TakeOver(young);
        game.Until(static () => !GameState.UniverseReady.Value);
        game.UntilReady();
        Assert.Null(game.PlayOn());
    }

    [Fact]
    public void Nobody_is_invited_by_a_stranger()
    {
        using var game = GameHost.Start(clock: new(new(2027, 1, 13, 18, 0, 0, TimeSpan.Zero)), taught: true);
        PlayerResources.TotalTime = 3000;
        Assert.Null(game.PlayOn());
        HearFromVedova();
        Assert.Equal("Vedova Date Popup", game.PlayOn());
        // The hand was on its way to the screen below when she wrote.
        Assert.True(game.Host.Input.Strays.IsIgnoring);
        game.Frame(60);
        game.Press(Key.Escape);
        game.Skip(TimeSpan.FromSeconds(5));
        // What he opens himself answers at once.
        game.Tap("Canvas/Top UI/Settings Button");
        Assert.Equal((true, false), (Popup.IsAnyOpen, game.Host.Input.Strays.IsIgnoring));
    }

    /// <summary>She writes to whoever has made friends in the library.</summary>
    static void HearFromVedova() => Girl.FindGirl(Balance.GirlName.Elle)!.SetLove((int)Girl.LoveLevel.Frenemy);

    [Fact]
    public void Nobody_speaks_behind_a_survey_or_invites_who_is_in_the_store()
    {
        using var game = GameHost.Start(clock: new(new(2027, 1, 13, 18, 0, 0, TimeSpan.Zero)), taught: true);
        PlayerResources.TotalTime = 3000;
        HearFromVedova();
        game.Until(static () => OfferWallManager.TapjoyOfferAvailable.Value);
        Assert.Null(game.PlayOn(minutes: 0.95));
        game.Tap("Bottom UI/StoreBTN");
        game.Clock.Advance(TimeSpan.FromSeconds(8));
        game.Tap("Bottom UI/StoreBTN");
        OfferWallManager.ShowOfferwall();
        game.Frame(300);
        Assert.False(game.Get("Popups/Vedova Date Popup").Active);
        game.Tap("Survey/Close Button");
        game.Frame(200);
        Assert.False(game.Get("Popups/Vedova Date Popup").Active);
        game.Tap("Bottom UI/JobsBTN");
        game.Frame(200);
        Assert.True(game.Get("Popups/Vedova Date Popup").Active);
    }

    [Fact]
    public void On_the_phone_only_what_cannot_wait_is_heard()
    {
        using var game = GameHost.Start(taught: true);
        Girl.FindGirl(Balance.GirlName.Dadive)!.Love = 5;
        MobileFeaturesUtil.StartReview(lateReview: false);
        Assert.Null(game.PlayOn(minutes: 0.95));
        game.Get("Canvas/Cellphone").Active = true;
        game.Clock.Advance(TimeSpan.FromSeconds(8));
        game.Press(Key.Enter);
        game.Frame(200);
        Assert.False(game.Get("Popups/Review Popup").Active);
        // Even without the phone, an invitation comes a minute after a question.
        Assert.Equal("Review Popup", game.PlayOn());
        PlayerResources.TotalTime = 3000;
        HearFromVedova();
        game.Press(Key.Escape);
        Assert.Null(game.PlayOn(minutes: 0.6));
        Assert.Equal("Vedova Date Popup", game.PlayOn());
    }

    [Fact]
    public void A_needed_update_waits_for_the_end_of_a_story_and_for_nothing_else()
    {
        using var game = GameHost.Start(taught: true);
        game.Until(static () => KorvaneIntegration.OnEventDataReady.Value != null);
        Popup.Show("Credits");
        game.Pause();
        game.Clock.Advance(TimeSpan.FromHours(1));
        game.Resume();
        game.Frame(60);
        KorvaneIntegration.OnEventDataReady.Value = new() { UpdateSetting = UpdateSettings.Mandatory, MinUpdateVersion = GameState.CurrentVersion };
        game.Frame(30);
        Assert.False(game.Get("Popups/Feedback Popup").Active || game.Get(Report).Active);
        Popup.Show("Credits", shown: false);
        game.Frame(20);
        Assert.Equal("Mandatory Update!", game.Get<Text>("Popups/Feedback Popup/Dialog/Title").Value);
        Assert.False(game.Get(Report).Active);
        game.Tap("Popups/Feedback Popup/Dialog/Buttons/No Button");
        Assert.True(game.WasQuit);
    }
}
