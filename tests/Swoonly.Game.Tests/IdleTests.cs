namespace Swoonly.Game.Tests;

/// <summary>Time that passes unseen, what a reset takes and keeps, and content that would hang a game.</summary>
public sealed class IdleTests : IDisposable
{
    readonly TestClock clock = new(new DateTimeOffset(2027, 3, 1, 10, 0, 0, TimeSpan.Zero));
    GameHost game = null!;

    static GameState State => GameState.currentState!;

    static T[] Rows<T>(string panel) where T : Component => [.. State.Rows<T>(panel)];

    void Start() => game = GameHost.Start(withBackend: false, clock: clock, taught: true);

    public void Dispose() => game?.Dispose();

    [Fact]
    public void An_hour_in_the_background_counts_once()
    {
        Start();
        var job = Rows<Job2>("Jobs")[0];
        job.OnJobClicked();
        game.Advance(TimeSpan.FromSeconds(1));
        var (before, minutes) = (PlayerResources.TotalIncome, PlayerResources.TotalTime);
        game.Pause();
        clock.Advance(TimeSpan.FromHours(1));
        game.Resume();
        game.Frame(5);
        var earned = PlayerResources.TotalIncome - before;
        Assert.InRange(PlayerResources.TotalTime - minutes, 60, 61);
        // Nobody has seen the panel yet: the job earned and rose all the same, and says so now.
        game.Tap("Popups/Offline Progress/VerticalLayoutContainer/Dialog/Buttons/Close Button");
        game.Tap("Bottom UI/JobsBTN");
        game.Frame(2);
        Assert.StartsWith($"Lv {job.Level + 1} Fast Food", job.Object.Find<Text>("Title Text")!.Value, StringComparison.Ordinal);
        Assert.Equal("FAST FOOD", game.Get<Text>("Jobs/Job Viewer/Card/Title").Value);

        // An hour in one step pays the same in a fresh game.
        game.Dispose();
        Start();
        Rows<Job2>("Jobs")[0].OnJobClicked();
        State.UpdateProgress(3601, includePurchasedMultiplier: false);
        Assert.InRange(earned, PlayerResources.TotalIncome * 0.99, PlayerResources.TotalIncome * 1.01);
    }

    /// <summary>
    /// Nine hours with an ad boost that lasts eight of them pay the same however the game spent them: closed, minimised, minimised and
    /// then closed, open on a computer that slept, or closed by the hand that woke it.
    /// </summary>
    [Fact]
    public void Nobody_earns_less_for_the_way_in_which_he_was_away()
    {
        var saves = Directory.CreateTempSubdirectory("swoonly").FullName;
        try
        {
            double[] earned = [.. new[] { "closed", "minimised", "minimised, closed", "slept", "slept, closed" }.Select(Away)];
            Assert.All(earned, money => Assert.InRange(money, earned[0] * 0.999, earned[0] * 1.001));
        }
        finally
        {
            game.Dispose();
            Directory.Delete(saves, recursive: true);
        }

        double Away(string how)
        {
            game?.Dispose();
            var folder = Path.Combine(saves, how);
            game = GameHost.Start(folder, withBackend: false, clock: clock, taught: true);
            Rows<Job2>("Jobs")[0].OnJobClicked();
            game.Advance(TimeSpan.FromSeconds(1));
            State.Boost2EndTime = Time.UtcNow.AddHours(8);
            var before = PlayerResources.TotalIncome;
            if (how.StartsWith("minimised", StringComparison.Ordinal)) game.Pause();
            if (how == "closed") game.Close();
            clock.Advance(TimeSpan.FromHours(9));
            if (how == "minimised") game.Resume();
            if (how.EndsWith("closed", StringComparison.Ordinal))
            {
                game.Close();
                game.Dispose();
                game = GameHost.Start(folder, withBackend: false, clock: clock);
            }
            game.Frame(2);
            Assert.True(State.IsOfflinePopupEnabled(), $"{how}: no report");
            return PlayerResources.TotalIncome - before;
        }
    }

    /// <summary>The evening was paid when it began.</summary>
    [Fact]
    public void Whoever_leaves_in_the_middle_of_a_date_has_been_there()
    {
        var saves = Directory.CreateTempSubdirectory("swoonly").FullName;
        game = GameHost.Start(saves, withBackend: false, clock: clock, taught: true);
        game.GrowUp();
        GameState.GetGirlScreen()!.SetGirl(Girl.ActiveGirls[3]);
        var cash = PlayerResources.Cash;
        game.Get("Girls/Popups/Dating").AllBelow<Date>().First().Buy();
        game.Frame(30);
        Assert.True(PlayerResources.Cash < cash);
        for (var start = 0; start < 2; start++)
        {
            game.Close();
            game.Dispose();
            game = GameHost.Start(saves, withBackend: false, clock: clock);
            Assert.Equal((1, true), (PlayerResources.DateCount, Girl.ActiveGirls[3]!.Hearts > 1));
        }
        game.Dispose();
        Directory.Delete(saves, recursive: true);
    }

    /// <summary>A laptop wakes for some seconds to look after its mail. In the morning the player reads of the whole night.</summary>
    [Fact]
    public void A_restless_night_is_one_absence()
    {
        Start();
        Rows<Job2>("Jobs")[0].OnJobClicked();
        game.Advance(TimeSpan.FromSeconds(1));
        for (var nap = 0; nap < 4; nap++)
        {
            clock.Advance(TimeSpan.FromHours(2));
            game.Frame(nap + 1);
        }
        game.Frame(5);
        const string report = "Popups/Offline Progress/VerticalLayoutContainer/Dialog/";
        Assert.Equal("8 Hrs   0 Mins", game.Get<Text>(report + "Offline Time/Text 2").Value);

        game.Tap(report + "Buttons/Close Button");
        clock.Advance(TimeSpan.FromHours(1));
        game.Frame(5);
        Assert.Equal("1 Hr   0 Mins", game.Get<Text>(report + "Offline Time/Text 2").Value);
    }

    /// <summary>An offer was left open in the evening, and in the morning he takes it first.</summary>
    [Fact]
    public void The_night_is_told_after_what_was_skipped_in_the_morning()
    {
        Start();
        Rows<Job2>("Jobs")[0].OnJobClicked();
        game.Advance(TimeSpan.FromSeconds(1));
        AdManager.Panel!.InitSkip();
        clock.Advance(TimeSpan.FromHours(8));
        game.Frame(5);
        AdManager.Panel.Close();
        State.SkipTime(1800, OfflineProgress.ProgressReason.JadeportAd);
        foreach (var told in new[] { "30 Mins", "8 Hrs   0 Mins" })
        {
            game.Frame(20);
            Assert.Equal(told, game.Get<Text>("Popups/Offline Progress/VerticalLayoutContainer/Dialog/Offline Time/Text 2").Value);
            game.Tap("Popups/Offline Progress/VerticalLayoutContainer/Dialog/Buttons/Close Button");
        }
        game.Frame(20);
        Assert.False(State.IsOfflinePopupEnabled());
    }

    /// <summary>A settings page was left open, and the laptop woke a few times. Then one sum is told.</summary>
    [Fact]
    public void Short_absences_that_nobody_has_read_of_are_one_piece_of_news()
    {
        Start();
        Rows<Job2>("Jobs")[0].OnJobClicked();
        game.Advance(TimeSpan.FromSeconds(20));
        game.Tap("Canvas/Top UI/Settings Button");
        double earned = 0;
        for (var nap = 1; nap < 4; nap++)
        {
            var before = PlayerResources.Cash;
            clock.Advance(TimeSpan.FromMinutes(2 * nap));
            game.Frame();
            earned += PlayerResources.Cash - before;
        }
        game.Press(Key.Escape);
        HashSet<string> said = [];
        for (var i = 0; i < 100; i++)
        {
            game.Frame(10);
            said.UnionWith(game.Get("Canvas").GetBelow<Notifications>()!.NotificationTexts.Select(static t => t.Value).Where(static t => t.StartsWith("Meanwhile", StringComparison.Ordinal)));
        }
        Assert.Equal(["Meanwhile you earned $" + NumberFormatter.ToPrefixedNumber(earned, shortHand: true)], said);
    }

    /// <summary>Clocks go forward and back in these nights; three hours stay three hours, slept through or played.</summary>
    [Theory]
    [InlineData("2027-03-28T00:00:00Z")]
    [InlineData("2027-10-31T00:00:00Z")]
    public void A_night_in_which_the_clocks_change_is_as_long_as_it_is(string start)
    {
        var zone = Environment.GetEnvironmentVariable("TZ");
        Environment.SetEnvironmentVariable("TZ", "Europe/Berlin");
        TimeZoneInfo.ClearCachedData();
        try
        {
            // Windows doesn't know TZ: there it's the computer's own zone, whatever that is.
            Assert.True(OperatingSystem.IsWindows() || TimeZoneInfo.Local.SupportsDaylightSavingTime, "this machine knows no time zones");
            clock.Zone = TimeZoneInfo.Local;
            clock.Shift = DateTimeOffset.Parse(start, CultureInfo.InvariantCulture) - clock.GetUtcNow();
            Start();
            var before = PlayerResources.TotalTime;
            for (var hour = 0; hour < 12; hour++)
            {
                clock.Advance(TimeSpan.FromMinutes(15));
                game.Frame();
            }
            Assert.InRange(PlayerResources.TotalTime - before, 179, 181);

            clock.Shift -= TimeSpan.FromHours(3);
            game.Frame();
            before = PlayerResources.TotalTime;
            game.Pause();
            clock.Advance(TimeSpan.FromHours(3));
            Environment.SetEnvironmentVariable("TZ", "Asia/Tokyo");
            game.Resume();
            Assert.InRange(PlayerResources.TotalTime - before, 179, 181);
            Assert.True(OperatingSystem.IsWindows() || TimeZoneInfo.Local.BaseUtcOffset == TimeSpan.FromHours(9), "whoever has travelled still reads the old time");

            // Most computers learn where they are only after they woke, and somebody may fly off before they sleep again.
            State.StoreState(force: true);
            Environment.SetEnvironmentVariable("TZ", "Pacific/Auckland");
            before = PlayerResources.TotalTime;
            State.CalculateOfflineProgress();
            Assert.InRange(PlayerResources.TotalTime - before, 0, 1);
        }
        finally
        {
            Environment.SetEnvironmentVariable("TZ", zone);
            TimeZoneInfo.ClearCachedData();
        }
    }

    /// <summary>Two hours away at double speed, with an ad boost that ends so many minutes after the save.</summary>
    [Theory]
    [InlineData(30, 18000)]
    [InlineData(-10, 14400)]
    [InlineData(500, 28800)]
    public void A_boost_counts_for_the_part_of_an_absence_that_it_covered(int minutes, float expected)
    {
        Start();
        State.SaveDateTime = Time.UtcNow.ToLocalTime();
        State.Boost2EndTime = Time.UtcNow.AddMinutes(minutes);
        GameState.PurchasedMultiplier = 2;
        Assert.Equal(expected, State.GetBoosts(7200));
    }

    [Fact]
    public void An_absence_is_paid_for_a_week_and_reported_from_ten_minutes_on()
    {
        Start();
        game.Advance(TimeSpan.FromSeconds(1));
        Assert.False(Away(TimeSpan.FromSeconds(599)));
        var before = PlayerResources.TotalTime;
        Assert.True(Away(TimeSpan.FromDays(10)));
        Assert.Equal(10080, PlayerResources.TotalTime - before);
        Assert.Equal("7 Days   0 Hrs   0 Mins", game.Get<Text>("Popups/Offline Progress/VerticalLayoutContainer/Dialog/Offline Time/Text 2").Value);
        State.Object.Find("Popups/Offline Progress")!.Active = false;
        Assert.False(Away(TimeSpan.FromMinutes(15), watchesAd: true));

        bool Away(TimeSpan time, bool watchesAd = false)
        {
            game.Pause();
            State.FromAdd2xBoostAd = watchesAd;
            clock.Advance(time);
            game.Resume();
            game.Frame();
            return State.IsOfflinePopupEnabled();
        }
    }

    /// <summary>Somebody answers the door during the first lesson.</summary>
    [Fact]
    public void Before_the_first_pay_nobody_reads_that_he_earned_nothing()
    {
        game = GameHost.Start(withBackend: false, clock: clock);
        clock.Advance(TimeSpan.FromMinutes(40));
        game.Frame(2);
        game.Get("Popups/Intro Tutorial").Active = false;
        game.Frame(10);
        Assert.False(State.IsOfflinePopupEnabled());
    }

    [Fact]
    public void What_an_absence_or_a_gift_has_reached_is_an_achievement_at_once()
    {
        const short twoDays = 83, doubleSpeed = 141;
        Start();
        game.Skip(TimeSpan.FromDays(2));
        GameState.SetTimeMultiplier(2);
        Assert.DoesNotContain(State.Achievements!.ActiveAchievements, static open => open.Data.Id is twoDays or doubleSpeed);
    }

    /// <summary>The report stands before everything else that a start brings. However it goes away, the rest follows.</summary>
    [Fact]
    public void After_the_report_the_seasons_are_there()
    {
        const string seasons = "Girls/HUD Container/Event Center Button";
        var saves = Directory.CreateTempSubdirectory("swoonly").FullName;
        try
        {
            var days = GameHost.BeachDays;
            using (GameHost.Start(saves, clock: days, taught: true)) State.SaveNow();
            days.Advance(TimeSpan.FromHours(1));
            game = GameHost.Start(saves, clock: days);
            game.Until(static () => State.IsOfflinePopupEnabled() && PesManager.Initialized);
            game.Frame(60);
            Assert.False(game.Get(seasons).IsShown);
            game.Press(Key.Escape);
            Assert.False(State.IsOfflinePopupEnabled());
            game.Until(() => game.Get(seasons).IsShown);
        }
        finally
        {
            game?.Dispose();
            Directory.Delete(saves, recursive: true);
        }
    }

    [Fact]
    public void A_reset_adds_the_bonus_and_keeps_what_was_bought()
    {
        Start();
        var job = Rows<Job2>("Jobs")[0];
        job.AddMultiplier();
        job.OnJobClicked();
        job.PerformUpdate(5000);
        Skills.SkillLevel[3] = 9;
        PlayerResources.Diamonds = 70;
        GameState.TimeMultiplier.Value = 2040;
        Assert.True(job.Level > 0);
        // He leaves in the middle of a date.
        Girls.CurrentGirl = Girl.ActiveGirls[0];
        Assert.True(game.Get("Girls/Popups/Dating").AllBelow<Date>().First().OnDate(0));
        game.Tap("Bottom UI/ResetBTN");
        game.Frame(20);
        // The first level with a girl is worth less than a hundredth.
        foreach (var (bonus, promise) in new[] { (0.0028f, "there's no bonus yet"), (20, "x2048.00") })
        {
            GameState.PendingPrestige.Value = bonus;
            game.Get("Popups/Reset Question").Active = false;
            // Nor does anybody pay for it.
            game.Tap("Reset/Bottom Box/Buttons/Skip Button");
            game.Frame(20);
            Assert.Equal(bonus > 1, game.Get("Popups/Confirm Purchase").IsShown);
            game.Get("Popups/Confirm Purchase").Active = false;
            game.Tap("Reset/Bottom Box/Buttons/Reset Button");
            game.Frame(20);
            Assert.Contains(promise, game.Get<Text>("Popups/Reset Question/Dialog/Text").Value, StringComparison.Ordinal);
        }
        game.Screenshot("reset-question");
        // The second click comes while the next scene is on its way.
        ClickTwice(game.Get("Popups/Reset Question/Dialog/Yes Button"), isQuick: false);
        game.Until(static () => !GameState.UniverseReady.Value);
        game.UntilReady();

        job = Rows<Job2>("Jobs")[0];
        Assert.Equal((0, 0L, true, false), (job.Level, job.Experience, job.Gilded, job.IsActive));
        Assert.Equal((0, 0, 2048f), (PlayerResources.Cash, Skills.SkillLevel[3], GameState.TimeMultiplier.Value));
        Assert.True(PlayerResources.Diamonds >= 70);
        Assert.True(Girl.ActiveGirls[0]!.Hearts <= 1);

        State.CheckMaxCapBeforePrestige();
        Assert.True(game.Get("Popups/Confirm Capped Reset").IsShown);
        Assert.True(GameState.UniverseReady.Value);

        // Whoever does it all the same reads what it was good for.
        game.Frame(20);
        game.Tap("Popups/Confirm Capped Reset/Dialog/Yes Button");
        game.UntilReady();
        game.Until(() => game.Get("Canvas").GetBelow<Notifications>()!.NotificationTexts.Any(static t => t.Value == "Not for the Bonus"));
    }

    /// <summary>Out of habit, on a row that starts and stops a job.</summary>
    [Fact]
    public void A_double_click_starts_a_job()
    {
        Start();
        game.Tap("Bottom UI/JobsBTN");
        game.Frame(20);
        var job = Rows<Job2>("Jobs")[0];
        ClickTwice(job.Object, isQuick: true);
        Assert.True(job.IsActive);
    }

    /// <param name="o">What is clicked.</param>
    /// <param name="isQuick">The system takes it for a double click.</param>
    void ClickTwice(SceneObject o, bool isQuick)
    {
        var middle = game.Host.Screen.ToPixels(o.WorldMiddle);
        for (var click = 0; click < 2; click++)
        {
            game.Host.Input.PointerPressed(middle, isRepeated: isQuick && click > 0);
            game.Host.Input.PointerReleased(middle);
        }
        game.Frame();
    }

    /// <summary>Also from within a season, which has a purse and keys of its own.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_hard_reset_keeps_the_players_refusals_and_nothing_he_earned(bool inSeason)
    {
        string[] refusals = ["SettingsAnalyticsDisabled", "SettingsQuenlowAnalyticsDisabled", "SettingsCrashReportingDisabled", "SettingsAdsDisabled", "HasAdPrivacyBeenReset"];
        Start();
        foreach (var key in refusals) PlayerPrefs.SetInt(key, 1, ignorePes: true);
        PlayerPrefs.SetString("CompletedEvents", "AAAA", ignorePes: true);
        PlayerResources.Diamonds = 70;
        Rows<Job2>("Jobs")[0].AddMultiplier();
        Universe.PES = inSeason;
        State.ResetAll();
        Assert.False(Universe.PES);
        Assert.All(refusals, static key => Assert.Equal(1, PlayerPrefs.GetInt(key)));
        Assert.Equal("AAAA", PlayerPrefs.GetString("CompletedEvents"));
        game.UntilReady();
        Assert.Equal((0, 0), (PlayerResources.Diamonds, PlayerResources.TotalTime));
        Assert.False(Rows<Job2>("Jobs")[0].Gilded);
        Assert.False(State.IsOfflinePopupEnabled());
    }

    /// <summary>The server may know of fewer events than this computer did.</summary>
    [Fact]
    public void An_achievement_that_is_not_listed_now_stays_earned()
    {
        Start();
        var spooky = Array.IndexOf(State.Achievements!.CategoryNames, "Spooky");
        Assert.DoesNotContain(State.Achievements.AllAchievements, static a => a.Data.Category == "Spooky");
        PlayerPrefs.SetInt($"ACH{spooky}", 1);
        State.Achievements.StoreState();

        // Its season has come again.
        KorvaneInventory.Participation = new AutoResizeBitArray(64);
        KorvaneInventory.Participation[new PesManager(new() { Id = 157 }).AchievementId] = true;
        State.Achievements.Rebuild();
        Assert.True(State.Achievements.AllAchievements.First(static a => a.Data.Category == "Spooky").Complete());
    }

    [Fact]
    public void A_job_or_hobby_without_a_time_never_hangs_the_game()
    {
        Start();
        var job = Rows<Job2>("Jobs")[0];
        job.OnJobClicked();
        job.States[^1] = default;
        for (var i = 0; i < job.States.Length * 2; i++) job.PerformUpdate(1e9f);
        Assert.Equal(job.MaxLevel, job.Level);

        var hobby = SceneObject.New("Hobby").Add<Hobby2>();
        hobby.Data = new HobbyModel { Id = 1, Resource = Universe.Hobbies[1].Resource, TimeBlocks = 1, IncreasePerLevel = 1 };
        hobby.EnableHobby();
        hobby.PerformUpdate(1e9f);
        Assert.Equal((true, 0), (hobby.Enabled, hobby.Level.Value));

        game.Expect("[Job2] Statue has no levels");
        var idle = SceneObject.New("Job", job.Object.Parent).Add<Job2>();
        idle.Data = new JobModel { Id = 1, Name = "Statue" };
        idle.LoadState();
        game.Frame(2);
        Assert.False(idle.Object.Active);
    }
}
