namespace Swoonly.Game;

/// <summary>The eras of a time-warp season.</summary>
public sealed partial class TimeWarp : Component
{
    public static int[] CrystalsPerLevel { get; } = [25, 50, 75, 100];
    public static int GetMultiplier() => 1;
    public static void ShowTutorial(string flag) { }
}

/// <summary>A season's goals.</summary>
public sealed partial class Goals : Component
{
    public void CheckGoals(bool force) { }
}
