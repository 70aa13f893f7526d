namespace Swoonly.Game;

/// <summary>Offers of others that pay in diamonds.</summary>
public static partial class OfferWallManager
{
    /// <summary>The player switched ads on again.</summary>
    public static void ReInitializeAds() { }
}
