namespace Swoonly.Game;

/// <summary>
/// Limited-time events. An event lasts some days with three tasks each; the first of them earns the day's token, and enough tokens
/// win the event. One file per subject.
/// </summary>
public sealed partial class TaskManager : Component
{
    public enum EventRewardType : byte { UniqueOutfit, ExclusivePinup, NewGirl, MonsterOutfit, HolidayOutfit, BikiniOutfit, SchoolOutfit, WeddingOutfit, AllOutfits }

    public enum TaskRewardType : byte { Cash, Hobby, Reset, Diamond, Time, TimeBlock, EventToken, Job }

    /// <summary>Another event has begun and its tasks are there.</summary>
    public event Action? OnCurrentEventLoaded;

    /// <summary>Null when no event runs. A newcomer's may be a copy with dates of its own.</summary>
    public EventData? CurrentEvent { get; private set; }

    /// <summary>Three for each day; the first one of a day earns its token.</summary>
    public LTE.Task[] EventTasks { get; private set; } = [];

    static GameState? State => GameState.currentState;
    static DateTime Now => Utilities.ServerTimeWithOffset;

    internal static void StartRun()
    {
        s_completedEvents = null;
        _cachedGirlRewards.Clear();
    }

    public EventData? GetCurrentEvent() => CurrentEvent;

    /// <summary>Which day of the event it is, from 0.</summary>
    public int CurrentDay => CurrentEvent is { } e ? (int)(e.EventDuration.TotalDays - (e.EndTimeUTC - Now).TotalDays) : 0;

    public bool IsDailyTaskCompleted => TaskOfToday(0)?.Complete ?? false;

    public int GetClaimedEventTokens() => EventTasks.Count(static t => t is { Claimed: true, IsToken: true });

    public int GetTaskId(int taskNumber) => TaskOfToday(taskNumber)?.TaskData?.TaskID ?? -1;

    internal bool IsTaskRunning(int taskNumber) => TaskOfToday(taskNumber) is { IsRunning: true };

    LTE.Task? TaskOfToday(int number) =>
        CurrentDay is >= 0 and var day && number is >= 0 and < TasksADay ? EventTasks.ElementAtOrDefault(TasksADay * day + number) : null;

    /// <summary>The tasks that earn tokens, day by day.</summary>
    IEnumerable<LTE.Task> EpicTasks => EventTasks.Where(static (_, i) => i % TasksADay == 0);

    /// <summary>A task holds its blocks for as long as it runs.</summary>
    public void UpdateTimeBlockRequirement() => FreeTime.SetEventTime(EventTasks.Where(static t => t.IsRunning).Sum(static t => t.TaskData?.TimeBlockRequirement ?? 0));

    /// <summary>Girls whom the running event brings or dresses: who was just missed is still sold beside her outfits. An entry of −1 stands for the girls of the event before.</summary>
    public static IEnumerable<short> RewardsOfCurrentEvent() => GameState.GetTaskSystem()?.CurrentEvent is not { } now ? [] : now.RewardGirlsID.SelectMany(id =>
        id != -1 ? [id] : Universe.Events.GetValueOrDefault((short)(now.EventID - 1))?.RewardGirlsID ?? []);

    public void OnLteUpdate()
    {
        if (CurrentEvent is not { } now)
        {
            AnalyticsManager.OnLteUpdate(0, false, 0, 0);
            return;
        }
        var days = (int)(Time.UtcNow - now.StartTimeUTC).TotalDays;
        var progress = GetClaimedEventTokens();
        AnalyticsManager.OnLteUpdate(now.EventID, now.EventDuration.TotalDays > 1, progress, Math.Max(0, days - progress + 1));
    }
}
