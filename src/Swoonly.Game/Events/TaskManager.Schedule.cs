namespace Swoonly.Game;

/// <summary>Which event runs, by the server's clock.</summary>
public sealed partial class TaskManager
{
    const int TasksADay = 3;

    /// <summary>Seconds until a server that could not tell the time is asked again.</summary>
    const float AskAgainAfter = 60;

    bool initialized;

    /// <summary>Once for every main scene, when the backend has told which events were completed.</summary>
    public void Init()
    {
        if (initialized) return;
        initialized = true;
        LoadEvent();
    }

    public void LoadEvent() => CheckEvent(loadEvent: true);

    /// <summary>A clock that was put right, forward or back, leads into another event.</summary>
    internal void LookAgain()
    {
        if (initialized && (CurrentEvent == null || !IsOn(CurrentEvent, Now))) LoadEventInternal();
    }

    public void CheckEvent(bool loadEvent)
    {
        if (!Universe.PES) Utilities.CheckCachedServerTime(valid => CheckEventCallback(valid, loadEvent));
    }

    public void CheckEventCallback(bool validTime, bool loadEvent)
    {
        if (Universe.PES) return;
        if (!validTime)
        {
            if (loadEvent) State?.Run(AskAgain());
            return;
        }
        var previous = CurrentEvent;
        CurrentEvent = EventAt(Now);
        if (CurrentEvent != null) SetNewcomerEvents(Now);
        if (!loadEvent || CurrentEvent == null || CurrentEvent == previous) return;
        LoadCurrentEvent();
        OnLteUpdate();
        OnCurrentEventLoaded?.Invoke();
    }

    /// <summary>Chooses anew and shows what was chosen. Without the server's time everything stays as it is.</summary>
    public void LoadEventInternal()
    {
        if (Universe.PES) return;
        Utilities.CheckCachedServerTime(valid =>
        {
            if (!valid) return;
            CheckEventCallback(validTime: true, loadEvent: false);
            // Questions about tasks of the event before must not be answered any more.
            if (Object.IsShown) HideQuestions();
            LoadCurrentEvent();
        });
    }

    void LoadCurrentEvent()
    {
        // Rows of the girl list say who comes with an event.
        Girl.InitDeeplinking();
        State?.Object.Find<TaskCountdown>("Bottom UI/EventsBTN")?.Init(CurrentEvent);
        if (CurrentEvent == null)
        {
            EventTasks = [];
            UpdateTimeBlockRequirement();
            return;
        }
        GetTasks();
        LoadState();
        StoreEventDiscount();
        ShowEvent();
        RefundTokens();
    }

    public void GetTasks()
    {
        if (CurrentEvent?.TaskIDs is { } ids) EventTasks = [.. TasksOf(CurrentEvent, ids)];
    }

    /// <summary>The event of the calendar; a newcomer may see another one.</summary>
    public static short GetGlobalEventID() => EventAt(Now)?.EventID ?? 0;

    static EventData? EventAt(DateTime now) => Universe.Events.Values.FirstOrDefault(e => IsOn(e, now));

    static bool IsOn(EventData e, DateTime now) => e.StartTimeUTC < now && now < e.EndTimeUTC;

    static IEnumerable<LTE.Task> TasksOf(EventData e, short[] ids)
    {
        for (var day = 0; day < ids.Length / 2; day++)
        {
            yield return new(e.EpicTask);
            yield return new(Universe.Tasks.GetValueOrDefault(ids[2 * day]));
            yield return new(Universe.Tasks.GetValueOrDefault(ids[2 * day + 1]));
        }
    }

    IEnumerator AskAgain()
    {
        yield return Wait.RealSeconds(AskAgainAfter);
        if (Exists && CurrentEvent == null) LoadEvent();
    }
}
