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

    public static string GetCellphoneRequirement(short id) => Headed(ChatRule.Of(id)?.Promise() ?? "");

    public static string GetCellphoneName(PhoneModel girl)
    {
        if (ContactGirls.TryGetValue(girl.Id, out var name)) return TranslateGirlName(name);
        return ContactNames.TryGetValue(girl.Id, out var fixedName) ? GetTranslation(fixedName.Key, fixedName.English) : girl.Name;
    }

    public static string GetCellphoneConvoRequirement(short id, short conversationId) =>
        $"<b>{Format("contact_requires", "{0} Requires:", GetCellphoneName(Universe.CellphoneGirls[id]))}</b>\n{ChatRule.Of(id, conversationId)?.Promise()}";
}
