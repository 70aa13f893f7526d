namespace Swoonly.Game;

/// <summary>
/// What it takes to meet a girl, as the list says it. The levels and the ways to her stand in the sheets; a test keeps the levels in step.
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

    static readonly Dictionary<Balance.GirlName, (string Key, string English)> SharedBundles = new()
    {
        [Balance.GirlName.Jelle] = ("bundle_monster", "Monster Bundle"), [Balance.GirlName.Quillzone] = ("bundle_monster", "Monster Bundle"),
        [Balance.GirlName.Bonchovy] = ("bundle_monster", "Monster Bundle"), [Balance.GirlName.Spectrum] = ("bundle_monster", "Monster Bundle"),
        [Balance.GirlName.Mortha] = ("bundle_kaiju", "Kaiju Bundle"), [Balance.GirlName.Sephia] = ("bundle_kaiju", "Kaiju Bundle"), [Balance.GirlName.Liz] = ("bundle_kaiju", "Kaiju Bundle"),
    };

    /// <summary>By the sheet's word for what brings her.</summary>
    static readonly Dictionary<string, (string Key, string English)> Ways = new()
    {
        ["store"] = ("condition_bundle", "{0} Bundle"), ["storelte"] = ("condition_event", "{0} Event"), ["pes"] = ("condition_reward", "{0} Reward"),
        ["phonefling"] = ("condition_fling", "{0}'s\nPhone Fling"), ["ltestorephonefling"] = ("condition_fling_event", "{0}'s\nPhone Fling\n+ event"),
        ["storephonefling"] = ("condition_fling_bundle", "{0}'s\nPhone Fling\n+ {0} Bundle"),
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

    internal static string SkillAt(int level, string skill) => Format("text_requirement_level", "Level {0} {1}", level, skill);

    internal static string Headed(string condition) => $"<b>{Requires}</b>\n{condition}";

    internal static string ConditionOf(Balance.GirlName girl)
    {
        if (SkillConditions.TryGetValue(girl, out var skill)) return SkillAt(skill.Level, TranslateSkill(skill.Skill));
        switch (girl)
        {
            case Balance.GirlName.Dadive: return "";
            case Balance.GirlName.Rudi: return "$" + Number(100_000_000);
            case Balance.GirlName.Luna: return TranslateJob(Requirement.JobType.Wizard, 0);
            // Nobody knows the title before he has had it.
            case Balance.GirlName.Eva: return Format("condition_work", "Work as\n{0}\n({1})", TranslateJob(Requirement.JobType.Wizard, 1), TranslateJob(Requirement.JobType.Wizard, 0));
            case Balance.GirlName.DarkOne: return Format("condition_lovers", "{0} & {1}\n{2}", TranslateGirlName(Balance.GirlName.Karma), TranslateGirlName(Balance.GirlName.Sutra), Girl.LoveLevel.Lover.ToFriendlyString());
            case Balance.GirlName.VEzara: return LoveOf(Balance.GirlName.DarkOne, Girl.LoveLevel.Lover);
            case Balance.GirlName.Sephia when HasKaiju: return LoveOf(Balance.GirlName.Mortha, Girl.LoveLevel.Friendzoned);
            case Balance.GirlName.Liz when HasKaiju: return LoveOf(Balance.GirlName.Sephia, Girl.LoveLevel.Friendzoned);
        }
        if (SharedBundles.TryGetValue(girl, out var bundle)) return GetTranslation(bundle.Key, bundle.English);
        return WayTo(girl, Girl.ComesBy(girl));
    }

    static string WayTo(Balance.GirlName girl, string kind) => Ways.TryGetValue(kind, out var way) ? Format(way.Key, way.English, TranslateGirlName(girl)) : "";

    /// <summary>What is left when she has been won or bought.</summary>
    internal static string GetChatRequirement(Balance.GirlName girl) => Headed(WayTo(girl, "phonefling"));

    /// <summary>She does not have to wait for her next event.</summary>
    internal static string GetStoreRequirement(Balance.GirlName girl) => Headed(Girl.ComesBy(girl) switch
    {
        "storelte" => Format("condition_store", "{0} from store", TranslateGirlName(girl)),
        "ltestorephonefling" => Format("condition_fling_store", "{0}'s\nPhone Fling\n+ store", TranslateGirlName(girl)),
        _ => ConditionOf(girl),
    });

    static string LoveOf(Balance.GirlName girl, Girl.LoveLevel level) => $"{TranslateGirlName(girl)}\n{level.ToFriendlyString()}";

    static bool HasKaiju => KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.Mortha);

    internal static string GirlAt(Balance.GirlName girl, Girl.LoveLevel level) => GirlAt(TranslateGirlName(girl), level);
    internal static string GirlAt(string name, Girl.LoveLevel level) => Format("text_girl_level", "{0} {1}", name, level.ToFriendlyString());
}
