namespace Swoonly.Game;

/// <summary>How well it goes, and what it earns.</summary>
public sealed partial class DialogueManager
{
    /// <summary>Belongs to a date that was finished while the game could not take its award: the window was closed on the result.</summary>
    const string KeptAward = "DateAward";

    double _affectionMultiplier;
    int _currentMood;
    HashSet<AchievementPath> _activeAchievementPaths = [];
    int _achievementPathIndex;

    /// <summary>A way through the date that earns an achievement.</summary>
    public sealed class AchievementPath : ISceneRecord
    {
        public short AchievementId { get; set; }

        /// <summary>The answer's place for each question from the first one; negative: any.</summary>
        public int[] Path { get; set; } = [];

        public override string ToString() => $"{AchievementId}: {string.Join(' ', Path)}";
    }

    public int MaxMood { get; set; } = 10;
    public AchievementPath[] AchievementPaths { get; set; } = [];

    /// <summary>
    /// What a date in the highest mood earns. Only a lover goes on one, and a lover's heart is full: it stays 0, and the date is its own
    /// reward.
    /// </summary>
    public static long MaxAffection { get; set; }
    public static long AwardedAffection { get; set; }
    public static Balance.GirlName AwardGirlName { get; private set; }
    public static HashSet<short>? AwardedAchievements { get; private set; }

    public long Affection => (long)Math.Ceiling(_affectionMultiplier * _currentMood);
    public int CurrentMood => _currentMood;

    /// <summary>Once she is in the best of moods nothing spoils it.</summary>
    void ChangeMood(string change)
    {
        if (_currentMood >= MaxMood || !Number(change, int.TryParse, out int steps)) return;
        _currentMood = (int)Math.Clamp((long)_currentMood + steps, 0, MaxMood);
        OnMoodChange.Raise(_currentMood);
    }

    void Award(string achievement)
    {
        if (Number(achievement, short.TryParse, out short id)) AwardedAchievements!.Add(id);
    }

    /// <summary>Drops the paths that the answer leaves, and awards those that it completes.</summary>
    void FollowPaths(int answer)
    {
        foreach (var path in _activeAchievementPaths.ToArray())
        {
            var wanted = path.Path[_achievementPathIndex];
            var isLeft = wanted >= 0 && wanted != answer;
            if (!isLeft && _achievementPathIndex + 1 < path.Path.Length) continue;
            _activeAchievementPaths.Remove(path);
            if (isLeft) continue;
            Log.Info($"AWARDED {path}");
            AwardedAchievements!.Add(path.AchievementId);
        }
        _achievementPathIndex++;
    }

    /// <summary>The result survives a window that is closed before the game is back.</summary>
    static void KeepAward()
    {
        PlayerPrefs.SetString(KeptAward, string.Join(' ', AwardedAchievements!.Select(static id => (long)id).Prepend(AwardedAffection).Prepend((long)AwardGirlName)));
        PlayerPrefs.Save();
    }

    /// <summary>Takes up what was kept, once.</summary>
    internal static void RestoreAward()
    {
        if (PlayerPrefs.GetString(KeptAward) is not { Length: > 0 } kept) return;
        PlayerPrefs.DeleteKey(KeptAward);
        // In the same run everything is still known.
        if (AwardedAchievements != null) return;
        long[] numbers = [.. kept.Split(' ').Select(static n => long.TryParse(n, CultureInfo.InvariantCulture, out var number) ? number : 0)];
        if (numbers.Length < 2) return;
        (AwardGirlName, AwardedAffection) = ((Balance.GirlName)numbers[0], numbers[1]);
        AwardedAchievements = [.. numbers[2..].Select(static n => (short)n)];
    }

    delegate bool Reader<T>(string text, NumberStyles style, IFormatProvider culture, out T number);

    /// <summary>A slip in the script must not stop the evening.</summary>
    static bool Number<T>(string text, Reader<T> read, out T number)
    {
        var isNumber = read(text, NumberStyles.AllowLeadingSign, CultureInfo.InvariantCulture, out number);
        if (!isNumber) Log.Error($"[DialogueManager] \"{text}\" is no {typeof(T).Name}");
        return isNumber;
    }
}
