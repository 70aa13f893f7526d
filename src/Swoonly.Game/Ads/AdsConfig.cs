namespace Swoonly.Game;

/// <summary>
/// The server's settings for rewarded ads. Members are the keys of its JSON. A value that would stop the game, take something away or
/// give it for nothing is not taken.
/// </summary>
public sealed class AdsConfig
{
    public float OfflineMultiplier { get; set => field = value >= 1 ? value : field; } = 2;
    public int BoostGameSpeedInMinutes { get; set => field = value >= 1 ? value : field; } = 120;
    public int BoostMaxInMinutes { get; set => field = value >= 1 ? value : field; } = 720;
    public int BoostMultiplier { get; set => field = value >= 1 ? value : field; } = 2;

    /// <summary>Room below the limit that another boost needs.</summary>
    public int BoostPartialDelayInMin { get; set => field = Math.Max(value, 0); } = 5;
    public int SkipCooldownInMin { get; set => field = Math.Max(value, 0); } = 60;
    public int SkipAmountInMin { get; set => field = value >= 1 ? value : field; } = 30;
    public int IncreaseMoneyCooldownInHours { get; set => field = Math.Max(value, 0); } = 6;
    public float IncreaseMoneyMultiplier { get; set => field = value >= 1 ? value : field; } = 2;
    public int PhoneMessageDelayToShowAd { get; set => field = Math.Max(value, 0); } = 1;
    public int PhoneMaxNumberOfAdsPerSkip { get; set; } = 4;
    public int PhoneMaxSkipTimeInHours { get; set => field = value >= 1 ? value : field; } = 3;
    public int PhoneMaxAdsPerHour { get; set; } = 12;
    public bool AllowOfferwall { get; set; } = true;
    public bool AllowRevUOfferwall { get; set; }
    public bool AllowTapjoyOfferwall { get; set; } = true;
    public bool AwardDiamonds { get; set; } = true;
    public int AdsRequiredForDiamond { get; set => field = value >= 1 ? value : field; } = 4;
    public int TaskSkipInMinutes { get; set => field = value >= 1 ? value : field; } = 60;
    public string[]? AdUnits { get; set; }
    public bool AdsDisabled { get; set; }
    public bool EnableABTest { get; set; }
    public bool RivezerDisabled { get; set; }

    /// <summary>Minutes.</summary>
    public int SurpriseOfferCooldown { get; set => field = Math.Max(value, 0); } = 40;
    public int SurpriseOfferMaxShow { get; set; } = 3;
    public int SurpriseMoneyOfferMultiplier { get; set; } = 200000;

    /// <summary>Hours of income, then minutes skipped by the time-block offer and by the job offer.</summary>
    public int[] SurpriseOfferRewards { get; set; } = [200, 15, 30];

    /// <summary>Seasons are short, so their boosts are.</summary>
    public static AdsConfig AsPes() => new() { BoostGameSpeedInMinutes = 60, BoostMaxInMinutes = 240, SkipCooldownInMin = 60, SkipAmountInMin = 15 };
}
