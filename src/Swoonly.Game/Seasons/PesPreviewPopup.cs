namespace Swoonly.Game;

/// <summary>A season's page in the event center: who waits there, and the way in while it runs.</summary>
public sealed class PesPreviewPopup : Component
{
    const string FALLBACK_TITLE_TEXT = "Event Character!";
    const string FALLBACK_DESCRIPTION_TEXT = "Play this event where you will get a chance to unlock this character for your game!";

    PesManager? _pesManager;

    public LazySpineLoader? _spineLoader { get; set; }
    public SceneObject? _animationTransform { get; set; }
    public Image? _picture { get; set; }
    public Image? _background { get; set; }
    public Image? _bannerBg { get; set; }
    public Image? _infoSectionBg { get; set; }
    public Image? _footerBg { get; set; }
    public Image? _haveThisBg { get; set; }
    public Image? _seasonIcon { get; set; }
    public Text? _title { get; set; }
    public Text? _description { get; set; }
    public Text? _discountText { get; set; }
    public SceneObject? _discountBadge { get; set; }
    public SceneObject? _comingSoonButton { get; set; }
    public CountdownBehaviour? _comingSoonCountdown { get; set; }
    public Button? _taskButton { get; set; }
    public CountdownBehaviour? _eventCountdown { get; set; }
    public Button? _updateButton { get; set; }
    public Button? _rewardsButton { get; set; }
    public Button? _testerResetPesButton { get; set; }
    public Text? _testerPesIdentifier { get; set; }

    public void CreatePopup(PesManager pes, bool shouldShow)
    {
        _pesManager = pes;
        Object.Name = $"PesPreviewPopup_{pes.Name}_{pes.Id}";
        Paint(pes);
        SetUpAnimation(pes);
        SetUpCountdowns(pes);
        _taskButton.Rebind(() => GameState.currentState?.EnablePES(pes));
        _rewardsButton.Rebind(() => GameState.FindChild<PesRewards>("Popups/PES Rewards Popup")?.Init(pes));
        _updateButton.Rebind(MobileFeaturesUtil.OpenMobileStore);
        SetUpReset(pes);
        ShowPopup(shouldShow);
    }

    public void ShowPopup(bool shouldShow)
    {
        if (shouldShow) Refresh();
        Object.Active = shouldShow;
    }

    protected override void OnEnabled()
    {
        KorvaneInventory.OnInventoryChanged += CheckReward;
        Refresh();
    }

    protected override void OnDisabled() => KorvaneInventory.OnInventoryChanged -= CheckReward;

    void Refresh()
    {
        if (_pesManager is not { } season) return;
        ShowDiscount(season);
        CheckReward();
        ShowState();
    }

    void Paint(PesManager pes)
    {
        (Image? Part, string Key)[] palette =
        [
            (_background, "bgColor"), (_bannerBg, "bannerBgColor"), (_infoSectionBg, "infoBgColor"), (_footerBg, "footerBgColor"), (_haveThisBg, "haveThisBgColor"),
        ];
        if (pes.PreviewColors == null) Log.Error($"[PESPREVIEW] PesManager.PreviewColors cannot be null: {pes.Id}");
        else
            foreach (var (part, key) in palette)
                part?.Tint = pes.ColorFromPalette(key);
        _seasonIcon?.Sprite = pes.PesIcon;
        _picture?.Sprite = pes.PesSalePromoBackgroundImage;
    }

    void SetUpAnimation(PesManager pes)
    {
        if (_spineLoader == null) return;
        // A season without one has its picture.
        var hasAnimation = pes.PreviewAnimationBundle is { Length: > 0 } bundle && GameState.AssetManager?.IsInManifest(bundle) == true;
        _spineLoader.Object.Active = hasAnimation;
        if (!hasAnimation) return;
        _spineLoader.AssetBundle = pes.PreviewAnimationBundle!;
        _spineLoader.AnimationName = string.IsNullOrEmpty(pes.PreviewAnimationName) ? "animation" : pes.PreviewAnimationName;
        if (_animationTransform == null || pes.PreviewAnimationPosition is not { } place) return;
        _animationTransform.At = new(place.GetValueOrDefault("x"), place.GetValueOrDefault("y"));
        _animationTransform.Scale = new(place.GetValueOrDefault("scale", 1));
    }

    void SetUpCountdowns(PesManager pes)
    {
        Count(_comingSoonCountdown, pes.StartTime);
        Count(_eventCountdown, pes.EndTime);

        void Count(CountdownBehaviour? countdown, DateTime end)
        {
            if (countdown == null) return;
            countdown.OnCompleted = ShowState;
            countdown.EndDate = end;
        }
    }

    void ShowState()
    {
        if (_pesManager is not { } season) return;
        var now = Utilities.ServerTimeWithOffset;
        var (hasBegun, isOver) = (now >= season.StartTime, now > season.EndTime);
        WriteTexts(season, isOver);
        _comingSoonButton?.Active = !hasBegun;
        _taskButton?.Object.Active = hasBegun && !isOver && !Universe.PES && season.IsClientVersionValid();
        _updateButton?.Object.Active = !isOver && !season.IsClientVersionValid();
        if (_rewardsButton?.Object is not { Parent: { } footer } rewards) return;
        rewards.Active = Universe.PES;
        GameState.currentState?.ShowPESRewards(footer, season);
    }

    /// <summary>A season that is over invites nobody any more.</summary>
    void WriteTexts(PesManager season, bool isOver)
    {
        _title.Write(() => TextOf(season, "pes_name", "pes_name", FALLBACK_TITLE_TEXT));
        _description.Write(() => isOver
            ? Translations.Format("season_over", "{0} is over", season.GetLocalizedPesName())
            : TextOf(season, "pes_popup_description", "description", FALLBACK_DESCRIPTION_TEXT));
    }

    static string TextOf(PesManager season, string key, string previewKey, string fallback)
    {
        if (season.TryGetAssetBundleLocalization(key, Translations.GetCurrentLanguageCode(), out var text)) return text!;
        return season.PreviewText?.GetValueOrDefault(previewKey) is { Length: > 0 } preview ? preview : fallback;
    }

    /// <summary>The girl of this season is the cheap one in the booth.</summary>
    void ShowDiscount(PesManager season)
    {
        if (_discountBadge == null) return;
        var girl = season.PreviewAnimationBundle?.Split('/')[0] ?? "";
        var isFeatured = !Universe.PES && PesEventCenterManager.Current is { TicketBoothDisabled: false, FeaturedGirlName.Length: > 0 } center && center.FeaturedGirlName.Equals(girl, StringComparison.OrdinalIgnoreCase);
        _discountBadge.Active = isFeatured;
        if (!isFeatured) return;
        _discountText?.Value = Translations.Format("text_percent_off", "{0}% off", PesEventCenterManager.Current!.FeatureGirlDiscount);
        if (_animationTransform != null && season.PreviewAnimationPosition?.TryGetValue("compactx", out var x) == true) _animationTransform.At = _animationTransform.At with { X = x };
    }

    void CheckReward() => _haveThisBg?.Object.Active = _pesManager?.PrizeGirls.Any(KorvaneInventory.HasItem) == true;

    void SetUpReset(PesManager pes)
    {
        if (_testerResetPesButton == null) return;
        _testerResetPesButton.Object.Active = KorvaneIntegration.IsTestDevice;
        _testerPesIdentifier?.Value = $"Reset Pes {pes.Id}";
        _testerResetPesButton.Rebind(() =>
        {
            if (Universe.PES) GameState.currentState?.ResetActivePES();
            else if (pes.IdNumber != 0) Forget(pes);
        });
    }

    static void Forget(PesManager pes)
    {
        GameState.ResetPesById(pes.IdNumber);
        GameState.currentState?.Object.Get<FeedbackPopup>()?.Show(new FeedbackPopupData().SetText("Pes Reset Complete", $"{pes.Name} has been reset"));
    }
}
