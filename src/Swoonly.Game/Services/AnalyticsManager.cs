namespace Swoonly.Game;

/// <summary>The game's own analytics.</summary>
public static partial class AnalyticsManager
{
    public static void OnResourceChange(string resource, string itemType, string itemSubtype, string itemId, string amount, string balance, string universeId) { }
    public static void SaveState() { }
    public static void OnSoftReset(float boost) { }
    public static void OnHardReset() { }
    public static void OnAchievementUnlocked(short id) { }
    public static void TrackPlayerState() { }
    public static void OnTimeBlockUpdate(int freeBlocks, string[] allocations, string changedItem, int delta) { }
}
