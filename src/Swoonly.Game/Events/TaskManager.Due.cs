namespace Swoonly.Game;

/// <summary>Time goes on while nobody looks: tasks run out, days and events end. What was done is never lost.</summary>
public sealed partial class TaskManager
{
    /// <summary>Ends what has run out, and pays what belongs to a day that is over: it has no row any more.</summary>
    internal void CompleteDueTasks()
    {
        var (now, today, changed) = (Now, CurrentDay, false);
        for (var i = 0; i < EventTasks.Length; i++)
        {
            var task = EventTasks[i];
            if (task.TaskData == null || task.Claimed || task.DateStart == 0) continue;
            if (task.IsRunning && task.SecondsLeft(now) <= 0)
            {
                changed = true;
                EndTask(task);
            }
            if (!task.Complete || i / TasksADay >= today) continue;
            changed = true;
            PayUnasked(task, isEventOver: now >= CurrentEvent!.EndTimeUTC);
        }
        if (!changed) return;
        StoreState();
        UpdateTimeBlockRequirement();
        UpdateDayIcons();
    }

    /// <summary>What was started in an event that has ended meanwhile counts as done.</summary>
    void PayLastEvent()
    {
        if (!Universe.Events.TryGetValue((short)PlayerPrefs.GetInt(SavedEvent), out var content) || !PlayerPrefs.HasKey(SavedStart)) return;
        var start = new DateTime(Math.Clamp(PlayerPrefs.GetLong(SavedStart), 0, DateTime.MaxValue.AddYears(-1).Ticks), DateTimeKind.Utc);
        // A clock that was put back must not pay what will be earned again.
        if (start >= CurrentEvent!.StartTimeUTC) return;
        var last = content.Clone();
        last.ModifyEvent(start, start.AddDays(MostTasks / TasksADay), PlayerPrefs.GetInt(SavedRequirement, content.TokenRequirement), content.FinishCost, -1, -1);
        LTE.Task[] tasks = [.. TasksOf(last, last.TaskIDs ?? [])];
        for (var i = 0; i < tasks.Length; i++)
        {
            tasks[i].LoadState(Prefix(i));
            if (tasks[i] is { Claimed: false, DateStart: not 0, TaskData: not null }) PayUnasked(tasks[i], isEventOver: true);
        }
        var tokens = tasks.Count(static t => t is { Claimed: true, IsToken: true });
        PlayerPrefs.SetInt(TokensOf(last.EventID), tokens);
        if (tokens >= last.TokenRequirement && !IsCompletedEventSet(last.EventID))
            Claim(last.EventID, displayPopup: true, sendKorvaneUpdate: true, rebuildAchievements: true);
        State?.QueueQuickSave();
    }

    static void PayUnasked(LTE.Task task, bool isEventOver = false)
    {
        task.Finish();
        var (key, english, amount) = Pay(task.TaskData!);
        // It would be looked for in the new event.
        if (isEventOver && task.IsToken) return;
        Notifications.AddNotification(Notifications.NotificationType.Message, key, english, amount);
    }
}
