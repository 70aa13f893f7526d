namespace Swoonly.Pacing;

/// <summary>
/// The game without its screens: the real sheets, rows, saves and clock, and nobody to look at them. Time passes in steps of any
/// length, as it does for a player who closes the window.
/// </summary>
public sealed partial class PlayedGame : IDisposable
{
    /// <summary>The girls that lead to the ending. Later ones come from events and the store.</summary>
    public const int LastGirl = 19;

    static readonly DateTime Start = new(2027, 3, 1, 8, 0, 0, DateTimeKind.Utc);

    /// <summary>What rules look for by its path, whether somebody sees it or not.</summary>
    static readonly string[] Places = ["Popups/Affection Milestone", "Popups/Intro Tutorial", "Bottom UI"];

    readonly TestHost host;
    GameState state = null!;
    Girls screen = null!;
    long skillsBefore = -1;

    /// <param name="season">The bundle of an event season; without one the main game is played.</param>
    /// <param name="party">Whom the player picked, in a season that asks.</param>
    public PlayedGame(string? season = null, string[]? party = null)
    {
        host = new TestHost(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly] });
        Run.Start();
        GameState.AssetManager = new AssetBundleManager().SetBaseUri(GameState.ContentHosts).SetPrioritizationStrategy(AssetBundleManager.PrioritizationStrategy.PrioritizeStreamingAssets);
        GameState.AssetManager.Initialize();
        host.Finish(Universe.InitFirst());
        if (season != null) EnterSeason(season, party);
        Begin();
    }

    /// <summary>Seconds since the player began.</summary>
    public double Now { get; private set; }

    /// <summary>When the last credits rolled.</summary>
    public double? Ended { get; private set; }

    public Job2[] Jobs { get; private set; } = [];
    public Hobby2[] Hobbies { get; private set; } = [];
    public Girl[] Girls { get; private set; } = [];

    public IEnumerable<Job2> OpenJobs => Jobs.Where(IsOpen);
    public IEnumerable<Girl> Met => Girls.Where(static g => Game.Girls.IsUnlocked(g.GirlName));
    public static float Speed => GameState.TimeMultiplier.Value * GameState.PurchasedAdMultiplier;
    public static bool IsOpen(Job2 job) => Job2.AvailableJobs.HasFlag(job.JobType);

    public void Dispose() => host.Dispose();

    public void Pass(double seconds)
    {
        Now += seconds;
        state.SafeUpdate(Start.AddSeconds(Now));
        Settle();
    }

    /// <summary>Begins anew with the boost that was collected.</summary>
    public void Reset()
    {
        state.Prestige();
        state.Object.Destroy();
        Begin();
    }

    /// <summary>The main scene's start, as far as it concerns the rules.</summary>
    void Begin()
    {
        var canvas = SceneObject.New("Canvas");
        foreach (var place in Places) Make(canvas, place);
        state = canvas.Add<GameState>();
        GameState.currentState = state;
        state.Achievements = Make(canvas, "Stats/Achievements").Add<Achievements>();
        state.GirlScreen = Make(canvas, "Girls");
        screen = state.GirlScreen.Add<Girls>();
        Jobs = [.. Universe.Jobs.Values.OrderBy(static j => j.Id).Select(j => Row<Job2>(canvas, "Jobs/Scroll View/Content Panel", j.Name, row => (row.Data, row.JobType) = (j, j.Type)))];
        Hobbies = [.. Universe.Hobbies.Values.OrderBy(static h => h.Id).Select(h => Row<Hobby2>(canvas, "Hobbies/Scroll View/Content Panel", h.Name, row => row.Data = h))];
        Universe.GirlList.Clear();
        foreach (var girl in Universe.Girls.Values.OrderBy(static g => g.Id))
            Universe.GirlList[girl.Id] = Row<Girl>(canvas, "Girls/Girl List/Scroll View/Viewport/Content Panel", girl.Name, row => (row.Data, row.GirlName) = (girl, girl.GirlName));
        Girls = [.. Universe.GirlList.Values.Where(static g => g.Data.Id <= LastGirl && g.GirlName != Balance.GirlName.Velvora)];

        PlayerResources.ResetEventListeners();
        PlayerResources.OnCashChanged += Achievements.HandleIncome;
        FreeTime.InitArrays();
        FreeTime.LoadPurchasedTime();
        GameState.TimeMultiplier.Value = PlayerPrefs.GetFloat("TimeMultiplier", 1);
        GameState.Timeline.Value = PlayerPrefs.GetInt("GameStateTimeline");
        state.SetTimeCrystals(PlayerPrefs.GetInt("GameStateTimeCrystalCount"));
        GameState.Initialized = true;
        state.Achievements.Init(buildAchievements: false);
        Skills.Init();
        Girl.Init();
        state.LoadState();
        screen.UnlockGirls();
        Achievements.HandleReset();
        if (Universe.PES) FreeTime.SetTimeSlotsQuiet(6);
        else state.Achievements.UpdateFreeTime();
        GameState.UniverseReady.Value = true;
        skillsBefore = -1;
        Pass(0);
    }

    /// <summary>What the end of a frame brings: counters are announced, and what they open is opened.</summary>
    void Settle()
    {
        PlayerResources.FlushEvents();
        QueuedReactiveProperty.ProcessQueue();
        if (Skills.SumOfSkills != skillsBefore)
        {
            skillsBefore = Skills.SumOfSkills;
            foreach (var job in Jobs) job.CheckLock();
        }
        screen.UnlockGirls();
    }

    static T Row<T>(SceneObject canvas, string panel, string name, Action<T> fill) where T : Component, new()
    {
        var row = SceneObject.New(name, Make(canvas, panel)).Add<T>();
        fill(row);
        return row;
    }

    static SceneObject Make(SceneObject parent, string path) =>
        path.Split('/').Aggregate(parent, static (place, name) => place.Find(name) ?? SceneObject.New(name, place));
}
