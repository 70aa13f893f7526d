namespace Swoonly.Game;

/// <summary>The record of completed events: one bit for each number, kept for the whole account. Bits are only ever added.</summary>
public sealed partial class TaskManager
{
    const string CompletedEvents = "CompletedEvents";

    /// <summary>How older versions counted: the key, the first event, and how many it can hold.</summary>
    static readonly (string Key, int FirstEvent, int Count)[] OldRecords = [("Completed2017Events", 1, 12), ("Completed2018Events", 13, 48), ("Completed2019Events", 61, 41), ("Completed2020Events", 102, 32)];

    static AutoResizeBitArray? s_completedEvents;

    static AutoResizeBitArray Completed
    {
        get
        {
            if (s_completedEvents == null) LoadCompletedEvents();
            return s_completedEvents!;
        }
    }

    public static bool IsCompletedEventSet(int index) => Completed[index];
    public static bool IsAnyEventCompleted(int[] indexes) => indexes.Any(IsCompletedEventSet);

    public static void LoadCompletedEvents()
    {
        s_completedEvents = null;
        // An imported save of an older version comes without a record.
        if (PlayerPrefs.GetString(CompletedEvents, ignorePes: true) is { Length: > 0 } text) s_completedEvents = AutoResizeBitArray.FromBase64(text);
        else ConvertSave(0, 0, 0, 0);
        s_completedEvents ??= new(0);
        s_completedEvents.Shrink();
    }

    public static void SetCompletedEvents()
    {
        Completed.Shrink();
        PlayerPrefs.SetString(CompletedEvents, Completed.ToBase64(), ignorePes: true);
    }

    public static void ClearCompletedEvents()
    {
        s_completedEvents = new(0);
        SetCompletedEvents();
    }

    /// <summary>Takes over the records of older versions, once.</summary>
    public static void ConvertSave(int c2017, long c2018, long c2019, long c2020)
    {
        s_completedEvents ??= new(64);
        long[] records = [.. OldRecords.Zip([c2017, c2018, c2019, c2020], static (old, given) => given | PlayerPrefs.GetLong(old.Key))];
        if (Array.TrueForAll(records, static r => r == 0)) return;
        foreach (var (record, (key, first, count)) in records.Zip(OldRecords))
        {
            for (var i = 0; i < count; i++)
                if ((record >> i & 1) != 0) s_completedEvents[first + i] = true;
            PlayerPrefs.DeleteKey(key, isLong: true);
        }
        SetCompletedEvents();
        State?.QueueSave();
    }

    /// <summary>Takes over what was won on another device, and gives again what was won here: a game that lost it gets it back.</summary>
    public void CompareAgainstServer()
    {
        LoadCompletedEvents();
        if (KorvaneIntegration.CompletedEventsKorvane is { Length: > 0 } text && AutoResizeBitArray.FromBase64(text) is { } server)
            s_completedEvents = Completed | server;
        SetCompletedEvents();
        // It may have been away when an event was won here.
        KorvaneIntegration.MarkLTEComplete([.. Completed.Inner]);
        pendingAchievementRebuild = false;
        for (var i = 0; i < Completed.Length; i++)
            if (Completed[i]) Claim(i, displayPopup: false, sendKorvaneUpdate: false, rebuildAchievements: false);
        State?.QueueSave();
        if (pendingAchievementRebuild) Girls.Welcome();
    }

    /// <summary>Spends <see cref="KorvaneIntegration.EventTokenRefund"/>.</summary>
    public void RefundTokens()
    {
        Log.Info($"Found event token refund of {KorvaneIntegration.EventTokenRefund}");
        if (KorvaneIntegration.EventTokenRefund == 0) return;
        if (CurrentEvent == null || EventTasks.Length == 0)
        {
            // Loading the event asks for them once more.
            LoadEventInternal();
            return;
        }
        foreach (var task in EpicTasks.Where(static t => !t.Claimed).Take(KorvaneIntegration.EventTokenRefund)) task.Finish();
        KorvaneIntegration.EventTokenRefund = 0;
        StoreState();
        ShowTasks();
        UpdateDayIcons();
    }
}
