namespace Swoonly.Game.Tests;

/// <summary>Rules of hearts, levels, gifts and lines, without any screen time.</summary>
public sealed class GirlTests : IDisposable
{
    readonly TestHost game;

    public GirlTests()
    {
        game = new TestHost(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly], Size = (540, 960) });
        Run.Start();
        Scenes.Load("main");
        game.Until(static () => GameState.UniverseReady.Value);
        game.Frame();
    }

    public void Dispose() => game.Dispose();

    static Girl Meet(Balance.GirlName name, int love = 0, long hearts = 1, int skill = 0)
    {
        var girl = Girl.FindGirl(name)!;
        girl.SetLove(love);
        girl.SetHearts(hearts, playParticles: false);
        if (girl.FavoriteSkill >= 0) Skills.SkillLevel[girl.FavoriteSkill] = skill;
        return girl;
    }

    [Fact]
    public void Hearts_grow_with_the_skill_she_likes()
    {
        var stranger = Meet(Balance.GirlName.Quill, hearts: 0, skill: 30);
        stranger.PerformUpdate(100);
        Assert.Equal(0, stranger.Hearts);

        var girl = Meet(Balance.GirlName.Dadive, love: 3, hearts: 1, skill: 30);
        girl.PerformUpdate(1);
        Assert.Equal(1, girl.Hearts);
        girl.PerformUpdate(1.5f);
        Assert.Equal(3, girl.Hearts);
        girl.PerformUpdate(0.6f);
        Assert.Equal(4, girl.Hearts);
        girl.PerformUpdate(1e6f);
        Assert.Equal(girl.HeartRequirement, girl.Hearts);

        var lover = Meet(Balance.GirlName.Doz, love: 9, hearts: 7, skill: 30);
        lover.PerformUpdate(1e6f);
        lover.Hearts = 100;
        Assert.Equal(7, lover.Hearts);

        var end = Meet(Balance.GirlName.DarkOne, love: 3, hearts: 200000, skill: 30);
        end.PerformUpdate(2.5f);
        Assert.Equal(100000, end.Hearts);
        end.PerformUpdate(1e6f);
        Assert.Equal(1, end.Hearts);
    }

    [Fact]
    public void Somebody_without_a_profile_stands_still_and_is_reported_once()
    {
        var girl = Girl.FindGirl(Balance.GirlName.Elle)!;
        Universe.Stats.Remove(girl.Data.Id);
        girl.SetHearts(5, playParticles: false);
        game.Expect("[Girl] Elle has no favourite skill");
        for (var i = 0; i < 3; i++) girl.PerformUpdate(10);
        Assert.Equal(5, girl.Hearts);
    }

    [Fact]
    public void A_new_level_starts_from_nothing_and_pays_for_the_next_reset()
    {
        var girl = Meet(Balance.GirlName.Dadive, love: 3);
        Girls.CurrentGirl = girl;
        var pebble = girl.Requirements.Single(static r => r.Type == Requirement.RequirementType.Gift);
        girl.GiveGift(pebble.Gift!, 4);
        girl.CountGift();
        girl.GiveDate(Requirement.DateType.Beach, 1);
        Assert.Equal(4, girl.GiftCount[pebble.Index]);
        var before = GameState.PendingPrestige.Value;
        girl.Love++;
        Assert.Equal(4, girl.Love);
        Assert.Equal([0, 0, 0, 0], girl.GiftCount);
        Assert.Equal((default, Requirement.DateType.Beach), (girl.ReceivedDates, girl.LifetimeDates));
        Assert.Equal(5 * Universe.Stats[girl.Data.Id].PrestigePerLevel, GameState.PendingPrestige.Value - before, 4);
        // There is nothing above a lover.
        girl.SetLove((int)Girl.LoveLevel.Lover);
        before = GameState.PendingPrestige.Value;
        girl.Love++;
        Assert.Equal(before, GameState.PendingPrestige.Value);
    }

    [Fact]
    public void What_was_saved_long_ago_still_counts()
    {
        // Before there were four counters, and outfits of their own.
        PlayerPrefs.SetInt("GirlDadiveGiftCount", 3);
        PlayerPrefs.SetInt("GirlDadiveClothing", (int)Requirement.OutfitType.Monster);
        PlayerPrefs.SetInt("GirlRosaLifeOutfits", (int)(Requirement.OutfitType.Animated | Requirement.OutfitType.Bunny));
        Girl Loaded(Balance.GirlName name)
        {
            var girl = SceneObject.New("Row").Add<Girl>();
            (girl.GirlName, girl.Data) = (name, Girl.FindGirl(name)!.Data);
            girl.LoadState();
            return girl;
        }
        var dadive = Loaded(Balance.GirlName.Dadive);
        Assert.Equal([3, 3, 3, 3], dadive.GiftCount);
        Assert.Equal((false, 3, Requirement.OutfitType.None), (PlayerPrefs.HasKey("GirlDadiveGiftCount"), PlayerPrefs.GetInt("GirlDadiveGiftCount4"), dadive.Clothing));
        Assert.Equal(Requirement.OutfitType.Bunny, Loaded(Balance.GirlName.Rosa).LifetimeOutfits);
        KorvaneInventory.AwardItem(KorvaneInventory.KorvaneItem.RosaAnimated);
        Assert.Equal(Requirement.OutfitType.Bunny | Requirement.OutfitType.Animated, Loaded(Balance.GirlName.Rosa).LifetimeOutfits);

        // What she owns she still wears.
        PlayerPrefs.SetInt("GirlSuzuClothing", (int)Requirement.OutfitType.Unique);
        Assert.Equal(Requirement.OutfitType.Animated, Loaded(Balance.GirlName.Suzu).Clothing);
        PlayerPrefs.SetInt("GirlSuzuLifeOutfits", (int)Requirement.OutfitType.Unique);
        Assert.Equal(Requirement.OutfitType.Unique, Loaded(Balance.GirlName.Suzu).Clothing);

        dadive.OwnOutfit(Requirement.OutfitType.Bunny);
        dadive.ClearState(keepClothing: true);
        Assert.Equal((false, true), (PlayerPrefs.HasKey("GirlDadiveLove"), PlayerPrefs.HasKey("GirlDadiveLifeOutfits")));
        PlayerPrefs.SetInt("GirlQuillLifeGifts", (int)Requirement.OutfitType.Unique);
        Loaded(Balance.GirlName.Quill).ClearState(keepClothing: true);
        Assert.Equal(Requirement.OutfitType.Unique, Loaded(Balance.GirlName.Quill).LifetimeOutfits);
        Assert.Null(Girl.FindGirl(Balance.GirlName.Velvora));
    }

    [Fact]
    public void Every_mood_has_its_face()
    {
        var mallory = Meet(Balance.GirlName.Mallory, love: 6);
        mallory.Poke();
        Assert.Equal(Girl.SpriteType.Sick, mallory.CurrentSpriteType);
        Assert.NotNull(mallory.GetSkeleton(Girl.SpriteType.Sick));

        var dadive = Meet(Balance.GirlName.Dadive);
        dadive.Poke();
        Assert.Equal(Girl.SpriteType.Harrassed, dadive.CurrentSpriteType);
        var iro = Meet(Balance.GirlName.Iro);
        iro.Poke();
        Assert.Equal(Girl.SpriteType.Scenario, iro.CurrentSpriteType);
        dadive.SetLove(9);
        dadive.Talk();
        Assert.Equal(Girl.SpriteType.Happy, dadive.CurrentSpriteType);
        dadive.RequestClothing(Requirement.OutfitType.Bunny);
        dadive.Talk();
        Assert.Equal(Girl.SpriteType.LikesYou, dadive.CurrentSpriteType);
        for (var i = 0; i < 30; i++)
        {
            dadive.FinishDate();
            Assert.NotEqual(Girl.SpriteType.LikesYouLots, dadive.CurrentSpriteType);
        }
    }

    /// <summary>Four come in her bundle; the kit draws her dates.</summary>
    [Fact]
    public void Every_memory_has_a_picture()
    {
        var dadive = Meet(Balance.GirlName.Dadive, love: 9);
        var alpha = Meet(Balance.GirlName.Alpha, love: 9);
        var shown = SceneObject.New("Memories", GameState.currentState!.Object);
        shown.Size = new Vector2(1080, 1920);
        foreach (var (girl, i) in new[] { dadive, alpha }.Select(static (g, i) => (g, i)))
            foreach (var (type, j) in new[] { Girl.SpriteType.Intro, Girl.SpriteType.Friendship, Girl.SpriteType.Kiss, Girl.SpriteType.Lover, Girl.SpriteType.Moonlight, Girl.SpriteType.Theatre, Girl.SpriteType.Sightseeing, Girl.SpriteType.Beach }.Select(static (t, j) => (t, j)))
            {
                var request = new Girl.LoadImageAsyncRequest(girl, type);
                GameState.currentState.Run(request.GetSpriteAsync());
                game.Until(() => request.Sprite != null);
                Assert.Equal(j < 4, request.Bundle != null);
                var picture = SceneObject.New(type.ToString(), shown);
                picture.Size = new Vector2(264, 367);
                picture.At = new Vector2(-405 + 270 * (j % 4), 700 - 400 * (j / 4 + 2 * i));
                picture.Add<Image>().Sprite = request.Sprite;
            }
        game.Frame(10);
        game.Screenshot("girl-memories");
    }

    /// <summary>The list of bundles promises one that no server has.</summary>
    [Fact]
    public void A_picture_whose_bundle_never_arrives_is_drawn_instead()
    {
        var girl = Meet(Balance.GirlName.Dadive, love: 9);
        const string promised = "dadive/dadive_dates_mobile";
        game.Web.Answer($"http://nowhere/{Utility.GetPlatformName()}/manifest_overrides/manifest_abc.json", $$"""{ "{{promised}}": [{ "Name": "12", "Size": 3, "BuiltIn": false }] }""");
        GameState.AssetManager = new AssetBundleManager().SetBaseUri("http://nowhere/");
        GameState.currentState!.Run(GameState.AssetManager.InitializeAsync("abc"));
        game.Until(static () => GameState.AssetManager.Initialized);
        Assert.True(GameState.AssetManager.IsInManifest(promised));

        var request = new Girl.LoadImageAsyncRequest(girl, Girl.SpriteType.Beach);
        GameState.currentState.Run(request.GetSpriteAsync());
        game.Until(() => request.Sprite != null);
        Assert.Null(request.Bundle);
    }

    [Fact]
    public void Nobody_repeats_a_line_before_the_others_were_heard()
    {
        var girl = Girl.FindGirl(Balance.GirlName.Dadive)!.Data;
        var lines = girl.Text.FindAll(static t => t.Type == GirlModel.TextType.Talk && t.MinLevel <= 4 && t.MaxLevel >= 4);
        Assert.True(lines.Count > 2);
        for (var round = 0; round < 5; round++)
            Assert.Equal(lines.Count, lines.Select(_ => girl.GetText(GirlModel.TextType.Talk, 4)).Distinct().Count());
    }

    /// <summary>Who goes back and forth between two girls hears once that he smells of cake.</summary>
    [Fact]
    public void What_she_says_about_somebody_else_is_news_once()
    {
        var doz = Meet(Balance.GirlName.Doz, love: 1);
        List<LocalizationContext> heard = [];
        for (var visit = 0; visit < 5; visit++)
        {
            Girl.LastGirl = Balance.GirlName.Dadive;
            heard.Add(doz.Greeting());
        }
        Assert.Single(heard, said => doz.Data.Text.Exists(t => t.TargetGirl == "Dadive" && t.LocaContext == said));
        Assert.Equal(heard.Count, heard.Distinct().Count());
    }

    [Theory]
    [InlineData(Requirement.OutfitType.Valentine, GirlModel.TextType.Valentine)]
    [InlineData(Requirement.OutfitType.SchoolUniform, GirlModel.TextType.Seifuku)]
    [InlineData(Requirement.OutfitType.Animated, GirlModel.TextType.Unique)]
    [InlineData(Requirement.OutfitType.Human, GirlModel.TextType.AnyOutfit)]
    public void She_comments_on_what_she_wears(Requirement.OutfitType outfit, GirlModel.TextType kind)
    {
        var girl = Meet(Balance.GirlName.Dadive, love: 9);
        var said = girl.Gift(outfit);
        Assert.Contains(girl.Data.Text, t => t.Type == kind && t.LocaContext == said);
    }
}
