namespace Swoonly.Game;

/// <summary>The settings. What is muted or slid is heard at once; OK keeps it, Cancel brings back what was.</summary>
public sealed class SettingsUI : Component
{
    Settings.Data _oldSettings;

    /// <summary>Picked in the list of languages; loaded by OK.</summary>
    public static Translations.Language NextLanguage { get; set; }

    internal static void StartRun() => NextLanguage = Translations.Language.English;

    public void Init() => Object.Active = true;

    protected override void OnEnabled()
    {
        _oldSettings = Settings.GetData();
        Check("Particle", !_oldSettings.ParticlesDisabled);
        Check("Intros", _oldSettings.IntrosDisabled);
        Check("Popup", _oldSettings.PopupsDisabled);
        Check("Alphabetic", _oldSettings.AlphabeticGirlsList);
        Check("Notifications", !_oldSettings.NotificationsDisabled);
        Check("Vibration", !_oldSettings.VibrationDisabled);
        if (MobileFeaturesUtil.IsIpad()) Box("Vibration")?.Object.Active = false;
        Move("Music", _oldSettings.MusicVolume);
        Move("SFX", _oldSettings.EffectsVolume);
        Move("Voice", _oldSettings.VoiceVolume);
        // In a season it reads as if only that began anew, and the game at home would be gone.
        Object.Show("Dialog/Start Over Button", !Universe.PES);
        MorePanel.ShowCloseButton(false);
        GameState.Voiceover?.AddPlaybackBlocker(Object);
    }

    protected override void OnDisabled()
    {
        GameState.Voiceover?.RemovePlaybackBlocker(Object, playQueued: false);
        MorePanel.ShowCloseButton(true);
    }

    public void OnOK()
    {
        if (!Checked("Notifications")) MobileNotificationsManager.CancelAllNotifications();
        if (Translations.SelectedLanguage != NextLanguage) Translations.InitLanguage(NextLanguage);

        var wasAlphabetic = Settings.AlphabeticGirlsList;
        Settings.SetData(WithVolumes with
        {
            ParticlesDisabled = !Checked("Particle"),
            IntrosDisabled = Checked("Intros"),
            PopupsDisabled = Checked("Popup"),
            AlphabeticGirlsList = Checked("Alphabetic"),
            NotificationsDisabled = !Checked("Notifications"),
            VibrationDisabled = !Checked("Vibration"),
            NextLanguage = NextLanguage,
        });
        Settings.SaveState();
        GameState.Voiceover?.Init(true);
        ApplyVolumes();
        GameState.currentState?.QueueSave();
        Object.Active = false;
        if (wasAlphabetic != Settings.AlphabeticGirlsList) GameState.GetGirlScreen()?.SortGirls();
    }

    public void OnCancel()
    {
        Settings.SetData(_oldSettings);
        ApplyVolumes();
        Object.Active = false;
    }

    public void MuteMusic() => Mute("Music");
    public void MuteSound() => Mute("SFX");
    public void MuteVoice() => Mute("Voice");

    public void VerifyNSFWPatch() => Girls.CurrentGirl?.SetSpriteType(Girl.SpriteType.Neutral);

    /// <summary>The others are heard as they were slid meanwhile.</summary>
    void Mute(string name)
    {
        Move(name, 0);
        Settings.SetData(WithVolumes);
        ApplyVolumes();
    }

    Settings.Data WithVolumes => Settings.GetData() with
    {
        MusicVolume = Volume("Music")?.Value ?? 0,
        EffectsVolume = Volume("SFX")?.Value ?? 0,
        VoiceVolume = Volume("Voice")?.Value ?? 0,
    };

    static void ApplyVolumes() => Audio.Current?.SetVolume();

    void Move(string name, float to) => Volume(name)?.Value = to;

    void Check(string name, bool on) => Box(name)?.Checked = on;

    bool Checked(string name) => Box(name) is { Checked: true };
    CheckBox? Box(string name) => Object.Find<CheckBox>($"Dialog/{name} Checkbox");
    Slider? Volume(string name) => Object.Find<Slider>($"Dialog/{name} Slider/Slider Bar Slider");
}
