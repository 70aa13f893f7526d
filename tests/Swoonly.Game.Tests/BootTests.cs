using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>From the start of the program to the running game, whatever is missing on the way. Nothing may end in a dead screen.</summary>
public sealed class BootTests : IDisposable
{
    const string RequestFailed = "[Korvane] Error while sending*";

    readonly string saves = Directory.CreateTempSubdirectory("swoonly").FullName;

    public void Dispose() => Directory.Delete(saves, recursive: true);

    [Fact]
    public void A_new_player_reads_the_terms_and_plays_and_is_not_asked_again()
    {
        ulong account;
        using (var game = GameHost.Open(saves))
        {
            Assert.Equal(0.5f, game.Get<SoundSource>("Main Camera/Audio Source").Volume);
            game.Until(() => game.Get("Terms").Active);
            game.Advance(TimeSpan.FromSeconds(1));
            game.Screenshot("terms");
            game.Tap("Terms/Dialog/Privacy Button");
            Assert.EndsWith("/content/pages/privacy.html", game.OpenedLinks.Single());
            game.Tap("Terms/Dialog/Accept Button");
            game.Advance(TimeSpan.FromSeconds(0.4));
            game.Screenshot("title");
            game.Advance(TimeSpan.FromSeconds(2));
            Assert.False(GameState.UniverseReady.Value, "the title was shown for too short a time");
            game.UntilReady();
            Assert.DoesNotContain("girlfullunlock", game.Heard);
            Assert.Equal(1, PlayerPrefs.GetInt("Tutorial"));
            Assert.Equal((0.2f, 0.2f), (Settings.MusicVolume, Settings.EffectsVolume));
            account = KorvaneClient.KorvaneId;
            Assert.NotEqual(0ul, account);
            game.Advance(TimeSpan.FromSeconds(2));
            game.Screenshot("first-game");
            // Before the first pay the story would begin anew.
            PlayerResources.TotalIncome = 0;
            game.Close();
        }
        using var again = GameHost.Open(saves);
        again.UntilReady();
        Assert.Equal((account, IntroScreen.State.HobbiesActive), (KorvaneClient.KorvaneId, IntroScreen.TutorialState));

        // A reset comes through the title once more, in the same run. What survives it is part of the first save after it.
        var accepted = 0;
        PlayerPrefs.SaveCallbacks.Add(() => accepted = PlayerPrefs.GetInt(TermsOfUse.TermsVersionAcceptedKey, ignorePes: true));
        GameState.currentState!.ResetAll();
        Assert.Equal(TermsOfUse.CurrentTermsVersion, accepted);
        again.Frame(2);
        Assert.False(GameState.UniverseReady.Value);
        again.UntilReady();
        Assert.False(CloudSession.IsUndecided);
    }

    [Fact]
    public void Who_wants_no_music_hears_none_while_the_game_starts()
    {
        using var game = GameHost.Open(before: static () =>
        {
            Settings.SetData(Settings.GetData() with { MusicVolume = 0 });
            Settings.SaveState();
        });
        Assert.DoesNotContain("titlemusic", game.Heard);
    }

    /// <summary>On a slow computer the title stays for seconds after that.</summary>
    [Fact]
    public void The_titles_music_makes_room_for_the_games()
    {
        using var game = GameHost.Open();
        game.AcceptTerms();
        var title = game.Get<SoundSource>("Main Camera/Audio Source");
        game.Until(() => game.Heard.Contains("music1"));
        Assert.True(title.Volume > 0);
        game.Frame(10);
        Assert.Equal((true, 0), (title.IsPlaying, title.Volume));
    }

    /// <summary>Mixed that far ahead, it outlasts the garbage collector, and every click would come late.</summary>
    [Fact]
    public void Only_the_title_is_mixed_far_ahead()
    {
        using var game = GameHost.Open();
        Assert.True(game.Host.Mixer.CoversLoad);
        game.AcceptTerms();
        game.UntilReady();
        Assert.False(game.Host.Mixer.CoversLoad);
    }

    /// <summary>An update brings new achievements, and what they ask for was done long ago.</summary>
    [Fact]
    public void What_is_earned_while_the_game_starts_is_kept()
    {
        using (var game = GameHost.Open(saves, before: static () =>
        {
            GameHost.SkipFirstLessons();
            PlayerPrefs.SetInt("GirlDadiveLove", 9);
            PlayerPrefs.SetInt("GirlDadiveHearts", 1);
            PlayerPrefs.SetInt("GameStateDiamonds", 7);
            PlayerPrefs.SetFloat("GameStatePendingMultiplier", 0.5f);
        }))
        {
            game.AcceptTerms();
            game.UntilReady();
            var paid = GameState.GetAchievements()!.AllAchievements.Where(static a => a.Complete()).ToList();
            Assert.NotEqual(0, paid.Sum(static a => a.Diamonds));
            Assert.Equal(7 + paid.Sum(static a => a.Diamonds), PlayerResources.Diamonds);
            Assert.Equal(0.5f + 0.05f * paid.Count, GameState.PendingPrestige.Value, 4);
            game.Close();
        }
        var owned = PlayerResources.Diamonds;
        using var again = GameHost.Open(saves);
        again.UntilReady();
        Assert.Equal(owned, PlayerResources.Diamonds);
    }

    /// <summary>Otherwise a page without a girl shines through while it fades, after every reset.</summary>
    [Fact]
    public void The_title_fades_to_a_stage_that_stands()
    {
        const string stage = "Popups/Girl Introduction";
        using var game = GameHost.Open(saves);
        game.AcceptTerms();
        game.Until(() => GameState.currentState != null && game.Get(stage).IsShown);
        Assert.NotNull(Scenes.First<TitleScreen>());
        Assert.Equal(1, game.Get<Image>(stage + "/Scene Backdrop").Alpha);
    }

    [Fact]
    public void Impatient_hands_at_the_title_answer_no_question_behind_it()
    {
        using var game = GameHost.Open(saves);
        game.AcceptTerms();
        while (!GameState.UniverseReady.Value)
        {
            game.Press(Key.Escape);
            Assert.False(Scenes.Find("Canvas/Popups/Quit Popup") is { Active: true });
        }
    }

    [Theory]
    [InlineData(540, 720)]
    [InlineData(540, 1200)]
    public void The_title_fits_every_window(int width, int height)
    {
        using var game = GameHost.Open(size: (width, height));
        game.AcceptTerms();
        game.Advance(TimeSpan.FromSeconds(1));
        game.Screenshot($"title-{height}");
    }

    [Fact]
    public void Without_a_backend_the_game_starts_at_once()
    {
        using var game = GameHost.Start(saves, withBackend: false);
        Assert.False(KorvaneClient.LoggedIn);
        game.Advance(TimeSpan.FromSeconds(10));
    }

    [Fact]
    public void Without_a_network_the_game_starts_all_the_same()
    {
        using var game = GameHost.Open(saves);
        game.Expect(RequestFailed);
        LocalBackend.Current!.Fault = BackendFault.Offline;
        game.AcceptTerms();
        game.UntilReady();
        Assert.False(KorvaneClient.LoggedIn);
        Assert.True(CloudSession.IsUndecided, "nobody knows yet whether there is an older save");

        bool? isTimeKnown = null;
        Utilities.CheckCachedServerTime(isKnown => isTimeKnown = isKnown);
        Assert.False(isTimeKnown);
        game.Get<PanelScript>("Canvas").ClickMore();
        Assert.EndsWith("Login Failure", game.Get<Text>("Popups/More/More Panel/QNL ID").Value);
        game.Get<PanelScript>("Canvas").ClickMore();

        // The game finds the network by itself. Title and main scene both wait for the login, and then everything is asked for once.
        var asked = new Requests { InnerHandler = Web.Handler };
        Web.Handler = asked;
        LocalBackend.Current!.Fault = BackendFault.None;
        game.Until(static () => !CloudSession.IsUndecided, TimeSpan.FromMinutes(6));
        game.Advance(TimeSpan.FromSeconds(5));
        Assert.Equal((1, 1, 1), (asked.Count("client/GetTitleData"), asked.Count("client/GetUserInventory"), asked.Count("client/GetDynamoUserSession")));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_slow_login_lets_the_player_choose(bool isPatient)
    {
        using var game = GameHost.Open(saves);
        LocalBackend.Current!.Delay = TimeSpan.FromSeconds(isPatient ? 8 : 60);
        game.AcceptTerms();
        game.Until(() => game.Get("Login/Offline Popup").Active);
        game.Advance(TimeSpan.FromSeconds(0.5));
        if (isPatient) game.Screenshot("title-offline");
        if (!isPatient) game.Tap("Login/Offline Popup/Dialog/Close Button");
        game.UntilReady();
        Assert.Equal(isPatient, KorvaneClient.LoggedIn);
        game.Until(() => KorvaneClient.LoggedIn, TimeSpan.FromSeconds(70));
    }

    [Fact]
    public void A_child_is_kept_out_in_a_friendly_way()
    {
        using var game = GameHost.Open(saves, before: static () => Preferences.Machine.Set("Debug_AgeTestMode", (int)AgeVerificationTestMode.SharedMinor));
        game.Until(() => game.Get("Age Gate/Age Blocked").Active);
        game.Advance(TimeSpan.FromSeconds(8));
        game.Screenshot("age");
        Assert.Null(Scenes.Find("Canvas"));
        game.Tap("Age Gate/Age Blocked/Dialog/Quit Button");
        Assert.True(game.WasQuit);
    }

    [Theory]
    [InlineData(AgeVerificationTestMode.VerificationRequired, AgeVerificationResult.RequiresPlayStoreVerification, null)]
    [InlineData(AgeVerificationTestMode.SharedAdult, AgeVerificationResult.Allowed, null)]
    [InlineData(AgeVerificationTestMode.FaultedPlayServicesOutdated, AgeVerificationResult.Error, AgeSignalsErrorCode.PLAY_SERVICES_VERSION_OUTDATED)]
    public void An_unclear_age_lets_the_player_in(AgeVerificationTestMode mode, AgeVerificationResult status, AgeSignalsErrorCode? code)
    {
        using var game = GameHost.Open(saves, before: () => Preferences.Machine.Set("Debug_AgeTestMode", (int)mode));
        game.AcceptTerms();
        Assert.Equal((status, code, true), (AgeVerificationController.Status, AgeVerificationController.LastErrorCode, AgeVerificationController.HasVerifiedAge));
    }

    /// <summary>Saves travel between computers.</summary>
    [Fact]
    public void A_language_that_is_not_here_holds_up_no_start()
    {
        using var game = GameHost.Open(saves, before: static () => PlayerPrefs.SetInt("SettingsLanguage", (int)Translations.Language.Polish, ignorePes: true));
        game.AcceptTerms();
        game.UntilReady();
        game.Advance(TimeSpan.FromSeconds(1));
        Assert.Equal((Translations.Language.English, false), (Translations.SelectedLanguage, game.Get("Popups/Feedback Popup").Active));
    }

    [Theory]
    [InlineData("sheets/universe/gamedata/Girls.csv")]
    [InlineData("scenes/main.xml")]
    public void Damaged_content_is_told_and_tried_again(string file)
    {
        using var content = new DamagedContent(file);
        using var game = GameHost.Open(saves, content.Folder);
        game.Expect("*");
        game.AcceptTerms();
        game.Until(() => game.Get("Title Screen/Error Popup").Active);
        game.Advance(TimeSpan.FromSeconds(0.5));
        game.Screenshot($"title-error-{Path.GetFileNameWithoutExtension(file)}");

        game.Tap("Title Screen/Error Popup/Dialog/Retry Button");
        game.Until(() => !game.Get("Title Screen/Error Popup").Active);
        game.Until(() => game.Get("Title Screen/Error Popup").Active);

        content.Repair();
        game.Advance(TimeSpan.FromSeconds(0.5));
        game.Tap("Title Screen/Error Popup/Dialog/Retry Button");
        game.UntilReady();
    }

    /// <summary>Everything that was bought hangs on these files.</summary>
    [Theory]
    [InlineData("device")]
    [InlineData("device", "device-copy")]
    [InlineData("backend.json")]
    public void A_damaged_or_lost_file_costs_no_purchase(params string[] names)
    {
        string[] files = [.. names.Select(name => Path.Combine(saves, "files", name))];
        var player = Play(static game =>
        {
            KorvaneResponse? reply = null;
            KorvaneClient.AwardPurchasedItem(Store2.PurchaseType.Odango, r => reply = r);
            game.Until(() => reply is { Succeeded: true });
        });
        // The spare is one save behind.
        Play(Owns);
        foreach (var file in files) File.WriteAllBytes(file, [.. File.ReadAllBytes(file).Select(static (b, i) => i == 3 ? (byte)(b ^ 1) : b)]);
        Assert.Equal(player, Play(Owns));
        foreach (var file in files) File.Delete(file);
        Assert.Equal(player, Play(Owns));

        static void Owns(GameHost game) => game.Until(static () => KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.Odango));

        ulong Play(Action<GameHost> act)
        {
            using var game = GameHost.Start(saves, taught: true);
            game.Until(static () => !KorvaneClient.IsLoggingIn);
            act(game);
            game.Close();
            return KorvaneClient.KorvaneId;
        }
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_start_that_breaks_behind_the_title_is_told_and_tried_again_or_left(bool again)
    {
        using var game = GameHost.Open(saves);
        game.Expect("*");
        Universe.OnCurrentUniverseChanged += Break;
        game.AcceptTerms();
        game.Until(() => Scenes.Find("Popups/Feedback Popup") is { IsShown: true });
        game.Advance(TimeSpan.FromSeconds(1));
        if (again) game.Screenshot("start-error");
        Universe.OnCurrentUniverseChanged -= Break;
        if (!again)
        {
            game.Press(Key.Escape);
            Assert.True(game.WasQuit);
            return;
        }
        game.Tap("Popups/Feedback Popup/Dialog/Buttons/Yes Button");
        game.Until(static () => Scenes.First<TitleScreen>() != null);
        game.UntilReady();

        static void Break(Universe.UniverseData universe) => throw new InvalidOperationException("broken on purpose");
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_wants_the_title_to_go_still_reads_what_the_night_has_brought(bool withKeys)
    {
        const string report = "Popups/Offline Progress";
        var clock = new TestClock(new(2027, 3, 1, 22, 0, 0, TimeSpan.Zero));
        using (var evening = GameHost.Start(saves, withBackend: false, clock: clock, taught: true))
        {
            evening.Get("Jobs").AllBelow<Job2>().First().OnJobClicked();
            evening.Advance(TimeSpan.FromSeconds(20));
            evening.Close();
        }
        clock.Advance(TimeSpan.FromHours(9));
        using var game = GameHost.Open(saves, withBackend: false, clock: clock);
        // Once or twice a second, where "Thanks!" will lie.
        while (Scenes.First<TitleScreen>() is { } title)
        {
            Skip();
            for (var frame = 0; frame < 20 && title.Exists; frame++) game.Frame();
        }
        Skip();
        game.Frame(10);
        Assert.True(game.Get(report).IsShown);
        game.Tap(report + "/VerticalLayoutContainer/Dialog/Buttons/Close Button");
        game.Frame(10);
        Assert.False(game.Get(report).IsShown);

        void Skip()
        {
            if (withKeys) game.Press(Key.Space);
            else game.ClickAt(0.5f, 0.75f);
        }
    }

    [Fact]
    public void The_window_changes_at_each_wish_until_the_title_has_gone()
    {
        GameHost.Start(saves, withBackend: false, taught: true).Dispose();
        using var game = GameHost.Open(saves, withBackend: false);
        while (Scenes.First<TitleScreen>() is { } title)
        {
            var before = Screen.Window;
            game.Press(Key.F11);
            Assert.NotEqual(before, Screen.Window);
            for (var frame = 0; frame < 20 && title.Exists; frame++) game.Frame();
        }
    }

    [Fact]
    public void A_job_that_opened_before_the_game_was_left_still_calls()
    {
        using (var game = GameHost.Start(saves, withBackend: false, taught: true))
        {
            game.Tap("Bottom UI/JobsBTN");
            game.Frame(2);
            game.Tap("Bottom UI/GirlsBTN");
            Array.Fill(Skills.SkillLevel, 1);
            Skills.StoreState();
            foreach (var job in GameState.currentState!.Rows<Job2>("Jobs")) job.CheckLock();
            GameState.currentState!.StoreState(force: true);
        }
        for (var visit = 0; visit < 2; visit++)
        {
            using var game = GameHost.Start(saves, withBackend: false);
            Assert.Equal(visit == 0, game.Get("Bottom UI/JobsBTN/Notification").Active);
            game.Tap("Bottom UI/JobsBTN");
            game.Frame(2);
            GameState.currentState!.StoreState(force: true);
        }
    }

    /// <summary>A new installation that logs in to an account with an older game.</summary>
    void PlayElsewhere()
    {
        using (var game = GameHost.Start(saves))
        {
            PlayerResources.Diamonds = 777;
            GameState.currentState!.StoreState(force: true);
            LocalBackend.Current!.PlayElsewhere(KorvaneClient.KorvaneId, PlayerPrefs.Export());
        }
        foreach (var file in Directory.GetFiles(saves, "player*").Concat(Directory.GetFiles(saves, "machine*"))) File.Delete(file);
    }

    [Fact]
    public void A_save_that_is_found_during_the_first_story_is_offered_after_it()
    {
        PlayElsewhere();
        using var fresh = GameHost.Open(saves);
        fresh.Expect(RequestFailed);
        LocalBackend.Current!.Fault = BackendFault.Offline;
        fresh.AcceptTerms();
        fresh.UntilReady();
        LocalBackend.Current!.Fault = BackendFault.None;
        fresh.Until(static () => KorvaneClient.SessionId != 0, TimeSpan.FromMinutes(6));
        fresh.Advance(TimeSpan.FromSeconds(2));
        Assert.Equal((true, false), (fresh.Get("Popups/Girl Introduction").IsShown, fresh.Get("Popups/Save Migration Popup").IsShown));
        while (!fresh.Get("Popups/Save Migration Popup").IsShown)
        {
            Assert.False(fresh.Get("Popups/Intro Tutorial").IsShown);
            if (fresh.Get("Popups/Girl Introduction/Accept Button").IsShown) fresh.Tap("Popups/Girl Introduction/Accept Button");
            fresh.Frame(10);
        }
        fresh.Tap("Popups/Save Migration Popup/Dialog/Decline Button");
        fresh.Until(() => fresh.Get("Popups/Intro Tutorial").IsShown);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_save_from_another_device_is_offered(bool takesIt)
    {
        PlayElsewhere();
        using var fresh = GameHost.Open(saves);
        fresh.AcceptTerms();
        fresh.UntilReady();
        Assert.NotEqual(777, PlayerResources.Diamonds);
        Assert.Equal((true, false), (fresh.Get("Popups/Save Migration Popup").IsShown, fresh.Get("Popups/Girl Introduction").IsShown));
        fresh.Advance(TimeSpan.FromSeconds(0.5));
        if (takesIt) fresh.Screenshot("save-migration");
        // Whoever sits here has refused something already, and has a slow computer.
        PlayerPrefs.SetInt("SettingsAnalyticsDisabled", 1);
        PlayerPrefs.SetInt("settings.graphics.quality", 0);
        fresh.Tap($"Popups/Save Migration Popup/Dialog/{(takesIt ? "Restore" : "Decline")} Button");
        if (takesIt)
        {
            fresh.Until(static () => !GameState.UniverseReady.Value);
            fresh.UntilReady();
        }
        fresh.Until(static () => !CloudSession.IsUndecided);
        fresh.Advance(TimeSpan.FromSeconds(2));
        Assert.Equal((takesIt, false), (PlayerResources.Diamonds == 777, fresh.Get("Popups/Save Migration Popup").IsShown));
        Assert.Equal(takesIt, Files.Read("before-import.txt") != null);
        Assert.Equal((1, 0), (PlayerPrefs.GetInt("SettingsAnalyticsDisabled"), PlayerPrefs.GetInt("settings.graphics.quality")));
    }

    [Fact]
    public void A_cover_leads_from_one_main_scene_to_the_next()
    {
        using var game = GameHost.Start(saves);
        GameState.currentState!.StoreState(force: true);
        GameState.currentState.PrepareReset();
        Portal.Open();
        game.Frame(20);
        game.Screenshot("portal");
        Assert.Contains("portalsting", game.Heard);
        game.Until(static () => GameState.UniverseReady.Value);
        // The girl screen is only now filled.
        Assert.True(game.Get("Portal").Active);
        game.Frame();
        Assert.False(game.Get("Portal").Active);
    }

    [Theory]
    [InlineData(1, GameState.CurrentVersion, GameState.CurrentVersion, true)]
    [InlineData(1, GameState.CurrentVersion + 1, 9999, false)]
    [InlineData(0, 0, 9999, false)]
    public void Only_the_versions_that_are_meant_are_told_to_update(int setting, int from, int to, bool isTold)
    {
        using var game = GameHost.Start(saves);
        game.Web.Answer("http://localhost/events.json", $$"""{"UpdateSetting":{{setting}},"MinUpdateVersion":{{from}},"MaxUpdateVersion":{{to}}}""");
        var checker = GameState.currentState!.Object.Add<UpdateChecker>();
        checker.Run(checker.GetJsonContents("http://localhost/events.json"));
        game.Frame(5);
        Assert.Equal(isTold, game.Get("Popups/Update Game").Active);
    }
}
