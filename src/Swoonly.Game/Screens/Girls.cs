namespace Swoonly.Game;

/// <summary>The girl screen.</summary>
public sealed partial class Girls : Component
{
    public static int TotalUnlockedGirlCount { get; private set; }

    public static bool IsUnlocked(short girlId) => false;
    internal static void StartRun() => CurrentGirl = PreviousGirl = null;
    public static Girl? CurrentGirl { get; set; }
    public static Girl? PreviousGirl { get; set; }
    public void UnlockGirls() { }
    public void UpdateSpeedRequirements() { }
    public void HideInteractions() { }
    public void SortGirls() { }
    public void SetGirl() { }
    public void UpdateHeartText(bool force) { }
}
