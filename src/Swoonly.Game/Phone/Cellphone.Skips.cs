namespace Swoonly.Game;

/// <summary>Ways around a wait: diamonds, or an ad for a few hours of it.</summary>
public sealed partial class Cellphone
{
    const string ReplyTimer = Messenger + "/Status Bar/Reply Timer";
    const string Buy = Messenger + "/Status Bar/Buy";
    internal const string SkipWaitAd = Messenger + "/Status Bar/Skip Wait Ad";
    internal const string AdSkips = "PhoneAdSkips";

    const int PricePerStep = 5;
    const int SecondsPerStep = 21600;
    const int HighestPrice = 50;

    /// <summary>An ad is offered a little before its hour is full.</summary>
    const int Grace = 300;

    /// <summary>An end of the cooldown that lies further away is an error of the clock.</summary>
    const int LongestCooldown = 120;

    bool currentGirlSeenAd;

    /// <summary>The chat for which an ad is being watched.</summary>
    public PhoneModel? CurrentGirlCached { get; private set; }

    public static double TimeSkipped { get; private set; }

    static AdsConfig Ads => KorvaneIntegration.AdsConfig;

    /// <summary>Seconds that one ad is worth.</summary>
    static double LongestSkip => Ads.PhoneMaxSkipTimeInHours * TimeSpan.SecondsPerHour;

    static List<string> SkipsWatched => [.. PlayerPrefs.GetString(AdSkips).Split('`', StringSplitOptions.RemoveEmptyEntries)];

    public void OfferAd() => AdManager.Panel?.InitPhoneSkip();

    internal static int PriceOf(double seconds) => (int)Math.Min(PricePerStep * Math.Ceiling(seconds / SecondsPerStep), HighestPrice);

    /// <summary>The next message arrives now.</summary>
    public void Purchase()
    {
        if (TimeLeft <= 0 || message is not { } priced || CurrentGirl is not { } girl) return;
        // She may write while the player is still thinking about it.
        var goods = new Utilities.Goods(Translations.Format("phone_next_message_of", "The next message from {0}", Translations.GetCellphoneName(girl)), IconOf(girl), IsPhoto: true) { IsSettled = () => message != priced };
        Utilities.ConfirmPurchase(PriceOf(TimeLeft), goods, "purchase_phone_fling", $"message_{priced.Id}", $"cellphone_girl_{girl.Id}", () =>
        {
            currentTime = Soon;
            // The save that takes the price comes before the message.
            KeepWait();
            Object.Show(Messenger + "/Purchase", false);
        });
    }

    public int AdSkipsSeen() => CurrentGirl is { } girl ? SkipsWatched.Count(s => s == girl.Id.ToString(CultureInfo.InvariantCulture)) : 0;

    /// <summary>How many ads would still shorten this wait.</summary>
    public int AdsAvailable() =>
        TimeLeft <= ShortestWait ? 0 : Math.Max(0, (int)Math.Min(Math.Ceiling(TimeLeft / LongestSkip), Ads.PhoneMaxNumberOfAdsPerSkip - AdSkipsSeen()));

    public void CacheCurrentGirl() => CurrentGirlCached = CurrentGirl;

    /// <summary>An ad was watched. If she has written meanwhile it doesn't count: the next wait has as many left as before.</summary>
    /// <returns>The seconds it was worth.</returns>
    public double TimeSkipAd()
    {
        if (CurrentGirlCached is not { } girl)
        {
            Utilities.SendAnalytic(Utilities.AnalyticType.Exception, "Cellphone.TimeSkipAd CurrentGirlCached was null");
            return 0;
        }
        CurrentGirlCached = null;
        TimeSkipped = girl == CurrentGirl ? Math.Clamp(TimeLeft, 0, LongestSkip) : 0;
        if (TimeSkipped <= 0) return 0;
        if (GameState.currentState is { } state)
            state.PhoneFlingAdCooldownTime = (state.PhoneFlingAdCooldownTime < Utilities.ServerTimeWithOffset ? Utilities.ServerTimeWithOffset : state.PhoneFlingAdCooldownTime).AddHours(1);
        PlayerPrefs.SetString(AdSkips, string.Join('`', SkipsWatched.Append(girl.Id.ToString(CultureInfo.InvariantCulture))));
        currentGirlSeenAd = true;
        currentTime -= TimeSkipped;
        StoreState(endOfFling: false);
        ShowAdButton(fromNewMessage: false);
        return TimeSkipped;
    }

    /// <summary>The wait grows shorter and the hour of the last ads ends while somebody looks on.</summary>
    bool OffersAd => TimeLeft > 0 && TimeLeft >= Math.Max(0, Ads.PhoneMessageDelayToShowAd * TimeSpan.SecondsPerHour) - Grace
        && !PrivacySettings.AdsDisabled && AdManager.Panel != null
        && !(GameState.currentState?.PhoneFlingAdCooldownTime > Utilities.ServerTimeWithOffset.AddHours(Ads.PhoneMaxAdsPerHour))
        && AdSkipsSeen() < Ads.PhoneMaxNumberOfAdsPerSkip;

    void ShowAdButton(bool fromNewMessage)
    {
        if (fromNewMessage && currentGirlSeenAd) EraseCurrentGirlFromPrefs();
        var isOffered = OffersAd;
        if (isOffered == IsOpen(SkipWaitAd)) return;
        Object.Show(SkipWaitAd, isOffered);
        if (isOffered) Object.Find<Particles>(SkipWaitAd + "/Unlock System")?.Play();
    }

    void EraseCurrentGirlFromPrefs()
    {
        var id = CurrentGirl!.Id.ToString(CultureInfo.InvariantCulture);
        PlayerPrefs.SetString(AdSkips, string.Join('`', SkipsWatched.Where(s => s != id)));
        currentGirlSeenAd = false;
    }

    static void EraseAdPrefs()
    {
        if (GameState.currentState?.PhoneFlingAdCooldownTime > Utilities.ServerTimeWithOffset.AddHours(LongestCooldown)) ForgetAdSkips();
    }

    internal static void ForgetAdSkips() => PlayerPrefs.DeleteKey(AdSkips);
}
