namespace Swoonly.Game.Tests;

/// <summary>What every screen uses: panels, the back key, sounds, toasts, and the popups that belong to no screen.</summary>
public sealed class ShellTests : IClassFixture<ShellTests.Content>, IDisposable
{
    const string Scene = """
        <Scene>
          <Object Name="Canvas">
            <GameState Enabled="false" />
            <PanelScript JobPanel="Jobs" GirlPanel="Girls" HobbyPanel="Hobbies" StorePanel="Store Revamp" CellphonePanel="Cellphone" BottomSelectedColor="chosen-tab" />
            <BackButtonController />
            <FeedbackPopup />
            <GDPR />
            <Audio />
            <Include File="shared/sounds" />
            <Object Name="Girls"><Girls /></Object>
            <Object Name="Jobs" Active="false"><BackButtonView /></Object>
            <Object Name="Hobbies" Active="false" />
            <Object Name="Store Revamp" Active="false" />
            <Object Name="Cellphone" Active="false"><Cellphone /></Object>
            <Include File="shared/bars" />
            <Object Name="Popups">
              {{popups}}
            </Object>
            <Include File="shared/toasts" />
            <Include File="shared/touch-particles" />
          </Object>
        </Scene>
        """;

    // They speak of screens that are not here.
    static readonly string[] OfScreens =
    [
        "stories/album", "stories/introductions", "girls/girl-tabs", "girls/date-confirmation", "seasons/event-center", "seasons/ticket-booth", "seasons/season-rewards",
        "ads/mascot", "shared/progress", "guide/guide", "store/popups", "store/paying", "settings/account", "settings/review", "devtools/debug",
    ];

    /// <summary>The real popups in a scene that holds nothing else.</summary>
    public sealed class Content : IDisposable
    {
        public string Folder { get; } = Directory.CreateTempSubdirectory("swoonly").FullName;

        public Content()
        {
            foreach (var part in new[] { "art", "sounds", "sheets", "languages", "bundles.json" }) RealContent.Link(Path.Combine(Checkout.Content, part), Folder);
            Directory.CreateDirectory(Path.Combine(Folder, "scenes"));
            foreach (var part in Directory.GetDirectories(Path.Combine(Checkout.Content, "scenes"))) RealContent.Link(part, Folder);
            var popups = File.ReadLines(Path.Combine(Checkout.Content, "scenes", "main.xml")).SkipWhile(static line => !line.Contains("\"Popups\"", StringComparison.Ordinal))
                .TakeWhile(static line => !line.Contains("</Object>", StringComparison.Ordinal))
                .Where(static line => line.Contains("<Include", StringComparison.Ordinal) && !OfScreens.Contains(line.Split('"')[1]));
            File.WriteAllText(Path.Combine(Folder, "scenes", "shell.xml"), Scene.Replace("{{popups}}", string.Concat(popups), StringComparison.Ordinal));
        }

        public void Dispose() => Directory.Delete(Folder, recursive: true);
    }

    readonly TestHost host;
    readonly SceneObject canvas;

    public ShellTests(Content content)
    {
        host = new TestHost(new HostOptions { Content = content.Folder, Components = [typeof(Run).Assembly], Size = (540, 960) });
        Run.Start();
        IntroScreen.TutorialState = IntroScreen.State.HobbiesActive;
        Scenes.Load("shell");
        host.Frame();
        canvas = host.Get("Canvas");
        GameState.currentState = canvas.Get<GameState>();
        host.Frame();
    }

    public void Dispose() => host.Dispose();

    PanelScript Panels => canvas.Get<PanelScript>()!;
    Audio Audio => canvas.Get<Audio>()!;
    SceneObject Popup(string name) => host.Get("Popups/" + name);
    bool IsShown(string path) => host.Get(path).IsShown;

    void Show(string popup)
    {
        Popup(popup).Active = true;
        host.Frame(12);
    }

    [Fact]
    public void One_panel_is_open_at_a_time_and_its_button_is_lit()
    {
        Panels.ClickJob();
        Assert.Equal((true, false, true), (IsShown("Jobs"), IsShown("Girls"), IsShown("Top UI")));
        Assert.Equal(["JobsBTN"], host.Get("Bottom UI").Children.Where(static b => b.Find<Image>("Touch")!.Alpha == 1).Select(static b => b.Name));

        Panels.ClickTexts();
        Assert.Equal((true, false, false), (IsShown("Cellphone"), IsShown("Jobs"), IsShown("Top UI")));

        IntroScreen.TutorialState = IntroScreen.State.JobsActive;
        Panels.ClickGirl();
        Panels.ClickDiamonds();
        Assert.Equal((true, false, false), (IsShown("Cellphone"), IsShown("Girls"), IsShown("Store Revamp")));
        Panels.ClickTimeBlocks();
        Assert.Equal((false, true), (IsShown("Cellphone"), IsShown("Store Revamp")));
    }

    [Fact]
    public void The_back_key_closes_what_lies_on_top_then_leads_to_the_girls_then_asks()
    {
        Panels.ClickJob();
        Show("Privacy Popup");
        host.Press(Key.Escape);
        Assert.Equal((false, true), (IsShown("Popups/Privacy Popup"), IsShown("Jobs")));
        host.Press(Key.Escape);
        host.Press(Key.Escape);
        Assert.Equal((false, true, false), (IsShown("Jobs"), IsShown("Girls"), IsShown("Popups/Quit Popup")));
        host.Press(Key.Escape);
        Assert.True(IsShown("Popups/Quit Popup"));
        host.Press(Key.Escape);
        Assert.False(IsShown("Popups/Quit Popup"));

        // A view that locks leaves only the question whether to quit.
        Show("Notifications Popup");
        host.Press(Key.Escape);
        Assert.Equal((true, true), (IsShown("Popups/Notifications Popup"), IsShown("Popups/Quit Popup")));
    }

    [Fact]
    public void The_first_finger_leaves_hearts_unless_particles_are_off()
    {
        var pulse = host.Get<Particles>("Touch Particles/FingerPulseParticle");
        host.Tap("Bottom UI/HobbyBTN");
        Assert.Equal((true, true), (pulse.IsPlaying, IsShown("Hobbies")));
        Assert.True(pulse.Object.WorldPosition.Y < -700, "the hearts are not under the finger");
        host.Advance(TimeSpan.FromSeconds(1));
        Settings.SetData(Settings.GetData() with { ParticlesDisabled = true });
        host.Tap("Bottom UI/JobsBTN");
        Assert.False(pulse.IsPlaying);
    }

    [Fact]
    public void A_lower_popup_that_closes_runs_its_own_callbacks_only()
    {
        var closed = new List<string>();
        foreach (var name in new[] { "Lower", "Upper" })
        {
            var popup = SceneObject.New(name, canvas);
            popup.Add<BackButtonView>().SetDoOnPopAction(() =>
            {
                closed.Add(name);
                popup.Active = false;
            });
        }
        host.Get("Lower").Active = false;
        Assert.Equal(["Lower"], closed);
        host.Press(Key.Escape);
        Assert.Equal(["Lower", "Upper"], closed);
        Assert.False(IsShown("Popups/Quit Popup"));
        host.Press(Key.Escape);
        Assert.True(IsShown("Popups/Quit Popup"));
    }

    [Fact]
    public void Effects_overlap_as_far_as_there_are_sources_and_keep_still_in_the_background()
    {
        foreach (var file in Enum.GetValues<Audio.AudioFile>().Where(static f => f != Audio.AudioFile.None)) Assert.True(Audio.GetAudioClip(file) != null, $"{file} has no clip");

        for (var i = 0; i < Audio.Sources.Count + 2; i++) Audio.PlayOnce(Audio.AudioFile.LevelUp);
        Assert.Equal(Audio.Sources.Count, host.Heard.Count(static h => h == "levelup"));
        host.Advance(TimeSpan.FromSeconds(5));
        host.Focus(false);
        Audio.PlayOnce(Audio.AudioFile.HoverSelect);
        Audio.PlayOnce(Audio.AudioFile.Coins);
        Assert.Equal((0, 1), (host.Heard.Count(static h => h == "hoverselect"), host.Heard.Count(static h => h == "coins")));

        Settings.SetData(Settings.GetData() with { EffectsVolume = 0 });
        Audio.PlayOnce(Audio.AudioFile.Purchase);
        Audio.PlayWithVolume(0.7f);
        Assert.DoesNotContain("purchase", host.Heard);
        Assert.Equal((true, 0.7f), (Audio.Effect!.IsPlaying, Audio.Effect.Volume));
    }

    [Fact]
    public void Settings_are_heard_at_once_and_kept_by_OK_alone()
    {
        Audio.SetVolume();
        host.Advance(TimeSpan.FromSeconds(3));
        Show("Settings Popup");
        host.Tap("Popups/Settings Popup/Dialog/Music Row/Mute");
        Assert.Equal((false, 0f), (Audio.Music!.IsPlaying, Settings.MusicVolume));
        host.Tap("Popups/Settings Popup/Dialog/Particle Checkbox");
        host.Tap("Popups/Settings Popup/Dialog/Cancel Button");
        Assert.Equal((true, 0.2f, false), (Audio.Music.IsPlaying, Settings.MusicVolume, Settings.ParticlesDisabled));
        Assert.True(Audio.Music.Position > 3, "the music began anew");

        Show("Settings Popup");
        var knob = "Popups/Settings Popup/Dialog/Music Slider/Slider Bar Slider";
        host.Drag(knob, new(270, 0));
        host.Tap("Popups/Settings Popup/Dialog/Effects Row/Mute");
        Assert.Equal((0.7f, 0f), (MathF.Round(Audio.Music.Volume, 1), Settings.EffectsVolume));
        host.Drag(knob, new(2000, 0));
        host.Tap("Popups/Settings Popup/Dialog/Intros Checkbox");
        host.Tap("Popups/Settings Popup/Dialog/Language");
        host.Tap("Popups/Settings Popup/Dialog/Language/List/View/Content/Deutsch");
        Assert.Equal((Translations.Language.English, Translations.Language.German), (Translations.SelectedLanguage, SettingsUI.NextLanguage));
        SettingsUI.NextLanguage = Translations.Language.English;
        host.Tap("Popups/Settings Popup/Dialog/OK Button");
        Assert.Equal((1f, 1), (PlayerPrefs.GetFloat("SettingsMusic", ignorePes: true), PlayerPrefs.GetInt("SettingsIntrosOff", ignorePes: true)));
        Assert.False(IsShown("Popups/Settings Popup"));
    }

    [Theory]
    [InlineData(1.4f, 1f, 120f)]
    [InlineData(0.25f, 0.25f, -60f)]
    [InlineData(-0.2f, 0f, -120f)]
    public void A_slider_set_by_code_stays_on_its_bar_and_is_not_heard(float set, float value, float x)
    {
        Show("Settings Popup");
        var slider = host.Get<Slider>("Popups/Settings Popup/Dialog/Music Slider/Slider Bar Slider");
        slider.Value = set;
        Assert.Equal((value, x, value), (slider.Value, slider.Object.Position.X, slider.Object.Parent!.Find<Image>("Slider Fill")!.Fill));
        Assert.False(Audio.Music!.IsPlaying);
    }

    [Fact]
    public void Refusing_a_service_says_once_that_it_takes_a_restart()
    {
        PrivacySettings.AdsDisabled = true;
        Settings.Write("SettingsAdsDisabled", true);
        Answer("Ads Checkbox");
        Assert.Equal((false, "Ads Re-Enabled"), (PrivacySettings.AdsDisabled, Said()));
        Answer("Analytics Checkbox");
        Assert.Equal((true, "Settings Changed"), (PrivacySettings.AnalyticsDisabled, Said()));
        Answer("Crash Information Checkbox");
        Assert.Equal((false, null), (Log.KeepCrashReports, Said()));
        Assert.Equal(1, PlayerPrefs.GetInt("SettingsAnalyticsDisabled", ignorePes: true));

        void Answer(string box)
        {
            Show("Privacy Popup");
            host.Tap($"Popups/Privacy Popup/Dialog/{box}");
            host.Tap("Popups/Privacy Popup/Dialog/OK Button");
        }

        string? Said()
        {
            if (!IsShown("Popups/Feedback Popup")) return null;
            var title = host.Get<Text>("Popups/Feedback Popup/Dialog/Title").Value;
            host.Frame(12);
            host.Tap("Popups/Feedback Popup/Close Button");
            return title;
        }
    }

    [Fact]
    public void A_question_takes_one_answer_and_what_comes_meanwhile_waits_for_it()
    {
        var answers = new List<string>();
        var popup = canvas.Get<FeedbackPopup>()!;
        popup.Show(new FeedbackPopupData { YesButtonAction = () => answers.Add("old yes"), NoButtonAction = () => answers.Add("old no") }.SetText("Old", "?"));
        popup.Show(new FeedbackPopupData { BackgroundDismissable = false, YesButtonAction = () => answers.Add("yes") }.SetText("New", string.Concat(Enumerable.Repeat("A long text. ", 40))));
        host.Frame(12);
        host.Press(Key.Escape);
        host.Frame(12);
        var dialog = Popup("Feedback Popup").Find("Dialog")!;
        Assert.Equal(730, dialog.At.Y);
        Assert.True(dialog.Height > 700, "the box did not grow with its text");
        Assert.False(IsShown("Popups/Feedback Popup/Close Button"));
        host.Tap("Popups/Feedback Popup/Dialog/Buttons/Yes Button");
        Assert.Equal(["old no", "yes"], answers);
        Assert.Equal("okbutton", host.Heard[^1]);
        host.Frame(2);
        Assert.False(IsShown("Popups/Feedback Popup"));
    }

    [Fact]
    public void Toasts_come_one_after_the_other_and_old_ones_stay_gone()
    {
        for (var i = 1; i <= 6; i++) Notifications.AddNotification(Notifications.NotificationType.Message, "", "Toast {0}", $"{i}");
        var rows = host.Get("Toasts/Rows").Children;
        // They wait for the end of the title.
        host.Advance(TimeSpan.FromSeconds(3));
        GameState.UniverseReady.Value = true;
        var seen = new List<string>();
        for (var i = 0; i < 7; i++)
        {
            host.Advance(TimeSpan.FromSeconds(i == 0 ? 1.5 : 3.55));
            seen.Add(Shown());
        }
        Assert.Equal("Toast 1", seen[0]);
        Assert.Equal("Toast 2, Toast 1", seen[1]);
        Assert.StartsWith("Toast 6, Toast 5, Toast 4", seen[5], StringComparison.Ordinal);
        Assert.DoesNotContain("Toast 1", seen[6], StringComparison.Ordinal);
        host.Screenshot("shell/toasts");
        host.Advance(TimeSpan.FromSeconds(2));
        Assert.DoesNotContain(rows, static r => r.Get<Group>()!.Alpha > 0);
        Notifications.AddAchievement();
        host.Advance(TimeSpan.FromSeconds(1));
        Assert.Contains(rows, static r => r.Find<Text>("Text")!.Value == "New time block!" && r.Get<Group>()!.Alpha > 0);
        // Who has tapped on something is not told after all the news why nothing happened.
        for (var i = 1; i <= 3; i++) Notifications.AddNotification(Notifications.NotificationType.Message, "", "News {0}", $"{i}");
        Notifications.Answer("", "Not yet");
        host.Advance(TimeSpan.FromSeconds(1.5));
        Assert.Contains(rows, static r => r.Find<Text>("Text")!.Value == "Not yet" && r.Get<Group>()!.Alpha > 0.9f);
        // Nor only after he has closed the popup in which that was.
        Show("More");
        Notifications.Answer("", "Not now");
        host.Advance(TimeSpan.FromSeconds(5));
        Assert.Equal("Not now", Shown());
        // "Not yet" had pushed the time block away before anybody could read of it.
        Popup("More").Active = false;
        host.Advance(TimeSpan.FromSeconds(1.2));
        Assert.Contains(rows, static r => r.Find<Text>("Text")!.Value == "New time block!" && r.Get<Group>()!.Alpha > 0.9f);
        // Now a popup does the same, and an answer in it stands alone from the beginning.
        Show("More");
        Assert.Equal("", Shown());
        Notifications.Answer("", "Not here");
        host.Frame(3);
        Assert.Equal("Not here", Shown());
        Popup("More").Active = false;
        host.Advance(TimeSpan.FromSeconds(5));
        Assert.StartsWith("New time block!", Shown(), StringComparison.Ordinal);
        // Seen three times for a moment, it has been read.
        Show("More");
        Popup("More").Active = false;
        host.Advance(TimeSpan.FromSeconds(1.5));
        Assert.Equal("News 1", Shown());
        host.Expect("Achievement is calling*");
        Notifications.AddNotification(Notifications.NotificationType.Achievement, "", "refused");

        string Shown() => string.Join(", ", rows.Where(static r => r.Get<Group>()!.Alpha > 0.01f).OrderBy(static r => r.Position.Y).Select(static r => r.Find<Text>("Text")!.Value));
    }

    [Theory]
    [InlineData("25:00:00", false, false, false, "1:01:00:00")]
    [InlineData("23:59:00", false, false, false, "23:59:00")]
    [InlineData("00:00:45", true, false, true, "00m 45s")]
    [InlineData("2400:00:00", true, false, true, "100d 00h")]
    [InlineData("53:03:09", true, true, false, "2d 05h 03m")]
    [InlineData("05:03:09", true, false, false, "0d 05h 03m 09s")]
    public void A_countdown_follows_the_server(string left, bool letters, bool hideSeconds, bool shortest, string shown)
    {
        var parts = left.Split(':').Select(int.Parse).ToArray();
        var rest = new TimeSpan(parts[0], parts[1], parts[2]);
        LogIn(ahead: TimeSpan.FromHours(3));
        var label = SceneObject.New("Offer", canvas);
        var text = label.Add<Text>();
        var countdown = label.Add<CountdownBehaviour>();
        (countdown.Format, countdown.TimePostFix, countdown.HideSeconds, countdown.DaysAndHoursOverride) = ("Ends in:\\n{0}", letters, hideSeconds, shortest);
        // What is left when the answer comes, two frames on, by a clock that runs three hours ahead.
        countdown.EndDate = Time.UtcNow + TimeSpan.FromHours(3) + rest + TimeSpan.FromSeconds(0.2);
        host.Frame(4);
        Assert.Equal("Ends in:\n" + shown, text.Value);

        countdown.EndDate = Time.UtcNow + TimeSpan.FromHours(3) + TimeSpan.FromSeconds(1.5);
        host.Advance(TimeSpan.FromSeconds(3));
        Assert.False(label.Active);
    }

    void LogIn(TimeSpan ahead)
    {
        const string backend = "http://backend.test/";
        KorvaneClient.BaseUrl = backend;
        host.Web.Answer(backend + "login/LoginWithAndroid", """{"KorvaneId":7,"AuthToken":"a.e30.c"}""");
        host.Web.Answer(backend + "client/GetTime", $$"""{"Time":"{{Time.UtcNow + ahead:O}}"}""");
        KorvaneClient.LoginWithAndroid(new(), null);
        host.Until(static () => KorvaneClient.LoggedIn);
    }

    [Fact]
    public void A_download_that_stands_still_says_so_and_still_calls_back_when_it_arrives()
    {
        using var manager = new AssetBundleManager().SetBaseUri("http://localhost/");
        manager.Initialize();
        AssetBundleDownloadCommand Add(string name, long size) => manager.PendingDownloads[name] = new() { BundleName = name, Size = size };
        var (small, large) = (Add("small", 10_000_000), Add("large", 30_000_000));
        GameState.AssetManager = manager;
        var dialog = Popup("Download Content Popup").Get<DownloadContent>()!;
        var called = new List<string>();
        host.Expect("listener: *out of order*");
        dialog.OnDownloadComplete.Add(static () => throw new InvalidOperationException("out of order"));
        dialog.OnDownloadComplete.Add(() =>
        {
            called.Add("first");
            dialog.OnDownloadComplete.Add(() => called.Add("second"));
        });

        dialog.OnPendingDownload(manager);
        host.Frame(12);
        Assert.Equal((2, "40.00 MBytes"), (dialog.PendingDownloads, host.Get<Text>("Popups/Download Content Popup/Dialog/Size 2").Value));
        host.Screenshot("shell/download");
        manager.PendingDownloads.Clear();
        host.Tap("Popups/Download Content Popup/Dialog/Bottom/Accept Button");
        small.Progress = 1;
        dialog.OnDownloadProgress(manager);
        Assert.Equal(0.25f, host.Get<Image>("Popups/Download Content Popup/Dialog/Bottom/Progress/Fill").Fill);
        host.Advance(TimeSpan.FromSeconds(5.8));
        Assert.False(IsShown("Popups/Download Content Popup/Dialog/Bottom/Failed Button"));
        host.Advance(TimeSpan.FromSeconds(0.4));
        Assert.True(IsShown("Popups/Download Content Popup/Dialog/Bottom/Failed Button"));
        Assert.Empty(called);

        large.Progress = 1;
        dialog.OnDownloadProgress(manager);
        Assert.Equal(["first"], called);
        Assert.False(IsShown("Popups/Download Content Popup"));
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void Whoever_waits_for_a_download_goes_on_without_it(bool failed)
    {
        using var manager = new AssetBundleManager().SetBaseUri("http://localhost/");
        manager.Initialize();
        manager.PendingDownloads["large"] = new() { BundleName = "large", Size = 10_000_000 };
        GameState.AssetManager = manager;
        var dialog = Popup("Download Content Popup").Get<DownloadContent>()!;
        var told = 0;
        dialog.OnDownloadCancelled.Add(() => told++);
        dialog.OnPendingDownload(manager);
        host.Frame(12);
        if (failed)
        {
            manager.PendingDownloads.Clear();
            host.Tap("Popups/Download Content Popup/Dialog/Bottom/Accept Button");
            host.Advance(TimeSpan.FromSeconds(6.5));
            host.Tap("Popups/Download Content Popup/Dialog/Bottom/Failed Button");
        }
        else host.Press(Key.Escape);
        Assert.Equal((1, false), (told, IsShown("Popups/Download Content Popup")));
    }

    [Theory]
    [InlineData(540, 960)]
    [InlineData(600, 800)]
    [InlineData(480, 1066)]
    public void Popups_fit_every_window(int width, int height)
    {
        host.Resize(width, height);
        foreach (var popup in host.Get("Popups").Children.Where(static p => Dialog(p) != null))
        {
            if (popup.Name == "Feedback Popup") canvas.Get<FeedbackPopup>()!.Show(new FeedbackPopupData { YesButtonAction = () => { } }.SetText("Save Found", "There is a newer save on the server. Take it?"));
            popup.Active = true;
            host.Frame(12);
            var corners = Dialog(popup)!.WorldCorners;
            var half = Screen.Canvas / 2;
            Assert.True(corners[0].Y > -half.Y && corners[2].Y < half.Y && corners[2].X < half.X, $"{popup.Name} reaches from {corners[0]} to {corners[2]}");
            host.Screenshot($"shell/{popup.Name.Replace(' ', '-').ToLowerInvariant()}-{height}");
            // It was opened in a high window, and the player maximizes it.
            host.Resize(1920, 1080);
            host.Frame(2);
            Assert.InRange(Dialog(popup)!.WorldCorners[2].Y, 0, Screen.Canvas.Y / 2);
            host.Resize(width, height);
            host.Frame(2);
            popup.Active = false;
        }

        static SceneObject? Dialog(SceneObject popup) => popup.Find("Dialog") ?? popup.Find("More Panel") ?? popup.Find("Parent/Dialog");
    }
}
