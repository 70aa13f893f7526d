namespace Swoonly.Game;

/// <summary>One factory for each kind. Those that name skills open the hobbies for them, which is why requirements are built for the present level only.</summary>
public sealed partial class Requirement
{
    const int AllSkills = 12;
    const DateType AlbumDates = DateType.MoonlightStroll | DateType.Sightseeing | DateType.MovieTheater | DateType.Beach;
    const JobType LaterJobs = JobType.Digger | JobType.Planter | JobType.Zamphoney | JobType.Mech;

    // Kinds without arguments of their own share one function.
    static readonly CurrentValueDelegate Boost = static () => GameState.TimeMultiplier.Value;
    static readonly CurrentValueDelegate Era = static () => GameState.Timeline.Value;
    static readonly CurrentValueDelegate Cash = static () => Math.Truncate(PlayerResources.Cash);
    static readonly CurrentValueDelegate GildedJobs = static () => Job2.ActiveJobs.Count(static j => j.Gilded);
    static readonly CurrentValueDelegate GildedHobbies = static () => Hobby2.ActiveHobbies.Count(static h => h.Gilded);
    static readonly CurrentValueDelegate Earned = static () => Achievements.AchievementCount;
    static readonly CurrentValueDelegate Diamonds = static () => PlayerResources.Diamonds;
    static readonly CurrentValueDelegate FreeBlocks = static () => FreeTime.Free;
    static readonly CurrentValueDelegate DatesTaken = static () => PlayerResources.DateCount;
    static readonly CurrentValueDelegate GiftsGiven = static () => PlayerResources.GiftCount;

    public static Requirement NewPrestigeRequirement(float prestige, bool consume)
    {
        // Spending it must leave a boost of 1.
        var target = consume ? prestige + 1 : prestige;
        var text = consume
            ? Translated("requirements_2_0", "Consume {0}x Reset Boost", Translations.Number(prestige))
            : Translated("requirements_1_0", "{0}x Reset Boost", Translations.Number(prestige));
        return new(text, () => GameState.TimeMultiplier.Value >= target, Boost, target, consume ? RequirementType.PrestigeConsume : RequirementType.Prestige);
    }

    public static Requirement NewTimelineRequirement(int timeline) =>
        new(Translations.GetTimelineTranslation(timeline), () => GameState.Timeline.Value >= timeline, Era, timeline, RequirementType.Timeline);

    public static Requirement NewSkillRequirement(Skill skill, int level, bool unlockHobby)
    {
        if (unlockHobby) OpenHobbies((int)skill + 1);
        return new(Translated("text_requirement_level", "Level {0} {1}", level, Translations.TranslateSkill(skill)),
            () => Skills.SkillLevel[(int)skill] >= level, () => Skills.SkillLevel[(int)skill], level, RequirementType.Skill);
    }

    public static Requirement NewSkillGildRequirement(int total)
    {
        OpenHobbies(total);
        var text = total == AllSkills ? Translated("requirement_gild_all_hobbies", "Gild All Hobbies")
            : Translations.Count(total, "requirement_gild_hobby", "Gild Any {0} Hobby", "requirement_gild_hobbies", "Gild Any {0} Hobbies");
        return new(text, () => GildedHobbies() >= total, GildedHobbies, total, RequirementType.Skill);
    }

    public static Requirement NewAllSkillRequirement(int level)
    {
        OpenHobbies(AllSkills);
        return new(Translated("requirement_all_hobbies", "All Hobbies Lvl {0}", level), () => Array.TrueForAll(Skills.SkillLevel, s => s >= level), () => Skills.SkillLevel.Count(s => s >= level), AllSkills, RequirementType.Skill);
    }

    public static Requirement NewMoneyRequirement(double money, bool consume)
    {
        var amount = "$" + (money == 1337 ? "1337" : NumberFormatter.ToPrefixedNumber(money, true, false, false));
        var text = consume ? Translated("the_rest_tuhardcoded_1", "Consume {0}", amount) : amount;
        return new(text, () => PlayerResources.Cash >= money, Cash, money, RequirementType.Money);
    }

    public static Requirement NewJobRequirement(short id, int level, bool goalPage)
    {
        var job = Universe.Jobs[id];
        var flag = job.Type;
        if (!goalPage)
            foreach (var resource in job.UnlockHobby ?? []) OpenHobbies(resource - 2);

        bool IsMet() =>
            Job2.AvailableJobs.HasFlag(flag) && level >= 0
            && Job2.ActiveJobs.Exists(j => j.JobType == flag && (level > 0 ? j.Level >= level : j.Level > 0 || j.experience > 0));
        double Current()
        {
            if (!Job2.AvailableJobs.HasFlag(flag)) return -1;
            return Job2.ActiveJobs.Find(j => j.JobType == flag) is { } row && (row.Level != 0 || row.experience != 0) ? row.Level + 1 : 0;
        }

        var name = Translations.TranslateJob(flag, 0);
        if (level == 0) return new(Translated("requirements_0_0", "Work at {0}", name), IsMet, Current, 0, RequirementType.Job);
        var title = Translations.TranslateJob(flag, level + 1);
        var text = goalPage ? $"{Translations.ShortLevel(level + 1)} {name} - {title}" : $"{title}\n{Translations.Aside(name)}";
        return new(text, IsMet, Current, level + 1, RequirementType.Job) { requirementAdditionalText = Translations.ShortLevel(level + 1) };
    }

    public static Requirement NewJobGildRequirement(int total) =>
        new(Translations.Count(total, "requirement_gild_job", "Gild Any {0} Job", "requirement_gild_jobs", "Gild Any {0} Jobs"), () => GildedJobs() >= total, GildedJobs, total, RequirementType.Job);

    public static Requirement NewGiftRequirement(int index, Girl girl, short giftId, int count) =>
        new(Translations.TranslateGift(giftId, girl.GirlName), () => girl.GiftCount[index] >= count, () => girl.GiftCount[index], count, RequirementType.Gift, girl, gifts: count)
        { Index = index, Gift = Universe.Gifts[giftId] };

    /// <summary>What she says she wants. It always counts in the second slot.</summary>
    public static Requirement NewFakeGiftRequirement(int index, Girl girl, short giftId, int count) =>
        new(Translations.TranslateGift(giftId, girl.GirlName), () => girl.GiftCount[1] >= count, () => girl.GiftCount[1], count, RequirementType.FakeGift, girl, gifts: count)
        { Index = index, Gift = Universe.Gifts[giftId], Count = count };

    public static Requirement NewDateRequirement(int index, Girl girl, short dateId, int count)
    {
        var date = Universe.Dates[dateId].DateType;
        return new(Translations.TranslateDate(date), () => girl.DateCount[index] >= count, () => girl.DateCount[index], count, RequirementType.Date, girl, dates: count) { Index = index, Date = date, Count = count };
    }

    /// <summary>Written with nine more than it asks for.</summary>
    public static Requirement NewAchievementRequirement(Girl girl, int count) =>
        new(Translated("requirements_8_0", "{0} Achievements", count - 9), () => Achievements.AchievementCount >= count - 9, Earned, count - 9, RequirementType.Achievement);

    public static Requirement NewDiamondRequirement(Girl girl, int count, bool consume) =>
        new(Translations.Diamonds(count), () => PlayerResources.Diamonds >= count, Diamonds, count, RequirementType.Diamond);

    public static Requirement NewJobsMaxLevelRequirement()
    {
        static bool Counts(Job2 job) => (job.JobType & LaterJobs) == 0;
        return new(Translated("requirements_4_0", "Max Level All Jobs"), static () => Job2.ActiveJobs.TrueForAll(static j => !Counts(j) || j.Level >= j.MaxLevel),
            static () => Job2.ActiveJobs.Count(static j => Counts(j) && j.Level >= j.MaxLevel), Job2.ActiveJobs.Count(Counts), RequirementType.Job);
    }

    public static Requirement NewFullAlbumRequirement(Girl girl)
    {
        Girl[] others = [.. Enumerable.Range(1, Math.Max(0, girl.Data.Id - 1)).Select(static id => Universe.Girls.GetValueOrDefault((short)id)).OfType<GirlModel>()
            .Select(static m => Girl.FindGirl(m.GirlName)).OfType<Girl>()];
        static bool IsFull(Girl g) => g.IsLover && (g.LifetimeDates & AlbumDates) == AlbumDates;
        return new(Translated("requirements_7_0", "Full Memory Album"), () => Array.TrueForAll(others, IsFull), () => others.Count(IsFull), others.Length, RequirementType.Album);
    }

    public static Requirement NewDateCountRequirement(int count) =>
        new(Translated("text_lifetime_dates", "{0} Lifetime Dates", Translations.Number(count)), () => PlayerResources.DateCount >= count, DatesTaken, count, RequirementType.TotalDates);

    public static Requirement NewGiftCountRequirement(int count) =>
        new(Translated("requirements_5_0", "{0} Lifetime Gifts", Translations.Number(count)), () => PlayerResources.GiftCount >= count, GiftsGiven, count, RequirementType.TotalGifts);

    public static Requirement NewTimeBlockRequirement(int count) =>
        new(Translations.Count(count, "requirements_3_0", "Consume {0} Time Block", "requirements_3_1", "Consume {0} Time Blocks"), () => FreeTime.Free >= count, FreeBlocks, count, RequirementType.Time);

    public static Requirement NewFreeTimeBlockRequirement(int count) =>
        new(Translations.Count(count, "requirement_unused_block", "{0} Unused Time Block", "the_rest_timeblocksrequirement", "{0} Unused Time Blocks"), () => FreeTime.Free >= count, FreeBlocks, count, RequirementType.Time);

    public static Requirement NewGirlsAtLoverRequirement(int count)
    {
        static IEnumerable<Girl> Lovers() => Girl.ActiveGirls.OfType<Girl>().Where(static g => g.IsLover);
        // Two people, one heart each: the bar counts them, the test does not.
        return new(Translated("the_rest_kamasutra_requirement", "{0} Girls At Lover", count), () => Lovers().Count() >= count,
            static () => Lovers().Sum(static g => g.AreTwo ? 2 : 1), count, RequirementType.GirlsAtLover);
    }

    public static Requirement NewGirlLevelRequirement(short id, int level)
    {
        IEnumerable<Girl> Girls() => Girl.ActiveGirls.OfType<Girl>().Where(g => g.Data.Id == id);
        return new(Translations.GirlAt(Translations.TranslateGirlName(Universe.Girls[id].Name), (Girl.LoveLevel)level), () => Girls().Any(g => level > 0 ? g.Love >= level : Game.Girls.IsUnlocked(id)), () => Girls().FirstOrDefault()?.Love ?? 0, level, RequirementType.GirlLevel);
    }

    /// <summary>Hobbies open in order, and never close.</summary>
    static void OpenHobbies(int count) => GameState.UnlockedHobbies = Math.Max(GameState.UnlockedHobbies, count);

    static string Translated(string key, string english, params object[] values) => Translations.Format(key, english, values);
}
