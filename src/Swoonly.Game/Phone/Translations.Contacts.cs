namespace Swoonly.Game;

/// <summary>Names and conditions of the phone's contacts.</summary>
public static partial class Translations
{
    /// <summary>Who is known by her messages alone.</summary>
    static readonly Dictionary<short, (string Key, string English)> ContactNames = new()
    {
        [14] = ("girl_name_blanche", "Blanche"), [17] = ("girl_name_francine", "Francine"), [18] = ("girl_name_mur", "Mur"), [20] = ("girl_name_drfumi", "Dr. Fumi"),
    };

    public static string GetCellphoneRequirement(short id) => Headed(ChatRule.Of(id)?.Promise() ?? "");

    public static string GetCellphoneName(PhoneModel girl)
    {
        if (PhoneModel.GirlOf(girl.Id) is not Balance.GirlName.Unknown and var met) return TranslateGirlName(met);
        return ContactNames.TryGetValue(girl.Id, out var name) ? GetTranslation(name.Key, name.English) : girl.Name;
    }

    public static string GetCellphoneConvoRequirement(short id, short conversationId) =>
        $"<b>{Format("contact_requires", "{0} Requires:", GetCellphoneName(Universe.CellphoneGirls[id]))}</b>\n{ChatRule.Of(id, conversationId)?.Promise()}";
}
