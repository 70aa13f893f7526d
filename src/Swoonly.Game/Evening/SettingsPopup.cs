namespace Swoonly.Game;

/// <summary>The settings as a date shows them. Volumes are heard at once; OK keeps them, Cancel brings back what was.</summary>
public sealed class SettingsPopup : Component
{
    Settings.Data _initialSettings;

    public ValueSlider? SfxSlider { get; set; }
    public ValueSlider? MusicSlider { get; set; }
    public ValueSlider? VoiceSlider { get; set; }
    public CheckBox? ParticlesCheckbox { get; set; }
    public CheckBox? SkipIntrosCheckbox { get; set; }
    public CheckBox? ImagePopupsCheckbox { get; set; }
    public CheckBox? CloudBackupCheckbox { get; set; }
    public CheckBox? NotificationsCheckbox { get; set; }
    public CheckBox? VibrationCheckbox { get; set; }
    public CheckBox? AlphabeticSortCheckbox { get; set; }
    public Text? PlayerId { get; set; }

    public void SetSfxVolume(float value) => SoundGroup.Effects.Decibels = AudioManager.AudioLinearToDecibels(value);
    public void SetMusicVolume(float value) => SoundGroup.Music.Decibels = AudioManager.AudioLinearToDecibels(value);
    public void SetVoiceVolume(float value) => SoundGroup.Voice.Decibels = AudioManager.AudioLinearToDecibels(value);

    protected override void OnCreated()
    {
        SfxSlider?.Changed.Add(SetSfxVolume);
        MusicSlider?.Changed.Add(SetMusicVolume);
        VoiceSlider?.Changed.Add(SetVoiceVolume);
    }

    protected override void OnEnabled()
    {
        Time.Scale = 0;
        _initialSettings = Settings.GetData();
        SfxSlider?.Value = _initialSettings.EffectsVolume;
        MusicSlider?.Value = _initialSettings.MusicVolume;
        VoiceSlider?.Value = _initialSettings.VoiceVolume;
        SettingsUI.NextLanguage = _initialSettings.NextLanguage;
        Tick(ParticlesCheckbox, !_initialSettings.ParticlesDisabled);
        Tick(SkipIntrosCheckbox, _initialSettings.IntrosDisabled);
        Tick(ImagePopupsCheckbox, _initialSettings.PopupsDisabled);
        Tick(CloudBackupCheckbox, _initialSettings.DisableCloudBackup);
        Tick(NotificationsCheckbox, !_initialSettings.NotificationsDisabled);
        Tick(VibrationCheckbox, !_initialSettings.VibrationDisabled);
        Tick(AlphabeticSortCheckbox, _initialSettings.AlphabeticGirlsList);
        if (KorvaneClient.LoggedIn) PlayerId?.Value = $"QNL ID: {KorvaneClient.KorvaneId:X}";
    }

    protected override void OnDisabled() => Time.Scale = 1;

    public void OnOk()
    {
        var language = SettingsUI.NextLanguage;
        Log.Info($"{Translations.SelectedLanguage} {language}");
        if (Translations.SelectedLanguage != language)
        {
            Log.Info($"Updating language to {language}");
            Translations.InitLanguage(language, static () => Scenes.First<DialogueManager>()?.UpdateTexts());
        }
        // What has no box here stays as it was.
        Settings.SetData(_initialSettings with
        {
            ParticlesDisabled = !IsTicked(ParticlesCheckbox, !_initialSettings.ParticlesDisabled),
            IntrosDisabled = IsTicked(SkipIntrosCheckbox, _initialSettings.IntrosDisabled),
            PopupsDisabled = IsTicked(ImagePopupsCheckbox, _initialSettings.PopupsDisabled),
            EffectsVolume = SfxSlider?.Value ?? _initialSettings.EffectsVolume,
            MusicVolume = MusicSlider?.Value ?? _initialSettings.MusicVolume,
            VoiceVolume = VoiceSlider?.Value ?? _initialSettings.VoiceVolume,
            NextLanguage = language,
            VibrationDisabled = !IsTicked(VibrationCheckbox, !_initialSettings.VibrationDisabled),
            NotificationsDisabled = !IsTicked(NotificationsCheckbox, !_initialSettings.NotificationsDisabled),
            DisableCloudBackup = IsTicked(CloudBackupCheckbox, _initialSettings.DisableCloudBackup),
            AlphabeticGirlsList = IsTicked(AlphabeticSortCheckbox, _initialSettings.AlphabeticGirlsList),
        });
        if (Settings.NotificationsDisabled) MobileNotificationsManager.CancelAllNotifications();
        Settings.SaveState();
        Object.Active = false;
    }

    public void OnCancel()
    {
        AudioManager.SetVolumes(_initialSettings.EffectsVolume, _initialSettings.MusicVolume, _initialSettings.VoiceVolume);
        Settings.SetData(_initialSettings);
        Object.Active = false;
    }

    static void Tick(CheckBox? box, bool on) => box?.Checked = on;

    static bool IsTicked(CheckBox? box, bool otherwise) => box?.Checked ?? otherwise;
}
