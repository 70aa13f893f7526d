namespace Swoonly.Game;

/// <summary>What game time moves: jobs, hobbies, dates and girls.</summary>
public interface IUpdateable
{
    /// <summary>Advances by that many game seconds, a frame or a week, and says what changed.</summary>
    GameState.UpdateType PerformUpdate(float dt);

    /// <summary>Writes the timers into the save.</summary>
    void SaveCurrentTime();
}

/// <summary>The clock of the game.</summary>
public sealed partial class GameState
{
    [Flags]
    public enum UpdateType : byte { None = 0, Money = 1, Skill = 2, Job = 4 }

    const int PromotionAfterMinutes = 15;
    const int AutosaveMinutes = 5;

    static readonly DateTime NotYet = new(2000, 1, 1);

    public static List<IUpdateable> FrameUpdates { get; } = [];

    static UpdateType updatePanels;

    /// <summary>Towards the next minute played.</summary>
    static float seconds;
    static int purchasedMultiplier = 1;

    /// <summary>No more speed can be bought.</summary>
    internal const int HighestPurchased = 8192;
    const int HighestPurchasedInSeason = 64;

    /// <summary>How many hobbies are open; requirements that name a skill raise it.</summary>
    public static int UnlockedHobbies { get; set; } = -1;

    /// <summary>The reset boost.</summary>
    public static ReactiveProperty<float> TimeMultiplier { get; } = new(1);

    /// <summary>Changes the reset boost, now and in the save.</summary>
    public static void SetTimeMultiplier(float boost)
    {
        TimeMultiplier.Value = boost;
        PlayerPrefs.SetFloat("TimeMultiplier", boost);
        Game.Achievements.HandleReset();
    }

    /// <summary>The era of a time-warp season.</summary>
    public static ReactiveProperty<int> Timeline { get; } = new();

    static readonly TimeSpan HobbyPause = TimeSpan.FromSeconds(2);

    DateTime lastTime = NotYet;
    DateTime nextHobby;
    int unlockedHobbies = -1;

    public DateTime Boost2EndTime { get; set; }

    internal static int MostPurchased => Universe.PES ? HighestPurchasedInSeason : HighestPurchased;

    public static int PurchasedMultiplier
    {
        get => purchasedMultiplier;
        set
        {
            purchasedMultiplier = Math.Clamp(value, 1, MostPurchased);
            PlayerPrefs.SetFloat("GameStatePurchasedMultiplier", purchasedMultiplier);
        }
    }

    /// <summary>The bought speed with everything that lifts it for a while.</summary>
    public static int PurchasedAdMultiplier
    {
        get
        {
            var multiplier = purchasedMultiplier;
            if (currentState == null) return multiplier;
            if (Utilities.ServerTimeWithOffset < currentState.Boost2EndTime) multiplier *= KorvaneIntegration.AdsConfig.BoostMultiplier;
            if (Universe.PES && Timeline.Value > 0) multiplier *= TimeWarp.GetMultiplier();
            return multiplier;
        }
    }

    /// <summary>Game seconds in a second. Whatever a boost says, it never holds the game up.</summary>
    public static float Speed => TimeMultiplier.Value * Math.Max(1, PurchasedAdMultiplier);

    public static void RegisterUpdate(IUpdateable updateable)
    {
        if (!FrameUpdates.Contains(updateable)) FrameUpdates.Add(updateable);
    }

    public static void UnregisterUpdate(IUpdateable updateable) => FrameUpdates.Remove(updateable);

    public static void UpdatePanels(UpdateType changed) => updatePanels |= changed;

    protected override void OnFrame()
    {
        if (!UniverseReady.Value || !Initialized) return;
        ShowSaving();
        Turn.FollowPlayer();
        if (!Universe.PES) SafeUpdate(Time.UtcNow);
        else TickSeason();
        if (Time.Frame % 60 == 0) CheckNow();
        if (updatePanels != UpdateType.None) RefreshPanels();
    }

    protected override void OnLateFrame()
    {
        if (!UniverseReady.Value) return;
        Turn.FollowNews();
        QueuedReactiveProperty.ProcessQueue();
        PlayerResources.FlushEvents();
    }

    /// <summary>One step of the clock.</summary>
    /// <param name="now">In UTC: local time jumps twice a year.</param>
    public void SafeUpdate(DateTime now)
    {
        if (!Initialized) return;
        if (lastTime == NotYet) lastTime = now;
        var elapsed = (float)(now - lastTime).TotalSeconds;
        if (elapsed < 0) elapsed = Time.Delta;
        // Nobody ticks while the window is minimised or the computer sleeps: that is worth as much as a closed game.
        if (elapsed >= ShortestNews)
        {
            // A laptop may wake in another time zone, and the system is asked for it only once.
            TimeZoneInfo.ClearCachedData();
            CountAbsence(lastTime, now);
        }
        else Tick(elapsed, now);
        FromAdd2xBoostAd = false;
    }

    void Tick(float elapsed, DateTime now)
    {
        lastTime = now;
        CountMinutes(elapsed);
        elapsed = UpdateStopwatch(elapsed);

        UpdatePanels(Advance(Time.Scale * elapsed * Speed));
        OpenHobbies();
        WorkSaveQueue();
    }

    /// <summary>Objects may leave or join the list while it is walked. One that fails keeps neither the others from their time nor the game from being saved.</summary>
    static UpdateType Advance(float dt, Predicate<IUpdateable>? which = null)
    {
        var changed = UpdateType.None;
        for (var i = 0; i < FrameUpdates.Count; i++)
        {
            var updated = FrameUpdates[i];
            if (which?.Invoke(updated) == false) continue;
            try
            {
                changed |= updated.PerformUpdate(dt);
            }
            catch (Exception e)
            {
                Log.Exception(e, $"[GameState] time of a {updated.GetType().Name}");
            }
            if (i < FrameUpdates.Count && FrameUpdates[i] != updated) i--;
        }
        return changed;
    }

    void CountMinutes(float elapsed)
    {
        seconds += elapsed;
        if (seconds <= 60) return;
        // A clock that was put right by years must not be counted minute by minute.
        var minutes = (int)Math.Min(int.MaxValue / 2, Math.Ceiling(seconds / 60.0) - 1);
        seconds = (float)(seconds - 60.0 * minutes);
        var before = PlayerResources.TotalTime;
        PlayerResources.TotalTime = (int)Math.Min(int.MaxValue, (long)before + minutes);
        if (before < PromotionAfterMinutes && PlayerResources.TotalTime >= PromotionAfterMinutes) LaunchPromotion();
        if (before / AutosaveMinutes != PlayerResources.TotalTime / AutosaveMinutes) QueueSave();
    }

    void OpenHobbies()
    {
        if (unlockedHobbies == UnlockedHobbies || (lastTime < nextHobby && nextHobby - lastTime <= HobbyPause)) return;
        if (unlockedHobbies <= 0 && IsNewHere) GetIntroScreen()?.HobbyStart();
        // A girl from the store may ask for all of them: they come one after the other, and each is worth a look.
        var next = Math.Max(0, unlockedHobbies);
        if (next < UnlockedHobbies) Rows<Hobby2>("Hobbies").ElementAtOrDefault(next)?.Unlock(spawnParticles: true);
        unlockedHobbies = Math.Min(next + 1, UnlockedHobbies);
        nextHobby = lastTime + HobbyPause;
        PlayerPrefs.SetInt("GameStateHobbies", UnlockedHobbies);
    }

    void CheckNow()
    {
        if (cellphoneUnlocked) GetCellphone()?.UpdateNotifications();
        if (Universe.PES) Object.Find<Goals>("Goals")?.CheckGoals(false);
    }

    void RefreshPanels()
    {
        var changed = updatePanels;
        GetGirlScreen()?.SetGirl();
        if (changed.HasFlag(UpdateType.Skill))
        {
            Skills.RefreshAvatar();
            foreach (var job in Job2.ActiveJobs) job.CheckLock();
        }
        if ((changed & (UpdateType.Skill | UpdateType.Job)) != 0) CheckCellphoneUnlock();
        if (changed.HasFlag(UpdateType.Money)) GetGirlScreen()?.UpdateSpeedRequirements();
        updatePanels = UpdateType.None;
    }

    /// <summary>A season runs on the server's time, so that nobody gains by turning a clock.</summary>
    void TickSeason()
    {
        if (Utilities.TimeRequested || KorvaneClient.IsLoggingIn) return;
        Utilities.CheckCachedServerTime(valid =>
        {
            if (valid) SafeUpdate(Utilities.ServerTimeWithOffset);
            else StopSeason();
        });
    }

    void StopSeason()
    {
        Initialized = false;
        if (Object.Find("Popups/PES Offline") is { } popup) popup.Active = true;
        else Log.Error("PES Offline popup is missing!");
    }

    /// <summary>Looks for the server's time once more.</summary>
    public void RetrySeason()
    {
        StoreState(force: true);
        PlayerPrefs.Save();
        StartAnew();
    }
}
