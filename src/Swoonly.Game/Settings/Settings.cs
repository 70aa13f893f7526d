namespace Swoonly.Game;

/// <summary>The player's switches and volumes. They belong to the device: a season uses the same ones as the main game.</summary>
public static class Settings
{
    const string LanguageKey = "SettingsLanguage";

    static readonly Translations.Language[] AdoptedLanguages =
        [Translations.Language.English, Translations.Language.German, Translations.Language.French, Translations.Language.Spanish, Translations.Language.BrazilianPortuguese];

    static bool s_isLoaded;

    internal static Data s_data;

    public struct Data
    {
        public bool ParticlesDisabled;
        public bool IntrosDisabled;
        public bool PopupsDisabled;
        public bool NotificationsDisabled;
        public bool VibrationDisabled;
        public bool SpeedDatePopupsEnabled;
        public bool PhoneFlingNotificationsDisabled;
        public bool FullVoicesEnabled;
        public float MusicVolume;
        public float EffectsVolume;
        public float VoiceVolume;
        public bool DisableCloudBackup;
        public bool AlphabeticGirlsList;
        public Translations.Language NextLanguage;
    }

    public static bool IsLoaded => s_isLoaded;
    public static bool ParticlesDisabled => Loaded.ParticlesDisabled;
    public static bool IntrosDisabled => Loaded.IntrosDisabled;
    public static bool PopupsDisabled => Loaded.PopupsDisabled;
    public static bool NotificationsDisabled => Loaded.NotificationsDisabled;
    public static bool VibrationDisabled => Loaded.VibrationDisabled;
    public static bool SpeedDatePopupsEnabled => Loaded.SpeedDatePopupsEnabled;
    public static bool PhoneFlingNotificationsDisabled => Loaded.PhoneFlingNotificationsDisabled;
    public static bool FullVoicesEnabled => Loaded.FullVoicesEnabled;
    public static float MusicVolume => Loaded.MusicVolume;
    public static float EffectsVolume => Loaded.EffectsVolume;
    public static float VoiceVolume => Loaded.VoiceVolume;
    public static bool DisableCloudBackup => Loaded.DisableCloudBackup;
    public static bool AlphabeticGirlsList => Loaded.AlphabeticGirlsList;
    public static Translations.Language NextLanguage => Loaded.NextLanguage;

    static Data Loaded
    {
        get
        {
            if (!s_isLoaded) LoadState();
            return s_data;
        }
    }

    internal static void StartRun()
    {
        s_isLoaded = false;
        s_data = default;
    }

    public static Data GetData() => Loaded;

    public static void SetData(Data data) => s_data = data;

    public static void LoadState()
    {
        s_data = new Data
        {
            ParticlesDisabled = Flag("SettingsParticlesOff"),
            FullVoicesEnabled = Flag("SettingsFullVoices"),
            MusicVolume = PlayerPrefs.GetFloat("SettingsMusic", 0.2f, ignorePes: true),
            EffectsVolume = PlayerPrefs.GetFloat("SettingsEffects", 0.2f, ignorePes: true),
            VoiceVolume = PlayerPrefs.GetFloat("SettingsVoice", 1, ignorePes: true),
            IntrosDisabled = Flag("SettingsIntrosOff"),
            PopupsDisabled = Flag("SettingsPopupsOff"),
            SpeedDatePopupsEnabled = Flag("SettingsSpeedDatePopupsOn"),
            PhoneFlingNotificationsDisabled = Flag("SettingsPhoneFlingNotificationsOff"),
            AlphabeticGirlsList = Flag("SettingsAlphabetic"),
            NotificationsDisabled = Flag("SettingsNotificationsOff"),
            VibrationDisabled = Flag("SettingsVibration"),
            DisableCloudBackup = Flag("SettingsDisableCloud"),
        };
        s_isLoaded = true;
        PrivacySettings.LoadState();
        s_data.NextLanguage = StartLanguage(Translations.GetDeviceLanguage());

        // Older saves muted by switch instead of by volume.
        var musicMuted = Flag("SettingsMusicMute");
        var soundMuted = Flag("SettingsSoundMute");
        if (musicMuted) s_data.MusicVolume = 0;
        if (soundMuted) s_data.EffectsVolume = 0;
        // They also kept the answer to whether the game may notify under a key of its own.
        var hasOldAnswer = PlayerPrefs.HasKey("SettingsNotifications", ignorePes: true);
        if (hasOldAnswer)
        {
            s_data.NotificationsDisabled = !Flag("SettingsNotifications");
            PlayerPrefs.DeleteKey("SettingsNotifications", ignorePes: true);
        }
        if (musicMuted || soundMuted || hasOldAnswer) SaveState();
    }

    public static void SaveState()
    {
        Write("SettingsParticlesOff", s_data.ParticlesDisabled);
        PlayerPrefs.SetFloat("SettingsMusic", s_data.MusicVolume, ignorePes: true);
        PlayerPrefs.SetFloat("SettingsEffects", s_data.EffectsVolume, ignorePes: true);
        PlayerPrefs.SetFloat("SettingsVoice", s_data.VoiceVolume, ignorePes: true);
        PlayerPrefs.DeleteKey("SettingsSoundMute", ignorePes: true);
        PlayerPrefs.DeleteKey("SettingsMusicMute", ignorePes: true);
        Write("SettingsIntrosOff", s_data.IntrosDisabled);
        Write("SettingsPopupsOff", s_data.PopupsDisabled);
        Write("SettingsAlphabetic", s_data.AlphabeticGirlsList);
        Write("SettingsNotificationsOff", s_data.NotificationsDisabled);
        Write("SettingsVibration", s_data.VibrationDisabled);
        PlayerPrefs.SetInt(LanguageKey, (int)s_data.NextLanguage, ignorePes: true);
        Write("SettingsDisableCloud", s_data.DisableCloudBackup);
        Write("SettingsFullVoices", s_data.FullVoicesEnabled);
        Write("SettingsSpeedDatePopupsOn", s_data.SpeedDatePopupsEnabled);
        Write("SettingsPhoneFlingNotificationsOff", s_data.PhoneFlingNotificationsDisabled);
        PlayerPrefs.Save();
    }

    /// <summary>The device's language is adopted on a first start and kept from then on; who already plays keeps English until choosing otherwise.</summary>
    internal static Translations.Language StartLanguage(Translations.Language device)
    {
        var isFirstStart = PlayerPrefs.GetString("GameStateDate", "0", ignorePes: true) == "0";
        if (!isFirstStart || PlayerPrefs.HasKey(LanguageKey, ignorePes: true)) return (Translations.Language)PlayerPrefs.GetInt(LanguageKey, ignorePes: true);
        var adopted = AdoptedLanguages.Contains(device) && Translations.IsOffered(device) ? device : Translations.Language.English;
        PlayerPrefs.SetInt(LanguageKey, (int)adopted, ignorePes: true);
        return adopted;
    }

    internal static bool Flag(string key) => PlayerPrefs.GetInt(key, ignorePes: true) == 1;

    internal static void Write(string key, bool value) => PlayerPrefs.SetInt(key, value ? 1 : 0, ignorePes: true);
}
