namespace Swoonly.Game;

/// <summary>The girl screen.</summary>
public sealed partial class Girls : Component
{
    public static int TotalUnlockedGirlCount { get; private set; }

    public static bool IsUnlocked(short girlId) => false;
    public static Girl? CurrentGirl { get; private set; }
    public void SetGirl() { }
    public void HideInteractions() { }
    public void SortGirls() { }
    public void UpdateHeartText(bool force) { }
}
