namespace Swoonly.Game;

/// <summary>A story in panels: a place, up to two figures and what somebody says. Seasons begin with one.</summary>
public sealed partial class ModernIntro : Component
{
    const float FadeLength = 1;

    /// <summary>Sheets count in smaller units than the screen.</summary>
    const float UnitsPerStep = 1.2f;

    readonly List<Bundle> _loadedBundles = [];
    readonly Dictionary<string, Sprite?> _loadedSprites = [];
    List<IntroPanelData> _panels = [];
    Action? _onComplete;
    Action? _onSkip;
    string? _loadedSpecialSpeaker;
    bool _skipping;
    float _currentTime;

    SillyLoadingSpinner? Spinner => Object.Find<SillyLoadingSpinner>("Loading");
    Image? Backdrop => Object.Find<Image>("Background");
    Image? Picture => Object.Find<Image>("Image");
    Button? Accept => Object.Find<Button>("Accept Button");
    IReadOnlyList<Image> Characters => Object.Find("Characters")?.AllBelow<Image>() ?? [];

    /// <summary>A girl introduces herself, or says goodbye after the last goal of a season.</summary>
    public void Init(Girl girl, bool useSexyData)
    {
        var portal = Universe.PES ? Scenes.First<Portal>() : null;
        // It stays as dark as that until her pictures are loaded: a season's page would flash.
        Object.Show("Way Here", portal != null);
        // Whoever says goodbye has nothing to explain any more.
        Init(BuildPanelsFromGirl(girl, useSexyData), Complete, useSexyData ? null : () => GameState.GetIntroScreen()?.ExplainAfter(girl));
        portal?.Object.Active = false;

        void Complete()
        {
            if (!useSexyData) GameState.GetGirlScreen()?.SetGirl(girl);
            else Popup.Show("Affection Milestone");
        }
    }

    /// <param name="panels">In their order.</param>
    /// <param name="onComplete">Runs after the last panel.</param>
    /// <param name="onSkip">Runs after that, while the story fades.</param>
    public void Init(List<IntroPanelData>? panels, Action? onComplete, Action? onSkip)
    {
        StopRoutines();
        Release();
        (_panels, _onComplete, _onSkip) = (panels ?? [], onComplete, onSkip);
        _skipping = false;
        _currentTime = 0;
        Spinner?.Init();
        Object.Show("Intro Text Box", false);
        Object.Show("Dozod!", false);
        Object.Show("Image", false);
        foreach (var character in Characters) character.Object.Active = false;
        Object.Show("Background", true);
        // Nobody turns the page before there is one: the button still leads on in the last story.
        Object.Show("Accept Button", false);
        Object.Show("Loading", true);
        if (Object.Get<Group>() is { } group) (group.Alpha, group.TakesPointer) = (1, true);
        Object.Active = true;
        Run(LoadAssets(_panels));
    }

    /// <summary>Past the last panel the story is over.</summary>
    public void SetIntroPage(int index)
    {
        if (_skipping) return;
        if (index >= _panels.Count)
        {
            StopRoutines();
            UnloadVoice();
            _onComplete?.Invoke();
            StartSkip();
            return;
        }
        var panel = _panels[index];
        Object.Show("Way Here", false);
        Object.Show("Intro Text Box", true);
        Object.Write("Intro Text Box/Text", () => Universe.PES && panel.TranslationKey is { Length: > 0 } key ? Translations.GetTranslation(key, panel.Text) : panel.Text);
        SetSpeakerName(panel.SpeakerName);
        Speak(panel);
        Backdrop?.Tint = panel.IntroColor;
        SetBackground(panel.BackgroundPath);
        SetCharacter(0, panel.Character1Path, panel.Character1X);
        SetCharacter(1, panel.Character2Path, panel.Character2X);
        var next = _panels.ElementAtOrDefault(index + 1);
        Picture?.Next = Loaded(next?.BackgroundPath);
        foreach (var (character, path) in Characters.Zip([next?.Character1Path, next?.Character2Path])) character.Next = Loaded(path);
        Accept.Rebind(() => SetIntroPage(index + 1));
        Object.Show("Accept Button", true);
    }

    public void StartSkip()
    {
        _skipping = true;
        _currentTime = 0;
        Object.Show("Background", false);
        Object.Show("Accept Button", false);
        _onSkip?.Invoke();
    }

    protected override void OnFrame()
    {
        if (!_skipping) return;
        _currentTime += Time.Delta;
        if (Object.Get<Group>() is { } group)
        {
            group.Alpha = Math.Max(0, group.Alpha - Math.Clamp(_currentTime, 0, 1));
            // It is gone long before its time is over, and must not catch what is meant for the screen below.
            group.TakesPointer = group.Alpha > 0;
        }
        if (_currentTime >= FadeLength) Object.Active = false;
    }

    protected override void OnDisabled() => Release();

    void SetSpeakerName(string? name)
    {
        var girl = Utilities.GirlFromString(name ?? "");
        if (Object.Find("Intro Text Box/Name") is not { } tag) return;
        tag.Active = !string.IsNullOrEmpty(name);
        tag.Write("Text", () => girl == Balance.GirlName.Unknown ? name ?? "" : Translations.TranslateGirlName(girl));
    }

    void SetBackground(string? path)
    {
        var isNothing = string.Equals(path, "none", StringComparison.OrdinalIgnoreCase);
        Object.Show("Background", !isNothing);
        var sprite = isNothing ? null : Loaded(path);
        Picture?.Sprite = sprite;
        Object.Show("Image", sprite != null);
    }

    void SetCharacter(int index, string? path, int x)
    {
        if (Characters.ElementAtOrDefault(index) is not { } character) return;
        var sprite = Loaded(path);
        character.Object.Active = sprite != null;
        if (sprite == null) return;
        character.Sprite = sprite;
        character.Object.Position = character.Object.Position with { X = (int)(x * UnitsPerStep) };
    }

    Sprite? Loaded(string? path) => path == null ? null : _loadedSprites.GetValueOrDefault(path);
}
