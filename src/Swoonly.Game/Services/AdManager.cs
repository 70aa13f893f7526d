namespace Swoonly.Game;

/// <summary>Rewarded ads.</summary>
public static partial class AdManager
{
    public static ReactiveProperty<bool> OnInitialized { get; } = new();
    public static ReactiveProperty<bool> AdAvailable { get; } = new();

    /// <summary>Until when the player bought silence.</summary>
    public static ReactiveProperty<DateTime> RemoveAdsExpiration { get; } = new();

    public enum AdType { DoubleOfflineProgress }

    /// <summary>Whether watching an ad still raises the player's money.</summary>
    public static bool CanIncreaseMoney => true;

    internal static void StartRun()
    {
        OnInitialized.RemoveAllListeners();
        OnInitialized.Force(false);
        AdAvailable.RemoveAllListeners();
        AdAvailable.Force(false);
        RemoveAdsExpiration.RemoveAllListeners();
    }

    public static void ShowAd(AdType type) { }
    public static void IsAdRemovalActive(Action<bool> answer) => answer(false);

    public static void Init() { }
    public static void SetRemoveAdsExpirationDate(DateTime expirationUtc) { }
    public static void SetAdButtons(bool enabled) { }
    public static void AttachSpecialOfferListeners() { }
}

/// <summary>The panel that offers an ad for a reward.</summary>
public sealed partial class Adwatch : Component
{
    public void CheckUpdateAdState() { }
}
