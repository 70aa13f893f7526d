namespace Swoonly.Game;

/// <summary>Names of things, from enumerations and content ids.</summary>
public static partial class Translations
{
    static readonly Dictionary<Requirement.JobType, int> JobNumbers = new()
    {
        [Requirement.JobType.Burger] = 11, [Requirement.JobType.Restaurant] = 12, [Requirement.JobType.Cleaning] = 13, [Requirement.JobType.Lifeguard] = 14, [Requirement.JobType.Art] = 15,
        [Requirement.JobType.Computers] = 16, [Requirement.JobType.Zoo] = 17, [Requirement.JobType.Hunting] = 18, [Requirement.JobType.Casino] = 19, [Requirement.JobType.Sports] = 20,
        [Requirement.JobType.Legal] = 21, [Requirement.JobType.Movies] = 22, [Requirement.JobType.Space] = 23, [Requirement.JobType.Slaying] = 24, [Requirement.JobType.Love] = 25,
        [Requirement.JobType.Wizard] = 26, [Requirement.JobType.Digger] = 35, [Requirement.JobType.Planter] = 28, [Requirement.JobType.Zamphoney] = 29, [Requirement.JobType.Mech] = 36,
    };

    static readonly Dictionary<string, string> JobTitles = new() { ["Mercenary"] = "stats_13_8", ["Love Doctor"] = "stats_25_1", ["Love Fairy"] = "stats_18_8" };

    static readonly Dictionary<Requirement.DateType, (string Key, string English, string LongKey, string LongEnglish)> DateNames = new()
    {
        [Requirement.DateType.MoonlightStroll] = ("requirements_10_0", "Moonlight Stroll", "everything_else_92_0", "A romantic moonlight stroll"),
        [Requirement.DateType.Sightseeing] = ("requirements_10_2", "Sightseeing", "everything_else_94_0", "A sightseeing adventure"),
        [Requirement.DateType.MovieTheater] = ("requirements_10_1", "Movie Theater", "everything_else_93_0", "A movie date"),
        [Requirement.DateType.Beach] = ("requirements_10_3", "Beach", "everything_else_91_0", "A tropical getaway"),
    };

    static readonly Dictionary<Requirement.OutfitType, (string Key, string English)> OutfitNames = new()
    {
        [Requirement.OutfitType.Monster] = ("the_rest_gifts_2", "Monster Outfit"),
        [Requirement.OutfitType.Animated] = ("the_rest_gifts_10", "Animated Outfit"),
        [Requirement.OutfitType.DeluxeWedding] = ("the_rest_gifts_6", "DX Wedding Dress"),
        [Requirement.OutfitType.Valentine] = ("the_rest_gifts_7", "Valentine's Outfit"),
        [Requirement.OutfitType.Bunny] = ("the_rest_gifts_8", "Bunny Outfit"),
        [Requirement.OutfitType.Fantasy] = ("the_rest_gifts_11", "Fantasy Outfit"),
        [Requirement.OutfitType.Christmas] = ("the_rest_gifts_1", "Holiday Outfit"),
        [Requirement.OutfitType.SchoolUniform] = ("gift_20", "University Uniform"),
        [Requirement.OutfitType.BathingSuit] = ("gift_21", "Bathing Suit"),
        [Requirement.OutfitType.Unique] = ("the_rest_gifts_4", "Unique Outfit"),
        [Requirement.OutfitType.DiamondRing] = ("gift_23", "Diamond Ring"),
        [Requirement.OutfitType.Lingerie] = ("gift_30", "Lingerie"),
        [Requirement.OutfitType.Nude] = ("the_rest_gifts_3", "Birthday Suit"),
    };

    static readonly Dictionary<string, string> BloodKeys = new()
    {
        ["O-"] = "stats_17_4", ["O+"] = "stats_1_4", ["AB"] = "stats_16_4", ["AB+"] = "stats_18_4", ["AB-"] = "stats_4_4", ["A-"] = "stats_14_4",
        ["A+"] = "stats_13_4", ["Minerals"] = "stats_19_4", ["F"] = "stats_12_4", ["A"] = "stats_9_4", ["B"] = "stats_11_4",
        ["O"] = "blood_o", ["Raspberry"] = "blood_raspberry", ["Oil"] = "blood_oil",
    };

    static readonly Dictionary<string, string> BustKeys = new()
    {
        ["XXL"] = "stats_9_10", ["DD"] = "stats_19_10", ["E"] = "stats_3_10", ["D"] = "stats_18_10", ["A"] = "stats_13_10", ["C"] = "stats_17_10", ["B"] = "stats_16_10", ["Varies"] = "stats_7_10",
    };

    static readonly string[] TaskKeys =
    [
        "0_0", "1_4", "1_3", "7_1", "1_1", "9_1", "1_2", "7_2", "8_3", "9_2", "10_1", "11_1", "1_5", "7_3", "18_3", "18_4", "18_5", "18_6", "18_7", "task_19", "task_20", "task_21",
    ];

    static readonly (string Key, string English)[] Eras = [("timeline_0_0", "Stone Age"), ("timeline_0_2", "Dark Ages"), ("timeline_0_3", "Feudal Japan"), ("timeline_0_5", "The 90's")];

    public static string TranslateSkill(Requirement.Skill skill) => TranslateSkill((short)(skill + 1));

    /// <summary>A name in the middle of a line begins small, except in German, where every noun is written large.</summary>
    public static string InSentence(string noun) => SelectedLanguage == Language.German ? noun : noun.ToLowerInvariant();

    /// <summary>For headings. A German ß among capitals looks like a letter from another font.</summary>
    public static string InCapitals(string text) => text.ToUpperInvariant().Replace("ß", "SS", StringComparison.Ordinal);

    public static string TranslateSkill(short id) =>
        Universe.Hobbies.TryGetValue(id, out var hobby) ? GetTranslation($"hobby_{HobbyNumber(hobby)}_1", hobby.Resource.Singular?.English ?? hobby.Resource.Name) : "";

    public static string GetHobbyTitle(short id)
    {
        var hobby = Universe.Hobbies[id];
        return GetTranslation(id == 4 && hobby.LocalizationId == 0 ? "requirements_16" : $"hobby_{HobbyNumber(hobby)}_0", hobby.Name);
    }

    /// <param name="job">One job.</param>
    /// <param name="level">0 for its name, else one of its titles.</param>
    public static string TranslateJob(Requirement.JobType job, int level)
    {
        if (!Universe.Jobs.TryGetValue((short)(BitOperations.TrailingZeroCount((int)job) + 1), out var model)) return "NONE";
        var english = level <= 0 || model.States.Length == 0 ? model.Name : model.States[Math.Clamp(level - 1, 0, model.States.Length - 1)].Name;
        level = Math.Max(0, level);
        if (model.LocalizationId != 0) return GetTranslation($"jobs_{model.LocalizationId}_{level}", english);
        if (!JobNumbers.TryGetValue(job, out var number)) return "NONE";
        if (level == 1 && english == "Wizard") return GetTranslation("requirements_26_0", "Wizard");
        return GetTranslation(level > 0 && JobTitles.TryGetValue(english, out var key) ? key : $"requirements_{number}_{level}", english);
    }

    public static string TranslateGirlName(Balance.GirlName name) =>
        Universe.MainUniverse?.Girls.TryGetValue(name.MainId(), out var girl) == true
            ? GetTranslation($"everything_else_2_{(int)name}", girl.EnglishName)
            : "Unknown";

    public static string TranslateGirlName(string? name)
    {
        if (string.IsNullOrEmpty(name)) return "Unknown";
        var girl = Utilities.GirlFromString(name);
        if (girl != Balance.GirlName.Unknown) return TranslateGirlName(girl);
        return GetTranslation("girl_name_" + string.Concat(name.ToLowerInvariant().Where(static c => c is not (' ' or '.' or '&'))), name);
    }

    public static string TranslateGift(short id, Balance.GirlName girl)
    {
        var gift = Universe.Gifts[id];
        var key = gift.LocalizationId != 0 ? $"gift_{gift.LocalizationId}" : gift.HasOverrideNames(girl) ? $"gift_{id}_{girl.ToFriendlyString()}" : $"gift_{id}";
        return GetTranslation(key, gift.GetName(girl).Singular?.English ?? gift.Name);
    }

    internal static string UnknownDate => GetTranslation("unknown_date", "Unknown Date");

    /// <summary>Whatever Riraz asks for: no detective orders anything else.</summary>
    internal static string Coffee => GetTranslation("gift_coffee", "Coffee");

    public static string TranslateDate(Requirement.DateType date) => DateNames.TryGetValue(date, out var name) ? GetTranslation(name.Key, name.English) : UnknownDate;
    public static string TranslateLongDate(Requirement.DateType date) =>
        DateNames.TryGetValue(date, out var name) ? GetTranslation(name.LongKey, name.LongEnglish) : UnknownDate;

    public static string TranslateOutfit(Requirement.OutfitType outfit) =>
        OutfitNames.TryGetValue(outfit, out var name) ? GetTranslation(name.Key, name.English) : GetTranslation("the_rest_hardcoded_gift", "Unknown Gift");

    public static string TranslateBlood(string blood) => BloodKeys.TryGetValue(blood, out var key) ? GetTranslation(key, blood) : blood;

    public static string TranslateBust(string bust)
    {
        // French sizes run one letter ahead.
        if (SelectedLanguage == Language.French && bust is ("DD" or "E")) return bust == "DD" ? "E" : "F";
        return BustKeys.TryGetValue(bust, out var key) ? GetTranslation(key, bust) : bust;
    }

    /// <summary>What the talk button does at a level of affection.</summary>
    public static string TranslateTalkText(int loveLevel) => loveLevel switch
    {
        < 3 => GetTranslation("everything_else_8_0", "Sorry"),
        < 5 => GetTranslation("everything_else_8_1", "Talk"),
        < 9 => GetTranslation("everything_else_8_2", "Flirt"),
        _ => GetTranslation("everything_else_8_3", "Seduce"),
    };

    public static string GetLTETaskId(int id) => "limited_time_events_" + (TaskKeys.ElementAtOrDefault(id) ?? TaskKeys[0]);

    public static string GetTimelineTranslation(int index) => GetTranslation(Eras[index].Key, Eras[index].English);

    public static string ShortLevel(int level) => Format("text_level_short", "Lv {0}", level);

    /// <summary>French leaves a blank before the mark, and Japanese has a wider one.</summary>
    public static string Exclaim(string text) => Format("text_exclaimed", "{0}!", text);

    /// <summary>What has ends of line elsewhere. Where writing has no blanks, nothing takes their place.</summary>
    public static string InOneLine(string text) => text.Replace("\n", SelectedLanguage is Language.Japanese or Language.Chinese ? "" : " ", StringComparison.Ordinal);

    /// <summary>In brackets, which are wide in Japan.</summary>
    public static string Aside(string text) => Format("text_aside", "({0})", text);

    public static char GetPeriodForActiveLanguage() => SelectedLanguage is Language.Japanese or Language.Chinese ? '\u3002' : '.';

    static short HobbyNumber(HobbyModel hobby) => hobby.LocalizationId != 0 ? hobby.LocalizationId : hobby.Id;
}
