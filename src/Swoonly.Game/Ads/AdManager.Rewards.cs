namespace Swoonly.Game;

/// <summary>What watching is worth.</summary>
public sealed partial class AdManager
{
    const string ViewsKey = "AdViews";

    /// <summary>Who has watched so many ads will watch more: this is reported once.</summary>
    const int ViewsToReport = 5;
    const string FaithfulViewer = "adjust.adview";

    const string IncomeButton = "Top UI/Total Income Increase Ad/Total Income Increase Ad Button";
    const string SkipButton = "Girls/HUD Container/Skip Time Ad Button";

    static readonly Dictionary<AdType, Action<GameState>> rewards = new()
    {
        [AdType.Skip30Minutes] = SkipTime,
        [AdType.Add2xBoost] = AddBoost,
        [AdType.DoubleOfflineProgress] = static state => state.Report()?.DoubleOfflineProgress(),
        [AdType.PhoneFlingsSkip] = SkipMessage,
        [AdType.TotalMoneyIncrease] = IncreaseMoney,
        [AdType.TotalMoneyIncreaseDiamondOnly] = RestIncrease,
        [AdType.SkipLTE1] = static _ => SkipTask(1),
        [AdType.SkipLTE2] = static _ => SkipTask(2),
        [AdType.SurpriseOfferMoney] = PayIncome,
        [AdType.SurpriseOfferTime] = static state => GiveTime(state, MinutesOfTimeOffer),
        [AdType.SurpriseOfferJob] = static state => GiveTime(state, MinutesOfJobOffer),
    };

    /// <summary>Nobody watches an ad for nothing, and then waits hours for the next one.</summary>
    internal static bool BringsSomething(AdType type) => type switch
    {
        AdType.TotalMoneyIncrease => PlayerResources.Cash >= 1,
        AdType.TotalMoneyIncreaseDiamondOnly => Config.AwardDiamonds && !IsDiamondWaiting,
        AdType.SurpriseOfferMoney => SurpriseMoney > 0,
        AdType.SkipLTE1 => GameState.GetTaskSystem()?.IsTaskRunning(1) == true,
        AdType.SkipLTE2 => GameState.GetTaskSystem()?.IsTaskRunning(2) == true,
        _ => true,
    };

    /// <summary>An ad was watched. Between two scenes its reward waits for the next one.</summary>
    static void OnAdFinished(AdType type)
    {
        if (State is { } state && GameState.UniverseReady.Value) Grant(type, state);
        else Instance.Run(GrantLater(type));
    }

    static IEnumerator GrantLater(AdType type)
    {
        yield return Wait.Until(static () => State != null && GameState.UniverseReady.Value);
        Grant(type, State!);
    }

    static void Grant(AdType type, GameState state)
    {
        AnalyticsManager.OnAdView(type.ToString(), ContextFromAdType(type), ContextDetailFromAdType(type), Universe.CurrentUniverseId);
        CountView();
        KorvaneClient.AddApiCount("AndroidAd");
        Log.Info($"[AdManager] Ad type: {type}");
        if (rewards.GetValueOrDefault(type) is { } reward) reward(state);
        CountTowardsDiamond(type);
        if (IsDone(type) && !IsDiamondWaiting) Panel?.Close();
        state.QueueSave();
    }

    /// <summary>There is nothing more to do on its page, unless a diamond waits there.</summary>
    static bool IsDone(AdType type) => type switch
    {
        AdType.Skip30Minutes or AdType.TotalMoneyIncrease => true,
        AdType.PhoneFlingsSkip => GameState.GetCellphone()?.AdsAvailable() is not > 0,
        _ => false,
    };

    static void CountView()
    {
        var views = PlayerPrefs.GetInt(ViewsKey, ignorePes: true) + 1;
        if (views == ViewsToReport) AdjustEventManager.Instance.QueueEvent(FaithfulViewer);
        PlayerPrefs.SetInt(ViewsKey, views, ignorePes: true);
    }

    static void SkipTime(GameState state)
    {
        Skip(state, Config.SkipAmountInMin);
        state.TimeSkip2EndTime = Utilities.ServerTimeWithOffset.AddMinutes(Config.SkipCooldownInMin);
        ShowChange(state, SkipButton);
    }

    static void AddBoost(GameState state)
    {
        var now = Utilities.ServerTimeWithOffset;
        var (least, most) = (now.AddMinutes(Config.BoostGameSpeedInMinutes), now.AddMinutes(Config.BoostMaxInMinutes));
        var wanted = state.Boost2EndTime.AddMinutes(Config.BoostGameSpeedInMinutes);
        if (wanted >= most) Panel?.MaxBoost();
        state.FromAdd2xBoostAd = true;
        state.Boost2EndTime = wanted > most ? most : wanted < least ? least : wanted;
        ShowChange(state, "Girls/HUD Container/Speed Boost Ad Button");
    }

    static void SkipMessage(GameState state)
    {
        var skipped = (float)(GameState.GetCellphone()?.TimeSkipAd() ?? 0);
        Panel?.CheckUpdateAdState();
        if (skipped > 0) state.Report()?.Init(skipped, skipped, 0, 0, 0, OfflineProgress.ProgressReason.JadeportAdPhoneFlingSkip);
    }

    static void IncreaseMoney(GameState state)
    {
        state.UpdateOfflineProgressMoney(PlayerResources.Cash * Config.IncreaseMoneyMultiplier, "ad_reward", "ad_2x_offline_earnings");
        RestIncrease(state);
    }

    static void RestIncrease(GameState state)
    {
        state.IncreaseIncome2EndTime = Utilities.ServerTimeWithOffset.AddHours(Config.IncreaseMoneyCooldownInHours);
        ShowChange(state, IncomeButton);
    }

    static void SkipTask(int slot)
    {
        GameState.GetTaskSystem()?.AdSkipTask(slot, Config.TaskSkipInMinutes);
        Panel?.Close();
    }

    static void PayIncome(GameState state)
    {
        Panel?.Close();
        state.UpdateOfflineProgressMoney(PlayerResources.Cash + SurpriseMoney, "ad_reward", "ad_specialoffer_money_increase", OfflineProgress.ProgressReason.JadeportAdIncome);
        Badge(state, IncomeButton)?.UpdateNotifications();
    }

    static void GiveTime(GameState state, int minutes)
    {
        Panel?.Close();
        Skip(state, minutes);
        Badge(state, SkipButton)?.UpdateNotifications();
    }

    static void Skip(GameState state, int minutes) => state.SkipTime(minutes * 60, OfflineProgress.ProgressReason.JadeportAd);

    static void ShowChange(GameState state, string button)
    {
        Panel?.CheckUpdateAdState();
        Badge(state, button)?.UpdateNotifications();
    }

    static AdWatchNotificationController? Badge(GameState state, string button) => state.Object.Find<AdWatchNotificationController>(button);
}
