namespace Swoonly.Game;

/// <summary>The dialog with the privacy switches. A checked box means that a service may run.</summary>
public sealed partial class PrivacySettings : Component
{
    protected override void OnStart() => LoadState();

    protected override void OnEnabled()
    {
        Check("Ads", !AdsDisabled);
        Check("Analytics", !AnalyticsDisabled);
        Check("Quenlow Analytics", !AnalyticsQuenlowDisabled);
        Check("Crash Information", !CrashReportingDisabled);
        MorePanel.ShowCloseButton(false);
    }

    protected override void OnDisabled() => MorePanel.ShowCloseButton(true);

    public void OpenPrivacyMenu() => Object.Active = true;
    public void OnCancel() => Object.Active = false;

    public void OnOk()
    {
        var (ads, analytics, ownAnalytics) = (AdsDisabled, AnalyticsDisabled, AnalyticsQuenlowDisabled);
        AdsDisabled = !Checked("Ads");
        AnalyticsDisabled = !Checked("Analytics");
        AnalyticsQuenlowDisabled = !Checked("Quenlow Analytics");
        CrashReportingDisabled = !Checked("Crash Information");
        Log.KeepCrashReports = !CrashReportingDisabled;
        SaveState();

        if (ads != AdsDisabled) AdManager.ReInitializeAds();
        var hasAdsAgain = ads && !AdsDisabled;
        if (hasAdsAgain) OfferWallManager.ReInitializeAds();
        if ((!ads && AdsDisabled) || (!analytics && AnalyticsDisabled) || (!ownAnalytics && AnalyticsQuenlowDisabled))
            FeedbackPopup.Tell(Translations.GetTranslation("text_settings_changed_title", "Settings Changed"), Translations.GetTranslation("text_settings_changed", "Please note that for some of the changes to take effect, restarting the game is required."));
        else if (hasAdsAgain)
            FeedbackPopup.Tell(Translations.GetTranslation("text_ads_back_title", "Ads Re-Enabled"), Translations.GetTranslation("text_ads_back", "Thank you for re-enabling Ads!\n\nPlease note that Ads functionality might take a while to be restored."));
        Object.Active = false;
    }

    void Check(string name, bool on) => Box(name)?.Checked = on;

    bool Checked(string name) => Box(name) is { Checked: true };
    CheckBox? Box(string name) => Object.Find<CheckBox>($"Dialog/{name} Checkbox");
}
