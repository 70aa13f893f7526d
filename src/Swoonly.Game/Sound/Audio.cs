namespace Swoonly.Game;

/// <summary>Plays the interface's sounds by name. A few sources overlap; a sound that finds none free is dropped.</summary>
public sealed class Audio : Component
{
    public enum AudioFile
    {
        None, ClickButton, Click2, Coins, GirlUnlock, Hearts, HoverSelect, LevelUp, NotEnoughTime, Poke, GuideArrives, GuideLeaves, Talk, Tickle, TimeBlock,
        HoverSelect3A, HoverSelect06, Clicky00, BadReaction, Unlock00, ClickDrip, PhoneBubble, PhoneVibrate, Select, PhoneRing, Purchase, Clicky03A, OKButton,
    }

    /// <summary>Files that are not called like their sound.</summary>
    static readonly Dictionary<AudioFile, string> Files = new()
    {
        [AudioFile.GirlUnlock] = "girlfullunlock", [AudioFile.Hearts] = "hearts1", [AudioFile.Talk] = "talkbutton", [AudioFile.TimeBlock] = "timeblockadded",
    };

    bool focus = true;

    /// <summary>How many there are is how many effects can be heard at once.</summary>
    public List<SoundSource> Sources { get; set; } = [];
    public SoundSource? Music { get; set; }

    /// <summary>Previews a volume.</summary>
    public SoundSource? Effect { get; set; }

    /// <summary>The title and the choice of a party have sounds, but no game.</summary>
    internal static Audio? Current => GameState.currentState?.Object.Get<Audio>() ?? Scenes.First<Audio>();

    public static Clip? Music1 => Assets.Find<Clip>("music1");
    public static Clip? HowlingWind => Assets.Find<Clip>("howlingwind");
    public static Clip? MoodUp => Assets.Find<Clip>("moodup");
    public static Clip? HolidayMusic => Assets.Find<Clip>("holidaymusic");

    protected override void OnFocus(bool focused) => focus = focused;

    public static Clip? GetAudioClip(AudioFile file) =>
        file == AudioFile.None || !Enum.IsDefined(file) ? null : Assets.Find<Clip>(Files.GetValueOrDefault(file, file.ToString().ToLowerInvariant()));

    public void PlayOnce(AudioFile file) => PlayOnce(GetAudioClip(file), 1);
    public void PlayOnce(Clip? clip) => PlayOnce(clip, 1);

    public void PlayOnce(Clip? clip, float volume)
    {
        if (clip == null)
        {
            Log.Warning("Tried to play a null clip.");
            return;
        }
        // Pointing at things is silent while the player works in another window.
        if (Settings.EffectsVolume == 0 || (!focus && clip.Name.Contains("hoverselect", StringComparison.Ordinal))) return;
        if (Sources.Find(static s => s is { Exists: true, IsPlaying: false }) is not { } source) return;
        source.Stop();
        source.Clip = clip;
        source.Volume = Settings.EffectsVolume * volume;
        source.Loops = false;
        source.Play();
    }

    /// <summary>Applies the player's volumes.</summary>
    public void SetVolume()
    {
        foreach (var source in Sources) source.Volume = Settings.EffectsVolume;
        if (Music != null) SetMusicVolume(Settings.MusicVolume);
    }

    /// <summary>Exchanges the music.</summary>
    internal void PlayMusic(Clip? clip)
    {
        // What plays would go on with its own clip.
        Music?.Stop();
        Music?.Clip = clip;
        SetMusicVolume(Settings.MusicVolume);
    }

    /// <summary>Silent music pauses, so that it goes on from where it was.</summary>
    internal void SetMusicVolume(float volume)
    {
        if (Music == null) return;
        Music.Volume = volume;
        if (volume == 0) Music.Pause();
        else if (!Music.IsPlaying) Music.Play();
    }

    /// <summary>Lets the player hear a volume before it is kept.</summary>
    public void PlayWithVolume(float volume)
    {
        if (Effect == null) return;
        Effect.Stop();
        Effect.Volume = volume;
        Effect.Play();
    }
}
