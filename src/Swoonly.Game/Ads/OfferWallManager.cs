namespace Swoonly.Game;

/// <summary>Offers of others that pay in diamonds.</summary>
public static partial class OfferWallManager
{
    /// <summary>The player switched ads on again.</summary>
    public static void ReInitializeAds() { }

    /// <summary>The player is known: offers may be asked for.</summary>
    public static void WakeUp() { }

    /// <summary>There is something to choose from.</summary>
    public static ReactiveProperty<bool> TapjoyOfferAvailable { get; } = new();

    public static void ShowOfferwall() { }
}
