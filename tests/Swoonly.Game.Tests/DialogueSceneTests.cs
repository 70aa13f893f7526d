namespace Swoonly.Game.Tests;

/// <summary>The scene of a dialogue date, mostly with scripts of its own.</summary>
public sealed class DialogueSceneTests : IDisposable
{
    const string Settings = "Canvas/Popups/Settings Popup/";

    TestHost host = null!;

    DialogueManager Date => host.Get<DialogueManager>("Canvas");
    Text Line => host.Get<Text>("Canvas/Story/Line");
    bool IsAsking => host.Get("Canvas/Answers").Active;
    bool IsOver => host.Get("Canvas/Popups/End Date Menu").Active;
    IEnumerable<string> Answers => host.Get("Canvas/Answers").Children.Where(static a => a.Active).Select(static a => a.Find<Text>("Text")!.Value);

    void Open(int width = 540, int height = 960, Translations.Language language = Translations.Language.English)
    {
        host = new TestHost(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly], Size = (width, height) });
        Run.Start();
        if (language != Translations.Language.English)
        {
            host.Finish(GameState.InitializeAssetManagerAsync());
            Translations.InitLanguage(language);
            host.Until(() => Translations.SelectedLanguage == language);
        }
        Scenes.Load("vedova-date");
        host.Frame(2);
        host.Until(() => !host.Get("Canvas/Popups/Loading Screen").Active);
        host.Until(() => !host.Get("Canvas/Fader/Black").Active);
    }

    /// <summary>Every word of the script is its own text.</summary>
    void Play(string script, params string[] mistakes)
    {
        Open();
        foreach (var mistake in mistakes) host.Expect(mistake);
        Date.StopRoutines();
        foreach (var id in script.Split([' ', '\n', '\t'], StringSplitOptions.RemoveEmptyEntries)) Translations.AddTokens($"{id} {id}");
        Date.Root = DialogueParser.Parse(script);
        Date.StartDialogue();
        host.Frame(45);
    }

    void Next()
    {
        host.Tap("Canvas/Next Button");
        host.Frame(2);
    }

    void Choose(string answer)
    {
        host.Frame(10);
        host.Tap(host.Get("Canvas/Answers").Children.First(a => a.Active && a.Find<Text>("Text")!.Value == answer));
        host.Frame(20);
    }

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("-wide", 720, 960, Translations.Language.English, "professor")]
    [InlineData("-tall", 480, 1066, Translations.Language.English, "professor")]
    [InlineData("-german", 540, 960, Translations.Language.German, "Prüfungskommission")]
    [InlineData("-french", 540, 960, Translations.Language.French, "professeur")]
    public void It_fits_every_window(string suffix, int width, int height, Translations.Language language, string role)
    {
        Open(width, height, language);
        for (var i = 0; i < 60 && !IsAsking; i++)
        {
            if (!host.Get("Canvas/Fader/Black").Active) host.Tap("Canvas/Next Button");
            host.Frame(4);
        }
        host.Frame(20);
        host.Screenshot("date-answers" + suffix);
        Assert.Contains("librarynight", host.Heard);
        Assert.Contains("titlemusic", host.Heard);
        Assert.Contains(role, Line.Value);
        host.Tap("Canvas/Safe Area/Canvas/Settings Button");
        host.Frame(20);
        host.Screenshot("date-settings" + suffix);
    }

    [Fact]
    public void Long_answers_leave_her_face_free_in_a_low_window()
    {
        Open(720, 960);
        for (var asked = 0; asked < 2; host.Frame(asked < 2 ? 4 : 40))
            if (IsAsking && ++asked < 2) Choose(Answers.First());
            else if (!IsAsking && !host.Get("Canvas/Fader/Black").Active) host.Tap("Canvas/Next Button");
        Assert.Equal(3, Answers.Count());
        // Above the middle of the window.
        const float chin = 160;
        Assert.InRange(host.Get("Canvas/Answers").WorldCorners.Max(static corner => corner.Y), 0, chin);
    }

    [Fact]
    public void The_first_press_ends_the_line_and_the_second_leads_on()
    {
        Play("[Vedova]: AAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAAA\nB\nC\n- D\n- E\n\tF");
        Assert.InRange(Line.VisibleLetters, 1, 90);
        Next();
        Assert.Equal((int.MaxValue, 'A'), (Line.VisibleLetters, Line.Value[0]));
        Next();
        host.Frame(10);
        Assert.Equal(("B", false, false), (Line.Value, IsAsking, host.Get("Canvas/Story/Name").Active));
        Next();
        // Answers need no press.
        host.Frame(10);
        Assert.Equal(("C", true), (Line.Value, IsAsking));
        Assert.Equal(["D", "E"], Answers);
        Choose("E");
        Assert.Equal("F", Line.Value);
        Next();
        host.Frame(5);
        Assert.True(IsOver);
        Assert.Equal("Date Rank: F", host.Get<Text>("Canvas/Popups/End Date Menu/Dialog/Rank").Value);
    }

    [Fact]
    public void Every_answer_once_and_then_on()
    {
        Play("{multiselect}\nP1\nP2\n- A\n- B\n\tBB\n- C\nafter");
        Assert.Equal(("P1", 3), (Line.Value, Answers.Count()));
        Choose("B");
        Assert.Equal("BB", Line.Value);
        Next();
        host.Frame(10);
        Assert.Equal("P2", Line.Value);
        Assert.Equal(["A", "C"], Answers);
        Choose("C");
        Assert.Equal("P1", Line.Value);
        Choose("A");
        Assert.Equal("after", Line.Value);
    }

    [Fact]
    public void A_slip_in_the_script_costs_only_its_effect()
    {
        Play("{mood much}\n{achievement 99999}\n{animation yodel}\n{transition Moon}\none\n{set a}\ntwo\n{set a}\nthree",
            "*\"much\" is no Int32", "*\"99999\" is no Int16", "Invalid animation ID yodel", "Invalid transition to Moon");
        for (var i = 0; i < 3; i++)
        {
            Next();
            host.Frame(10);
        }
        Assert.True(IsOver);
        Assert.Equal((0, 0), (Date.CurrentMood, DialogueManager.AwardedAchievements!.Count));
    }

    [Fact]
    public void The_mood_rises_falls_and_stays_at_its_best()
    {
        Play("{mood -3}\nA\n{mood +7}\nB\n{mood -2}\nC\n{mood +99}\nD\n{mood -5}\nE");
        var hearts = host.Get("Canvas/Meter/Mood/Hearts").Children.Select(static h => h.Get<Image>()!);
        foreach (var (mood, full) in new[] { (0, 0), (7, 1), (5, 1), (20, 5), (20, 5) })
        {
            host.Advance(TimeSpan.FromSeconds(8));
            Assert.Equal((mood, full), (Date.CurrentMood, hearts.Count(static h => h.Sprite!.Name == "heart")));
            Next();
        }
        Assert.Contains("moodup", host.Heard);
        Assert.Contains("mooddown", host.Heard);
        host.Frame(5);
        Assert.Equal("Date Rank: S", host.Get<Text>("Canvas/Popups/End Date Menu/Dialog/Rank").Value);
        host.Advance(TimeSpan.FromSeconds(1));
        Assert.Contains("hearts1", host.Heard);
    }

    [Fact]
    public void Ways_and_numbers_earn_achievements()
    {
        Open();
        Date.StopRoutines();
        Date.AchievementPaths = [new() { AchievementId = 7, Path = [1, -1] }, new() { AchievementId = 8, Path = [0, 0] }, new() { AchievementId = 9, Path = [1] }];
        var tracker = host.Get<AchievementStatTracker>("Canvas");
        tracker.AchievementUnlocks = [new() { AchievementId = 10, Stat = AchievementStatTracker.StatType.DateCount, Comparison = AchievementStatTracker.StatComparison.Equal, Target = 1 }, new() { AchievementId = 11, Stat = AchievementStatTracker.StatType.TotalTime, Comparison = AchievementStatTracker.StatComparison.Greater, Target = 600 }];
        Date.Root = DialogueParser.Parse("Q\n- A\n- B\n\tR\n\t- C\n\t- D\n\t\t{mood 1}\n\t\tE");
        Translations.AddTokens("Q Q\nA A\nB B\nR R\nC C\nD D\nE E");
        Date.StartDialogue();
        host.Frame(45);
        Choose("B");
        Choose("D");
        Assert.Equal("7 9 10", string.Join(' ', DialogueManager.AwardedAchievements!.Order()));
        host.Advance(TimeSpan.FromSeconds(601));
        Scenes.Load("vedova-date");
        host.Until(static () => PlayerPrefs.GetInt("ach.sta.vedova.dc") == 2);
        Assert.InRange(PlayerPrefs.GetFloat("ach.sta.vedova.tt"), 600, 610);
    }

    [Fact]
    public void Settings_are_tried_out_kept_or_taken_back()
    {
        Open();
        var before = Game.Settings.GetData();
        host.Tap("Canvas/Safe Area/Canvas/Settings Button");
        host.Frame(20);
        Assert.Equal(0, Time.Scale);
        host.Get<ValueSlider>(Settings + "Dialog/Music Slider").Value = 1;
        host.Tap(Settings + "Dialog/Particle Checkbox");
        Assert.Equal(0, SoundGroup.Music.Decibels);
        host.Tap(Settings + "Dialog/Buttons/Cancel Button");
        Assert.Equal((before, 1), (Game.Settings.GetData(), Time.Scale));
        Assert.Equal(AudioManager.AudioLinearToDecibels(before.MusicVolume), SoundGroup.Music.Decibels, 0.01f);

        host.Tap("Canvas/Safe Area/Canvas/Settings Button");
        host.Frame(20);
        host.Get<ValueSlider>(Settings + "Dialog/Voice Slider").Value = 0.5f;
        host.Tap(Settings + "Dialog/Notifications Checkbox");
        host.Tap(Settings + "Dialog/Buttons/OK Button");
        Assert.Equal(before with { VoiceVolume = 0.5f, NotificationsDisabled = true }, Game.Settings.GetData());
        Assert.Equal(-6.02f, SoundGroup.Voice.Decibels, 0.01f);
        Assert.Equal(-80, AudioManager.AudioLinearToDecibels(0));
    }

    [Fact]
    public void What_is_being_read_changes_its_language_too()
    {
        Open();
        while (!IsAsking) Next();
        host.Finish(GameState.InitializeAssetManagerAsync());
        host.Tap("Canvas/Safe Area/Canvas/Settings Button");
        host.Frame(20);
        Game.SettingsUI.NextLanguage = Translations.Language.German;
        host.Tap(Settings + "Dialog/Buttons/OK Button");
        host.Until(static () => Translations.SelectedLanguage == Translations.Language.German);
        host.Frame(20);
        host.Screenshot("date-another-language");
        Assert.Contains("Prüfungskommission", Line.Value);
        var answers = Answers.ToArray();
        Assert.Equal("„Ich prüfe furchtbar streng.“", answers[1]);
        Choose(answers[1]);
        Assert.Equal("Du trägst ein Schild aus Papier, und es hängt verkehrt herum.", Line.Value);
    }

    [Fact]
    public void Her_voice_follows_her_face()
    {
        Open();
        while (!IsAsking) Next();
        // She reads, looks up, tells of her exam and has thought of everything.
        Assert.Equal(["deep-neutral", "deep-curious", "deep-happy"], host.Heard.Where(static clip => clip.StartsWith("deep-", StringComparison.Ordinal)).Take(3));
    }

    [Fact]
    public void Who_speaks_next_silences_the_one_before()
    {
        Open();
        Date.StopRoutines();
        var voice = host.Get<AudioManager>("Canvas/Voice");
        voice.CancelAll();
        var heard = new List<string>();
        voice.OnTalkStart.Add(who => heard.Add("+" + who));
        voice.OnTalkEnd.Add(who => heard.Add("-" + who));
        voice.PlayVoiceover("CLICKY00", "Elle");
        voice.PlayVoiceover("vedova_deluxe_date_2", "Vedova");
        Assert.True(voice.IsPlayingVoiceover);
        Assert.Equal(["+Elle", "-Elle", "+Vedova"], heard.Where(static h => h != "-Vedova").Take(3));
        host.Until(() => !voice.IsPlayingVoiceover);
        Assert.Equal("-Vedova", heard[^1]);
        // "Shh." has no sound in it.
        voice.PlayVoiceover("vedova_deluxe_date_41", "Elle");
        host.Expect("Invalid audio clip ID nothing");
        voice.PlayVoiceover("nothing", "Vedova");
        Assert.False(voice.IsPlayingVoiceover);
    }
}
