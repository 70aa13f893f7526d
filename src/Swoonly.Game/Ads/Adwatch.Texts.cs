namespace Swoonly.Game;

using static AdManager;

/// <summary>What the offers say. Each is opened by the button that stands for it.</summary>
public sealed partial class Adwatch
{
    const string Title = "Title/Text Parent/Title";
    const string Description = "Title/Text Parent/Description";
    const string Amount = "Reward/Bar Parent/Text";
    const string Gain = "Reward/Bar Parent/Gain";
    const string Bar = "Reward/Bar Parent/Bar/Text";

    public void InitSkip()
    {
        Init(AdType.Skip30Minutes);
        UpdateText(Title, "the_rest_textparent_title_19", "{0} Min Time Skip", Config.SkipAmountInMin);
        UpdateText(Amount, "ad_minutes", "{0}m", Config.SkipAmountInMin);
        ShowGain(Config.SkipAmountInMin);
    }

    public void InitBoost()
    {
        Init(AdType.Add2xBoost);
        UpdateText(Title, "the_rest_textparent_title_12", "x{0} Ad Boost", Config.BoostMultiplier);
        UpdateText(Description, "the_rest_textparent_description_13", "Watch an ad and double game speed");
        foreach (var state in new[] { "Reward/Bar Parent", "Reward/Speed Boost Stuck" })
        {
            UpdateText($"{state}/Text", "text_times", "x{0}", Config.BoostMultiplier);
            UpdateText($"{state}/Bottom Text/Text", static () => Translations.Format("the_rest_bottomtext_text_17", "Double game speed for {0}", Duration(Config.BoostGameSpeedInMinutes)));
        }
    }

    public void InitTotalMoneyIncrease()
    {
        Init(MoneyOffer);
        UpdateText(Description, "the_rest_textparent_description_25", "Watch an ad to double your cash!");
        UpdateText(Amount, "text_times", "x{0}", Config.IncreaseMoneyMultiplier);
        // After a reset, or a gift that took everything, it would be a few dollars, and the next ad is hours away.
        UpdateText(Gain, static () => $"+${NumberFormatter.ToPrefixedNumber(PlayerResources.Cash * (Config.IncreaseMoneyMultiplier - 1), shortHand: true)}");
    }

    public void InitPhoneSkip()
    {
        Init(AdType.PhoneFlingsSkip);
        UpdateText(Description, "the_rest_textparent_description_30", "Watch an ad to skip {0} hours of time", Config.PhoneMaxSkipTimeInHours);
        UpdateText(Amount, static () => Translations.TimerOf($"{Config.PhoneMaxSkipTimeInHours}h"));
    }

    public void InitLTESkip1() => InitTaskSkip(AdType.SkipLTE1);
    public void InitLTESkip2() => InitTaskSkip(AdType.SkipLTE2);

    public void InitSurpriseOfferMoney()
    {
        Init(AdType.SurpriseOfferMoney);
        UpdateText(Amount, Money);
        UpdateText(Bar, static () => Translations.Format("the_rest_watchad_buttontext_44", "Get {0}", Money()));

        static string Money() => NumberFormatter.ToPrefixedNumber(SurpriseMoney, true);
    }

    public void InitSurpriseOfferTime() => InitSurpriseSkip(AdType.SurpriseOfferTime, MinutesOfTimeOffer);
    public void InitSurpriseOfferJob() => InitSurpriseSkip(AdType.SurpriseOfferJob, MinutesOfJobOffer);

    void InitTaskSkip(AdType type)
    {
        Init(type);
        UpdateText(Amount, "ad_minutes", "{0}m", Config.TaskSkipInMinutes);
    }

    void InitSurpriseSkip(AdType type, int minutes)
    {
        Init(type);
        UpdateText(Title, "the_rest_textparent_title_19", "{0} Min Time Skip", minutes);
        UpdateText(Amount, "ad_minutes", "{0}m", minutes);
        ShowGain(minutes);
        UpdateText(Bar, "the_rest_bar_text_22", "Time Skip {0} minutes!", minutes);
    }

    /// <summary>She comes when he has just stopped working, and nobody watches an ad for nothing.</summary>
    void ShowGain(int minutes) => UpdateText(Gain, () => Job2.GainIn(minutes / 60.0));

    /// <summary>The bar tells what is left of a boost, or until the ad can be watched again.</summary>
    void ShowState()
    {
        switch (adType)
        {
            case AdType.Skip30Minutes: ShowSkip(); break;
            case AdType.Add2xBoost: ShowBoost(); break;
            case AdType.TotalMoneyIncrease or AdType.TotalMoneyIncreaseDiamondOnly: ShowIncrease(); break;
            case AdType.PhoneFlingsSkip: ShowPhoneAds(); break;
            case AdType.SkipLTE1 or AdType.SkipLTE2: Say("the_rest_bar_text_22", "Time Skip {0} minutes!", Config.TaskSkipInMinutes); break;
        }
    }

    void ShowSkip()
    {
        if (State is not { } state) return;
        var left = RemainingTime(state.TimeSkip2EndTime);
        if (left >= TimeSpan.Zero) Say("the_rest_skip_text_1", "Skip again in: {0}", Utilities.CreateCountdownDay(left));
        else Say("the_rest_bar_text_22", "Time Skip {0} minutes!", Config.SkipAmountInMin);
    }

    void ShowBoost()
    {
        if (State is not { } state) return;
        var (left, longest) = (RemainingTime(state.Boost2EndTime), TimeSpan.FromMinutes(Config.BoostMaxInMinutes));
        if (left > longest)
        {
            // The server may have lowered the limit.
            state.Boost2EndTime = Utilities.ServerTimeWithOffset + longest;
            left = longest;
        }
        if (left >= TimeSpan.Zero) Say(Utilities.CreateCountdownDay(left));
        else Say("the_rest_bar_text_15", "No current boost");
        barFill?.Fill = (float)Math.Max(0, left / longest);
    }

    void ShowIncrease()
    {
        if (State is not { } state) return;
        var left = RemainingTime(state.IncreaseIncome2EndTime);
        var isResting = left >= TimeSpan.Zero;
        if (isResting) Say("the_rest_moneyincrease_text_1", "Available again in: {0}", Utilities.CreateCountdownDay(left));
        else Say("the_rest_adwatch_skip_1", "Multiply your money by x{0}", Config.IncreaseMoneyMultiplier);
        Show("Money Increase Panel/Reward", isResting || CanIncreaseMoney);
        Show("Money Increase Panel/Capped Reward", !isResting && !CanIncreaseMoney);
    }

    void ShowPhoneAds()
    {
        var count = GameState.GetCellphone()?.AdsAvailable() ?? 0;
        if (count == 0 || !AdAvailable.Value) Say("the_rest_ads_not_10", "No ads available");
        else if (count == 1) Say("the_rest_ad_available_9", "1 ad available");
        else Say("the_rest_ads_available_8", "{0} ads available", count);
    }

    void Say(string key, string english, params object[] values) => Say(Translations.Format(key, english, values));

    void Say(string text) => barText?.Value = text;

    void UpdateText(string path, string key, string english, params object[] values) => UpdateText(path, () => Translations.Format(key, english, values));
    void UpdateText(string path, Func<string> words) => Object.Write($"{Dialog}{panelName}/{path}", words);

    static string Duration(int minutes) => minutes % 60 == 0 ? Utilities.ToHours(minutes / 60) : Utilities.ToDuration(TimeSpan.FromMinutes(minutes));
}
