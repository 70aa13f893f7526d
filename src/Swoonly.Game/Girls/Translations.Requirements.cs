namespace Swoonly.Game;

/// <summary>
/// What it takes to meet a girl, as the list says it. The conditions themselves stand in the sheets; a test keeps both in step.
/// </summary>
public static partial class Translations
{
    static readonly Dictionary<Balance.GirlName, (int Level, Requirement.Skill Skill)> SkillConditions = new()
    {
        [Balance.GirlName.Doz] = (1, Requirement.Skill.TechSavvy), [Balance.GirlName.Quill] = (2, Requirement.Skill.Motivation), [Balance.GirlName.Elle] = (2, Requirement.Skill.Wisdom),
        [Balance.GirlName.Velvora] = (6, Requirement.Skill.Buff), [Balance.GirlName.Iro] = (6, Requirement.Skill.Badass), [Balance.GirlName.Bonnibel] = (10, Requirement.Skill.Suave),
        [Balance.GirlName.Zerad] = (12, Requirement.Skill.Tenderness), [Balance.GirlName.Fumi] = (14, Requirement.Skill.Smart), [Balance.GirlName.Bearverly] = (17, Requirement.Skill.Funny),
        [Balance.GirlName.Alpha] = (25, Requirement.Skill.Angst), [Balance.GirlName.Pamu] = (28, Requirement.Skill.Lucky),
        [Balance.GirlName.Karma] = (55, Requirement.Skill.Mysterious), [Balance.GirlName.Sutra] = (55, Requirement.Skill.Mysterious),
    };

    static readonly Dictionary<Balance.GirlName, (string Key, string English)> NamedConditions = new()
    {
        [Balance.GirlName.Zovir] = ("everything_else_135_0", "Zovir Bundle"),
        [Balance.GirlName.Jelle] = ("bundle_monster", "Monster Bundle"), [Balance.GirlName.Quillzone] = ("bundle_monster", "Monster Bundle"),
        [Balance.GirlName.Bonchovy] = ("bundle_monster", "Monster Bundle"), [Balance.GirlName.Spectrum] = ("bundle_monster", "Monster Bundle"),
        [Balance.GirlName.Vedova] = ("requirement_vedova", "Complete Vedova\nPhone Fling"),
        [Balance.GirlName.Brie] = ("requirement_brie", "Complete Brie\nPhone Fling +\nBrie Bundle"),
        [Balance.GirlName.Riraz] = ("requirement_riraz", "Complete Riraz\nPhone Fling +\nRiraz Bundle"),
        [Balance.GirlName.Mortha] = ("requirement_kaiju", "Kaiju Bundle"), [Balance.GirlName.Sephia] = ("requirement_kaiju", "Kaiju Bundle"), [Balance.GirlName.Liz] = ("requirement_kaiju", "Kaiju Bundle"),
        [Balance.GirlName.Lydia] = ("requirement_lydia", "Lydia Bundle"),
    };

    static readonly Balance.GirlName[] EventGirls =
    [
        Balance.GirlName.Odango, Balance.GirlName.Shibuki, Balance.GirlName.Sirina, Balance.GirlName.Vellatrix, Balance.GirlName.Roxxy, Balance.GirlName.Tessa, Balance.GirlName.Claudia,
        Balance.GirlName.Rosa, Balance.GirlName.Juliet, Balance.GirlName.Lustat, Balance.GirlName.Esper,
    ];

    static readonly Balance.GirlName[] BundleGirls =
        [Balance.GirlName.Vaviduvev, Balance.GirlName.Revuvi, Balance.GirlName.Suzu, Balance.GirlName.Dodizez, Balance.GirlName.Mallory, Balance.GirlName.Didad, Balance.GirlName.Vodi];

    static readonly Balance.GirlName[] PhoneAndEventGirls =
    [
        Balance.GirlName.Dorov, Balance.GirlName.Ruri, Balance.GirlName.Generica, Balance.GirlName.Sawyer, Balance.GirlName.Renee, Balance.GirlName.Lake, Balance.GirlName.Nova,
        Balance.GirlName.Babybelle, Balance.GirlName.Amelia, Balance.GirlName.MissDesiree, Balance.GirlName.Honey, Balance.GirlName.Willow, Balance.GirlName.Sofia, Balance.GirlName.Caitlin,
    ];

    static readonly Dictionary<Balance.GirlName, string> WrittenNames = new()
    {
        [Balance.GirlName.Renee] = "Renée", [Balance.GirlName.MissDesiree] = "Miss Desirée", [Balance.GirlName.RerodiVevore] = "Ginger & Wasabi", [Balance.GirlName.LingLing] = "Ling Ling",
    };

    static string Requires => GetTranslation("everything_else_6_0", "Requires:");

    public static string GetGirlRequirement(Girl girl)
    {
        if (!Universe.PES) return Headed(ConditionOf(girl.GirlName));
        if (girl.Data.UnlockType is ["timeline", ..]) return Headed(Format("the_rest_timewarp_ui_2", "Travel To {1}", Requires, GetTimelineTranslation(girl.Data.UnlockRequirement[0])));
        if (girl.Data.UnlockRequirement.Length == 0) return "";
        if (Universe.Hobbies.Values.FirstOrDefault(h => h.Resource.NameToLower == girl.Data.UnlockType.FirstOrDefault()) is not { } hobby)
            return Headed(ConditionOf(girl.GirlName));
        return Headed(SkillAt(girl.Data.UnlockRequirement[0], GetTranslation($"hobby_{hobby.Id}_1", hobby.Resource.Singular?.English ?? "")));
    }

    static string SkillAt(int level, string skill) => Format("text_requirement_level", "Level {0} {1}", level, skill);

    static string Headed(string condition) => $"<b>{Requires}</b>\n{condition}";

    internal static string ConditionOf(Balance.GirlName girl)
    {
        if (SkillConditions.TryGetValue(girl, out var skill)) return SkillAt(skill.Level, TranslateSkill(skill.Skill));
        switch (girl)
        {
            case Balance.GirlName.Dadive: return "";
            case Balance.GirlName.Rudi: return "$100,000,000";
            case Balance.GirlName.Luna: return TranslateJob(Requirement.JobType.Wizard, 0);
            case Balance.GirlName.Eva: return TranslateJob(Requirement.JobType.Wizard, 1);
            case Balance.GirlName.DarkOne: return $"{GirlAt(Balance.GirlName.Karma, Girl.LoveLevel.Lover)}\n{GirlAt(Balance.GirlName.Sutra, Girl.LoveLevel.Lover)}";
            case Balance.GirlName.VEzara: return GirlAt(Balance.GirlName.DarkOne, Girl.LoveLevel.Lover);
            case Balance.GirlName.Sephia when HasKaiju: return GirlAt(Balance.GirlName.Mortha, Girl.LoveLevel.Friendzoned);
            case Balance.GirlName.Liz when HasKaiju: return GirlAt(Balance.GirlName.Sephia, Girl.LoveLevel.Friendzoned);
        }
        if (NamedConditions.TryGetValue(girl, out var named)) return GetTranslation(named.Key, named.English);
        if (!Enum.IsDefined(girl) || girl is < 0 or > Balance.GirlName.Zugorra) return "";

        var key = girl.ToLowerFriendlyString();
        var name = WrittenNames.GetValueOrDefault(girl, girl.ToFriendlyString());
        if (EventGirls.Contains(girl)) return GetTranslation("lte_" + key, $"{name} LTE");
        if (BundleGirls.Contains(girl)) return GetTranslation("bundle_" + key, $"{name} Bundle");
        return GetTranslation("requirement_" + key, PhoneAndEventGirls.Contains(girl) ? $"Complete {name}\nPhone Fling + LTE" : $"{name} Reward");
    }

    static bool HasKaiju => KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.Mortha);

    internal static string GirlAt(Balance.GirlName girl, Girl.LoveLevel level) => $"{TranslateGirlName(girl)} {level.ToFriendlyString()}";
}
