namespace Swoonly.Game;

/// <summary>Voices and sounds of a date. Lines that nobody has recorded are spoken in syllables.</summary>
public sealed class AudioManager : Component
{
    readonly Dictionary<string, Clip> _clips = [];
    readonly List<ClipRequest> _requests = [];

    /// <summary>Who has talked. Everybody falls silent together.</summary>
    readonly Dictionary<string, Routine> _talking = [];
    Bundle? _bundle;
    bool _isLoaded;

    readonly record struct ClipRequest(string Id, Action<Clip?, bool> Callback);

    /// <summary>Recordings. Without a bundle there are none.</summary>
    public string AssetBundleName { get; set; } = "";
    public LoadingScreen? LoadingScreen { get; set; }

    /// <summary>Carry the speaker's name.</summary>
    public Signal<string> OnTalkStart { get; } = new();
    public Signal<string> OnTalkEnd { get; } = new();

    public bool IsPlayingVoiceover { get; private set; }

    SoundSource? Source => Object.Get<SoundSource>();

    public static float AudioLinearToDecibels(float linear) => 20 * MathF.Log10(Math.Max(linear, 0.0001f));

    /// <summary>The player's volumes, or those that the settings are trying out.</summary>
    public static void SetVolumes(float effects, float music, float voice)
    {
        SoundGroup.Effects.Decibels = AudioLinearToDecibels(effects);
        SoundGroup.Music.Decibels = AudioLinearToDecibels(music);
        SoundGroup.Voice.Decibels = AudioLinearToDecibels(voice);
    }

    protected override void OnStart()
    {
        SetVolumes(Settings.EffectsVolume, Settings.MusicVolume, Settings.VoiceVolume);
        Run(LoadClips());
    }

    protected override void OnDestroyed()
    {
        if (_bundle != null) GameState.AssetManager?.UnloadBundle(_bundle, unloadAllLoadedObjects: true);
    }

    /// <param name="id">A recording, or a text of the date.</param>
    /// <param name="character">Who speaks.</param>
    public void PlayVoiceover(string id, string character)
    {
        if ((Find(id) ?? Say(id, character)) is not { } clip)
        {
            // "Shh." is a text without a single sound.
            if (Translations.TryGetTranslation(id) == null) Log.Error($"Invalid audio clip ID {id}");
            return;
        }
        StopTalking();
        _talking[character] = Run(Talk(clip, character));
        if (Source is not { } source) return;
        source.Clip = clip;
        source.Play();
    }

    public void CancelAll()
    {
        Source?.Stop();
        StopTalking();
    }

    /// <summary>Answered as soon as the clips are there.</summary>
    /// <param name="id">Its name.</param>
    /// <param name="callback">Gets the clip, and whether there is one.</param>
    public void RequestClip(string id, Action<Clip?, bool> callback)
    {
        if (id == null) throw new ArgumentException("ID cannot be null");
        if (callback == null) throw new ArgumentException("Callback cannot be null");
        var request = new ClipRequest(id, callback);
        if (_isLoaded) Answer(request);
        else _requests.Add(request);
    }

    IEnumerator LoadClips()
    {
        // At the end in every outcome: somebody may be waiting for an answer.
        yield return LoadBundle();
        _isLoaded = true;
        foreach (var request in _requests.ToArray()) Answer(request);
        _requests.Clear();
    }

    IEnumerator LoadBundle()
    {
        if (AssetBundleName.Length == 0) yield break;
        var load = LoadingScreen?.AddLoad(1) ?? -1;
        yield return ResourceUtilities.LoadAssetBundle(AssetBundleName, found => _bundle = found);
        if (_bundle != null) yield return ReadClips(_bundle, load);
        LoadingScreen?.CompleteLoad(load);
    }

    IEnumerator ReadClips(Bundle bundle, int load)
    {
        var all = bundle.LoadAllAsync<object>();
        while (!all.Done)
        {
            LoadingScreen?.UpdateLoad(load, all.Progress);
            yield return null;
        }
        foreach (var asset in all.Asset ?? [])
            if (asset is Clip clip) _clips[clip.Name.ToLowerInvariant()] = clip;
            else Log.Warning($"Invalid asset type when loading {AssetBundleName}: {asset.GetType().Name}");
    }

    void Answer(ClipRequest request)
    {
        var clip = Find(request.Id);
        if (clip == null) Log.Error($"Invalid audio clip ID {request.Id}");
        request.Callback(clip, clip != null);
    }

    /// <summary>The date's own clip, else one that ships with the program.</summary>
    Clip? Find(string id) => _clips.GetValueOrDefault(id.ToLowerInvariant()) ?? Assets.Find<Clip>(id);

    static Clip? Say(string id, string character) =>
        Translations.TryGetTranslation(id) is { } text && Enum.TryParse<Balance.GirlName>(character, out var girl) ? Babble.Say(girl, text, SalsaMouthHide.FaceOf(character)) : null;

    IEnumerator Talk(Clip clip, string character)
    {
        IsPlayingVoiceover = true;
        OnTalkStart.Raise(character);
        yield return Wait.Seconds(clip.Length);
        OnTalkEnd.Raise(character);
        IsPlayingVoiceover = false;
    }

    void StopTalking()
    {
        foreach (var (character, routine) in _talking)
        {
            OnTalkEnd.Raise(character);
            routine.Stop();
        }
        IsPlayingVoiceover = false;
    }
}
