namespace Swoonly.Game;

/// <summary>The game's own analytics.</summary>
public static partial class AnalyticsManager
{
    public static void OnResourceChange(string resource, string itemType, string itemSubtype, string itemId, string amount, string balance, string universeId) { }
    public static void OnAdView(string format, string placement, string? placementDetail, string universeId) { }
    public static void OnPromotionShown(string id, string type, string offerId, string adId, string action, int durationMs, string screen) { }
    public static void SaveState() { }
    public static void OnSoftReset(float boost) { }
    public static void OnHardReset() { }
    public static void OnAchievementUnlocked(short id) { }
    public static void TrackPlayerState() { }
    public static void OnTutorialStep(int step, string type) { }
    /// <param name="girlId">Her model's id.</param>
    /// <param name="level">How she feels.</param>
    /// <param name="universeId">The main game or a season.</param>
    /// <param name="requirements">The first four things that the next level asks for, hearts included.</param>
    public static void OnGirlProgress(short girlId, int level, string universeId, GirlRequirement[] requirements) { }

    public readonly record struct GirlRequirement(int Type, short Id, long Quantity, long Current);

    public static void OnTimeBlockUpdate(int freeBlocks, string[] allocations, string changedItem, int delta) { }
}
