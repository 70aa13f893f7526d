namespace Swoonly.Game.Tests;

public sealed class VoiceoverTests
{
    [Theory]
    [InlineData("dadive_12", "dadive_12")]
    [InlineData("dadive", null)]
    [InlineData("darkone_5", "darkdoz_5")]
    [InlineData("mallory_123_I", "00124_B")]
    [InlineData("mallory_9_L", "00010_G")]
    [InlineData("mallory_x_I", "mallory_x_I")]
    [InlineData("iro_108", "iro_108")]
    public void A_line_is_found_under_the_name_of_its_recording(string id, string? clip)
    {
        using var host = new TestHost(new HostOptions { Components = [typeof(Run).Assembly] });
        Run.Start();
        Assert.Equal(clip, VoiceLine.Parse(id, Voiceover.BundleType.Girl));
    }

    [Theory]
    [InlineData("Oh.", 1)]
    [InlineData("Banana!", 3)]
    [InlineData("...", 0)]
    [InlineData("こんにちは", 5)]
    public void Any_text_has_syllables(string text, int syllables) => Assert.Equal(syllables, Babble.Read(text, 0.2f).Count());

    [Theory]
    [InlineData(Balance.GirlName.Nova, Balance.GirlName.NovaPF)]
    [InlineData(Balance.GirlName.Renee, Balance.GirlName.ReneePF)]
    [InlineData(Balance.GirlName.Mallory, Balance.GirlName.MalloryPF)]
    [InlineData(Balance.GirlName.VEzara, Balance.GirlName.VezaraIntro)]
    public void Who_calls_is_known_by_her_voice_when_one_meets_her(Balance.GirlName girl, Balance.GirlName caller)
    {
        using var host = new TestHost(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly] });
        Assert.Equal(Babble.Say(caller, "Hello.", null)!.Name, Babble.Say(girl, "Hello.", null)!.Name);
    }

    /// <summary>On the phone nobody sees her face.</summary>
    [Theory]
    [InlineData("Is that you?", "warm-curious")]
    [InlineData("もしもし？", "warm-curious")]
    [InlineData("Yes.", "warm-neutral")]
    public void A_question_sounds_curious_in_every_language(string line, string voice)
    {
        using var host = new TestHost(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly] });
        Assert.Equal(voice, Babble.Say(Balance.GirlName.Elle, line, null)!.Name);
    }

    [Fact]
    public void Whoever_owns_the_voices_hears_her_and_not_while_a_dialog_wants_silence()
    {
        using var game = MainScene.Open();
        var elle = Girl.FindGirl(Balance.GirlName.Elle)!;
        elle.SetLove(5);
        Assert.Null(Spoken(() => GameState.GetGirlScreen()!.SetGirl(elle)));

        KorvaneInventory.AwardItem(KorvaneInventory.KorvaneItem.FullVoices);
        GameState.Voiceover!.Init(true);
        var line = Spoken(() => elle.Talk());
        Assert.StartsWith("warm-", line, StringComparison.Ordinal);

        var dialog = game.Get("Canvas/Popups");
        GameState.Voiceover.AddPlaybackBlocker(dialog);
        Assert.False(game.Get<SoundSource>("Canvas/Voice").IsPlaying);
        Assert.Null(Spoken(() => elle.Talk()));
        Assert.NotNull(Spoken(() => GameState.Voiceover.RemovePlaybackBlocker(dialog, playQueued: true)));

        // The report of an absence opens just before she greets.
        Assert.Null(Spoken(() =>
        {
            elle.Talk();
            GameState.Voiceover.AddPlaybackBlocker(dialog);
        }));
        Assert.NotNull(Spoken(() => GameState.Voiceover.RemovePlaybackBlocker(dialog, playQueued: true)));

        Voiceover.SetCurrentBundle(Voiceover.BundleType.Tutorial);
        Assert.Null(Spoken(() => elle.Poke()));
        Voiceover.SetCurrentBundle(Voiceover.BundleType.Girl);
        Assert.NotNull(Spoken(() => elle.Poke()));

        Assert.NotNull(Spoken(() => elle.Talk()));
        Assert.True(game.Get<SoundSource>("Canvas/Voice").IsPlaying);
        game.Get<PanelScript>("Canvas").ClickJob();
        Assert.False(game.Get<SoundSource>("Canvas/Voice").IsPlaying);
        Assert.Null(Spoken(() => elle.Poke()));

        string? Spoken(Action action) => Heard(game, action).FirstOrDefault();
    }

    [Fact]
    public void Her_voice_follows_the_face_that_is_seen()
    {
        using var game = MainScene.Open();
        KorvaneInventory.AwardItem(KorvaneInventory.KorvaneItem.FullVoices);
        GameState.Voiceover!.Init(true);
        var elle = Girl.FindGirl(Balance.GirlName.Elle)!;
        elle.SetLove(5);
        GameState.GetGirlScreen()!.SetGirl(elle);
        game.Frame(30);
        Assert.Equal(["warm-happy"], Heard(game, () => elle.Talk()));

        // Something on the screen frightens her, and she leaves with a tender look.
        var movies = game.Get("Girls").AllBelow<Date>().First(static d => d.DateType == Requirement.DateType.MovieTheater);
        Assert.Equal(["warm-curious"], Heard(game, () => movies.OnDate(0)));
        game.Until(() => game.Get("Girls/Popups/Date Overlay/Dialog/Progress Container/Complete Button").Active, TimeSpan.FromMinutes(2));
        game.Frame(30);
        Assert.Equal("warm-shy", game.Heard.Last(IsVoice));
        movies.OnCompleteButton();

        GameState.GetGirlScreen()!.LaunchIntro(elle, firstMeeting: false);
        var stage = GameState.GetCutSceneProvider()!;
        game.Until(() => stage.NextButton.Object.IsShown && stage.TextBox.Value != "");
        // She looks a name up, finds it, and has worked out a fine.
        Assert.Equal(["warm-shy", "warm-neutral", "warm-cross"], Enumerable.Range(0, 3).Select(_ => Heard(game, stage.OnClick).Single()));
    }

    static string[] Heard(TestHost game, Action action)
    {
        var before = game.Heard.Count;
        action();
        game.Frame(30);
        return [.. game.Heard.Skip(before).Where(IsVoice)];
    }

    static bool IsVoice(string clip) => clip.Contains('-');
}
