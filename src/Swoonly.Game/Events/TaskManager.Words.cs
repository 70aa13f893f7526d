namespace Swoonly.Game;

/// <summary>Events in words. The sheet has the English ones; other languages name a visitor and what can be won.</summary>
public sealed partial class TaskManager
{
    const string Unlocked = "You've unlocked ";

    static bool IsEnglish => Translations.SelectedLanguage == Translations.Language.English;

    internal static string TitleOf(EventData e) => BringsOnlyGirl(e) && !IsEnglish
        ? Translations.Format("event_is_in_town", "{0} Is in Town", Caption(e))
        : Translations.GetTranslation(KeyOf(e), e.Name);

    static string KeyOf(EventData e) => "event_" + e.Name.ToLowerInvariant().Replace(' ', '_');

    /// <summary>An occasion has its own words for some of its tasks.</summary>
    static string TitleOf(TaskData task, EventData? during) => during?.TaskNames.GetValueOrDefault(task.TaskID) is { } own
        ? Translations.GetTranslation($"{KeyOf(during)}_task_{task.TaskID}", own)
        : Translations.GetTranslation(Translations.GetLTETaskId(task.TaskID), task.Name);

    /// <summary>Under the picture of what can be won, and beside its price.</summary>
    static string Caption(EventData e)
    {
        var names = NamesOf(e);
        if (names.Length == 0) return Translations.GetTranslation("scene_for_your_album", "For Your Album");
        return BringsOnlyGirl(e) ? names : Translations.Format("scene_outfits_of", "{0}'s Outfits", names);
    }

    static string WonText(EventData e) => BringsOnlyGirl(e) && e.RewardGirlsID.Any(static id => Girl.CallsFirst(NameOf(id))) ? Translations.Format("event_girl_calls_first", "{0} will come at the end of your phone chat!", Caption(e))
        : IsEnglish ? e.RewardText
        : BringsOnlyGirl(e) ? Translations.Format("everything_else_106_0", "You unlocked {0}", Caption(e))
        : Translations.Format("the_rest_ticketbooth_4", "You've unlocked {0}!", PrizeOf(e));

    /// <summary>Where no picture shows which of somebody's outfits it is. The English sheet says so itself.</summary>
    static string PrizeOf(EventData e) => BitOperations.IsPow2((int)OutfitsIn(e))
        ? Translations.Format("outfit_of", "{0}'s {1}", NamesOf(e), OutfitOf(e))
        : Caption(e);

    /// <summary>In the wardrobe the wedding dress is called like the ring that comes with it, and nobody should pay for a ring.</summary>
    static string OutfitOf(EventData e) => OutfitsIn(e) == Requirement.OutfitType.DiamondRing
        ? Translations.GetTranslation("event_wedding_dress", "Wedding Dress")
        : Translations.TranslateOutfit(OutfitsIn(e));

    static Requirement.OutfitType OutfitsIn(EventData e) => e.RewardType.Aggregate(Requirement.OutfitType.None, static (all, reward) => all | eventToOutfitDic.GetValueOrDefault(reward));

    static string NamesOf(EventData e) => Translations.NamesOf(e.RewardGirlsID.Select(NameOf));

    internal static string MissedText(EventData e) => e.RewardText.StartsWith(Unlocked, StringComparison.Ordinal)
        ? Translations.Format("the_rest_you_missed_text", "You missed {0}", IsEnglish ? e.RewardText[Unlocked.Length..] : PrizeOf(e))
        : Translations.GetTranslation("limited_time_events_6_0", "You missed the event!");
}
