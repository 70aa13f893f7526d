using SkiaSharp;

namespace Swoonly.Game.Tests;

/// <summary>Twenty girls as the player meets them: their own lines, moods, outfits and evenings, in "artifacts/screens/girl-*.png".</summary>
public sealed class GirlPictureTests : IDisposable
{
    readonly TestHost host = new(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly], Size = (540, 960) });

    public void Dispose() => host.Dispose();

    Girls Screen => host.Get<Girls>("Canvas/Girls");

    [Fact]
    public void Everybody_has_a_face_and_a_line_of_her_own()
    {
        Run.Start();
        GameHost.SkipFirstLessons();
        // All questions were answered long ago.
        PlayerPrefs.SetInt("DO-NOT-BACKUPMNM_SEEN_PP", 1, ignorePes: true);
        PlayerPrefs.SetInt("Review", 1);
        var everybody = new AutoResizeBitArray(Enumerable.Repeat((byte)0xFF, 12).ToArray()).ToBase64();
        PlayerPrefs.SetString("GirlsUnlocked", everybody);
        PlayerPrefs.SetString("GirlsPreviouslyUnlocked", everybody);
        Scenes.Load("main");
        host.Until(() => GameState.UniverseReady.Value);
        PlayerResources.Cash = 31_400_000_000_000;
        PlayerResources.Diamonds = 214;
        Array.Fill(Skills.SkillLevel, 60);
        host.Advance(TimeSpan.FromSeconds(20));

        var lines = new List<string>();
        foreach (var (name, level, outfit, act) in Scenery)
        {
            var girl = Girl.FindGirl(name)!;
            girl.SetLove((int)level);
            girl.Hearts = girl.HeartRequirement * 2 / 3;
            girl.RequestClothing(outfit);
            Screen.ShowGroupOf(girl);
            host.Frame(2);
            Screen.SetGirl(girl);
            host.Frame(10);
            act(this, girl);
            host.Frame(24);
            host.Screenshot($"girl-{name.ToString().ToLowerInvariant()}");
            lines.Add(host.Get<Text>("Canvas/Girls/Interaction Box/Content/Generic/Speech").Value);
            EndEvening();
        }
        Assert.Equal(20, lines.Distinct().Count());
        Assert.DoesNotContain("", lines);
    }

    /// <summary>Above the highest hat there is only her ground.</summary>
    [Fact]
    public void Nobody_loses_her_hat_in_a_list()
    {
        var seen = 0;
        foreach (var girl in Enum.GetNames<Balance.GirlName>())
        {
            if (Sprite.Person(girl, "happy", frame: PersonFrame.Icon) is not { } icon) continue;
            using var top = new SKBitmap((int)icon.Width, 4);
            using (var canvas = new SKCanvas(top)) icon.Texture.Draw(canvas, SKRect.Create(icon.Width, icon.Height));
            Assert.True(top.Pixels.Distinct().Count() == 1, $"the top of {girl} is cut off");
            seen++;
        }
        Assert.True(seen > 80, $"only {seen} were seen");
    }

    /// <summary>Two friends with one card, long names, other letters: each card is as wide as its name.</summary>
    [Theory]
    [InlineData(Translations.Language.English)]
    [InlineData(Translations.Language.Japanese)]
    public void Every_name_in_the_list_can_be_read_in_a_low_window(Translations.Language language)
    {
        using var low = MainScene.Open(450, 700, language);
        var girls = Universe.GirlList.Values.Where(static g => g.GirlName != Balance.GirlName.Velvora).ToArray();
        // Nobody's name can be guessed from a locked card.
        Assert.Single(girls.Where(static g => !Girls.IsUnlocked(g.GirlName)).Select(static g => g.Object.Width).Distinct());
        foreach (var girl in girls) girl.Object.Show("Name", true);
        Translations.UpdateGirlNames();
        low.Frame();
        Assert.All(girls.Select(static g => g.Object.Find<Text>("Name")!), static name =>
        {
            Assert.InRange(name.ShownSize * name.Object.GetAbove<LowWindow>()!.Object.Scale.X, 26, 40);
            Assert.InRange(name.TextSize.X, 1, name.Object.Width + 0.5f);
        });
    }

    void EndEvening()
    {
        host.Frame(60);
        ReadCongratulations();
        if (!host.Get("Canvas/Girls/Popups/Date Overlay").Active) return;
        const string done = "Canvas/Girls/Popups/Date Overlay/Dialog/Progress Container/Complete Button";
        host.Until(() => host.Get(done).Active, TimeSpan.FromMinutes(3));
        host.Frame(20);
        ReadCongratulations();
        host.Tap(done);
        host.Frame(20);
    }

    void ReadCongratulations()
    {
        while (host.Get("Canvas/Popups/Affection Milestone").Active)
        {
            host.Frame(20);
            host.Tap("Canvas/Popups/Affection Milestone/Accept Button");
            host.Frame(20);
        }
    }

    static readonly (Balance.GirlName, Girl.LoveLevel, Requirement.OutfitType, Action<GirlPictureTests, Girl>)[] Scenery =
    [
        (Balance.GirlName.Dadive, Girl.LoveLevel.Girlfriend, Requirement.OutfitType.None, Talk),
        (Balance.GirlName.Doz, Girl.LoveLevel.Lover, Requirement.OutfitType.Bunny, Talk),
        (Balance.GirlName.Quill, Girl.LoveLevel.Acquaintance, Requirement.OutfitType.None, Poke),
        (Balance.GirlName.Elle, Girl.LoveLevel.Sweetheart, Requirement.OutfitType.None, TakeLevel),
        (Balance.GirlName.Iro, Girl.LoveLevel.Nuisance, Requirement.OutfitType.None, Poke),
        (Balance.GirlName.Bonnibel, Girl.LoveLevel.Lover, Requirement.OutfitType.DeluxeWedding, Give),
        (Balance.GirlName.Fumi, Girl.LoveLevel.Sweetheart, Requirement.OutfitType.None, GoOut(Requirement.DateType.MovieTheater)),
        (Balance.GirlName.Rudi, Girl.LoveLevel.Dozod, Requirement.OutfitType.None, OfferLevel),
        (Balance.GirlName.Pamu, Girl.LoveLevel.Lover, Requirement.OutfitType.Christmas, Talk),
        (Balance.GirlName.Luna, Girl.LoveLevel.Girlfriend, Requirement.OutfitType.None, GoOut(Requirement.DateType.MoonlightStroll)),
        (Balance.GirlName.Karma, Girl.LoveLevel.Adversary, Requirement.OutfitType.None, Talk),
        (Balance.GirlName.Spectrum, Girl.LoveLevel.Friendzoned, Requirement.OutfitType.None, Give),
        (Balance.GirlName.Shibuki, Girl.LoveLevel.Lover, Requirement.OutfitType.Fantasy, Poke),
        (Balance.GirlName.Juliet, Girl.LoveLevel.Frenemy, Requirement.OutfitType.None, TakeLevel),
        (Balance.GirlName.Lustat, Girl.LoveLevel.Sweetheart, Requirement.OutfitType.None, Talk),
        (Balance.GirlName.Honey, Girl.LoveLevel.Girlfriend, Requirement.OutfitType.None, GoOut(Requirement.DateType.Beach)),
        (Balance.GirlName.Nova, Girl.LoveLevel.Lover, Requirement.OutfitType.BathingSuit, Talk),
        (Balance.GirlName.Penny, Girl.LoveLevel.Awkward_Besties, Requirement.OutfitType.None, Give),
        (Balance.GirlName.Dakota, Girl.LoveLevel.Girlfriend, Requirement.OutfitType.None, GoOut(Requirement.DateType.Sightseeing)),
        (Balance.GirlName.Zugorra, Girl.LoveLevel.Lover, Requirement.OutfitType.Valentine, Talk),
    ];

    static void Talk(GirlPictureTests test, Girl girl) => test.Screen.BumpAffection();
    static void Poke(GirlPictureTests test, Girl girl) => test.Screen.PokeGirl();
    static void Give(GirlPictureTests test, Girl girl) => test.Screen.GiftGirl(girl.HeartRequirement / 8, outfit: false);

    static void OfferLevel(GirlPictureTests test, Girl girl)
    {
        Array.Fill(girl.GiftCount, 1000);
        Array.Fill(girl.DateCount, 1000);
        girl.Hearts = girl.HeartRequirement;
        Assert.True(girl.MeetsRequirements(), girl.GirlName + ": " + string.Join(", ", girl.Requirements.Where(static r => !r.UpdateRequirement()).Select(static r => r.Text)));
        test.Screen.SetGirl();
    }

    static void TakeLevel(GirlPictureTests test, Girl girl)
    {
        OfferLevel(test, girl);
        for (var lines = 0; lines < 2; lines++)
        {
            test.host.Frame(5);
            test.host.Tap("Canvas/Girls/Interaction Box/Content/Accept Button");
        }
        test.host.Frame(5);
        test.ReadCongratulations();
    }

    static Action<GirlPictureTests, Girl> GoOut(Requirement.DateType kind) => (test, girl) =>
    {
        var date = test.host.Get("Canvas/Girls/Popups/Dating").AllBelow<Date>().Single(d => d.DateType == kind);
        Assert.True(date.OnDate(1));
        test.host.Advance(TimeSpan.FromSeconds(date.Data.Time * 0.6));
    };
}
