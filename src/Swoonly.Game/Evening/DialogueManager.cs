namespace Swoonly.Game;

/// <summary>
/// A dialogue date: a scene of its own, in which the player talks with one girl. What the date earned outlives the scene and is handed
/// over when the game is back.
/// </summary>
public sealed partial class DialogueManager : Component
{
    AnimationData? _animations;
    bool _dateEnded;
    bool _isLeaving;

    /// <summary>Seconds for each letter.</summary>
    public float CharacterDelay { get; set; } = 0.025f;

    /// <summary>The scene of the game.</summary>
    public string ReturnScene { get; set; } = "title";
    public Balance.GirlName GirlName { get; set; }
    public AudioManager? AudioManager { get; set; }

    /// <summary>English texts: an id, a blank, the text. Named like all the date's files from "content/dates", without the ending.</summary>
    public string English { get; set; } = "";

    /// <summary>Who says what, and what may be answered.</summary>
    public string SfwScriptTemplate { get; set; } = "";
    public string Animations { get; set; } = "";

    public Fader? Fader { get; set; }
    public LoadingScreen? LoadingScreen { get; set; }

    public Signal<AnimationData.Info> OnAnimationChange { get; } = new();
    public Signal<int> OnMoodChange { get; } = new();
    public Signal OnDateEnd { get; } = new();

    /// <summary>Null when the script is damaged.</summary>
    internal DialogueNode? Root { get; set; }

    internal static void StartRun()
    {
        MaxAffection = AwardedAffection = 0;
        AwardGirlName = Balance.GirlName.Unknown;
        AwardedAchievements = null;
    }

    protected override void OnCreated()
    {
        _affectionMultiplier = (double)MaxAffection / MaxMood;
        AwardedAchievements ??= [];
        // The dialog that asks before a download has stayed in the game.
        GameState.AssetManager?.OnDownloadPending = null;
        Try("texts", UpdateTexts);
    }

    protected override void OnStart()
    {
        Run(LoadFirstScene());
        LoadingScreen?.OnComplete.Add(StartDialogue);
        Try("animations", () => _animations = AnimationData.Parse(Shipped(Animations)));
        Log.Info($"[DialogueManager] NSFW: {GameState.NSFW}");
        Try("script", () => Root = DialogueParser.Parse(Shipped(SfwScriptTemplate)));
    }

    /// <summary>Labels in the present language; the date itself speaks English where a language has no texts for it.</summary>
    public void UpdateTexts()
    {
        TranslationsDlc.UpdateUI(Object);
        Translations.AddTokens(Shipped(English));
    }

    /// <summary>Whatever was loaded is there: the curtain rises.</summary>
    internal void StartDialogue()
    {
        AwardedAchievements!.Clear();
        LoadingScreen?.OnComplete.Remove(StartDialogue);
        _variables.Clear();
        _activeAchievementPaths = [.. AchievementPaths];
        Run(PlayDate());
    }

    IEnumerator PlayDate()
    {
        if (Fader != null)
        {
            Fader.FadeImage.Object.Active = true;
            Run(Fader.FadeIn());
        }
        _dateEnded = false;
        _currentSceneContainer = SceneDescriptions.FirstOrDefault()?.Container;
        yield return Show(Root);
        yield return Wait.Until(() => AudioManager is not { IsPlayingVoiceover: true });
        AwardedAffection = Affection;
        AwardGirlName = GirlName;
        KeepAward();
        OnDateEnd.Raise();
    }

    /// <summary>Also when the popup that asked is closed meanwhile: its own routines would end with it.</summary>
    public void Leave() => Run(LoadReturnScene());

    /// <summary>Back to the game. Who presses twice leaves once.</summary>
    public IEnumerator LoadReturnScene()
    {
        if (_isLeaving) yield break;
        _isLeaving = true;
        if (Fader != null) yield return Fader.FadeOut();
        Time.Scale = 1;
        Scenes.Load(ReturnScene);
    }

    static string Shipped(string name) => File.ReadAllText(Path.Combine(Host.Current.Options.Content, "dates", name + ".txt"));

    /// <summary>A date with a damaged file is shorter, but it can be left.</summary>
    static void Try(string what, Action step)
    {
        try
        {
            step();
        }
        catch (Exception e)
        {
            Log.Exception(e, $"[DialogueManager] {what}");
        }
    }
}
