namespace Swoonly.Game;

/// <summary>A job: it pays for every finished cycle and promotes after a number of them.</summary>
public sealed class JobModel
{
    const int Columns = 11;

    public struct JobState
    {
        public JobState(string[] csv)
        {
            if (!csv.HasColumns(Columns)) return;
            Name = csv[0];
            TimeToComplete = csv.Double(2);
            TimeBlocks = csv.Int(3);
            Money = csv.Double(4);
            CyclesToLevel = csv.Long(5);
        }

        public string Name = "";

        /// <summary>Seconds of a cycle.</summary>
        public double TimeToComplete;
        public int TimeBlocks;

        /// <summary>Paid for a cycle.</summary>
        public double Money;

        /// <summary>Cycles to the next promotion.</summary>
        public long CyclesToLevel;
    }

    internal JobModel() { }

    /// <param name="universe">Its resources are loaded.</param>
    /// <param name="states">The job's own row and one for each level.</param>
    public JobModel(Universe.UniverseData universe, IReadOnlyList<string[]> states)
    {
        var head = states[0];
        if (head.HasColumns(Columns))
        {
            Name = head[0];
            Id = head.Short(1);
            SpriteKey = head[6];
            ReadUnlock(universe, head);
            if (head.Length > Columns) LocalizationId = head.Short(11);
        }
        Available = true;
        States = [.. states.Skip(1).Select(static s => new JobState(s))];
    }

    public short Id { get; set; }

    /// <summary>Its flag where several jobs stand in one number.</summary>
    public Requirement.JobType Type => (Requirement.JobType)(1 << Id - 1);

    public JobState[] States { get; set; } = [];
    public string SpriteKey { get; set; } = "";

    /// <summary>Ids of the two skills that open the job.</summary>
    public short[]? UnlockHobby { get; set; }
    public int[]? UnlockLevel { get; set; }
    public string Name { get; set; } = "";
    public bool Available { get; set; }

    /// <summary>What opens the job in place of skills.</summary>
    public string? UnlockDLC { get; set; }
    public short LocalizationId { get; set; }

    void ReadUnlock(Universe.UniverseData universe, string[] head)
    {
        if (head[7].Length == 0) return;
        if (!universe.StringToResource.TryGetValue(head[7], out var first))
        {
            UnlockDLC = head[7];
            return;
        }
        if (!universe.StringToResource.TryGetValue(head[9], out var second)) throw new SheetException($"{Name} asks for \"{head[9]}\", which is no resource");
        UnlockHobby = [first.Id, second.Id];
        UnlockLevel = [head.Int(8), head.Int(10)];
    }
}
