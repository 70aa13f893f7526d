namespace Swoonly.Game;

/// <summary>The running game: the one component of the main scene that everybody can reach. One file per subject.</summary>
public sealed partial class GameState : Component
{
    internal const int HighestBoost = 2048;

    public static GameState? currentState { get; internal set; }
    public static GameState? CurrentState => currentState;

    /// <summary>Start-up is finished.</summary>
    public static ReactiveProperty<bool> UniverseReady { get; } = new();

    /// <summary>The tick may run.</summary>
    public static bool Initialized { get; set; }

    /// <summary>Until the first start of the main scene is through.</summary>
    static bool inInit = true;

    /// <summary>Made once per run and never replaced.</summary>
    public static AssetBundleManager? AssetManager { get; internal set; }

    /// <summary>There are no adult variants.</summary>
    public const bool NSFW = false;
    public static bool NSFWAllowed { get; set; }

    public const int CurrentVersion = 451;
    public static string BuildDetails { get; private set; } = "";
    public static bool DebugSpeedDating { get; set; }
    public static bool IsHardReset { get; set; }

    public SceneObject? Intro { get; set; }
    public SceneObject? GirlScreen { get; set; }
    public SceneObject? BottomUI { get; set; }
    public TaskManager? TaskSystem { get; set; }
    public Store2? Store { get; set; }
    public Cellphone? Cellphone { get; set; }
    public Achievements? Achievements { get; set; }
    public Text? MoneyText { get; set; }
    public Text? DiamondText { get; set; }
    public bool IsLoaded { get; private set; }

    internal static void StartRun()
    {
        currentState = null;
        UniverseReady.RemoveAllListeners();
        UniverseReady.Force(false);
        TimeMultiplier.RemoveAllListeners();
        TimeMultiplier.Force(1);
        Timeline.RemoveAllListeners();
        Timeline.Force(0);
        PendingPrestige.RemoveAllListeners();
        PendingPrestige.Force(0);
        Initialized = IsHardReset = NSFWAllowed = DebugSpeedDating = false;
        inInit = true;
        AssetManager = null;
        FrameUpdates.Clear();
        UnlockedHobbies = -1;
        purchasedMultiplier = 1;
        seconds = 0;
        updatePanels = UpdateType.None;
        ResetShownPromo();
    }

    /// <summary>An object that the main scene must have, by its path. What may also be asked without a game, or may be missing, looks below <see cref="currentState"/> itself.</summary>
    public static SceneObject? FindChild(string path)
    {
        if (currentState == null)
        {
            Log.Error($"CurrenState is null.\nFindChild path requested: {path}");
            return null;
        }
        var child = currentState.Object.Find(path);
        if (child == null) Log.Error($"Child is null: {path}");
        return child;
    }

    public static T? FindChild<T>(string path) where T : class
    {
        if (FindChild(path) is not { } child) return null;
        var component = child.Get<T>();
        if (component == null) Log.Error($"Component not found at: {path}");
        return component;
    }

    public static Store2? GetStore() => currentState?.Store ?? OnCanvas<Store2>("Store Revamp");
    public static IntroScreen? GetIntroScreen() => currentState?.Intro?.Get<IntroScreen>() ?? OnCanvas<IntroScreen>("Popups/Intro Tutorial");
    public static Girls? GetGirlScreen() => currentState?.GirlScreen?.Get<Girls>() ?? OnCanvas<Girls>("Girls");
    public static Cellphone? GetCellphone() => currentState?.Cellphone ?? OnCanvas<Cellphone>("Cellphone");
    public static Achievements? GetAchievements() => currentState?.Achievements ?? OnCanvas<Achievements>("Stats/Achievements");
    public static Voiceover? Voiceover => currentState?.Object.Get<Voiceover>() ?? OnCanvas<Voiceover>("");

    public static TaskManager? GetTaskSystem()
    {
        if (currentState?.TaskSystem is { } known) return known;
        var found = OnCanvas<TaskManager>("Task System");
        currentState?.TaskSystem = found;
        return found;
    }

    static T? OnCanvas<T>(string path) where T : class => Scenes.Find("Canvas") is { } canvas ? path.Length == 0 ? canvas.Get<T>() : canvas.Find<T>(path) : null;

    protected override void OnDestroyed()
    {
        if (currentState == this) currentState = null;
    }

    /// <summary>Leaves the game the way a player does.</summary>
    public void Quit()
    {
        StoreState(force: true);
        PlayerPrefs.Save();
        App.Quit();
    }

    // In the background ten frames a second are enough for an idle game.
    protected override void OnFocus(bool focused)
    {
        Screen.TargetRate = focused ? Screen.Mode.Rate : 10;
        FollowAbsence(focused);
    }
}
