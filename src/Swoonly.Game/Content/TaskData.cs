namespace Swoonly.Game;

/// <summary>A task of a limited-time event.</summary>
public sealed class TaskData : LocalizedModel
{
    public TaskData(string[] csv)
    {
        if (!csv.HasColumns(8)) return;
        Name = csv[0];
        TaskID = csv.Int(1);
        TimeBlockRequirement = csv.Int(2);
        RewardType = csv.Member<TaskManager.TaskRewardType>(3);
        RewardAmount = csv.Int(4);
        Duration = new TimeSpan(csv.Int(5), csv.Int(6), csv.Int(7));
    }

    public string Name { get; set; } = "";
    public TimeSpan Duration { get; set; }
    public int TimeBlockRequirement { get; set; }
    public TaskManager.TaskRewardType RewardType { get; set; }
    public int RewardAmount { get; set; }

    /// <summary>0 is a real task; a row that could not be read has none.</summary>
    public int TaskID { get; set; } = -1;
}
