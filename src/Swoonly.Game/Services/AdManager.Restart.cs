namespace Swoonly.Game;

public static partial class AdManager
{
    /// <summary>The player switched ads on again.</summary>
    public static void ReInitializeAds() { }
}
