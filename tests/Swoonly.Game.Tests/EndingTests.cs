namespace Swoonly.Game.Tests;

/// <summary>The end of the story: the guide's last level, a choice, and what becomes of it.</summary>
public sealed class EndingTests : IDisposable
{
    const string Stage = "Canvas/Popups/Girl Introduction";
    const string Choice = "Canvas/Popups/Final Outro";

    readonly GameHost host = GameHost.Start(taught: true);

    public void Dispose() => host.Dispose();

    static bool IsEarned(short achievement) => GameState.GetAchievements()!.ActiveAchievements.TrueForAll(open => open.Data.Id != achievement);

    static Girl VEzara => Girl.FindGirl(Balance.GirlName.VEzara)!;

    [Fact]
    public void The_guide_flies_on_and_the_player_keeps_everybody()
    {
        ReachTheChoice("ending/outro");
        host.Tap(Choice + "/Right Button");
        host.Until(static () => VEzara.IsLover);
        Assert.True(IsEarned(Achievements.SacrificedVEzara));
        Read("ending/hers");
        // Beside the dark it is dark, too.
        Assert.Equal(1, host.Get<Image>(Stage + "/Surroundings/Dark").Alpha);
        host.Until(() => host.Get("Canvas/Popups/Credits").IsShown);
        host.Advance(TimeSpan.FromSeconds(6));
        host.Screenshot("ending/credits");
        host.Tap("Canvas/Popups/Credits/Close Button");
        host.Advance(TimeSpan.FromSeconds(2));
        Assert.Equal((false, true), (host.Get(Stage).Active, GameState.UniverseReady.Value));
        Assert.Equal("music1", host.Heard.Last(static clip => clip is "music1" or "howlingwind"));
        Assert.Equal(Balance.GirlName.Dadive, Girls.CurrentGirl!.GirlName);
        Assert.False(IsEarned(Achievements.SacrificedYourself));
        // The congratulations show the one they are about.
        Assert.Same(VEzara.GetPicture(Girl.SpriteType.LikesYouLots, PersonFrame.Full), host.Get<Image>("Canvas/Popups/Affection Milestone/Moment/Photo/Cut/Her").Sprite);
    }

    [Fact]
    public void The_player_begins_again_for_her()
    {
        ReachTheChoice("ending/outro-again");
        host.Tap(Choice + "/Left Button");
        host.Advance(TimeSpan.FromSeconds(0.6));
        host.Screenshot("ending/sure");
        host.Tap(Choice + "/Prestige Popup/Dialog/Cancel Button");
        host.Advance(TimeSpan.FromSeconds(0.6));
        host.Tap(Choice + "/Left Button");
        host.Advance(TimeSpan.FromSeconds(0.6));
        host.Tap(Choice + "/Prestige Popup/Dialog/OK Button");
        Read("ending/mine");
        // Until the credits close, nothing was given back.
        Assert.Equal((int)Girl.LoveLevel.Girlfriend, VEzara.Love);
        host.Until(() => host.Get("Canvas/Popups/Credits").IsShown);
        host.Tap("Canvas/Popups/Credits/Close Button");
        host.Until(static () => !GameState.UniverseReady.Value);
        host.Until(static () => GameState.UniverseReady.Value);
        Assert.Equal((true, false), (IsEarned(Achievements.SacrificedYourself), IsEarned(Achievements.SacrificedVEzara)));
        Assert.Equal(0, Girl.GetLove(Balance.GirlName.Quill));
        // He reads what the diamonds are for.
        host.Until(() => host.Get("Canvas").GetBelow<Notifications>()!.NotificationTexts.Any(static t => t.Value == "The Harder Choice"));
    }

    void ReachTheChoice(string pictures)
    {
        // She waits until everybody else is happy, and every job and hobby is mastered.
        foreach (var girl in Girl.ActiveGirls.OfType<Girl>().Where(static g => g.GirlName < Balance.GirlName.VEzara)) girl.SetLove((int)Girl.LoveLevel.Lover);
        Array.Fill(Skills.SkillLevel, 99);
        foreach (var job in Job2.ActiveJobs)
        {
            PlayerPrefs.SetInt($"Job{job.JobType.ToSaveName()}Level", job.MaxLevel);
            job.LoadState();
        }
        VEzara.SetLove((int)Girl.LoveLevel.Girlfriend);
        VEzara.Hearts = VEzara.HeartRequirement;
        host.Get<Girls>("Canvas/Girls").SetGirl(VEzara);
        host.Frame(10);
        while (host.Get("Canvas/Girls/Interaction Box/Content/Accept Button").IsShown && !host.Get(Stage).Active)
        {
            host.Tap("Canvas/Girls/Interaction Box/Content/Accept Button");
            host.Frame(10);
        }
        // Her last picture comes first.
        host.Tap("Canvas/Popups/Album Popup/Dialog/Close Button");
        host.Frame(10);
        Assert.False(host.Get(Stage + "/Skip Button").IsShown);
        Read(pictures);
        host.Advance(TimeSpan.FromSeconds(1.5));
        host.Screenshot(pictures + "-choice");
        Assert.True(host.Get(Choice).IsShown);
    }

    void Read(string picture)
    {
        for (var line = 1; ; line++)
        {
            host.Until(() => host.Get(Stage + "/Accept Button").IsShown);
            host.Advance(TimeSpan.FromSeconds(1));
            // In the dark a light comes.
            if (line == 4) host.Advance(TimeSpan.FromSeconds(2));
            if (line is 1 or 4 or 5) host.Screenshot($"{picture}-{line}");
            host.Tap(Stage + "/Accept Button");
            host.Frame(2);
            if (!host.Get(Stage + "/Accept Button").IsShown) return;
        }
    }
}
