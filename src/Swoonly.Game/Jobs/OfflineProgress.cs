namespace Swoonly.Game;

/// <summary>Tells what a skipped stretch of time earned: an absence, a time skip, a watched ad.</summary>
public sealed partial class OfflineProgress : Component
{
    public enum ProgressReason { None, JadeportAd, VelvoraRegistration, Timelord, Offline, Purchased, DoubledProgress, Timeskip, JadeportAdIncreaseMoney, JadeportAdPhoneFlingSkip, JadeportAdIncome }

    readonly record struct Gain(double Money, long Skills, double Hearts)
    {
        public static Gain operator +(Gain a, Gain b) => new(a.Money + b.Money, a.Skills + b.Skills, a.Hearts + b.Hearts);
    }

    // Canvas units.
    const float FullHeight = 1150;
    const float AdButtonHeight = 148;
    const float IslandGap = 30;

    ProgressReason _reason;
    TimeSpan _elapsedTime;
    Gain lastGain;
    float _lastWallTime;
    float _lastGameTime;

    // What the doubling ad plays again.
    float _cachedLastWallTime;
    float _cachedLastGameTime;
    bool _adSubscribed;

    Popup Popup => Object.Parent!.Get<Popup>()!;

    /// <param name="wallTime">Real seconds.</param>
    /// <param name="gameTime">Game seconds, before the reset boost.</param>
    public void Init(float wallTime, float gameTime, double offlineMoney, long offlineSkills, double offlineHearts, ProgressReason reason)
    {
        _reason = reason;
        _elapsedTime = TimeSpan.FromSeconds(wallTime);
        var gain = new Gain(offlineMoney, offlineSkills, offlineHearts);
        if (reason == ProgressReason.DoubledProgress) gain += lastGain;
        var isAbsence = reason == ProgressReason.Offline && !Universe.PES;

        ShowGain(gain);
        ShowParts();
        if (isAbsence)
        {
            (lastGain, _lastWallTime, _lastGameTime) = (gain, wallTime, gameTime);
            OfferAd();
        }
        Popup.WhenClosed(OnClose);
        if (Popup.Object.Active) OnCurrentLanguage(Translations.CurrentLanguage.Value);
        else Popup.Object.Active = true;
        Show("PES Report", Universe.PES);
        Show("Earnings Report", isAbsence);
    }

    public void DoubleOfflineProgress() => GameState.currentState?.UpdateOfflineProgress(_cachedLastWallTime, _cachedLastGameTime, ProgressReason.DoubledProgress);

    public void WatchAd()
    {
        ForgetAds();
        (_cachedLastWallTime, _cachedLastGameTime) = (_lastWallTime, _lastGameTime);
        AdManager.ShowAd(AdManager.AdType.DoubleOfflineProgress);
    }

    public void OnClose()
    {
        ForgetAds();
        GameState.currentState?.LaunchPromotion();
    }

    public void OnAdAvailable(bool available)
    {
        if (Object.Find<Button>("Dialog/Buttons/Watch Ad") is { } button) button.Interactable = available;
    }

    protected override void OnEnabled()
    {
        GameState.Voiceover?.AddPlaybackBlocker(Object);
        _ = Translations.CurrentLanguage + OnCurrentLanguage;
        _ = AdManager.RemoveAdsExpiration + OnRemoveAdsItemConsumed;
    }

    protected override void OnDisabled()
    {
        GameState.Voiceover?.RemovePlaybackBlocker(Object, playQueued: true);
        Translations.CurrentLanguage.RemoveLateListener(OnCurrentLanguage);
        AdManager.RemoveAdsExpiration.RemoveLateListener(OnRemoveAdsItemConsumed);
    }

    void ShowGain(Gain gain)
    {
        Number("Dialog/Money Text/Text", gain.Money);
        Number("Dialog/Skills Text/Text", gain.Skills);
        Number("Dialog/Hearts Text/Text", gain.Hearts);
        Utilities.SetText(Object, "Dialog/Money Panel/Money Text/Text", NumberFormatter.ToPrefixedNumber(gain.Money));

        void Number(string path, double value) => Object.Find<LocalizedNumber>(path)?.SetNumber(value);
    }

    void ShowParts()
    {
        var isIncome = _reason is ProgressReason.JadeportAdIncreaseMoney or ProgressReason.JadeportAdIncome;
        var isPhone = _reason == ProgressReason.JadeportAdPhoneFlingSkip;
        Show("Offline Time", _reason != ProgressReason.DoubledProgress && !isIncome);
        Show("Title Background/Ad Boost", _reason == ProgressReason.DoubledProgress);
        Utilities.SetText(Object, "Dialog/Title Background/Ad Boost/Text", string.Create(CultureInfo.InvariantCulture, $"x{KorvaneIntegration.AdsConfig.OfflineMultiplier}"));
        foreach (var line in (string[])["Skills Text", "Hearts Text", "Money Text"]) Show(line, !isIncome && !isPhone);
        Show("Money Panel", isIncome);
        OfferAd(false);
        if (_reason == ProgressReason.JadeportAd || isIncome || isPhone) ShowIsland(false);
    }

    /// <summary>An absence can be had twice, for an ad.</summary>
    void OfferAd()
    {
        // There is nothing to watch where no ads are installed.
        if (!AdManager.OnInitialized.Value) return;
        if (!_adSubscribed) _ = AdManager.AdAvailable + OnAdAvailable;
        _adSubscribed = true;
        OfferAd(true);
        Utilities.Rebind(Object.Find<Button>("Dialog/Buttons/Watch Ad"), WatchAd);
    }

    /// <summary>Without the second button the sheet is shorter.</summary>
    void OfferAd(bool isOffered)
    {
        Show("Buttons/Watch Ad", isOffered);
        if (Object.Find("Dialog") is { } sheet) sheet.Size = sheet.Size with { Y = isOffered ? FullHeight : FullHeight - AdButtonHeight };
    }

    void ForgetAds()
    {
        if (_adSubscribed) AdManager.AdAvailable.RemoveLateListener(OnAdAvailable);
        _adSubscribed = false;
    }

    void OnRemoveAdsItemConsumed(DateTime expiration)
    {
        var isOffered = KorvaneInventory.IsPromoted("removeadsbundle1")
            && !KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.RemoveAdsBundle1);
        ShowIsland(false);
        if (isOffered) AdManager.IsAdRemovalActive(isActive =>
        {
            if (Exists) ShowIsland(!isActive);
        });
    }

    void ShowIsland(bool isShown)
    {
        if (Object.Find("RemoveAdsIsland") is not { } island) return;
        island.Active = isShown;
        // Below the sheet, however high that is.
        if (Object.Find("Dialog") is { } sheet) island.At = new(0, -sheet.Size.Y / 2 - IslandGap);
    }

    void Show(string part, bool isShown) => Utilities.Show(Object, "Dialog/" + part, isShown);
}
