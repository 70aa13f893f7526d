namespace Swoonly.Game.Tests;

/// <summary>Scenes on the stage of <see cref="IntroProvider"/>, read by somebody who taps.</summary>
public sealed class IntroductionTests : IDisposable
{
    const string Stage = "Canvas/Popups/Girl Introduction";
    const string Accept = Stage + "/Accept Button";
    const string Stamp = Stage + "/Crush Stamp";

    readonly TestHost host = new(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly], Size = (540, 960) });

    public void Dispose() => host.Dispose();

    string Line => host.Get<Text>(Stage + "/Intro Text Box/Line").Value;
    bool Shows(string part) => host.Get($"{Stage}/{part}").IsShown;

    void Start(bool isNew = false)
    {
        Run.Start();
        if (!isNew) PlayerPrefs.SetInt("Tutorial", 0x3f);
        Scenes.Load("main");
        host.Until(static () => GameState.UniverseReady.Value);
        if (isNew) return;
        // Dadive says hello first.
        host.Until(() => Shows("Skip Button"));
        host.Tap(Stage + "/Skip Button");
        host.Until(() => !host.Get(Stage).Active);
    }

    Girl Meet(Balance.GirlName name)
    {
        var girl = Girl.FindGirl(name)!;
        host.Get<Girls>("Canvas/Girls").SetGirl(girl);
        return girl;
    }

    void ReadOn()
    {
        host.Until(() => host.Get(Accept).IsShown);
        host.Tap(Accept);
        // The stamp grows out of nothing.
        Assert.False(host.Get(Stamp) is { Active: true, Scale.X: > 0.5f });
        host.Frame(2);
    }

    /// <summary>The time blocks lie where the button was.</summary>
    [Fact]
    public void Who_skips_a_scene_has_not_asked_what_a_counter_means()
    {
        Start();
        host.Frame(30);
        Assert.False(host.Get("Canvas/Top UI/Counter Note").IsShown);
    }

    [Fact]
    public void The_first_scene_is_a_collision_and_can_not_be_skipped()
    {
        Start(isNew: true);
        host.Until(() => host.Get(Accept).IsShown);
        Assert.False(Shows("Skip Button"));
        host.Press(Key.Escape);
        host.Frame(30);
        host.Tap("Canvas/Popups/Quit Popup/Dialog/Stay Button");
        host.Frame(30);
        string[] moving = ["Dadive Intro 1", "Dadive Bird", "Dadive Bike", "Dadive Intro 2"];
        foreach (var (line, shown) in new[] { (1, ""), (2, ""), (3, ""), (4, "Dadive Intro 1 Dadive Bird Dadive Bike"), (5, "Dadive Intro 2"), (6, "Dadive Intro 2") })
        {
            Assert.Equal(shown, string.Join(' ', moving.Where(name => Shows("Mask/" + name))));
            host.Frame(2);
            Assert.Equal(line == 5, host.Get(Stamp).Active);
            // A quick reader is gone before the stamp is.
            host.Advance(TimeSpan.FromSeconds(1.2));
            host.Screenshot($"intro/dadive-{line}");
            ReadOn();
        }
        Assert.Equal(1, host.Vibrations);
        Assert.False(host.Get(Accept).IsShown);
        Assert.True(host.Get("Canvas/Popups/Intro Tutorial").IsShown, "nobody takes over");
        Assert.True(host.Get(Stage).Active);
    }

    [Theory]
    [InlineData(Balance.GirlName.Mallory, "Option 1", 907)]
    [InlineData(Balance.GirlName.Mallory, "Option 2", 906)]
    [InlineData(Balance.GirlName.Lydia, "Option 1", 907)]
    [InlineData(Balance.GirlName.Lydia, "Option 2", 906)]
    public void She_answers_what_the_player_says(Balance.GirlName name, string answer, int next)
    {
        Start();
        var girl = Meet(name);
        for (var i = 0; i < 3; i++) ReadOn();
        Assert.False(host.Get(Accept).IsShown);
        host.Advance(TimeSpan.FromSeconds(1));
        if (answer == "Option 1") host.Screenshot($"intro/{name}-choice");
        host.Tap($"{Stage}/Options/{answer}");
        Assert.Equal(girl.Data.IntroDataList.Single(l => l.ID == next).English, Line);
        Assert.True(host.Get(Accept).IsShown);
    }

    [Fact]
    public void Nobody_reads_on_before_the_marshmallow_has_landed()
    {
        Start();
        Meet(Balance.GirlName.Didad);
        ReadOn();
        Assert.False(host.Get(Accept).IsShown);
        Assert.False(host.Get(Stamp).Active);
        host.Until(() => host.Get(Stamp).Active, TimeSpan.FromSeconds(3));
        Assert.False(host.Get(Accept).IsShown);
        host.Until(() => host.Get(Accept).IsShown, TimeSpan.FromSeconds(3));
        Assert.True(Shows("Mask/Didad Car Hack"));
        ReadOn();
        Assert.Equal((false, true), (Shows("Mask/Didad Car Hack"), Shows("Mask/Didad Intro 2")));
    }

    [Fact]
    public void A_lost_record_blinks_until_the_last_line()
    {
        Start();
        var girl = Meet(Balance.GirlName.Doz);
        host.Until(() => host.Get(Accept).IsShown);
        var last = girl.Data.IntroDataList.Count;
        for (var line = 1; line <= last; line++)
        {
            var seen = new HashSet<bool>();
            for (var i = 0; i < 8; i++)
            {
                host.Advance(TimeSpan.FromSeconds(0.25));
                seen.Add(Shows("Mask/Portrait/High Score"));
            }
            Assert.Equal(line < 3 || line == last ? [false] : [false, true], seen.Order());
            if (line < last) ReadOn();
        }
        ReadOn();
        host.Until(() => !host.Get(Stage).Active);
        Assert.Null(host.Get(Stage).Find("Mask/Portrait/High Score"));
    }

    [Fact]
    public void The_twins_are_met_together_and_a_skipped_scene_leaves_nothing_behind()
    {
        Start();
        var sutra = Meet(Balance.GirlName.Sutra);
        Assert.Equal((1, 1), (sutra.Hearts, Girl.FindGirl(Balance.GirlName.Karma)!.Hearts));
        host.Until(() => Shows("Skip Button"));
        Assert.Equal("Karma & Sutra", host.Get<Text>(Stage + "/Intro Text Box/Name/Text").Value);
        Assert.StartsWith("Karma:", Line);
        // Another meeting begins while this one still goes.
        host.Tap(Stage + "/Skip Button");
        host.Advance(TimeSpan.FromSeconds(0.3));
        Meet(Balance.GirlName.Quill);
        host.Until(() => Shows("Skip Button"));
        Assert.StartsWith("\"Dear neighbor", Line);
        // A language that had to be fetched arrives late.
        Translations.AddTokens("quill_901 Liebe Nachbarin!");
        Translations.SelectedLanguage = Translations.Language.German;
        Assert.Equal("Liebe Nachbarin!", Line);
        host.Press(Key.Escape);
        host.Until(() => !host.Get(Stage).Active);
        Assert.Equal(Balance.GirlName.Quill, Girls.CurrentGirl!.GirlName);
        Assert.Empty(host.Get<IntroProvider>(Stage).Sprites);
    }

    [Fact]
    public void Who_skips_introductions_or_has_none_says_hello_at_once()
    {
        Start();
        // Somebody whose first meeting was never written.
        Girl.FindGirl(Balance.GirlName.Jelle)!.Data.IntroDataList.Clear();
        var jelle = Meet(Balance.GirlName.Jelle);
        Assert.Equal((1, false), (jelle.Hearts, host.Get(Stage).Active));
        Settings.s_data.IntrosDisabled = true;
        var quill = Meet(Balance.GirlName.Quill);
        Assert.Equal((1, false, quill), (quill.Hearts, host.Get(Stage).Active, Girls.CurrentGirl));
    }
}
