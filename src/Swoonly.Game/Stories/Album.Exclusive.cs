namespace Swoonly.Game;

/// <summary>Pictures that are won in events or come with something that was bought.</summary>
public sealed partial class Album
{
    internal const string PromotionBundle = "universe/promos_mobile";

    /// <summary>The asset of each; an empty name has no picture.</summary>
    static readonly string[] sfwPinupNames =
    [
        "summergift", "easterelle", "SUMMERgroup", "SCHOOLgroup", "eventCGZERADevent01", "velvoraanniCG", "HALLOWEENgroup", "BonchovyPinup",
        "ChristmasPinup", "SteamvalentineBG", "PinupBed_Fumi", "PinupBed_Rudi", "PinupBed_Alpha", "PinupBed_Bearverly", "PinupBed_Bear", "PinupBed_Pamu",
        "PinupBed_Bonnibel", "PinupBed_Zerad", "YUKATAgroup", "Snowballpinup", "cakepinup", "", "XmasGirlsPinup", "anniversary",
        "VedovaStudy", "vedovaBEDthumbnail", "SuzuPinup4QZ", "doz6thSwoonly", "SoyandLake", "dozAnimated", "AnniversaryAnimated", "RevuviAnimated",
        "PinupBed_Dadive", "PinupBed_Elle", "PinupBed_Quill", "PinupBed_Iro", "PinupBed_Doz", "AnniPinup24", "", "",
        "ZovirAnimated", "BrieAnimated", "Suzu2Animatedthumbnail", "DidadAnimatedthumbnail", "VaviduvevAnimatedthumbnail", "MalloryAnimatedthumbnail", "KaijuAnimatedthumbnail", "SpringFlingAnimatedthumbnail",
        "10Anniversary", "", "", "", "", "", "", "",
        "BeachAnimatedthumbnail", "", "", "", "", "", "", "",
    ];

    static readonly Dictionary<int, KorvaneInventory.KorvaneItem> ComesWith = new()
    {
        [27] = KorvaneInventory.KorvaneItem.Anniversary2022, [37] = KorvaneInventory.KorvaneItem.Anniversary2025, [47] = KorvaneInventory.KorvaneItem.Easter2026,
        [48] = KorvaneInventory.KorvaneItem.Anniversary2026, [56] = KorvaneInventory.KorvaneItem.BeachBashAnimated,
    };

    public static int MaximumPinupCount => sfwPinupNames.Length;

    /// <summary>What it is called among the album's pictures; empty when there is none.</summary>
    internal static string PinupName(int number) => sfwPinupNames.ElementAtOrDefault(number) ?? "";

    public static bool IsPinupUnlocked(int pinupRewardAmount)
    {
        if (KorvaneInventory.HasItem($"pinup_{pinupRewardAmount}")) return true;
        if (ComesWith.TryGetValue(pinupRewardAmount, out var item)) return KorvaneInventory.HasItem(item);
        if (pinupRewardAmount == 26 && Girls.IsUnlocked(Balance.GirlName.Suzu)) return true;
        // The animated anniversary is the still one in motion.
        if (pinupRewardAmount == 30) return IsPinupUnlocked(23);
        return Universe.Events.Values.Any(e => Pays(e, pinupRewardAmount) && IsWon(e));
    }

    /// <summary>Each comes only once: what is over brings nothing any more.</summary>
    static EventData? EventOf(int pinup) => Universe.Events.Values.FirstOrDefault(e => Pays(e, pinup) && Utilities.ServerTimeWithOffset < e.EndTimeUTC);

    static bool Pays(EventData e, int pinup) => e.RewardType.Contains(TaskManager.EventRewardType.ExclusivePinup) && e.RewardAmount.Contains(pinup);

    static bool IsWon(EventData e) => TaskManager.IsCompletedEventSet(e.EventID) || (e.AssociatedItems is { Length: > 0 } items && KorvaneInventory.HasAnyItem(items));
}
