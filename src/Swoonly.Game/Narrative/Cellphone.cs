namespace Swoonly.Game;

/// <summary>The phone and its chats.</summary>
public sealed partial class Cellphone : Component
{
    public static bool IsUnlocked(short id) => false;
    public static bool IsVisible(short id) => false;
    public static void Reset() { }
    public void UpdateNotifications() { }

    /// <summary>What the player waits for in the open chat.</summary>
    public static PhoneModel.PhoneMessage? NextQueuedMessage { get; private set; }

    public static void TimeSkip(int seconds) { }
    public int AdsAvailable() => 0;
    public void CacheCurrentGirl() { }

    /// <returns>Seconds.</returns>
    public double TimeSkipAd() => 0;
}
