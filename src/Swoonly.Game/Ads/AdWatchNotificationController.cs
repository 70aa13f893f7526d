namespace Swoonly.Game;

/// <summary>The seal on a button that offers an ad: how many can be watched now. The button's name says which ad it is.</summary>
public sealed class AdWatchNotificationController : Component
{
    /// <summary>Seconds. A cooldown ends while somebody looks at the button.</summary>
    const float LookAgainAfter = 5;

    AdManager.AdType adType;

    static AdsConfig Config => KorvaneIntegration.AdsConfig;

    protected override void OnCreated() => adType = Object.Name switch
    {
        "Skip Time Ad Button" => AdManager.AdType.Skip30Minutes,
        "Speed Boost Ad Button" => AdManager.AdType.Add2xBoost,
        "Total Income Increase Ad Button" => AdManager.AdType.TotalMoneyIncrease,
        _ => throw new InvalidOperationException("Ad Type Not Found!"),
    };

    protected override void OnStart() => Every(LookAgainAfter, LookAgainAfter, UpdateNotifications);
    protected override void OnEnabled() => UpdateNotifications();

    protected override void OnPause(bool paused)
    {
        if (!paused) UpdateNotifications();
    }

    public void UpdateNotifications()
    {
        if (GameState.currentState == null) return;
        Utilities.CheckCachedServerTime(isKnown =>
        {
            if (isKnown && GameState.currentState is { } state) Show(PrivacySettings.AdsDisabled ? 0 : Count(state));
        }, this);
    }

    int Count(GameState state) => adType switch
    {
        AdManager.AdType.Add2xBoost => BoostsThatFit(state.Boost2EndTime),
        AdManager.AdType.Skip30Minutes => state.TimeSkip2EndTime <= Utilities.ServerTimeWithOffset ? 1 : 0,
        _ => state.IncreaseIncome2EndTime <= Utilities.ServerTimeWithOffset && AdManager.BringsSomething(AdManager.MoneyOffer) ? 1 : 0,
    };

    /// <summary>Below the limit; the last one may fit only in part.</summary>
    static int BoostsThatFit(DateTime end)
    {
        var now = Utilities.ServerTimeWithOffset;
        var (one, most) = (Config.BoostGameSpeedInMinutes, Config.BoostMaxInMinutes / Config.BoostGameSpeedInMinutes);
        var left = (end - now).TotalMinutes;
        var fitting = Math.Min(most, most - left / one);
        if (fitting > 1 || (fitting == 1 && left >= one)) return (int)fitting;
        return end <= now.AddMinutes(Config.BoostMaxInMinutes - Config.BoostPartialDelayInMin) ? 1 : 0;
    }

    void Show(int count)
    {
        Object.Show("Notification", count > 0);
        Object.Write("Notification/Text", count > 0 ? count.ToString(CultureInfo.InvariantCulture) : "");
    }
}
