namespace Swoonly.Game;

public sealed partial class Store2
{
    /// <summary>Bundles by the last part of their ids, without the season: key, English name and picture. Girls bring their own.</summary>
    static readonly Dictionary<string, (string Key, string English, string Picture)> KnownBundles = new()
    {
        ["kaiju"] = ("bundle_kaiju", "Kaiju Bundle", "girls"),
        ["vedovadlc"] = ("scene_a_date_with_vedova", "A Date with Vedova", "date"),
        ["cstarterpack"] = ("text_starterpack", "Starter Pack", "gift"),
        ["starterpack"] = ("text_starterpack", "Starter Pack", "gift"),
        ["finishpack"] = ("scene_strong_finish", "Strong Finish", "trophy"),
        ["storebundle"] = ("scene_ginger_and_wasabi", "Ginger & Wasabi", "season"),
        ["removeadsbundle1"] = ("scene_remove_ads", "Remove Ads", "ad"),
        ["specialticketbundle"] = ("scene_ticket_bundle", "Ticket Bundle", "ticket"),
        ["catchup"] = ("scene_catch_up", "Catch Up", "skip"),
    };

    /// <summary>How the player knows an item that costs money.</summary>
    public static Utilities.Goods GoodsOf(KorvaneItem item)
    {
        var name = item.Key;
        if (KnownBundles.TryGetValue(name[(name.IndexOf('_') + 1)..], out var bundle)) return new(Translations.GetTranslation(bundle.Key, bundle.English), Assets.Find<Sprite>(bundle.Picture));
        if (IsDiamondPack(item)) return new(Translations.Diamonds(item.Diamonds), Assets.Find<Sprite>("pile"));
        if (name.StartsWith("ticket", StringComparison.Ordinal))
            return new(int.TryParse(name[LengthOfTicket..], CultureInfo.InvariantCulture, out var tickets) ? Translations.Tickets(tickets) : Translations.GetTranslation("ticket_name_p", "Tickets"), Assets.Find<Sprite>("ticket"));
        var girl = Utilities.GirlFromString(name);
        return Girl.FindGirl(girl) is { } she
            ? new(Translations.TranslateGirlName(girl), she.GetPicture(Girl.SpriteType.Happy, PersonFrame.Icon), IsPhoto: true)
            : new(girl == Balance.GirlName.Unknown ? name : Translations.TranslateGirlName(girl), Assets.Find<Sprite>("girls"));
    }
}
