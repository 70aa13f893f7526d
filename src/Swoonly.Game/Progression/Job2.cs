namespace Swoonly.Game;

/// <summary>A job of the jobs panel.</summary>
public sealed partial class Job2 : Component
{
    public static List<Job2> ActiveJobs { get; } = [];
    public static Requirement.JobType AvailableJobs { get; set; }

    public JobModel Data { get; set; } = null!;
    public Requirement.JobType JobType { get; set; }
    public int Level { get; private set; }
    public long experience { get; private set; }
    public bool Gilded { get; private set; }
    public int MaxLevel => Data.States.Length - 1;
}
