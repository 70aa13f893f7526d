namespace Swoonly.Game;

/// <summary>What kind of device the game is played on, and what its maker's store does for the game.</summary>
public static partial class MobileFeaturesUtil
{
    const int EarliestNotificationHour = 8;
    const int LatestNotificationHour = 20;

    /// <summary>The phone system's version, as its apps count it. A computer has none and can do all that the game asks for.</summary>
    public static int GetSDKInt() => 34;

    public static bool IsTallAspect() => Screen.Aspect > 1.9f;
    public static bool IsAspectCloseTo3by4() => Screen.Aspect is > 1.2f and < 1.4f;
    public static bool IsIpad() => false;

    /// <summary>Nobody is woken: what falls into the night comes in the morning.</summary>
    public static DateTime AdjustDateTime(DateTime time) => time.Hour switch
    {
        < EarliestNotificationHour => time.AddHours(EarliestNotificationHour - time.Hour),
        > LatestNotificationHour => time.Date.AddDays(1).AddHours(EarliestNotificationHour),
        _ => time,
    };
}
