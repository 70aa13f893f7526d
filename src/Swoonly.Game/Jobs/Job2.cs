namespace Swoonly.Game;

/// <summary>A job of the jobs panel: it pays for every finished cycle and is promoted after a number of them.</summary>
public sealed partial class Job2 : Component, IUpdateable
{
    public const int PES_GILD = 16;
    public const int NORMAL_GILD = 5;

    const short FirstSpecialJob = 17;

    public readonly record struct JobState(string Title, float TimeToComplete, int TimeBlocks, long Income, long ExperienceToNextLevel);

    /// <summary>Every row that started or loaded, working or not.</summary>
    public static List<Job2> ActiveJobs { get; } = [];

    /// <summary>The unlocked ones.</summary>
    public static Requirement.JobType AvailableJobs { get; set; }

    public static int GildedMultipler => Universe.PES ? PES_GILD : NORMAL_GILD;

    /// <summary>In every language the texts about gold say 5, and nothing else with that digit. A season pays more for it.</summary>
    internal static string TellGilded(string text) => text.Replace("5", GildedMultipler.ToString(CultureInfo.InvariantCulture), StringComparison.Ordinal);

    JobState[] states = [];
    float currentTime;
    JobAvatar? jobAvatar;

    public JobModel Data { get; set; } = null!;
    public Requirement.JobType JobType { get; set; }

    /// <summary>From 0; the player sees one more.</summary>
    public int Level { get; private set; }

    /// <summary>Cycles done at this level.</summary>
    public long experience { get; private set; }
    public bool Gilded { get; private set; }
    public bool IsActive { get; private set; }

    public Sprite? PlayIcon { get; set; }
    public Sprite? PauseIcon { get; set; }
    public Sprite? BeginIcon { get; set; }
    public SceneObject? RequirementPrefab { get; set; }

    // The viewer's two frames.
    public Sprite? JobSprite1 { get; private set; }
    public Sprite? JobSprite2 { get; private set; }

    public JobState[] States
    {
        get
        {
            if (states.Length == 0 && Data != null)
                states = [.. Data.States.Select(static s => new JobState(s.Name, (float)s.TimeToComplete, s.TimeBlocks, (long)s.Money, s.CyclesToLevel))];
            return states;
        }
    }

    public int MaxLevel => Math.Max(0, States.Length - 1);
    public long Experience => experience;
    public long ExperienceToLevel => Current.ExperienceToNextLevel;
    public double IncomePerSecond => Current.TimeToComplete > 0 ? Current.Income / (double)Current.TimeToComplete : 0;
    public long ExperiencePayout => Level >= MaxLevel ? -1 : Next.Income - Current.Income;
    public double IncomeDiff => Level >= MaxLevel ? -1 : Next.Income / (double)Next.TimeToComplete - IncomePerSecond;

    JobState Current => Level < States.Length ? States[Level] : default;
    JobState Next => States[Level + 1];
    bool IsSpecial => Data.Id >= FirstSpecialJob;
    JobAvatar? Viewer => jobAvatar ??= GameState.currentState?.Object.Find<JobAvatar>("Jobs");

    /// <summary>A cycle shorter than a second is a moving stripe instead of a bar.</summary>
    bool IsQuick => Current.TimeToComplete / GameState.Speed < 1;

    internal static void StartRun()
    {
        ActiveJobs.Clear();
        AvailableJobs = 0;
    }

    internal static SceneObject? RowOf(JobModel job) => GameState.currentState?.Rows<Job2>("Jobs").FirstOrDefault(j => j.Data == job)?.Object;

    public static Job2 GetJob(Requirement.JobType type)
    {
        if (ActiveJobs.Find(j => j.JobType == type) is { } found) return found;
        Log.Warning("Invalid job");
        return new Job2 { JobType = type };
    }

    public static double GetTotalIncomePerSecond() =>
        ActiveJobs.Where(static j => j.IsActive).Sum(static j => j.IncomePerSecond * (j.Gilded ? GildedMultipler : 1) * GameState.Speed);

    /// <summary>What skipped time brings, also when that is nothing: whoever is about to skip it may have forgotten to start a job.</summary>
    public static string GainIn(double hours) => $"+${NumberFormatter.ToPrefixedNumber(GetTotalIncomePerSecond() * hours * TimeSpan.SecondsPerHour, shortHand: true)}";

    public void LoadSprites()
    {
        if (JobSprite1 == null) (JobSprite1, JobSprite2) = Viewers.Frames("jobview_" + Data.SpriteKey);
    }
}
