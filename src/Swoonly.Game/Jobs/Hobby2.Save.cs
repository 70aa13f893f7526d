namespace Swoonly.Game;

public sealed partial class Hobby2
{
    CachedPlayerPref? prefActive;
    CachedPlayerPref? prefMultiplierCount;
    CachedPlayerPref? prefTimeL;

    string Key(string field) => $"Hobby{Name}{field}";

    public void StoreState()
    {
        (prefActive ??= new(Key("Active"))).SetInt(isActive ? 1 : 0);
        (prefMultiplierCount ??= new(Key("MultiplierCount"))).SetInt(Gilded ? 1 : 0);
        SaveCurrentTime();
        GameState.currentState?.QueueSave();
    }

    public void SaveCurrentTime() => (prefTimeL ??= new(Key("TimeL"))).SetLong((long)currentTime);

    public void LoadState()
    {
        Join();
        DisableHobby();
        currentTime = Math.Max(0, PlayerPrefs.GetLong(Key("TimeL")));
        if (currentTime == 0) currentTime = Math.Max(0, PlayerPrefs.GetFloat(Key("Time")));
        Gilded = PlayerPrefs.GetInt(Key("MultiplierCount")) == 1;
        Level.RemoveAllListeners();
        Level.Value = Skills.SkillLevel[Data.Id - 1];
        if (Level.Value >= MaxLevel) currentTime = 0;
        else if (PlayerPrefs.GetInt(Key("Active")) == 1 && FreeTime.Free >= Data.TimeBlocks) EnableHobby();
        ShowState();
        Level.Follow(Learned);
    }

    /// <summary>The skill follows the hobby.</summary>
    void Learned(int level)
    {
        ShowLevel(level);
        Skills.SkillLevel[Data.Id - 1] = level;
        Skills.StoreState();
        Achievements.HandleHobbiesMinLevel();
    }

    public void ClearState(bool keepGilding)
    {
        PlayerPrefs.DeleteKey(Key("Active"));
        PlayerPrefs.DeleteKey(Key("TimeL"), isLong: true);
        if (!keepGilding) PlayerPrefs.DeleteKey(Key("MultiplierCount"));
    }

    public void Reset()
    {
        isActive = false;
        currentTime = 0;
    }

    void Join()
    {
        if (!ActiveHobbies.Contains(this)) ActiveHobbies.Add(this);
    }
}
