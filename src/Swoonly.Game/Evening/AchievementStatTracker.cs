namespace Swoonly.Game;

/// <summary>Counts dates and the time spent on them, and awards what that earns.</summary>
public sealed class AchievementStatTracker : Component
{
    double _startTime;
    int _dateCount;
    float _totalTime;
    int _currentMood;

    public enum StatType { DateCount, Mood, TotalTime }

    public enum StatComparison { Equal, Less, Greater }

    public sealed class AchievementUnlockInfo : ISceneRecord
    {
        public short AchievementId { get; set; }
        public StatType Stat { get; set; }
        public StatComparison Comparison { get; set; }
        public int Target { get; set; }

        public bool IsMetBy(int value) => Comparison switch
        {
            StatComparison.Equal => value == Target,
            StatComparison.Less => value < Target,
            _ => value > Target,
        };

        public override string ToString() =>
            $"Achievement {AchievementId} unlocks when {Stat} {Comparison switch { StatComparison.Equal => "=", StatComparison.Less => "<", _ => ">" }} {Target}";
    }

    /// <summary>Names the date in the save.</summary>
    public string DateUid { get; set; } = "";
    public AchievementUnlockInfo[] AchievementUnlocks { get; set; } = [];

    string CountKey => $"ach.sta.{DateUid}.dc";
    string TimeKey => $"ach.sta.{DateUid}.tt";

    protected override void OnCreated() => Object.Get<DialogueManager>()?.OnMoodChange.Add(OnMoodChange);

    protected override void OnStart()
    {
        _startTime = Time.RealSinceStart;
        _dateCount = PlayerPrefs.GetInt(CountKey);
        _totalTime = PlayerPrefs.GetFloat(TimeKey);
        Log.Info($"[AchievementStatTracker] Current stats:\nDate count: {_dateCount}\nTotal time: {_totalTime}");
        _dateCount++;
        CheckUnlocks();
        Save();
    }

    public void OnMoodChange(int value)
    {
        _currentMood = value;
        CheckUnlocks();
    }

    protected override void OnDestroyed()
    {
        CheckUnlocks();
        Save();
    }

    protected override void OnQuit()
    {
        CheckUnlocks();
        Save();
    }

    void CheckUnlocks()
    {
        if (DialogueManager.AwardedAchievements is not { } awarded)
        {
            Log.Error("[AchievementStatTracker] DialogueManager.AwardedAchievements is null");
            return;
        }
        var now = Time.RealSinceStart;
        _totalTime += (float)(now - _startTime);
        _startTime = now;
        foreach (var unlock in AchievementUnlocks)
            if (unlock.IsMetBy(ValueOf(unlock.Stat))) awarded.Add(unlock.AchievementId);
    }

    int ValueOf(StatType stat) => stat switch
    {
        StatType.DateCount => _dateCount,
        StatType.Mood => _currentMood,
        _ => (int)MathF.Round(_totalTime),
    };

    void Save()
    {
        PlayerPrefs.SetInt(CountKey, _dateCount);
        PlayerPrefs.SetFloat(TimeKey, _totalTime);
        PlayerPrefs.Save();
    }
}
