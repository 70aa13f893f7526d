namespace Swoonly.Game;

/// <summary>
/// The game's own reports. They are sent while a login holds and the player has refused nothing; before and after that, a report is
/// forgotten where it was made.
/// </summary>
public sealed partial class AnalyticsManager : Component
{
    const string EVENT_COUNT_PLAYERPREFS_KEY = "ana.ev";
    const string VIEW_ID_PLAYERPREFS_KEY = "ana.vid";
    const float MIN_PLAYER_STATE_UPDATE_INTERVAL_SECONDS = 900;

    static AnalyticsManager? s_instance;
    static string? s_authToken;
    static ulong s_currentEventCount;
    static ulong s_viewIdCounter;
    static string? s_currentViewId;
    static double s_lastPlayerStateUpdate;

    public static AnalyticsManager? Instance => s_instance;
    public static bool IsInitialized => s_instance != null;

    internal static void StartRun()
    {
        s_instance = null;
        s_authToken = s_currentViewId = null;
        s_currentEventCount = s_viewIdCounter = 0;
        s_lastPlayerStateUpdate = s_lastQueueTime = 0;
        s_eventQueue.Clear();
        _hasSentException = saidNoEvent = false;
    }

    public static void Initialize(string authToken)
    {
        if (IsInitialized) throw new InvalidOperationException("Already initialized");
        s_authToken = authToken;
        LoadState();
        s_instance = Scenes.Lasting<AnalyticsManager>("Analytics Manager");
    }

    /// <summary>What was not sent yet is forgotten.</summary>
    public static void DestroyInstance()
    {
        if (s_instance is not { } instance) throw new InvalidOperationException("Not initialized");
        s_instance = null;
        s_authToken = null;
        s_eventQueue.Clear();
        KeepState();
        instance.Object.Destroy();
    }

    public static void SetAuthToken(string value) => s_authToken = value;

    /// <summary>A part of every save, so it must not ask for another one. The counters belong to the installation: every season goes on counting.</summary>
    public static void SaveState()
    {
        PlayerPrefs.SetLong(EVENT_COUNT_PLAYERPREFS_KEY, (long)s_currentEventCount, ignorePes: true);
        PlayerPrefs.SetLong(VIEW_ID_PLAYERPREFS_KEY, (long)s_viewIdCounter, ignorePes: true);
    }

    static void KeepState()
    {
        SaveState();
        if (GameState.currentState is { } game) game.QueueSave();
        else PlayerPrefs.Save();
    }

    static void LoadState()
    {
        s_currentEventCount = (ulong)PlayerPrefs.GetLong(EVENT_COUNT_PLAYERPREFS_KEY, 0, ignorePes: true);
        s_viewIdCounter = (ulong)PlayerPrefs.GetLong(VIEW_ID_PLAYERPREFS_KEY, 0, ignorePes: true);
    }

    /// <summary>The player looks at another page of the store.</summary>
    public static void UpdateViewId() => s_currentViewId = $"viewid{++s_viewIdCounter}";

    public static void ClearViewId() => s_currentViewId = null;

    protected override void OnStart()
    {
        Universe.OnCurrentUniverseChanged += OnUniverseChanged;
        GameState.UniverseReady.Follow(OnUniverseReady);
    }

    protected override void OnFrame()
    {
        if (Time.RealSinceStart - s_lastPlayerStateUpdate > MIN_PLAYER_STATE_UPDATE_INTERVAL_SECONDS) TrackPlayerState();
        SendWhatIsDue();
    }

    protected override void OnFocus(bool focused)
    {
        if (focused) return;
        KeepState();
        SendNow();
    }

    // No static method: it listens as long as its component exists.
    void OnUniverseChanged(Universe.UniverseData _) => TrackPlayerState();

    void OnUniverseReady(bool ready)
    {
        if (!ready) return;
        GameState.UniverseReady.RemoveLateListener(OnUniverseReady);
        if (GameState.GetTaskSystem() is { CurrentEvent: null } events) events.OnCurrentEventLoaded += OnFirstEvent;
        else TrackPlayerState();

        void OnFirstEvent()
        {
            events.OnCurrentEventLoaded -= OnFirstEvent;
            TrackPlayerState();
        }
    }
}
