namespace Swoonly.Game;

/// <summary>
/// The pool of time blocks. Jobs and hobbies hold blocks while they run, dates and events while they last; the rest is free.
/// </summary>
public sealed partial class FreeTime : Component
{
    public delegate void OnTimeBlockChangeHandler();

    public const string PURCHASED_TIME_SAVE_KEY = "PurchasedTime";
    const int StartingSlots = 16;

    /// <summary>Of a new player.</summary>
    const int FirstSlots = 6;

    internal const int AchievementsPerSlot = 4;

    /// <summary>A damaged number must not turn into a negative sum.</summary>
    const int MostPurchased = 1_000_000;

    static readonly CompressibleItem<int>[] s_compressibleTime = [new("date", 1)];

    static int s_jobTime;
    static int s_hobbyTime;
    static int s_dateTime;
    static int s_eventTime;
    static int s_timeSlots = StartingSlots;
    static int s_purchasedTime;
    static int s_vEzaraBlocks;
    static int s_lastFreeTime;
    static int[]? s_hobbyTimeAllocations;
    static int[]? s_jobTimeAllocations;

    public static event OnTimeBlockChangeHandler OnTimeBlocksUpdated { add => ListenerList.Add(ref timeBlocksUpdated, value); remove => ListenerList.Remove(ref timeBlocksUpdated, value); }
    static OnTimeBlockChangeHandler? timeBlocksUpdated;

    /// <summary>May be negative: blocks can shrink under running activities, and nothing corrects it.</summary>
    public static int Free => s_timeSlots + s_purchasedTime - (Universe.PES ? 0 : s_vEzaraBlocks) - s_jobTime - s_hobbyTime - s_dateTime - s_eventTime;

    public static int JobTime => s_jobTime;
    public static int HobbyTime => s_hobbyTime;
    public static int DateTime => s_dateTime;
    public static int EventTime => s_eventTime;
    public static int TimeSlots => s_timeSlots;
    public static int PurchasedTime => s_purchasedTime;
    public static int VEzaraBlocks => s_vEzaraBlocks;

    internal static void StartRun()
    {
        s_jobTime = s_hobbyTime = s_dateTime = s_eventTime = s_purchasedTime = s_vEzaraBlocks = s_lastFreeTime = 0;
        s_timeSlots = StartingSlots;
        s_hobbyTimeAllocations = s_jobTimeAllocations = null;
        timeBlocksUpdated = null;
        s_compressibleTime[0] = new("date", 1);
    }

    public static void InitArrays()
    {
        s_hobbyTimeAllocations = ById(Universe.Hobbies.Keys);
        s_jobTimeAllocations = ById(Universe.Jobs.Keys);
    }

    // A row that could not be read leaves a gap: the last id may be larger than the count.
    static int[] ById(IEnumerable<short> ids) => new int[ids.DefaultIfEmpty().Max() + 1];

    /// <summary>
    /// The job first gives back what it holds. When the new amount is not free, it is left with nothing and its caller stops it.
    /// </summary>
    public static bool AllocateJobTime(int amount, JobModel job) => AllocateJobTimeQuiet(amount, job) && Changed(job.Name, amount);

    public static bool AllocateJobTimeQuiet(int amount, JobModel job) => Allocate(amount, s_jobTimeAllocations!, job.Id, ref s_jobTime);

    public static bool AllocateHobbyTime(int amount, HobbyModel hobby) =>
        Allocate(amount, s_hobbyTimeAllocations!, hobby.Id, ref s_hobbyTime) && Changed(hobby.Name, amount);

    public static bool AllocateDateTime(int amount)
    {
        if (amount <= 0 || Free < amount) return false;
        s_dateTime += amount;
        return Changed("date", amount);
    }

    public static bool FreeJobTime(JobModel job) => Changed(job.Name, -Release(s_jobTimeAllocations!, job.Id, ref s_jobTime));

    public static bool FreeHobbyTime(HobbyModel hobby) => Changed(hobby.Name, -Release(s_hobbyTimeAllocations!, hobby.Id, ref s_hobbyTime));

    public static bool FreeDateTime(int amount)
    {
        if (amount <= 0 || s_dateTime < amount) return false;
        s_dateTime -= amount;
        return Changed("date", -amount);
    }

    /// <summary>What a player has who has bought nothing.</summary>
    internal static int SlotsWith(int achievements) => FirstSlots + achievements / AchievementsPerSlot;

    public static void SetEventTime(int value) => Set(ref s_eventTime, value, "event");
    public static void SetTimeSlots(int value) => Set(ref s_timeSlots, value, "slots");
    public static void SetVEzaraBlocks(int value) => Set(ref s_vEzaraBlocks, value, "vezara");

    public static void SetTimeSlotsQuiet(int value)
    {
        s_timeSlots = value;
        s_lastFreeTime = Free;
    }

    public static void SetPurchasedTime(int value)
    {
        PlayerPrefs.SetInt(PURCHASED_TIME_SAVE_KEY, value);
        Set(ref s_purchasedTime, value, "purchased");
    }

    /// <summary>Blocks that come with something owned for good belong to the main game, also when it is bought in a season.</summary>
    public static void GiveAtHome(int blocks)
    {
        if (!Universe.PES) SetPurchasedTime(PurchasedTime + blocks);
        else PlayerPrefs.SetInt(PURCHASED_TIME_SAVE_KEY, PlayerPrefs.GetInt(PURCHASED_TIME_SAVE_KEY, ignorePes: true) + blocks, ignorePes: true);
    }

    public static void LoadPurchasedTime() => s_purchasedTime = Math.Clamp(PlayerPrefs.GetInt(PURCHASED_TIME_SAVE_KEY), 0, MostPurchased);

    /// <summary>Clears the fields only: bought blocks stay in the save.</summary>
    public static void Reset()
    {
        s_purchasedTime = s_vEzaraBlocks = s_jobTime = s_hobbyTime = s_dateTime = s_eventTime = 0;
        OnTimeBlocksChanged("reset", 0);
    }

    static bool Allocate(int amount, int[] allocations, short id, ref int sum)
    {
        if (amount <= 0) return false;
        Release(allocations, id, ref sum);
        if (Free < amount) return false;
        allocations[id] = amount;
        sum = allocations.Sum();
        return true;
    }

    static int Release(int[] allocations, short id, ref int sum)
    {
        var held = allocations[id];
        allocations[id] = 0;
        sum = allocations.Sum();
        return held;
    }

    static void Set(ref int field, int value, string name)
    {
        if (field == value) return;
        var before = field;
        field = value;
        OnTimeBlocksChanged(name, value - before);
    }

    static bool Changed(string item, int value)
    {
        OnTimeBlocksChanged(item, value);
        return true;
    }

    static void OnTimeBlocksChanged(string changedItem, int value)
    {
        if (s_hobbyTimeAllocations == null || s_jobTimeAllocations == null) return;
        if (Array.Find(s_compressibleTime, i => i.Category == changedItem) is { } limit)
        {
            if (!limit.GetShouldUpdate()) return;
            limit.Update(value);
        }
        string[] allocations = [.. Held("hobby", s_hobbyTimeAllocations), .. Held("job", s_jobTimeAllocations)];
        AnalyticsManager.OnTimeBlockUpdate(Free, allocations, changedItem, Free - s_lastFreeTime);
        s_lastFreeTime = Free;
        if (changedItem != "reset") ListenerList.Living(ref timeBlocksUpdated)?.Invoke();
    }

    static IEnumerable<string> Held(string kind, int[] allocations)
    {
        for (var id = 0; id < allocations.Length; id++)
            if (allocations[id] > 0) yield return $"{kind}_{id}_{allocations[id]:D}";
    }
}
