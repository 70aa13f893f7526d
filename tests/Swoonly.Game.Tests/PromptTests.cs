namespace Swoonly.Game.Tests;

/// <summary>Questions that the game asks the player, and links that the player brings along.</summary>
public sealed class PromptTests
{
    const string Review = "Popups/Review Popup";

    [Fact]
    public void A_good_friend_is_asked_once_how_the_game_is()
    {
        using var game = GameHost.Start(taught: true);
        Girl.FindGirl(Balance.GirlName.Dadive)!.Love = 5;
        MobileFeaturesUtil.StartReview(lateReview: true);
        MobileFeaturesUtil.StartReview(lateReview: true);
        Assert.Equal("Review Popup", game.PlayOn());
        game.Advance(TimeSpan.FromSeconds(1));
        game.Screenshot("review");
        game.Tap($"{Review}/Dialog/Bottom/Yes Button");
        Assert.EndsWith("/review.html", Assert.Single(game.OpenedLinks));
        MobileFeaturesUtil.StartReview(lateReview: false);
        Assert.Null(game.PlayOn());
    }

    [Fact]
    public void The_player_is_asked_once_whether_the_game_may_notify()
    {
        const string popup = "Popups/Notifications Popup";
        using var game = GameHost.Start(taught: true);
        var doz = Girl.FindGirl(Balance.GirlName.Doz)!;
        doz.Love = 1;
        MobileNotificationsManager.Init();
        Assert.Null(game.PlayOn());
        doz.Love = 2;
        MobileNotificationsManager.Init();
        Assert.Equal("Notifications Popup", game.PlayOn());
        game.Advance(TimeSpan.FromSeconds(1));
        game.Tap($"{popup}/Parent/Dialog/No Button");
        Assert.True(Settings.NotificationsDisabled);
        game.Frame(20);
        game.Tap($"{popup}/Parent/Info Panel/Close Button");
        MobileNotificationsManager.Init();
        Assert.Null(game.PlayOn());
    }

    [Fact]
    public void Whoever_leafs_through_a_list_is_asked_nothing_until_the_wheel_rests()
    {
        using var game = GameHost.Start(taught: true);
        Girl.FindGirl(Balance.GirlName.Doz)!.Love = 2;
        MobileNotificationsManager.Init();
        var popup = game.Get("Popups/Notifications Popup");
        for (var second = 0; second < 70; second++)
        {
            game.Tap(second % 2 == 0 ? "Bottom UI/JobsBTN" : "Bottom UI/HobbyBTN");
            game.Advance(TimeSpan.FromSeconds(1));
        }
        for (var second = 0; second < 5; second++)
        {
            game.Wheel("Hobbies/Scroll View", -1);
            game.Advance(TimeSpan.FromSeconds(1));
            Assert.False(popup.IsShown);
        }
        game.Advance(TimeSpan.FromSeconds(1));
        Assert.True(popup.IsShown);
    }

    [Theory]
    [InlineData("swoonly://open?p=Jobs", "Jobs")]
    [InlineData("swoonly://OPEN/?x=1&p=stats&P=%6Aobs", "Jobs")]
    [InlineData("swoonly://open?p=hobbies", "Hobbies")]
    // Neither strangers nor closed panels nor anything else in a link can change what is shown.
    [InlineData("https://open.example.org/?p=jobs", "Girls")]
    [InlineData("swoonly://open?p=cellphone", "Girls")]
    [InlineData("swoonly://open?p=../quit", "Girls")]
    [InlineData("swoonly://open?p", "Girls")]
    [InlineData("no link", "Girls")]
    public void A_link_opens_a_panel_and_does_nothing_else(string link, string shown)
    {
        using var game = GameHost.Start(taught: true);
        game.Advance(TimeSpan.FromSeconds(1));
        App.StartedAgain(link);
        game.Frame(5);
        Assert.Equal(shown, new[] { "Girls", "Jobs", "Hobbies", "Stats", "Cellphone" }.Single(name => game.Get(name).IsShown));
    }

    /// <summary>Which event runs is known a moment after the game is ready.</summary>
    [Theory]
    [InlineData("jobs", "Jobs", "starts the game")]
    [InlineData("lte", "Task System", "starts the game")]
    [InlineData("hobbies", "Hobbies", "comes while it loads")]
    [InlineData("lte", "Task System", "comes right after")]
    public void A_link_waits_until_the_game_is_ready(string panel, string shown, string moment)
    {
        var link = $"swoonly://open?p={panel}";
        using var game = GameHost.Open(before: GameHost.SkipFirstLessons, link: moment == "starts the game" ? link : null);
        game.AcceptTerms();
        if (moment == "comes while it loads") App.StartedAgain(link);
        game.Until(static () => GameState.UniverseReady.Value, TimeSpan.FromSeconds(60));
        if (moment == "comes right after") App.StartedAgain(link);
        game.Until(() => game.Get(shown).IsShown);
    }

    [Fact]
    public void A_link_waits_until_the_open_popup_was_read()
    {
        using var game = GameHost.Start(taught: true);
        Popup.Show("Support Popup");
        App.StartedAgain("swoonly://open?p=jobs");
        game.Frame(30);
        Assert.True(game.Get("Girls").IsShown);
        game.Press(Key.Escape);
        game.Until(() => game.Get("Jobs").IsShown);
    }

    [Fact]
    public void The_first_lessons_can_not_be_skipped_by_a_link()
    {
        using var game = GameHost.Start();
        App.StartedAgain("swoonly://open?p=reset");
        game.Frame(5);
        Assert.False(game.Get("Reset").IsShown);
    }

    [Fact]
    public void An_update_that_must_be_ends_the_game_whatever_the_player_says()
    {
        using var game = GameHost.Start(taught: true);
        MobileFeaturesUtil.Store = new Shop(AppUpdateErrorCode.ErrorUserCanceled);
        MobileFeaturesUtil.ShowUpdateForType(UpdateSettings.Optional);
        game.Frame(5);
        Assert.False(game.Get("Popups/Feedback Popup").Active);
        MobileFeaturesUtil.ShowUpdateForType(UpdateSettings.Mandatory);
        game.Frame(20);
        Assert.Equal("Mandatory Update!", game.Get<Text>("Popups/Feedback Popup/Dialog/Title").Value);
        game.Tap("Popups/Feedback Popup/Dialog/Buttons/No Button");
        Assert.True(game.WasQuit);
    }

    /// <summary>This edition comes without a store.</summary>
    [Fact]
    public void Without_a_store_the_game_itself_tells_of_an_update()
    {
        using var game = GameHost.Start(taught: true);
        MobileFeaturesUtil.ShowUpdateForType(UpdateSettings.Optional);
        game.Frame(20);
        game.Tap("Popups/Update Game/Dialog/Close Button");
        Assert.False(game.Get("Popups/Update Game").Active);
        Assert.EndsWith("/update.html", game.OpenedLinks.Single());
        MobileFeaturesUtil.ShowUpdateForType(UpdateSettings.Mandatory);
        game.Frame(20);
        game.Tap("Popups/Feedback Popup/Dialog/Buttons/Yes Button");
        Assert.Equal((2, true), (game.OpenedLinks.Count, game.WasQuit));
    }

    [Theory]
    [InlineData(0, 0, false)]
    [InlineData(GameState.CurrentVersion, 0, true)]
    [InlineData(GameState.CurrentVersion + 1, 0, false)]
    [InlineData(0, GameState.CurrentVersion, true)]
    [InlineData(0, GameState.CurrentVersion - 1, false)]
    public void Only_the_versions_that_are_meant_are_asked_to_update(int min, int max, bool isMeant)
    {
        using var host = TestHost.Start();
        Run.Start();
        Assert.Equal(isMeant, MobileFeaturesUtil.IsValidVersion(min, max));
    }

    [Theory]
    [InlineData(UpdateSettings.None, 0, 0, false)]
    [InlineData(UpdateSettings.Optional, 0, 0, true)]
    [InlineData(UpdateSettings.Optional, 1, 1, false)]
    [InlineData(UpdateSettings.Optional, -1, -1, false)]
    public void The_newest_list_may_ask_this_version_to_update(UpdateSettings setting, int fromCurrent, int toCurrent, bool isAsked)
    {
        const string address = "https://news.invalid/events.json";
        using var game = GameHost.Start(taught: true);
        game.Web.Answer(address, $$"""{"UpdateSetting":{{(int)setting}},"MinUpdateVersion":{{GameState.CurrentVersion + fromCurrent}},"MaxUpdateVersion":{{GameState.CurrentVersion + toCurrent}}}""");
        var checker = GameState.currentState!.Object.Get<UpdateChecker>()!;
        checker.Run(checker.GetJsonContents(address));
        game.Frame(10);
        Assert.Equal(isAsked, game.Get("Popups/Update Game").Active);
    }

    sealed class Shop(AppUpdateErrorCode answer) : IAppStore
    {
        public Task<ReviewErrorCode> Review() => Task.FromResult(ReviewErrorCode.NoError);
        public Task<AppUpdateInfo?> GetUpdateInfo() => Task.FromResult<AppUpdateInfo?>(new(UpdateAvailability.UpdateAvailable, AppUpdateStatus.Unknown));
        public Task<AppUpdateResult> StartUpdate(bool immediate) => Task.FromResult(new AppUpdateResult(AppUpdateStatus.Canceled, answer));
        public Task<AppUpdateErrorCode> CompleteUpdate() => Task.FromResult(answer);
    }
}
