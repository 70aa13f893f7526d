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
    const float OneButton = 128;
    const float TwoButtons = 280;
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
    Routine? opening;

    Popup Popup => Object.Parent!.Get<Popup>()!;

    /// <summary>Who has just watched an ad is not asked to pay for having none.</summary>
    bool IsThanks => _reason is ProgressReason.JadeportAd or ProgressReason.JadeportAdIncreaseMoney or ProgressReason.JadeportAdIncome or ProgressReason.JadeportAdPhoneFlingSkip;

    /// <summary>Computers wake now and then in the night, and fall asleep again: until somebody reads the report, it goes on.</summary>
    bool IsUnread => IsOpen || opening is { Done: false };

    bool IsOpen => _reason == ProgressReason.Offline && Popup.Object.Active;

    /// <param name="wallTime">Real seconds.</param>
    /// <param name="gameTime">Game seconds, before the reset boost.</param>
    public void Init(float wallTime, float gameTime, double offlineMoney, long offlineSkills, double offlineHearts, ProgressReason reason)
    {
        var gain = new Gain(offlineMoney, offlineSkills, offlineHearts);
        if (reason == ProgressReason.Offline)
        {
            if (IsUnread) (gain, wallTime, gameTime) = (gain + lastGain, wallTime + _lastWallTime, gameTime + _lastGameTime);
            (lastGain, _lastWallTime, _lastGameTime) = (gain, wallTime, gameTime);
            if (!IsOpen)
            {
                opening?.Stop();
                opening = GameState.currentState?.Run(TellInTurn());
                return;
            }
        }
        Tell(gain, wallTime, reason);
    }

    void Tell(Gain gain, float wallTime, ProgressReason reason)
    {
        _reason = reason;
        _elapsedTime = TimeSpan.FromSeconds(wallTime);
        if (reason == ProgressReason.DoubledProgress) gain += lastGain;
        var isAbsence = reason == ProgressReason.Offline && !Universe.PES;

        ShowGain(gain);
        ShowParts();
        Show("PES Report", Universe.PES);
        Show("Earnings Report", isAbsence);
        if (isAbsence && gain != default) OfferAd();
        Popup.WhenClosed(OnClose);
        if (Popup.Object.Active) OnCurrentLanguage(Translations.CurrentLanguage.Value);
        else Popup.Object.Active = true;
    }

    /// <summary>Who comes back may be in the middle of a story, or first use what he had left open: an ad, a time skip.</summary>
    IEnumerator TellInTurn()
    {
        yield return Turn.Of(Speaker.Report);
        Tell(lastGain, _lastWallTime, ProgressReason.Offline);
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

    public void OnAdAvailable(bool available) => Object.Find<Button>("Dialog/Buttons/Watch Ad")?.Interactable = available;

    protected override void OnEnabled()
    {
        GameState.Voiceover?.AddPlaybackBlocker(Object);
        Translations.CurrentLanguage.Follow(OnCurrentLanguage);
        AdManager.RemoveAdsExpiration.Follow(OnRemoveAdsItemConsumed);
    }

    protected override void OnFrame() => PlaceIsland();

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
        Object.Write("Dialog/Money Panel/Money Text/Text", NumberFormatter.ToNamedNumber(gain.Money));

        void Number(string path, double value) => Object.Find<LocalizedNumber>(path)?.SetNumber(value);
    }

    void ShowParts()
    {
        var isIncome = _reason is ProgressReason.JadeportAdIncreaseMoney or ProgressReason.JadeportAdIncome;
        var isPhone = _reason == ProgressReason.JadeportAdPhoneFlingSkip;
        Show("Offline Time", _reason != ProgressReason.DoubledProgress && !isIncome);
        Show("Title Background/Ad Boost", _reason == ProgressReason.DoubledProgress);
        Object.Write("Dialog/Title Background/Ad Boost/Text", string.Create(CultureInfo.InvariantCulture, $"x{KorvaneIntegration.AdsConfig.OfflineMultiplier}"));
        foreach (var line in (string[])["Skills Text", "Hearts Text", "Money Text"]) Show(line, !isIncome && !isPhone);
        Show("Money Panel", isIncome);
        ShowAdButton(false);
        if (IsThanks) ShowIsland(false);
    }

    /// <summary>An absence can be had twice, for an ad.</summary>
    void OfferAd()
    {
        // There is nothing to watch where no ads are installed.
        if (!AdManager.OnInitialized.Value) return;
        if (!_adSubscribed) AdManager.AdAvailable.Follow(OnAdAvailable);
        _adSubscribed = true;
        ShowAdButton(true);
        Object.Find<Button>("Dialog/Buttons/Watch Ad").Rebind(WatchAd);
    }

    /// <summary>Without the second button the sheet is shorter.</summary>
    void ShowAdButton(bool isShown)
    {
        Show("Buttons/Watch Ad", isShown);
        Object.Find<LayoutItem>("Dialog/Buttons")?.PreferredHeight = isShown ? TwoButtons : OneButton;
    }

    void ForgetAds()
    {
        if (_adSubscribed) AdManager.AdAvailable.RemoveLateListener(OnAdAvailable);
        _adSubscribed = false;
    }

    void OnRemoveAdsItemConsumed(DateTime expiration)
    {
        var isOffered = !IsThanks && RemoveAdsOffer.IsWorthwhile && !KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.RemoveAdsBundle1);
        ShowIsland(false);
        if (isOffered) AdManager.IsAdRemovalActive(isActive =>
        {
            if (Exists) ShowIsland(!isActive);
        });
    }

    void ShowIsland(bool isShown)
    {
        Object.Show("RemoveAdsIsland", isShown);
        // It is seen before the next frame.
        PlaceIsland();
    }

    /// <summary>Below the sheet, however high that is.</summary>
    void PlaceIsland()
    {
        if (Object.Find("RemoveAdsIsland") is { Active: true } island && Object.Find("Dialog") is { } sheet)
            island.At = new(0, -sheet.Height * PopupMotion.FullSize / 2 - IslandGap);
    }

    void Show(string part, bool isShown) => Object.Show("Dialog/" + part, isShown);
}
