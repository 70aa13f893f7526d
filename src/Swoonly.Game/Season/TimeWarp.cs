namespace Swoonly.Game;

/// <summary>The eras of a time-warp season.</summary>
public sealed partial class TimeWarp : Component
{
    public static int[] CrystalsPerLevel { get; } = [25, 50, 75, 100];
    public static int GetMultiplier() => 1;

    /// <summary>The guide explains it once in a season.</summary>
    public static void ShowTutorial(string key)
    {
        var seen = "timewarpSeenTutorial" + key;
        if (PlayerPrefs.HasKey(seen)) return;
        PlayerPrefs.SetInt(seen, 1);
        GameState.GetIntroScreen()?.StartPesTutorialWithCustomFlags(key);
    }
}

/// <summary>A season's goals.</summary>
public sealed partial class Goals : Component
{
    public void CheckGoals(bool force) { }
    public void RefreshGoalRewards() { }
}
