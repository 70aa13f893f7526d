namespace Swoonly.Game;

/// <summary>The tasks of one event at a time are kept.</summary>
public sealed partial class TaskManager
{
    const string SavedEvent = "EventID";

    /// <summary>When the saved event began: a newcomer's event has the number of a later one.</summary>
    const string SavedStart = "EventStart";
    const string SavedRequirement = "EventTokenRequirement";

    /// <summary>An event lasts 14 days at most.</summary>
    const int MostTasks = 42;

    static string Prefix(int slot) => string.Create(CultureInfo.InvariantCulture, $"Task{slot}");
    static string TokensOf(int eventId) => string.Create(CultureInfo.InvariantCulture, $"Event{eventId}Tokens");

    public void LoadState()
    {
        LoadCompletedEvents();
        if (IsSaved(CurrentEvent!))
        {
            for (var i = 0; i < EventTasks.Length; i++) EventTasks[i].LoadState(Prefix(i));
            CompleteDueTasks();
            UpdateTimeBlockRequirement();
            return;
        }
        PayLastEvent();
        for (var i = 0; i < MostTasks; i++)
        {
            PlayerPrefs.DeleteKey(Prefix(i) + "Start", isLong: true);
            PlayerPrefs.DeleteKey(Prefix(i) + "Complete");
            PlayerPrefs.DeleteKey(Prefix(i) + "Claimed");
        }
        // A clock that was wrong for a while has led into another event. What was earned before still counts.
        foreach (var task in EpicTasks.Take(PlayerPrefs.GetInt(TokensOf(CurrentEvent!.EventID)))) task.Finish();
        StoreEvent();
        UpdateTimeBlockRequirement();
        State?.QueueSave();
    }

    public void StoreState()
    {
        if (CurrentEvent == null) return;
        StoreEvent();
        SetCompletedEvents();
        StoreEventDiscount();
        State?.QueueSave();
    }

    /// <summary>The tasks, and how many tokens were earned: they count when the event is bought after its end.</summary>
    public void StoreEventDiscount()
    {
        if (CurrentEvent is not { } now || EventTasks.Length == 0) return;
        for (var i = 0; i < EventTasks.Length; i++) EventTasks[i].StoreState(Prefix(i));
        PlayerPrefs.SetInt(TokensOf(now.EventID), GetClaimedEventTokens());
        for (var old = 0; old < now.PreviousEventID; old++)
            if (PlayerPrefs.HasKey(TokensOf(old))) PlayerPrefs.DeleteKey(TokensOf(old));
    }

    /// <summary>As if there had never been one.</summary>
    internal static void ForgetEvents()
    {
        PlayerPrefs.SetInt(SavedEvent, 0);
        foreach (var id in Universe.Events.Keys) PlayerPrefs.DeleteKey(TokensOf(id));
    }

    void StoreEvent()
    {
        PlayerPrefs.SetInt(SavedEvent, CurrentEvent!.EventID);
        PlayerPrefs.SetLong(SavedStart, CurrentEvent.StartTimeUTC.Ticks);
        PlayerPrefs.SetInt(SavedRequirement, CurrentEvent.TokenRequirement);
    }

    static bool IsSaved(EventData e) =>
        PlayerPrefs.GetInt(SavedEvent) == e.EventID && (!PlayerPrefs.HasKey(SavedStart) || PlayerPrefs.GetLong(SavedStart) == e.StartTimeUTC.Ticks);
}
