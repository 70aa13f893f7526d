namespace Swoonly.Game;

using static Store2.PurchaseType;
using static TaskManager.EventRewardType;

/// <summary>The one line under a price: why somebody could be sorry to have paid. Empty: he has at once what he pays for. Money is only pretend, and needs none.</summary>
static class SmallPrint
{
    /// <summary>What diamonds buy in the store.</summary>
    public static string Of(Store2.PurchaseType goods) => goods switch
    {
        OutfitsBikini or OutfitsSchool or OutfitsWedding or OutfitsChristmas => OfOutfits(Gift.GetsOutfitFromPack),
        TimeSkipSmall or TimeSkipMedium or TimeSkipLarge when GameState.GetTaskSystem()?.EventTasks.Any(static t => t.IsRunning) == true =>
            Translations.GetTranslation("event_tasks_keep_time", "Event tasks won't finish any sooner"),
        _ => Store2.GirlOf(goods) is { } girl ? Of(girl) : "",
    };

    /// <summary>What an event brings.</summary>
    public static string Of(EventData? prize) => prize?.RewardGirlsID.Select(TaskManager.NameOf).ToArray() switch
    {
        null or [] => "",
        [var girl] when TaskManager.BringsOnlyGirl(prize) => Cellphone.WaitFor(girl),
        var wearers => OfOutfits(wearers.Contains),
    };

    /// <summary>What tickets buy. Girls, wardrobes and the album are at home, also during a season.</summary>
    public static string Of(Store2.KorvaneItem prize) =>
        Universe.PES ? Translations.GetTranslation("waits_at_home", "Waiting for you at home")
        : Utilities.TryParseGirlAndOutfitFromItem(prize.Key, out var girl, out _) ? OfOutfits(her => her == Utilities.GirlFromString(girl))
        : "";

    /// <summary>Whoever has met her buys her outfits.</summary>
    static string Of(GirlModel girl)
    {
        var isMet = Store2.IsMet(girl);
        if (GameState.GetTaskSystem()?.Sells(girl, isMet ? AllOutfits : NewGirl) == true) return Translations.GetTranslation("cheaper_in_event", "Cheaper in the event");
        return isMet ? OfOutfits(her => her == girl.GirlName) : Cellphone.WaitFor(girl.GirlName);
    }

    static string OfOutfits(Func<Balance.GirlName, bool> areFor)
    {
        Girl[] wearers = [.. Girl.ActiveGirls.OfType<Girl>().Where(her => areFor(her.GirlName))];
        return Array.Exists(wearers, static her => her.IsLover) ? ""
            : Array.Exists(wearers, static her => Girls.IsUnlocked(her.GirlName)) ? Translations.GetTranslation("everything_else_14_1", "Outfits wearable at Lover level")
            : Translations.Format("outfits_wait_for_her", "For the day you meet {0}", Translations.NamesOf(wearers.Select(static her => her.GirlName)));
    }
}
