namespace Swoonly.Game;

/// <summary>What kind of device the game is played on.</summary>
public static partial class MobileFeaturesUtil
{
    /// <summary>The phone system's version, as its apps count it. A computer has none and can do all that the game asks for.</summary>
    public static int GetSDKInt() => 34;

    public static bool IsTallAspect() => Screen.Aspect > 1.9f;
    public static bool IsAspectCloseTo3by4() => Screen.Aspect is > 1.2f and < 1.4f;
    public static bool IsIpad() => false;
}
