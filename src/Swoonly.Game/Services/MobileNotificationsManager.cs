namespace Swoonly.Game;

/// <summary>Local notifications.</summary>
public static partial class MobileNotificationsManager
{
    public static void Init() { }
    public static void DoOnApplicationPause(bool paused) { }
}

public static partial class MobileFeaturesUtil
{
    public static void StartReview(bool onlyWhenDue) { }
}
