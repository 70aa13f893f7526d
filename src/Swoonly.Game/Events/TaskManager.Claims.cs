namespace Swoonly.Game;

/// <summary>What a won event brings, and whether the player has that already.</summary>
public sealed partial class TaskManager
{
    const short FirstStarters = 21;
    const short LastStarters = 24;

    static readonly Dictionary<EventRewardType, Requirement.OutfitType> eventToOutfitDic = new()
    {
        [EventRewardType.UniqueOutfit] = Requirement.OutfitType.Unique, [EventRewardType.MonsterOutfit] = Requirement.OutfitType.Monster,
        [EventRewardType.HolidayOutfit] = Requirement.OutfitType.Christmas, [EventRewardType.BikiniOutfit] = Requirement.OutfitType.BathingSuit,
        [EventRewardType.SchoolOutfit] = Requirement.OutfitType.SchoolUniform, [EventRewardType.WeddingOutfit] = Requirement.OutfitType.DiamondRing,
        [EventRewardType.AllOutfits] = Requirement.OutfitType.LTE,
    };

    /// <summary>The events that bring a girl.</summary>
    static readonly Dictionary<short, EventData[]> _cachedGirlRewards = [];

    bool pendingAchievementRebuild;

    /// <summary>Marks the event as won and gives what it brings. Giving twice changes nothing.</summary>
    public void Claim(int eventId, bool displayPopup, bool sendKorvaneUpdate, bool rebuildAchievements)
    {
        if (Universe.Events.Count == 0 || Universe.PES || (short)eventId <= 0) return;
        if (!Universe.Events.TryGetValue((short)eventId, out var won))
        {
            Log.Error("Universe was missing event " + eventId);
            return;
        }
        Completed[eventId] = true;
        if (sendKorvaneUpdate)
        {
            SetCompletedEvents();
            State?.QueueSave();
            KorvaneIntegration.MarkLTEComplete([.. Completed.Inner]);
        }
        foreach (var reward in won.RewardType)
            if (eventToOutfitDic.TryGetValue(reward, out var outfits)) RewardOutfit(won.RewardGirlsID, outfits);
            else if (reward == EventRewardType.NewGirl && rebuildAchievements) Girls.Welcome();
            else if (reward == EventRewardType.NewGirl) pendingAchievementRebuild = true;
        var brings = won.AssociatedItems ?? [];
        var isKeepsake = !brings.All(KorvaneInventory.HasItem);
        KorvaneInventory.AwardItems(brings);
        if (CurrentEvent?.EventID == eventId) FinishTokens();
        if (!displayPopup) return;
        Celebrate(won);
        if (OutfitsIn(won) != Requirement.OutfitType.None && won.RewardGirlsID.Any(Girls.IsUnlocked)) Utilities.TellWhereOutfitsAre();
        if (isKeepsake) Notifications.AddNotification(Notifications.NotificationType.Message, "event_brings_keepsake", "Something new for your portrait, in Stats!");
        Girl.InitDeeplinking();
    }

    public void DebugClaim(int eventId)
    {
        if (KorvaneIntegration.IsTestDevice) Claim(eventId, displayPopup: true, sendKorvaneUpdate: true, rebuildAchievements: true);
        else Log.Error("Error: trying to claim task while not being a Debug Device!");
    }

    static void RewardOutfit(short[] ids, Requirement.OutfitType outfits)
    {
        foreach (var id in ids) Utilities.MaybeGetGirlAndAssignOutfits(NameOf(id), outfits);
    }

    internal static Balance.GirlName NameOf(short id) => Universe.MainUniverse?.Girls.GetValueOrDefault(id)?.GirlName ?? Balance.GirlName.Unknown;

    /// <summary>Whether the player has the event's reward, from this event, from another one, or from the store.</summary>
    public static bool HasEquivalent(int eventId) =>
        Universe.Events.TryGetValue((short)eventId, out var wanted) && Universe.Events.Values.Any(e => e == wanted && IsOwned(wanted, e));

    /// <summary>Some events add a keepsake, which nobody can buy.</summary>
    static bool BringsNothing(EventData e) => HasEquivalent(e.EventID) && (e.AssociatedItems ?? []).All(KorvaneInventory.HasItem);

    /// <summary>Of several rewards the last one decides.</summary>
    static bool IsOwned(EventData wanted, EventData same)
    {
        if (wanted.RewardType.Count == 0) return true;
        var last = wanted.RewardType.Count - 1;
        return wanted.RewardType[last] switch
        {
            EventRewardType.ExclusivePinup => IsCompletedEventSet(same.EventID) || Album.IsPinupUnlocked((int)same.RewardAmount[last]),
            EventRewardType.NewGirl => CheckGirlsUnlocked(wanted),
            var outfit => HasOutfits(wanted, outfit),
        };
    }

    public static bool HasOutfits(EventData e, EventRewardType reward) =>
        eventToOutfitDic.TryGetValue(reward, out var outfits) && e.RewardGirlsID.All(id => HasOutfits(NameOf(id), outfits));

    static bool HasOutfits(Balance.GirlName her, Requirement.OutfitType outfits) => Girl.FindGirl(her) is { } girl && (girl.Wardrobe & outfits) == outfits;

    public static bool CheckGirlsUnlocked(EventData e)
    {
        if (Universe.Events.Values.Any(other => IsEquivalentEvent(e, other) && IsCompletedEventSet(other.EventID))) return true;
        // Whoever was bought may still be on the phone.
        return e.RewardGirlsID.All(static id => KorvaneInventory.HasItem(NameOf(id).ToString()) || (Universe.Girls.ContainsKey(id) && Girls.IsUnlocked(id)));
    }

    public static bool IsEquivalentEvent(EventData e1, EventData e2) => e1.EventID == e2.EventID || e1 == e2;

    public static bool GirlOwnedThroughLte(int girlId) => EventsWith(girlId).Any(static e => IsCompletedEventSet(e.EventID));

    public static bool GirlAndItemsOwnedThroughLte(int girlId)
    {
        RefuseSeasons();
        EventData[] won = [.. Universe.Events.Values.Where(e => IsCompletedEventSet(e.EventID) && e.RewardGirlsID.Contains((short)girlId))];
        return Array.Exists(won, static e => Gives(e, EventRewardType.NewGirl)) && Array.Exists(won, static e => Gives(e, EventRewardType.AllOutfits));
    }

    /// <summary>Girls who were never won in an event are announced, not explained.</summary>
    public static bool HasGirlBeenAvailableThroughLteBefore(int girlId)
    {
        var events = EventsWith(girlId);
        return girlId is >= FirstStarters and <= LastStarters || events.Any(static e => e.StartTimeUTC < Now);
    }

    static EventData[] EventsWith(int girlId)
    {
        RefuseSeasons();
        var id = (short)girlId;
        if (!_cachedGirlRewards.TryGetValue(id, out var events))
        {
            events = [.. Universe.Events.Values.Where(e => Gives(e, EventRewardType.NewGirl) && e.RewardGirlsID.Contains(id))];
            if (Universe.Events.Count > 0) _cachedGirlRewards[id] = events;
        }
        return events;
    }

    static void RefuseSeasons()
    {
        if (Universe.PES) throw new InvalidOperationException("Cannot check LTE status: Girl IDs overlap in PES mode");
    }
}
