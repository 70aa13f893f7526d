namespace Swoonly.Game;

public sealed partial class Job2
{
    CachedPlayerPref? prefActive;
    CachedPlayerPref? prefTime;
    CachedPlayerPref? prefLocked;
    CachedPlayerPref? prefGilded;
    CachedPlayerPref? prefLevel;
    CachedPlayerPref? prefExperience;

    string Key(string field) => $"Job{JobType.ToSaveName()}{field}";

    public void StoreState()
    {
        StoreStateFast();
        (prefActive ??= new(Key("Active"))).SetInt(IsActive ? 1 : 0);
        (prefTime ??= new(Key("Time"))).SetFloat(currentTime);
        // The key says the opposite of its name.
        (prefLocked ??= new(Key("Locked"))).SetInt(locked ? 0 : 1);
        (prefGilded ??= new(Key("Gilded"))).SetInt(Gilded ? 1 : 0);
        GameState.currentState?.QueueSave();
    }

    public void StoreStateFast()
    {
        (prefLevel ??= new(Key("Level"))).SetInt(Level);
        (prefExperience ??= new(Key("Experience"))).SetLong(experience);
    }

    public void SaveCurrentTime()
    {
        (prefTime ??= new(Key("Time"))).SetFloat(currentTime);
        StoreStateFast();
    }

    public void LoadState()
    {
        if (!GameState.Initialized) return;
        Join();
        if (States.Length == 0) return;
        DisableJob();
        Level = Math.Clamp(PlayerPrefs.GetInt(Key("Level")), 0, MaxLevel);
        Gilded = PlayerPrefs.GetInt(Key("Gilded")) == 1;
        experience = Math.Max(0, PlayerPrefs.GetLong(Key("Experience")));
        currentTime = Math.Max(0, PlayerPrefs.GetFloat(Key("Time")));
        if (PlayerPrefs.GetInt(Key("Locked")) == 1 || currentTime != 0) playedUnlockParticles = true;
        CheckLock();
        UpdateInfo();
        ShowState();
        if (PlayerPrefs.GetInt(Key("Active")) == 1 && HasEnoughFreeTime() && IsUnlocked())
        {
            FreeTime.AllocateJobTimeQuiet(Current.TimeBlocks, Data);
            EnableJob();
        }
    }

    public void ClearState(bool keepGilding)
    {
        foreach (var field in new[] { "Active", "Time", "Locked", "Level" }) PlayerPrefs.DeleteKey(Key(field));
        PlayerPrefs.DeleteKey(Key("Experience"), isLong: true);
        if (!keepGilding) PlayerPrefs.DeleteKey(Key("Gilded"));
    }

    public void Reset()
    {
        IsActive = false;
        Level = 0;
        experience = 0;
        currentTime = 0;
        locked = true;
        CheckLock();
        ClearRemaining();
    }

    void Join()
    {
        // Nobody can work there: the row stays away.
        if (States.Length == 0)
        {
            Log.Error($"[Job2] {Data?.Name} has no levels");
            Object.Active = false;
            return;
        }
        if (!ActiveJobs.Contains(this)) ActiveJobs.Add(this);
    }
}
