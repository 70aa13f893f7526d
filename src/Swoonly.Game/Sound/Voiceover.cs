namespace Swoonly.Game;

/// <summary>
/// Everybody's voice. It knows which recordings are loaded, and keeps a line that can't be heard yet until its recording has arrived
/// or the screen that wants silence has closed. Who was never recorded speaks in syllables (<see cref="Babble"/>).
/// </summary>
public sealed partial class Voiceover : Component
{
    /// <summary>The girl on the screen, the guide, or whoever tells a story or calls.</summary>
    public enum BundleType { Girl, Tutorial, Special }

    readonly record struct VoiceQueuedData(string QueuedId, Balance.GirlName GirlName, BundleType BundleType, string Text, string? Face)
    {
        public bool IsValid => !string.IsNullOrEmpty(QueuedId);
    }

    const float QueuedDelay = 0.25f;

    /// <summary>Girls who bring their voices with them.</summary>
    public static readonly Balance.GirlName[] MobileDlcGirlList =
    [
        Balance.GirlName.Revuvi, Balance.GirlName.Vaviduvev, Balance.GirlName.Zovir, Balance.GirlName.Suzu, Balance.GirlName.Mallory, Balance.GirlName.Riraz, Balance.GirlName.Didad, Balance.GirlName.Brie,
        Balance.GirlName.Liz, Balance.GirlName.Mortha, Balance.GirlName.Sephia, Balance.GirlName.Lydia, Balance.GirlName.Vodi,
    ];

    VoiceQueuedData _girlQueuedData;
    VoiceQueuedData _otherQueuedData;
    BundleType _currentBundleType;
    bool _cellphoneActive;
    bool _dlcGirlActive;
    bool _cachedReadyValue;
    Routine? playRoutine;

    /// <summary>What that routine is about to say.</summary>
    VoiceQueuedData delayed;

    Balance.GirlName _lastPlayedGirl = Balance.GirlName.Unknown;
    string _lastPlayedId = "";

    public SoundSource? VoiceoverSource { get; set; }

    /// <summary>Whose line it holds.</summary>
    internal Balance.GirlName Speaker { get; private set; } = Balance.GirlName.Unknown;

    public static bool IsVoiceEnabled => Current?.IsEnabled ?? false;

    static Voiceover? Current => GameState.Voiceover;
    static bool HasVolume => Settings.VoiceVolume > 0 && !Universe.PES;
    static bool HasVoiceBundle => KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.FullVoices) && !Universe.PES;

    bool IsEnabled => HasVolume && (HasVoiceBundle || _cellphoneActive || _dlcGirlActive);

    /// <summary>What decides whether there are voices may have changed.</summary>
    public void Init(bool cacheBundles)
    {
        if (IsEnabled == _cachedReadyValue) return;
        _cachedReadyValue = IsEnabled;
        if (!_cachedReadyValue)
        {
            Silence();
            VoiceoverSource?.Clip = null;
            UnloadAll();
            return;
        }
        if (cacheBundles) CacheBundles();
        LoadGuide();
        if (Girls.CurrentGirl is not { } girl) return;
        if (GameState.GetGirlScreen()?.InteractionBox is { LevelUp: true } box) box.LevelUp = false;
        Load(girl.GirlName);
    }

    /// <param name="girlName">Who speaks.</param>
    /// <param name="bundle">In which role.</param>
    /// <param name="id">The line's recording.</param>
    /// <param name="delay">Seconds before it is heard.</param>
    /// <param name="text">The line itself, for a voice that was not recorded.</param>
    /// <param name="face">The one that she makes meanwhile, as the art kit calls it.</param>
    /// <returns>Whether it is heard now or after the delay.</returns>
    public static bool Play(Balance.GirlName girlName, BundleType bundle, string id, float delay, string text = "", string? face = null) =>
        Current?.Speak(new(id, girlName, bundle, text, face), delay) ?? false;

    public static bool Play(string girlName, BundleType bundle, string id, float delay, string text = "") => Play(Utilities.GirlFromString(girlName), bundle, id, delay, text);

    public static void Stop() => Current?.Silence();

    public static void Stop(BundleType bundle)
    {
        if (Current is { } voice && voice._currentBundleType == bundle) voice.Silence();
    }

    /// <summary>How long the present line takes.</summary>
    public static float GetClipDuration() => Current?.VoiceoverSource?.Clip?.Length ?? 0;

    public static void SetCurrentBundle(BundleType bundle) => Current?._currentBundleType = bundle;

    /// <summary>On the phone everybody can be heard.</summary>
    public void SetCellPhoneActive(bool active)
    {
        _cellphoneActive = active;
        if (active) Silence();
        else UnloadSpecial(Balance.GirlName.NovaPF, forceUnload: true);
    }

    bool Speak(VoiceQueuedData line, float delay)
    {
        if (VoiceoverSource is not { } source || (!_cellphoneActive && !_dlcGirlActive && !(HasVolume && _cachedReadyValue)) || !SetAudioClip(line)) return false;
        source.Volume = Settings.VoiceVolume * LoudnessOf(line.GirlName);
        if (delay > 0) PlayWithDelay(line, delay);
        else
        {
            source.Play();
            if (line.BundleType == BundleType.Girl) _girlQueuedData = default;
        }
        return true;
    }

    /// <summary>Puts a line on the source, or keeps it for later.</summary>
    bool SetAudioClip(VoiceQueuedData line)
    {
        if ((!_cellphoneActive && !HasVolume) || (line.GirlName == _lastPlayedGirl && line.QueuedId == _lastPlayedId)) return false;
        if (VoiceLine.Parse(line.QueuedId, _currentBundleType) is not { } clipName) return false;
        var isOtherPending = line.BundleType == BundleType.Girl && _otherQueuedData.IsValid;
        var bank = CurrentBank;
        // While the guide talks nobody else does, however much there is to be greeted.
        if (blockers.Count == 0 && !isOtherPending && line.BundleType == _currentBundleType && bank?.Find(clipName, line.GirlName, line.Text, line.Face) is { } clip)
        {
            (_lastPlayedId, _lastPlayedGirl) = (line.QueuedId, line.GirlName);
            VoiceoverSource!.Clip = clip;
            Speaker = line.GirlName;
            return true;
        }
        if (isOtherPending || blockers.Count > 0 || bank == null) ForgetLast();
        KeepForLater(line);
        return false;
    }

    void KeepForLater(VoiceQueuedData line)
    {
        if (line.BundleType == BundleType.Girl) _girlQueuedData = line;
        else _otherQueuedData = line with { BundleType = _currentBundleType };
    }

    void PlayWithDelay(VoiceQueuedData line, float delay)
    {
        Silence();
        delayed = line;
        playRoutine = GameState.currentState?.Run(Later());

        IEnumerator Later()
        {
            yield return Wait.Seconds(delay);
            VoiceoverSource?.Play();
            playRoutine = null;
            if (_currentBundleType == BundleType.Girl) _girlQueuedData = default;
        }
    }

    void PlayQueuedId(Balance.GirlName girl, BundleType bundle)
    {
        if (bundle != _currentBundleType) return;
        var line = bundle == BundleType.Girl ? _girlQueuedData : _otherQueuedData;
        if (bundle != BundleType.Girl) _otherQueuedData = default;
        if (line.IsValid) Speak(line with { GirlName = girl, BundleType = bundle }, QueuedDelay);
    }

    void PlayQueuedId()
    {
        var line = _otherQueuedData.IsValid ? _otherQueuedData : _girlQueuedData;
        if (line.IsValid) PlayQueuedId(line.GirlName, line.BundleType);
    }

    void Silence()
    {
        playRoutine?.Stop();
        playRoutine = null;
        VoiceoverSource?.Stop();
    }

    void ForgetLast() => (_lastPlayedId, _lastPlayedGirl) = ("", Balance.GirlName.Unknown);

    /// <summary>Recordings differ in loudness.</summary>
    static float LoudnessOf(Balance.GirlName girl)
    {
        const float usual = 0.5f;
        if (Universe.PES || girl == Balance.GirlName.VezaraIntro) return usual;
        var recorded = girl switch
        {
            Balance.GirlName.ReneePF => Phone(16),
            Balance.GirlName.NovaPF => Phone(13),
            Balance.GirlName.MalloryPF => Phone(43),
            _ => Universe.Girls.GetValueOrDefault(girl.MainId())?.VoiceoverVolume ?? 0,
        };
        return recorded > 0 ? recorded : usual;

        static float Phone(short id) => Universe.CellphoneGirls.GetValueOrDefault(id)?.VoiceoverVolume ?? 0;
    }
}
