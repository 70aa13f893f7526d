namespace Swoonly.Game;

/// <summary>A limited-time event: its dates, its tasks for every day, and what it pays.</summary>
public sealed class EventData : LocalizedModel, IEquatable<EventData>
{
    const int Columns = 20;

    /// <summary>The tasks that an occasion calls by names of its own; their columns follow the others.</summary>
    static readonly int[] NamedTasks = [8, 20];

    // Two tasks a day, by the day of the month.
    static readonly short[] builtInSmallIdsVer2 = [14, 8, 16, 8, 14, 8, 18, 14, 8, 16, 8, 14, 8, 18, 14, 8, 16, 8, 14, 8, 18, 14, 8, 16, 8, 14, 8, 18, 14, 8, 16];
    static readonly short[] builtInMediumIdsVer3 = [20, 20, 20, 20, 20, 20, 21, 20, 20, 20, 20, 20, 20, 11, 20, 20, 20, 20, 20, 20, 21, 20, 20, 20, 20, 20, 20, 11, 20, 20, 20];

    public EventData(string[] csv, List<TaskManager.EventRewardType> rewardType, List<long> rewardAmount)
    {
        RewardType = rewardType;
        RewardAmount = rewardAmount;
        if (!csv.HasColumns(Columns)) return;
        Name = csv[0];
        EventID = csv.Short(1);
        PreviousEventID = (short)(EventID - 1);
        NextEventID = (short)(EventID + 1);
        StartTimeUTC = Day(csv, 2);
        EndTimeUTC = Day(csv, 5);
        TokenRequirement = csv.Int(8);
        FinishCost = csv.Int(9);
        RewardSpriteName = csv[12].StartsWith("LTEreward_outfits", StringComparison.Ordinal) ? "LTEreward_outfits" : csv[12];
        RewardText = csv[13];
        RewardGirlsID = [.. csv[14].Split(' ', StringSplitOptions.RemoveEmptyEntries).Select(static id => short.Parse(id, CultureInfo.InvariantCulture))];
        MissedEventBlurb = csv[15];
        CostPerToken = csv[16].Length > 0 ? csv.Int(16) : TokenRequirement < 8 ? 7 : 15;
        IconName = csv[17];
        AssetBundleName = csv[18];
        EpicTask = Universe.Tasks.TryGetValue(0, out var epic) ? epic : throw new SheetException("there is no task 0");
        for (var i = 0; i < NamedTasks.Length; i++)
            if (csv.ElementAtOrDefault(Columns + i) is { Length: > 0 } name) TaskNames[NamedTasks[i]] = name;
        if (!csv[19].IsNullOrWhiteSpace()) LoadAssociatedItems(csv[19].Split(','));
    }

    public string Name { get; set; } = "";
    public DateTime StartTimeUTC { get; set; }
    public DateTime EndTimeUTC { get; set; }
    public int TokenRequirement { get; set; }
    public int FinishCost { get; set; }
    public string RewardText { get; set; } = "";
    public short[] RewardGirlsID { get; set; } = [];
    public List<TaskManager.EventRewardType> RewardType { get; set; }
    public List<long> RewardAmount { get; set; }
    public string MissedEventBlurb { get; set; } = "";

    /// <summary>Two for each day.</summary>
    public short[]? TaskIDs { get; set; }

    /// <summary>By the number of the task. They pay and last the same everywhere.</summary>
    public Dictionary<int, string> TaskNames { get; } = [];
    public short EventID { get; set; } = -1;
    public short PreviousEventID { get; set; }
    public short NextEventID { get; set; }
    public int CostPerToken { get; set; }
    public string AssetBundleName { get; set; } = "";
    public string IconName { get; set; } = "";
    public string RewardSpriteName { get; set; } = "";
    public TaskData? EpicTask { get; set; }
    public KorvaneInventory.KorvaneItem[]? AssociatedItems { get; set; }
    public Sprite? Icon { get; set; }
    public Sprite? RewardSprite { get; set; }
    public TimeSpan EventDuration => EndTimeUTC - StartTimeUTC;

    /// <summary>Whether dates and tasks fit together; missing tasks are filled in.</summary>
    public bool Validate()
    {
        if (StartTimeUTC > EndTimeUTC)
        {
            Log.Error($"{Universe.PlaceOf([])}Task {EventID} start/end time were invalid.");
            return false;
        }
        var days = (float)EventDuration.TotalDays;
        if (TaskIDs is not { Length: > 0 })
        {
            TaskIDs = new short[2 * (int)MathF.Round(days, MidpointRounding.ToEven)];
            for (var i = 0; i < TaskIDs.Length / 2; i++)
            {
                var day = (StartTimeUTC.Day + i) % builtInSmallIdsVer2.Length;
                (TaskIDs[2 * i], TaskIDs[2 * i + 1]) = (builtInSmallIdsVer2[day], builtInMediumIdsVer3[day]);
            }
            return true;
        }
        var expected = 2 * (int)MathF.Ceiling(days);
        if (TaskIDs.Length == expected) return true;
        Log.Error($"{Universe.PlaceOf([])}Task {EventID} had the incorrect number of tasks assigned.  Expected {expected} but got {TaskIDs.Length}.");
        return false;
    }

    /// <summary>Another schedule, given by the server. −1 leaves a neighbour as it is.</summary>
    public void ModifyEvent(DateTime startTimeUTC, DateTime endTimeUTC, int tokenRequirement, int finishCost, short previousEventID, short nextEventID)
    {
        (StartTimeUTC, EndTimeUTC, TokenRequirement, FinishCost) = (startTimeUTC, endTimeUTC, tokenRequirement, finishCost);
        if (previousEventID != -1) PreviousEventID = previousEventID;
        if (nextEventID != -1) NextEventID = nextEventID;
        TaskIDs = null;
        Validate();
    }

    public EventData Clone() => (EventData)MemberwiseClone();

    public void LoadAssociatedItems(string[] itemNames)
    {
        var items = Array.ConvertAll(itemNames, Row.Member<KorvaneInventory.KorvaneItem>);
        var bad = Array.FindIndex(items, static i => i == null);
        if (bad >= 0) Log.Error($"{Universe.PlaceOf([])}Invalid KorvaneItem name \"{itemNames[bad]}\" (there is no such item)");
        AssociatedItems = bad >= 0 ? null : Array.ConvertAll(items, static i => i!.Value);
    }

    /// <summary>Two events are the same when they pay the same.</summary>
    public bool Equals(EventData? other) =>
        other is not null && RewardType.SequenceEqual(other.RewardType)
            && RewardGirlsID.SequenceEqual(other.RewardGirlsID) && RewardAmount.SequenceEqual(other.RewardAmount);

    public override bool Equals(object? obj) => Equals(obj as EventData);
    public override int GetHashCode() => HashCode.Combine(RewardType.Count, RewardGirlsID.Length, RewardAmount.Count);
    public static bool operator ==(EventData? a, EventData? b) => a?.Equals(b) ?? b is null;
    public static bool operator !=(EventData? a, EventData? b) => !(a == b);

    static DateTime Day(string[] csv, int column) => new(csv.Int(column), csv.Int(column + 1), csv.Int(column + 2), 0, 0, 0, DateTimeKind.Utc);
}
