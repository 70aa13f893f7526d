namespace Swoonly.Game;

/// <summary>Surprise offers: when the player is short of something, the little fairy brings an ad that helps. Not too often.</summary>
public sealed partial class AdManager
{
    const string OfferKey = "ads.surpriseoffer";
    const float BreathingSpace = 5;

    /// <summary>So many seconds she is seen at the edge of the screen: she does not wait there for ever.</summary>
    const float Patience = 45;

    static readonly TimeSpan OfferWindow = TimeSpan.FromHours(24);

    /// <summary>By the computer's clock.</summary>
    public sealed class SurpriseOfferInfo
    {
        public int ShownCount { get; set; }
        public DateTime LastShownAt { get; set; }
    }

    static SurpriseOfferInfo? s_surpriseofferInfo;
    static bool s_isOnCooldown;
    static Routine? cooldown;
    static Routine? waiting;

    public static bool SIsOnCooldown => s_isOnCooldown;

    /// <summary>What the money offer pays.</summary>
    internal static double SurpriseMoney => Job2.GetTotalIncomePerSecond() * HoursOfIncome * TimeSpan.SecondsPerHour;

    static VEzaraAnimator? Mascot => State?.Object.Find<VEzaraAnimator>("Popups/VEzara Chibi Ad");

    // 0 switches an offer off.
    internal static int HoursOfIncome => OfferReward(0);
    internal static int MinutesOfTimeOffer => OfferReward(1);
    internal static int MinutesOfJobOffer => OfferReward(2);

    internal static bool IsSurprise(AdType type) => type is AdType.SurpriseOfferMoney or AdType.SurpriseOfferTime or AdType.SurpriseOfferJob;

    /// <summary>A server may send fewer than there are offers.</summary>
    static int OfferReward(int offer) => Config.SurpriseOfferRewards?.ElementAtOrDefault(offer) ?? 0;

    public static void AttachSpecialOfferListeners()
    {
        // Every main scene comes by here, and some of the events outlive it.
        PlayerResources.OnCashDecreased -= HandleMoneyTrigger;
        FreeTime.OnTimeBlocksUpdated -= HandleTimeBlockTrigger;
        JobAvatar.OnInactive -= HandleJobClickOff;
        if (HoursOfIncome != 0 && Config.SurpriseMoneyOfferMultiplier != 0) PlayerResources.OnCashDecreased += HandleMoneyTrigger;
        if (MinutesOfTimeOffer != 0) FreeTime.OnTimeBlocksUpdated += HandleTimeBlockTrigger;
        if (MinutesOfJobOffer != 0) JobAvatar.OnInactive += HandleJobClickOff;
    }

    public static void HandleMoneyTrigger()
    {
        if (!PrepareSurpriseOffer() || PlayerResources.Cash >= Job2.GetTotalIncomePerSecond() * TimeSpan.SecondsPerHour * Config.SurpriseMoneyOfferMultiplier) return;
        StartSurpriseOffer(static panel => panel.InitSurpriseOfferMoney());
    }

    public static void HandleTimeBlockTrigger()
    {
        if (PrepareSurpriseOffer()) Instance.Run(Soon());

        static IEnumerator Soon()
        {
            yield return Wait.Seconds(BreathingSpace);
            if (PrepareSurpriseOffer()) StartSurpriseOffer(static panel => panel.InitSurpriseOfferTime());
        }
    }

    public static void HandleJobClickOff()
    {
        if (PrepareSurpriseOffer()) StartSurpriseOffer(static panel => panel.InitSurpriseOfferJob());
    }

    /// <summary>Starting the very first hobby is no moment of need: offers wait until somebody likes the player.</summary>
    static bool IsNewcomer => GameState.TimeMultiplier.Value <= 1 && !Girl.ActiveGirls.Any(static g => g is { Love: >= (int)Girl.LoveLevel.Frenemy });

    /// <summary>Whether an offer may be made now.</summary>
    public static bool PrepareSurpriseOffer()
    {
        if (Universe.PES || s_isOnCooldown || !GameState.UniverseReady.Value || IntroScreen.TutorialState < IntroScreen.State.HobbiesActive) return false;
        if (IsNewcomer || StoryTime.IsOn) return false;
        // Nobody is called to an offer that can't be taken.
        if (!AdAvailable.Value || PrivacySettings.AdsDisabled) return false;
        var info = s_surpriseofferInfo ??= LoadState();
        var passed = Time.UtcNow - info.LastShownAt;
        // A clock that was turned back must not end the offers for ever.
        if (passed >= OfferWindow || passed < TimeSpan.Zero)
        {
            info.ShownCount = 0;
            return true;
        }
        if (info.ShownCount >= Config.SurpriseOfferMaxShow) return false;
        var left = TimeSpan.FromMinutes(Config.SurpriseOfferCooldown) - passed;
        if (left <= TimeSpan.Zero) return true;
        cooldown = Instance.Run(SpecialOfferCooldownRoutine(left.TotalMinutes));
        Log.Info(string.Create(CultureInfo.InvariantCulture, $"[AdManager] Surprise Offer Cooldown re-enabled: {left.TotalMinutes} minutes"));
        return false;
    }

    /// <param name="open">Sets up the panel for the offer, once the fairy was tapped.</param>
    public static void StartSurpriseOffer(Action<Adwatch> open)
    {
        StartSpecialOfferCooldown();
        if (Mascot is { } mascot)
        {
            mascot.InitVEzaraChibiAnimation();
            mascot.VEzaraChibi.Get<Button>().Rebind(() =>
            {
                mascot.VEzaraChibi.Active = false;
                if (Panel is { } panel) open(panel);
            });
            waiting?.Stop();
            waiting = Instance.Run(LeaveLater(mascot));
        }
        var info = s_surpriseofferInfo ??= LoadState();
        info.ShownCount++;
        info.LastShownAt = Time.UtcNow;
        SaveState();
    }

    public static void StartSpecialOfferCooldown()
    {
        if (!s_isOnCooldown) cooldown = Instance.Run(SpecialOfferCooldownRoutine(Config.SurpriseOfferCooldown));
    }

    public static void StopSpecialOfferCooldown()
    {
        cooldown?.Stop();
        cooldown = null;
        s_isOnCooldown = false;
    }

    /// <summary>For test devices: as if there had never been an offer.</summary>
    public static void ResetSurpriseOfferCooldown()
    {
        StopSpecialOfferCooldown();
        s_surpriseofferInfo = new();
    }

    static void StartOffers()
    {
        s_surpriseofferInfo = null;
        s_isOnCooldown = false;
        cooldown = waiting = null;
    }

    static IEnumerator SpecialOfferCooldownRoutine(double minutes)
    {
        if (s_isOnCooldown) yield break;
        s_isOnCooldown = true;
        var start = Time.UtcNow;
        // By the clock: the computer may have slept.
        yield return Wait.Until(() => (Time.UtcNow - start).Duration().TotalMinutes >= minutes);
        s_isOnCooldown = false;
    }

    static IEnumerator LeaveLater(VEzaraAnimator mascot)
    {
        for (var seen = 0f; mascot.Exists && seen < Patience; seen += mascot.IsSeen ? Time.Delta : 0) yield return null;
        mascot.VEzaraChibi.Active = false;
    }

    static SurpriseOfferInfo LoadState() => PlayerPrefs.GetRecord<SurpriseOfferInfo>(OfferKey, ignorePes: true) ?? new();

    static void SaveState()
    {
        PlayerPrefs.SetRecord(OfferKey, s_surpriseofferInfo!, ignorePes: true);
        GameState.currentState?.QueueSave();
    }
}
