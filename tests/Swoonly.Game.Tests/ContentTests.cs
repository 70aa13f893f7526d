namespace Swoonly.Game.Tests;

/// <summary>The real sheets, loaded the way the game does. A bad cell is an error in the log, which names its sheet and line and fails these tests.</summary>
public sealed class ContentTests : IDisposable
{
    static readonly Requirement.RequirementType[] WithoutId =
    [
        Requirement.RequirementType.Heart, Requirement.RequirementType.Album, Requirement.RequirementType.AllJobs, Requirement.RequirementType.AllHobbies,
        Requirement.RequirementType.GirlsAtLover, Requirement.RequirementType.HobbyGild, Requirement.RequirementType.JobGild, Requirement.RequirementType.Achievement,
    ];

    readonly TestHost host = Worlds.Load();

    public void Dispose() => host.Dispose();

    [Fact]
    public void Ids_run_from_one_and_names_are_those_the_code_knows()
    {
        Assert.Equal((89, 20, 12, 4), (Universe.Girls.Count, Universe.Jobs.Count, Universe.Hobbies.Count, Universe.Dates.Count));
        foreach (var girl in Universe.Girls.Values)
        {
            Assert.Equal(girl.Id, girl.GirlName.MainId());
            Assert.Equal(Enumerable.Range(1, 9), girl.Levels.Select(l => (int)l.Level));
            Assert.Equal(Requirement.RequirementType.Heart, girl.Levels[0].Requirements[0].Kind);
        }
        // The guide is told apart by this name, and the endings hang on it.
        Assert.Equal(nameof(Balance.GirlName.RUravizuru), Assert.IsType<VEzaraModel>(Universe.Girls[19]).Name);
        Assert.Equal(Enumerable.Range(1, 20), Universe.Jobs.Keys.Order().Select(k => (int)k));
        foreach (var hobby in Universe.Hobbies.Values) Assert.Equal(hobby.Id + 2, hobby.Resource.Id);
        Assert.All(Universe.Jobs.Values, j => Assert.InRange(j.States.Length, 3, 10));
        string[] resources = ["Money", "MoneyConsume", "Diamond", "MultiplierReset", "MultiplierConsume", "TimeBlockConsume", "FreeTimeBlock", "TotalGifts", "TotalDates", "TotalMoney", "TotalTime", "TotalHearts"];
        Assert.All(resources, r => Assert.Contains(r, Universe.StringToResource.Keys));
    }

    [Fact]
    public void Every_step_of_every_ladder_asks_for_something_that_exists()
    {
        foreach (var girl in Universe.Girls.Values)
            foreach (var level in girl.Levels)
                foreach (var requirement in level.Requirements)
                    Assert.True(requirement.Kind != Requirement.RequirementType.Unknown && (requirement.Id > 0 || WithoutId.Contains(requirement.Kind)), $"{girl.Name} level {level.Level}: {requirement}");
        // The first steps need nothing that is not open yet.
        Assert.Equal([Requirement.RequirementType.Heart, Requirement.RequirementType.Money], Universe.Girls[1].Levels[0].Requirements.Select(r => r.Kind));
        Assert.Contains(Universe.Girls[1].Levels[1].Requirements, r => r.Kind == Requirement.RequirementType.Skill);
    }

    [Fact]
    public void Everybody_has_a_profile_of_an_adult()
    {
        foreach (var girl in Universe.Girls.Values)
        {
            var profile = Universe.Stats[girl.Id];
            var age = new string([.. profile.Age.Replace(",", "").TakeWhile(char.IsDigit)]);
            if (girl.Name != nameof(Balance.GirlName.DarkOne)) Assert.True(int.Parse(age) >= 21, $"{girl.Name} is {profile.Age}");
            Assert.NotNull(profile.FavouriteSkill);
            Assert.NotNull(profile.FavouriteGift);
            Assert.NotNull(profile.FavouriteJob);
            Assert.NotEmpty(profile.GirlEnglishName);
            Assert.DoesNotContain(Balance.GetOutfitTypes(girl.Id), o => o is Requirement.OutfitType.Nude or Requirement.OutfitType.Lingerie);
        }
    }

    /// <summary>Clothes wait for lovers, and these two go when they are won.</summary>
    [Fact]
    public void Whoever_leaves_has_nothing_to_wear_in_the_shop() =>
        Assert.All([Balance.GirlName.DarkOne, Balance.GirlName.VEzara], static girl => Assert.Empty(Balance.GetOutfitTypes(girl.MainId())));

    [Fact]
    public void Achievements_stand_where_saves_expect_them()
    {
        var sorted = Achievements.Categories.Order().ToArray();
        var categories = sorted.Select(c => c.Name).ToArray();
        Assert.Equal(Enumerable.Range(0, categories.Length), sorted.Select(c => c.CategoryId));
        Assert.Equal(Enumerable.Range(0, 19).Select(static girl => ((Balance.GirlName)girl).ToFriendlyString()), categories[..19]);
        Assert.All(Enumerable.Range(0, 16), job => Assert.Contains(Universe.Achievements.Values, a => a.CategoryId == 19 + job && a.Requirement == AchievementModel.AchievementType.JobLevel && a.Target == job + 1));
        (int, string)[] fixedPlaces = [(44, "Reset"), (51, "Grave Digger"), (67, "Tree Planter"), (79, "Spooky"), (82, "Zamphoney Driver"), (88, "VedovaDLC"), (106, "Mecha Pilot")];
        Assert.All(fixedPlaces, p => Assert.Equal(p.Item2, categories[p.Item1]));
        foreach (var id in new short[] { 471, 472, 473, 474 }) Assert.Equal(AchievementModel.AchievementType.Special, Universe.Achievements[id].Requirement);
        Assert.DoesNotContain(Universe.Achievements.Keys, k => k is 720 or 739 or 779);
    }

    [Fact]
    public void An_event_is_running_on_every_day_for_years()
    {
        var events = Universe.Events.Values.OrderBy(e => e.StartTimeUTC).ToArray();
        Assert.Equal(events.Select(e => (int)e.EventID), Enumerable.Range(1, events.Length));
        for (var i = 1; i < events.Length; i++) Assert.Equal(events[i - 1].EndTimeUTC, events[i].StartTimeUTC);
        Assert.True(events[^1].EndTimeUTC.Year >= 2032);
        // Task 0 is the epic one that every event has.
        Assert.All(events.SelectMany(e => e.TaskIDs!.Append((short)0)), id => Assert.Contains(id, Universe.Tasks.Keys));
    }

    [Fact]
    public void For_two_years_no_event_pays_what_another_has_paid()
    {
        var events = Universe.Events.Values.OrderBy(e => e.StartTimeUTC).ToArray();
        var paid = new List<EventData>();
        var inTown = new HashSet<short>();
        foreach (var now in events.TakeWhile(e => e.StartTimeUTC < events[0].StartTimeUTC.AddYears(2)))
        {
            Assert.DoesNotContain(paid, before => before == now);
            paid.Add(now);
            if (now.RewardType.Contains(TaskManager.EventRewardType.NewGirl)) inTown.UnionWith(now.RewardGirlsID);
            // Nobody's four outfits arrive before her when she can only be met in an event.
            else if (now.RewardType[0] is >= TaskManager.EventRewardType.HolidayOutfit)
                Assert.All(now.RewardGirlsID, id => Assert.True(inTown.Contains(id) || Universe.Girls[id].UnlockType is not ["storelte", ..], $"{now.EventID}: {id}"));
        }
    }

    [Fact]
    public void What_the_list_says_about_meeting_her_agrees_with_the_sheet()
    {
        foreach (var girl in Universe.Girls.Values.Where(g => g.Id > 1))
        {
            var name = girl.GirlName;
            var said = Translations.ConditionOf(name);
            var kind = girl.UnlockType.FirstOrDefault() ?? "";
            var expected = kind switch
            {
                "store" => "Bundle",
                "storelte" => "Event",
                "ltestorephonefling" => "Phone Fling + event",
                "phonefling" or "storephonefling" => "Phone Fling",
                "pes" => "Reward",
                "money" => girl.UnlockRequirement[0].ToString("N0", CultureInfo.InvariantCulture),
                "karma" or "darkone" => "Lover",
                "wizard" => Translations.TranslateJob(Requirement.JobType.Wizard, girl.UnlockRequirement[0]),
                _ => $"Level {girl.UnlockRequirement[0]} ",
            };
            Assert.True(said.Replace('\n', ' ').Contains(expected), $"{girl.Name} comes by \"{kind}\", but the list says \"{said}\"");
            // Jobs have no rows here, and without them nobody can be said not to have worked.
            if (kind != "wizard") Assert.False(girl.IsUnlocked(), $"{girl.Name} is there from the start");
        }
    }

    /// <summary>What is said at these levels, and by whom: everybody, or only the girls of the story.</summary>
    static readonly (GirlModel.TextType Type, int First, int Last, bool OnlyInStory)[] Situations =
    [
        (GirlModel.TextType.Greet, 0, 9, false), (GirlModel.TextType.Poke, 0, 9, false), (GirlModel.TextType.Talk, 0, 9, false), (GirlModel.TextType.Gift, 0, 9, false),
        (GirlModel.TextType.MoonlightStroll, 4, 9, false), (GirlModel.TextType.MovieTheater, 4, 9, false), (GirlModel.TextType.Sightseeing, 4, 9, false), (GirlModel.TextType.Beach, 4, 9, false),
        (GirlModel.TextType.LevelText1, 0, 8, false), (GirlModel.TextType.LevelText2, 0, 8, false),
        (GirlModel.TextType.AnyOutfit, 0, 9, false), (GirlModel.TextType.Wedding, 0, 9, false),
        (GirlModel.TextType.Xmas, 0, 9, true), (GirlModel.TextType.BathingSuit, 0, 9, true), (GirlModel.TextType.Unique, 0, 9, true), (GirlModel.TextType.Zerad, 2, 9, true),
    ];

    static IEnumerable<GirlModel> Cast => Universe.Girls.Values.Where(static girl => girl.Name != nameof(Balance.GirlName.Velvora));

    [Fact]
    public void A_girl_answers_in_every_situation()
    {
        var missing = new List<string>();
        foreach (var girl in Cast)
            foreach (var (type, first, last, onlyInStory) in Situations)
                for (var love = first; love <= last; love++)
                    // Two leave when they are won, and only write from then on.
                    if (girl.GetText(type, love) == null && !(love == 9 && girl.Id is 18 or 19 && type is GirlModel.TextType.Poke or GirlModel.TextType.Talk or GirlModel.TextType.Gift) && !(onlyInStory && girl.Id > 19) && (type, girl.Name) != (GirlModel.TextType.Zerad, "Zerad")) missing.Add($"{girl.Name} {type} {love}");
        Assert.True(missing.Count == 0, string.Join(", ", missing.Take(40)));
    }

    /// <summary>What is said at a tap can be heard every few seconds.</summary>
    [Fact]
    public void Nobody_says_the_same_thing_twice_in_a_row()
    {
        foreach (var girl in Cast)
            foreach (var type in new[] { GirlModel.TextType.Greet, GirlModel.TextType.Poke, GirlModel.TextType.Talk, GirlModel.TextType.Gift })
                for (var love = 0; love <= 9; love++)
                    if (girl.GetText(type, love) is { } line) Assert.True(girl.GetText(type, love) != line, $"{girl.Name} {type} {love}: {line.LocaContext.English}");
    }

    /// <summary>Longer lines leave the speech box. Two who speak together share it.</summary>
    [Fact]
    public void Everybody_keeps_it_short()
    {
        foreach (var girl in Cast)
        {
            Assert.All(girl.Text, line =>
            {
                var longest = line.AltLocaContext != null ? 60 : line.Type is GirlModel.TextType.LevelText1 or GirlModel.TextType.LevelText2 ? 110 : 90;
                Assert.InRange(Math.Max(line.LocaContext.English.Length, line.AltLocaContext?.English.Length ?? 0), 1, longest);
            });
            Assert.All(girl.IntroDataList, static line => Assert.InRange(line.English.Length, 1, 160));
        }
    }

    [Fact]
    public void Every_scene_of_the_story_is_written_and_has_its_pictures()
    {
        foreach (var girl in Cast)
        {
            // The twins are met together.
            if (girl.Id <= 19 && girl.Name != nameof(Balance.GirlName.Sutra)) Assert.InRange(girl.IntroDataList.Count, 5, 9);
            var name = (girl.GirlName).ToLowerFriendlyString();
            Assert.Equal(PicturesOf(girl.IntroDataList, $"{name}/{name}_pinups_mobile").FirstOrDefault(), girl.IntroImage);
        }
        var guide = (VEzaraModel)Universe.Girls[19];
        foreach (var ending in new[] { guide.OutroIntro, guide.SacrificeYourselfIntro, guide.SacrificeVEzaraIntro }) Assert.NotEmpty(PicturesOf(ending, "universe/outro"));
    }

    static string[] PicturesOf(List<GirlModel.IntroData> scene, string bundleName)
    {
        string[] pictures = [.. scene.Select(static line => line.Data).Where(static data => data.Length > 0)];
        if (pictures.Length == 0) return pictures;
        var bundle = GameState.AssetManager!.GetBundleAsync(bundleName, downloadWithoutPrompt: false).AssetBundle;
        Assert.All(pictures, picture => Assert.True(bundle?.Load<Sprite>(picture) is { Width: > 0 }, $"{bundleName} has no picture {picture}"));
        return pictures;
    }
}
