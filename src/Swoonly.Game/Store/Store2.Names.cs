namespace Swoonly.Game;

public sealed partial class Store2
{
    /// <summary>Bundles by the last part of their ids: key and English name.</summary>
    static readonly Dictionary<string, (string Key, string English)> BundleNames = new()
    {
        ["kaiju"] = ("scene_three_of_a_kind", "Three of a Kind"),
        ["vedovadlc"] = ("scene_a_date_with_vedova", "A Date with Vedova"),
        ["cstarterpack"] = ("text_starterpack", "Starter Pack"),
        ["starterpack"] = ("text_starterpack", "Starter Pack"),
        ["removeadsbundle1"] = ("scene_peace_and_quiet", "Peace and Quiet"),
        ["specialticketbundle"] = ("scene_golden_ticket", "Golden Ticket"),
        ["catchup"] = ("scene_catch_up", "Catch Up"),
    };

    /// <summary>How the player knows an item that costs money.</summary>
    public static string NameOf(KorvaneItem item)
    {
        var name = LastPart(item.Id);
        if (BundleNames.TryGetValue(name, out var bundle)) return Translations.GetTranslation(bundle.Key, bundle.English);
        if (IsDiamondPack(item)) return Translations.Format("requirements_32_0", "{0} Diamonds", item.Diamonds.ToString("n0", Translations.CultureContext));
        if (name.StartsWith("ticket", StringComparison.Ordinal)) return $"{name[LengthOfTicket..]} {Translations.GetTranslation("ticket_name_p", "Tickets")}";
        if (Utilities.GirlFromString(name) is not Balance.GirlName.Unknown and var girl) return Translations.TranslateGirlName(girl);
        return name.EndsWith("_starterpack", StringComparison.Ordinal) ? Translations.GetTranslation("text_starterpack", "Starter Pack") : name;
    }
}
