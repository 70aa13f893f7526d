namespace Swoonly.Game;

/// <summary>What kind of screen the game is played on.</summary>
public static partial class MobileFeaturesUtil
{
    public static bool IsTallAspect() => Screen.Aspect > 1.9f;
    public static bool IsAspectCloseTo3by4() => Screen.Aspect is > 1.2f and < 1.4f;
    public static bool IsIpad() => false;
}
