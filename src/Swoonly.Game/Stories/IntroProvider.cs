namespace Swoonly.Game;

/// <summary>The stage on which introductions and endings play: a backdrop, a picture, a line, and the stamp for whoever falls in love.</summary>
public sealed partial class IntroProvider : Component
{
    /// <summary>How far the picture jumps, in canvas units.</summary>
    public const float Shake = 50;

    /// <summary>Where it rests.</summary>
    public const float YOffset = 0;

    // The timeline in seconds: backdrop, picture, line, and then it stands.
    const float BackdropStands = 0.5f;
    const float PictureStands = 1;
    const float LineStands = 1.5f;
    const float Running = 110;

    static readonly Color PaleInk = new(0.87058824f, 0.8627451f, 0.89411765f);
    static readonly Color Leaving = new(0.1882353f, 0.1882353f, 0.1882353f);

    readonly List<Bundle> loadedBundles = [];
    GenericIntroduction? introduction;
    SillyLoadingSpinner? _loadingSpinner;
    float fade;
    bool skipping;

    public Image Background { get; set; } = null!;

    /// <summary>What a wide window shows beside the picture.</summary>
    internal Image? Surroundings => Object.Find<Image>("Surroundings");
    Group? Sides => Surroundings?.Object.Get<Group>();
    public Image Dozod { get; set; } = null!;
    public Sprite? DozodJA { get; set; }
    public Sprite? DozodEN { get; set; }
    public Image Portrait { get; set; } = null!;
    public SceneObject? Mask { get; set; }
    public Button NextButton { get; set; } = null!;
    public Text TextBox { get; set; } = null!;
    public Image TextBoxBackground { get; set; } = null!;
    public Button SkipButton { get; set; } = null!;
    public SpringCanvasGroupAlpha Options { get; set; } = null!;

    /// <summary>Who speaks.</summary>
    public Text? NameText { get; set; }
    public Color Ink { get; set; } = new(0.18f, 0.18f, 0.18f);

    /// <summary>In the order of the script's names; null where there is no such picture.</summary>
    public Sprite?[] Sprites { get; set; } = [];

    /// <summary>Whether there is a scene for her.</summary>
    public static bool CanPlay(Girl girl) => girl.Data.IntroDataList.Exists(static line => line.Playable);

    public void Initialize(GenericIntroduction intro)
    {
        if (Object.Get<BackButtonView>() is { } back)
        {
            back.SetLocksView(intro.Girl.GirlName == Balance.GirlName.Dadive && PlayerPrefs.GetInt("Tutorial") == 0);
            back.SetCanAddToStack(intro is not EndingCutScene);
        }
        // Behind the title it stands at once: that goes at the same time, and one would see a page without a girl.
        var isCovered = Scenes.First<TitleScreen>() != null;
        fade = isCovered ? BackdropStands : 0;
        Clear(intro, keepsMask: false);
        Background.Alpha = isCovered ? 1 : 0;
        if (Mask != null)
        {
            Mask.Position = new(0, 180);
            Mask.Size = new(1080, 1254);
        }
        Portrait.Object.Get<Button>()?.Interactable = true;
        Run(LoadAssets(intro));
    }

    /// <summary>Goes on over the present backdrop.</summary>
    public void InitializeWithoutReset(GenericIntroduction intro)
    {
        fade = BackdropStands;
        Clear(intro, keepsMask: true);
        Run(LoadAssets(intro));
    }

    internal static bool IsFirstScene(GenericIntroduction script) => script.Girl.GirlName == Balance.GirlName.Dadive && !Universe.PES && IntroScreen.TutorialState == IntroScreen.State.GirlsActive;

    /// <summary>The scene is over and fades.</summary>
    public bool IsLeaving => skipping;

    /// <summary>The next line.</summary>
    public void OnClick()
    {
        if (!skipping) introduction?.OnClick(this);
    }

    /// <summary>Closes the scene, wherever it is.</summary>
    public void Skip()
    {
        if (skipping || introduction is not { } script) return;
        StopRoutines();
        _loadingSpinner?.Object.Active = false;
        Portrait.Next = null;
        skipping = true;
        fade = 0;
        // The player goes on behind the falling curtain.
        TakePointer(false);
        Options.SetGoal(0, resetVelocity: false);
        if (script is EndingCutScene { } ending && ending.GetCutSceneType() != EndingCutScene.CutSceneType.Outro)
            GameState.FindChild<CreditsMobile>("Popups/Credits")?.Init(prestigeOnSkip: ending.GetCutSceneType() == EndingCutScene.CutSceneType.SacrificeYourself);
        script.Girl.SetIcon();
        script.OnSceneDone();
        // Who didn't want to wait for the first scene still has to be shown around: the guide opens the bar.
        if (IsFirstScene(script) && GameState.GetIntroScreen() is { Object.Active: false } guide) guide.FirstIntro();
        Portrait.Object.Get<Button>()?.Clicked.Clear();
        GameState.currentState?.QueueSave();
    }

    /// <summary>Says what to expect of a translation.</summary>
    public void CheckShowLocalizationDisclaimer()
    {
        if (Settings.NextLanguage == Translations.Language.English || GameState.FindChild("Popups/Disclaimer Popup") is not { } popup) return;
        popup.Write("Dialog/Disclaimer", Translations.GetDisclaimer(Settings.NextLanguage));
        popup.Active = true;
    }

    /// <summary>The line and the button that leads to the next one.</summary>
    public void ShowControls(bool shown) => TextBoxBackground.Object.Active = NextButton.Object.Active = shown;

    // A language that had to be fetched may arrive in the middle of the first scene.
    protected override void OnEnabled() => Translations.CurrentLanguage.AddLateListener(UpdateTranslation);
    protected override void OnDisabled() => Translations.CurrentLanguage.RemoveLateListener(UpdateTranslation);

    protected override void OnFrame()
    {
        if (introduction is not { } script) return;
        if (skipping) FadeOut(script);
        else if (fade >= Running) script.Update(this);
        else FadeIn(script);
    }

    void Clear(GenericIntroduction intro, bool keepsMask)
    {
        // One that was still loading would put its first line into this scene.
        StopRoutines();
        introduction?.Destroy(this);
        introduction = intro;
        skipping = false;
        TakePointer(true);
        foreach (var child in Object.Children) child.Active = keepsMask && (child == Mask || child == Surroundings?.Object);
        Sides?.Alpha = keepsMask ? 1 : 0;
        Object.Active = TextBox.Object.Active = TextBoxBackground.Object.Active = Background.Object.Active = true;
        Portrait.Object.Active = false;
        Portrait.Sprite = Portrait.Next = null;
        Portrait.Object.Position = new(0, YOffset);
        TextBox.Alpha = Portrait.Alpha = 0;
        ShowBox(0);
        Background.Tint = intro.BackgroundColor;
        Dozod.Tint = Color.White;
        intro.Fade(this, 0);
        NameText.Write(() => SpeakerOf(intro.Girl));
    }

    void UpdateTranslation(int language)
    {
        if (introduction is not { } script) return;
        script.UpdateTranslation(this);
        if (fade >= Running) ShowLanguageNote();
    }

    void TakePointer(bool takes) => Object.Get<Group>()?.TakesPointer = takes;

    static string SpeakerOf(Girl girl) => girl.GirlName switch
    {
        // The twins are met together and speak in turn.
        Balance.GirlName.Karma => Translations.Both(Translations.TranslateGirlName(Balance.GirlName.Karma), Translations.TranslateGirlName(Balance.GirlName.Sutra)),
        // She insists.
        Balance.GirlName.Zerad => Translations.TranslateGirlName(Balance.GirlName.Generica),
        var name => Translations.TranslateGirlName(name),
    };
}
