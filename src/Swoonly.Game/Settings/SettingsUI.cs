namespace Swoonly.Game;

/// <summary>The settings. What is muted or slid is heard at once; OK keeps it, Cancel brings back what was.</summary>
public sealed class SettingsUI : Component
{
    Settings.Data _currentSettings;
    Settings.Data _oldSettings;

    /// <summary>Picked in the list of languages; loaded by OK.</summary>
    public static Translations.Language NextLanguage { get; set; }

    internal static void StartRun() => NextLanguage = Translations.Language.English;

    public void Init() => Object.Active = true;

    protected override void OnEnabled()
    {
        _currentSettings = _oldSettings = Settings.GetData();
        Check("Particle", !_currentSettings.ParticlesDisabled);
        Check("Intros", _currentSettings.IntrosDisabled);
        Check("Popup", _currentSettings.PopupsDisabled);
        Check("Alphabetic", _currentSettings.AlphabeticGirlsList);
        Check("Notifications", !_currentSettings.NotificationsDisabled);
        Check("Vibration", !_currentSettings.VibrationDisabled);
        if (MobileFeaturesUtil.IsIpad()) Box("Vibration")?.Object.Active = false;
        ShowVolumes();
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
        _currentSettings = Settings.GetData() with
        {
            ParticlesDisabled = !Checked("Particle"),
            IntrosDisabled = Checked("Intros"),
            PopupsDisabled = Checked("Popup"),
            AlphabeticGirlsList = Checked("Alphabetic"),
            NotificationsDisabled = !Checked("Notifications"),
            VibrationDisabled = !Checked("Vibration"),
            MusicVolume = Volume("Music")?.Value ?? 0,
            EffectsVolume = Volume("SFX")?.Value ?? 0,
            VoiceVolume = Volume("Voice")?.Value ?? 0,
            NextLanguage = NextLanguage,
        };
        Settings.SetData(_currentSettings);
        Settings.SaveState();
        GameState.Voiceover?.Init(true);
        ApplyVolumes();
        GameState.currentState?.QueueSave();
        Object.Active = false;
        if (wasAlphabetic != _currentSettings.AlphabeticGirlsList) GameState.GetGirlScreen()?.SortGirls();
    }

    public void OnCancel()
    {
        Settings.SetData(_oldSettings);
        ApplyVolumes();
        Object.Active = false;
    }

    public void MuteMusic() => Apply(_currentSettings with { MusicVolume = 0 });
    public void MuteSound() => Apply(_currentSettings with { EffectsVolume = 0 });
    public void MuteVoice() => Apply(_currentSettings with { VoiceVolume = 0 });

    public void VerifyNSFWPatch() => Girls.CurrentGirl?.SetSpriteType(Girl.SpriteType.Neutral);

    // The other sliders may have been moved meanwhile: they are kept as they stand.
    void Apply(Settings.Data data)
    {
        var (music, effects, voice) = (_currentSettings.MusicVolume != data.MusicVolume, _currentSettings.EffectsVolume != data.EffectsVolume, _currentSettings.VoiceVolume != data.VoiceVolume);
        _currentSettings = data;
        Settings.SetData(data);
        ApplyVolumes();
        if (music) Move("Music", data.MusicVolume);
        if (effects) Move("SFX", data.EffectsVolume);
        if (voice) Move("Voice", data.VoiceVolume);
    }

    void ShowVolumes()
    {
        Move("Music", _currentSettings.MusicVolume);
        Move("SFX", _currentSettings.EffectsVolume);
        Move("Voice", _currentSettings.VoiceVolume);
    }

    static void ApplyVolumes() => GameState.currentState?.Object.Get<Audio>()?.SetVolume();

    void Move(string name, float to) => Volume(name)?.Value = to;

    void Check(string name, bool on) => Box(name)?.Checked = on;

    bool Checked(string name) => Box(name) is { Checked: true };
    CheckBox? Box(string name) => Object.Find<CheckBox>($"Dialog/{name} Checkbox");
    Slider? Volume(string name) => Object.Find<Slider>($"Dialog/{name} Slider/Slider Bar Slider");
}
