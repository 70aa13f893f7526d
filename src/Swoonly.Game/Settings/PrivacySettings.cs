namespace Swoonly.Game;

/// <summary>What the player refused. Services ask before they send or show anything.</summary>
public sealed partial class PrivacySettings
{
    public delegate void SettingChangeEvent(bool value);

    /// <summary>The keys of every no, also to notifications. It stays a no when a game begins anew or another one is loaded.</summary>
    internal static readonly string[] Refusals =
        ["SettingsAdsDisabled", "SettingsAnalyticsDisabled", "SettingsQuenlowAnalyticsDisabled", "SettingsCrashReportingDisabled", "SettingsNotificationsOff"];

    static bool s_analyticsDisabled;
    static bool s_ownAnalyticsDisabled;

    /// <summary>Raised at every setting of either refusal, changed or not.</summary>
    public static event SettingChangeEvent OnAnalyticsDisabledChanged { add => ListenerList.Add(ref analyticsDisabledChanged, value); remove => ListenerList.Remove(ref analyticsDisabledChanged, value); }
    static SettingChangeEvent? analyticsDisabledChanged;

    public static bool AdsDisabled { get; set; }
    public static bool CrashReportingDisabled { get; set; }

    public static bool AnalyticsDisabled
    {
        get => s_analyticsDisabled;
        set
        {
            s_analyticsDisabled = value;
            ListenerList.Living(ref analyticsDisabledChanged)?.Invoke(value);
        }
    }

    public static bool AnalyticsQuenlowDisabled
    {
        get => s_ownAnalyticsDisabled;
        set
        {
            s_ownAnalyticsDisabled = value;
            ListenerList.Living(ref analyticsDisabledChanged)?.Invoke(s_analyticsDisabled);
        }
    }

    /// <summary>The maker's own analytics respect both refusals.</summary>
    public static bool AllowsOwnAnalytics => !AnalyticsDisabled && !AnalyticsQuenlowDisabled;

    internal static void StartRun()
    {
        analyticsDisabledChanged = null;
        s_analyticsDisabled = s_ownAnalyticsDisabled = AdsDisabled = CrashReportingDisabled = false;
    }

    public static void LoadState()
    {
        // Advertising takes more memory than small devices have. Switched off once, and never again against the player's will.
        if (DeviceInfo.MemoryClass <= DeviceInfo.DeviceMemoryClass.UltraLow && PlayerPrefs.GetInt("HasAdPrivacyBeenReset", ignorePes: true) == 0)
        {
            Settings.Write("SettingsAdsDisabled", true);
            Settings.Write("HasAdPrivacyBeenReset", true);
        }
        AdsDisabled = Settings.Flag("SettingsAdsDisabled");
        AnalyticsDisabled = Settings.Flag("SettingsAnalyticsDisabled");
        AnalyticsQuenlowDisabled = Settings.Flag("SettingsQuenlowAnalyticsDisabled");
        CrashReportingDisabled = Settings.Flag("SettingsCrashReportingDisabled");
        Log.KeepCrashReports = !CrashReportingDisabled;
    }

    public static void SaveState()
    {
        Settings.Write("SettingsAdsDisabled", AdsDisabled);
        Settings.Write("SettingsAnalyticsDisabled", AnalyticsDisabled);
        Settings.Write("SettingsQuenlowAnalyticsDisabled", AnalyticsQuenlowDisabled);
        Settings.Write("SettingsCrashReportingDisabled", CrashReportingDisabled);
        GameState.currentState?.QueueSave();
    }

    public static void DisableAds()
    {
        AdsDisabled = true;
        Settings.Write("SettingsAdsDisabled", true);
    }
}
