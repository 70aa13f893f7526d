namespace Swoonly.Game;

/// <summary>The content of the game: every girl, job, hobby and thing by its id.</summary>
public static partial class Universe
{
    /// <summary>Whether an event season is being played.</summary>
    public static bool PES { get; set; }

    public static string CurrentUniverseId => PES ? "pes" : "main";

    public static Dictionary<short, JobModel> Jobs { get; } = [];
    public static Dictionary<short, HobbyModel> Hobbies { get; } = [];

    internal static void StartRun() => PES = false;
}
