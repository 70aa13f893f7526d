namespace Swoonly.Game;

/// <summary>Limited-time events.</summary>
public sealed partial class TaskManager : Component
{
    public enum EventRewardType : byte { UniqueOutfit, ExclusivePinup, NewGirl, MonsterOutfit, HolidayOutfit, BikiniOutfit, SchoolOutfit, WeddingOutfit, AllOutfits }

    public enum TaskRewardType : byte { Cash, Hobby, Reset, Diamond, Time, TimeBlock, EventToken, Job }

    public static void ClearCompletedEvents() { }
    public static void LoadCompletedEvents() { }
    public int GetTaskId(int taskNumber) => -1;
    public void AdSkipTask(int taskNumber, int minutes) { }
    public void OpenLTEPanel() => Object.Active = true;
    public static bool GirlOwnedThroughLte(short girlId) => false;

    /// <summary>She and her whole wardrobe were won in events.</summary>
    public static bool GirlAndItemsOwnedThroughLte(int girlId) => false;

    /// <summary>The event that runs; null between two events.</summary>
    public static EventData? CurrentEvent { get; internal set; }

    /// <summary>The number of the event that runs now; 0 between two events.</summary>
    public static short GetGlobalEventID() => CurrentEvent?.EventID ?? 0;

    /// <summary>Girls who were never won in an event are announced, not explained.</summary>
    public static bool HasGirlBeenAvailableThroughLteBefore(short girlId) => true;

    /// <summary>An entry of −1 stands for the girls of the event before.</summary>
    public static IEnumerable<short> RewardsOfCurrentEvent() => (CurrentEvent?.RewardGirlsID ?? []).SelectMany(static id =>
        id != -1 ? [id] : Universe.Events.GetValueOrDefault((short)(CurrentEvent!.EventID - 1))?.RewardGirlsID ?? []);
}
