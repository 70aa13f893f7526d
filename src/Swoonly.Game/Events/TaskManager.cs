namespace Swoonly.Game;

/// <summary>Limited-time events.</summary>
public sealed partial class TaskManager : Component
{
    public enum EventRewardType : byte { UniqueOutfit, ExclusivePinup, NewGirl, MonsterOutfit, HolidayOutfit, BikiniOutfit, SchoolOutfit, WeddingOutfit, AllOutfits }

    public enum TaskRewardType : byte { Cash, Hobby, Reset, Diamond, Time, TimeBlock, EventToken, Job }

    public static void ClearCompletedEvents() { }
    public static void LoadCompletedEvents() { }
    public void OpenLTEPanel() => Object.Active = true;
    public static bool GirlOwnedThroughLte(short girlId) => false;
}
