namespace Swoonly.Game;

/// <summary>For a while after a certain purchase nobody has to watch anything.</summary>
public sealed partial class AdManager
{
    /// <summary>The save knows it too, for the case that the account gets lost.</summary>
    internal const string RemovalKey = "AdsRemovedUntil";

    /// <summary>In UTC; the default date means that nothing was bought. Known again after each login.</summary>
    public static ReactiveProperty<DateTime> RemoveAdsExpiration { get; } = new();

    /// <summary>Whether somebody saw the last ad, or had its reward at once.</summary>
    public static bool IsWatched { get; private set; }

    public static void IsAdRemovalActive(Action<bool> answer)
    {
        if (RemoveAdsExpiration.Value == default)
        {
            answer(false);
            return;
        }
        Utilities.CheckCachedServerTime(isKnown =>
        {
            var isActive = isKnown && Utilities.ServerTimeWithOffset < RemoveAdsExpiration.Value;
            if (isActive) adProvider?.RemoveAdsOverrideAdAvailability();
            answer(isActive);
        }, Instance);
    }

    public static void SetRemoveAdsExpirationDate(DateTime expirationUtc) => Utilities.CheckCachedServerTime(isKnown =>
    {
        if (!isKnown) return;
        if (Utilities.ServerTimeWithOffset < expirationUtc)
        {
            if (expirationUtc < RemoveAdsExpiration.Value) return;
            RemoveAdsExpiration.Value = expirationUtc;
            // Also when it was known: the save may be new.
            PlayerPrefs.SetString(RemovalKey, expirationUtc.ToBinary().ToString(CultureInfo.InvariantCulture), ignorePes: true);
        }
        else Log.Info("[AdManager] Expiration Date in the past, ignoring");
    }, Instance);

    static void StartRemoval()
    {
        IsWatched = true;
        RemoveAdsExpiration.RemoveAllListeners();
        RemoveAdsExpiration.Force(default);
    }
}
