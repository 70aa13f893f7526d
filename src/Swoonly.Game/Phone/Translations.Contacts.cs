namespace Swoonly.Game;

/// <summary>Names and conditions of the phone's contacts.</summary>
public static partial class Translations
{
    static readonly Dictionary<short, Balance.GirlName> ContactGirls = new()
    {
        [1] = Balance.GirlName.Vedova, [2] = Balance.GirlName.Dorov, [3] = Balance.GirlName.Generica, [4] = Balance.GirlName.Riraz, [7] = Balance.GirlName.Ruri, [8] = Balance.GirlName.MissDesiree,
        [9] = Balance.GirlName.Honey, [10] = Balance.GirlName.Sawyer, [11] = Balance.GirlName.Lake, [13] = Balance.GirlName.Nova, [15] = Balance.GirlName.Babybelle, [16] = Balance.GirlName.Renee,
        [19] = Balance.GirlName.Amelia, [21] = Balance.GirlName.DarkOne, [22] = Balance.GirlName.VEzara, [23] = Balance.GirlName.Dadive, [24] = Balance.GirlName.Doz, [25] = Balance.GirlName.Quill,
        [26] = Balance.GirlName.Elle, [27] = Balance.GirlName.Iro, [28] = Balance.GirlName.Bonnibel, [29] = Balance.GirlName.Fumi, [30] = Balance.GirlName.Bearverly, [31] = Balance.GirlName.Rudi,
        [32] = Balance.GirlName.Alpha, [33] = Balance.GirlName.Pamu, [34] = Balance.GirlName.Luna, [35] = Balance.GirlName.Brie, [36] = Balance.GirlName.Eva, [37] = Balance.GirlName.Karma,
        [38] = Balance.GirlName.Sutra, [39] = Balance.GirlName.Zovir, [40] = Balance.GirlName.Revuvi, [41] = Balance.GirlName.Vaviduvev, [42] = Balance.GirlName.Suzu, [43] = Balance.GirlName.Mallory,
        [44] = Balance.GirlName.Didad, [45] = Balance.GirlName.Dodizez, [46] = Balance.GirlName.Zerad,
    };

    static readonly Dictionary<short, (string Key, string English)> ContactNames = new()
    {
        [5] = ("girl_name_sofia", "Sofia"), [6] = ("girl_name_caitlin", "Caitlin"), [12] = ("girl_name_willow", "Willow"), [14] = ("girl_name_blanche", "Blanche"),
        [17] = ("girl_name_francine", "Francine"), [18] = ("girl_name_mur", "Mur"), [20] = ("girl_name_drfumi", "Dr. Fumi"),
    };

    /// <summary>Written as functions: names change with the language.</summary>
    static readonly Dictionary<short, Func<string>> ContactConditions = new()
    {
        [1] = () => GirlAt(Balance.GirlName.Elle, Girl.LoveLevel.Frenemy),
        [2] = () => GirlAt(Balance.GirlName.Iro, Girl.LoveLevel.Frenemy),
        [3] = () => GirlAt(Balance.GirlName.Zerad, Girl.LoveLevel.Frenemy),
        [5] = () => GirlAt(Balance.GirlName.Iro, Girl.LoveLevel.Dozod),
        [6] = () => Lvl(25, Requirement.Skill.Buff),
        [7] = () => JobAt(Requirement.JobType.Computers, 3),
        [8] = () => Pics(Balance.GirlName.Vedova),
        [9] = () => $"25x {ResetBoost}",
        [10] = () => GirlAt(Balance.GirlName.Pamu, Girl.LoveLevel.Adversary),
        [11] = () => Pics(Balance.GirlName.Sawyer),
        [12] = () => GirlAt(Balance.GirlName.Rudi, Girl.LoveLevel.Nuisance),
        [13] = () => Lvl(20, Requirement.Skill.Angst),
        [14] = () => Lvl(25, Requirement.Skill.Tenderness),
        [15] = () => GirlAt(Balance.GirlName.Bonnibel, Girl.LoveLevel.Lover),
        [16] = () => GirlAt(Balance.GirlName.Bearverly, Girl.LoveLevel.Dozod),
        [17] = () => Lvl(25, Requirement.Skill.Suave),
        [18] = () => Pics(Balance.GirlName.Lake),
        [19] = () => GirlAt(Balance.GirlName.Bonnibel, Girl.LoveLevel.Friendzoned),
        [20] = () => GirlAt(Balance.GirlName.Fumi, Girl.LoveLevel.Awkward_Besties),
        [21] = () => GirlAt(Balance.GirlName.VEzara, Girl.LoveLevel.Frenemy),
        [22] = () => $"{GetTranslation("the_rest_reqs_sacrifice", "Sacrifice")} {TranslateGirlName(Balance.GirlName.VEzara)}",
        [35] = () => GetTranslation("bundle_brie", "Brie Bundle"),
    };

    static readonly Dictionary<(short Contact, short Conversation), Func<string>> ConversationConditions = new()
    {
        [(1, 1)] = () => $"{GetCellphoneName(Universe.CellphoneGirls[8])} Pic 1",
        [(2, 1)] = () => GirlAt(Balance.GirlName.Iro, Girl.LoveLevel.Sweetheart),
        [(3, 1)] = () => GirlAt(Balance.GirlName.Zerad, Girl.LoveLevel.Dozod),
        [(4, 1)] = () => GirlAt(Balance.GirlName.Quill, Girl.LoveLevel.Lover),
        [(4, 2)] = () => GirlAt(Balance.GirlName.Elle, Girl.LoveLevel.Lover),
        [(4, 3)] = () => GirlAt(Balance.GirlName.Iro, Girl.LoveLevel.Lover),
        [(5, 1)] = () => JobAt(Requirement.JobType.Lifeguard, 6),
        [(5, 2)] = () => Lvl(35, Requirement.Skill.Motivation),
        [(5, 3)] = () => Lvl(45, Requirement.Skill.Lucky),
        [(6, 1)] = () => JobAt(Requirement.JobType.Movies, 2),
        [(6, 2)] = () => Lvl(35, Requirement.Skill.Wisdom),
        [(6, 3)] = () => Lvl(42, Requirement.Skill.Funny),
        [(7, 1)] = () => GirlAt(Balance.GirlName.Bearverly, Girl.LoveLevel.Frenemy),
        [(7, 2)] = () => Lvl(43, Requirement.Skill.Smart),
        [(8, 1)] = () => Lvl(40, Requirement.Skill.Wisdom),
        [(9, 1)] = () => $"x1024 {ResetBoost}",
        [(10, 1)] = static () => "6 Lake Pics",
        [(10, 2)] = () => JobAt(Requirement.JobType.Sports, 6),
        [(11, 1)] = () => Lvl(25, Requirement.Skill.Tenderness),
        [(11, 2)] = () => Lvl(30, Requirement.Skill.Tenderness),
        [(11, 3)] = () => Lvl(40, Requirement.Skill.Tenderness),
        [(11, 4)] = () => Lvl(45, Requirement.Skill.Tenderness),
        [(12, 1)] = () => GirlAt(Balance.GirlName.Rudi, Girl.LoveLevel.Dozod),
        [(12, 2)] = () => Lvl(32, Requirement.Skill.Wisdom),
        [(12, 3)] = () => Lvl(44, Requirement.Skill.Tenderness),
        [(13, 1)] = () => Lvl(30, Requirement.Skill.Angst),
        [(13, 2)] = () => JobAt(Requirement.JobType.Art, 5),
        [(13, 3)] = () => Lvl(35, Requirement.Skill.Angst),
        [(13, 4)] = () => Lvl(38, Requirement.Skill.Funny),
        [(13, 5)] = () => Lvl(40, Requirement.Skill.Angst),
        [(14, 1)] = () => Lvl(42, Requirement.Skill.Suave),
        [(14, 2)] = () => $"{Lvl(48, Requirement.Skill.Badass)} & {Lvl(48, Requirement.Skill.Lucky)}",
        [(14, 3)] = () => Lvl(55, Requirement.Skill.Funny),
        [(15, 1)] = () => Lvl(36, Requirement.Skill.Funny),
        [(15, 2)] = static () => "5 Nova Pics",
        [(15, 3)] = () => Lvl(38, Requirement.Skill.Lucky),
        [(15, 4)] = () => Lvl(40, Requirement.Skill.Lucky),
        [(16, 1)] = () => GirlAt(Balance.GirlName.Bearverly, Girl.LoveLevel.Lover),
        [(16, 2)] = () => Lvl(43, Requirement.Skill.Smart),
        [(19, 1)] = () => JobAt(Requirement.JobType.Zoo, 3),
        [(19, 2)] = () => JobAt(Requirement.JobType.Zoo, 5),
        [(19, 3)] = () => JobAt(Requirement.JobType.Zoo, 7),
        [(43, 1)] = static () => GetTranslation("text_coming_soon", "Coming Soon"),
    };

    public static string GetCellphoneRequirement(short id)
    {
        if (ContactConditions.TryGetValue(id, out var condition)) return Headed(condition());
        if (id is < 1 or > 46) return Headed("");
        // From the core girls on, a contact opens when she is a lover; the two that name nobody ask for Doz.
        var girl = id is 4 or 24 ? Balance.GirlName.Doz : ContactGirls[id];
        return Headed(GirlAt(girl, Girl.LoveLevel.Lover));
    }

    public static string GetCellphoneName(PhoneModel girl)
    {
        if (ContactGirls.TryGetValue(girl.Id, out var name)) return TranslateGirlName(name);
        return ContactNames.TryGetValue(girl.Id, out var fixedName) ? GetTranslation(fixedName.Key, fixedName.English) : girl.Name;
    }

    public static string GetCellphoneConvoRequirement(short id, short conversationId)
    {
        var condition = ConversationConditions.TryGetValue((id, conversationId), out var text) ? text() : "";
        return $"<b>{GetCellphoneName(Universe.CellphoneGirls[id])} {Requires}</b>\n{condition}";
    }

    static string ResetBoost => GetTranslation("everything_else_26_0", "Reset Boost");
    static string Lvl(int level, Requirement.Skill skill) => $"Lvl {level} {TranslateSkill(skill)}";
    static string JobAt(Requirement.JobType job, int level) => $"{TranslateJob(job, level)} ({TranslateJob(job, 0)})";
    static string Pics(Balance.GirlName girl) => $"3 {TranslateGirlName(girl)} {GetTranslation("the_rest_pics_text_1", "Pics")}";
}
