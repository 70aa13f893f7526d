namespace Swoonly.Game;

/// <summary>What she says, and the hearts it was worth.</summary>
public sealed class InteractionBox : Component
{
    /// <summary>On a button that only closes the box. The back key does the same; an offered level can't be taken back.</summary>
    internal const string CloseText = "Close";

    const float Opened = 100;

    // Seconds since it opened: the box rises, and a second speaker waits for the first one to finish.
    const float Risen = 0.22f;
    const float SecondSpeaks = 1.5f;
    const float SecondSpoke = 2;

    // Line heights. Beside the button, three close lines are easier to read than two small ones.
    const float TwoLines = 1.24f;
    const float ThreeLines = 0.94f;

    // What stands to the right of the text, in canvas units.
    const float ButtonRoom = 404;
    const float CloseRoom = 138;

    /// <summary>Two boxes leave no room for the button between them, and none for the hearts beside their words.</summary>
    const float AboveBoxes = 166;

    // They hang over the lower edge: a second line may be as long as the first. Above two boxes they also make way for the button that hides them.
    static readonly Vector2 HeartsBelowWords = new(-24, -14);
    static readonly Vector2 HeartsAboveBoxes = new(-110, 206);

    Girl? activeGirl;
    bool canGoBack;
    float currentTime = Opened;

    public Text? SpeechText { get; set; }
    public Text? NameText { get; set; }
    public SceneObject? GenericSpeechBox { get; set; }

    // Two friends share one row, and each has something to say.
    public SceneObject? RerodiVevoreLayout { get; set; }
    public Text? GingerSpeechText { get; set; }
    public Text? WasabiSpeechText { get; set; }

    /// <summary>The player wants to see her, not to read.</summary>
    public bool Hidden { get; private set; }

    /// <summary>The box offers the next level; closing it takes it.</summary>
    public bool LevelUp { get; set; }

    public void Init(Girl girl, LocalizationContext context, bool animateSpeechBox, long heartPayout, bool levelUp, string buttonText)
    {
        activeGirl = girl;
        LevelUp = levelUp;
        ShowWords(girl, context);
        ShowButtons(girl);
        UpdateOpacity(Hidden && !levelUp);
        Credit(girl, heartPayout, levelUp);
        Rofl(girl, context.English);
        canGoBack = buttonText == CloseText;
        UpdateBackButton();
        Object.Active = true;
        currentTime = animateSpeechBox ? 0 : Opened;
        Place();
    }

    void ShowWords(Girl girl, LocalizationContext context)
    {
        GenericSpeechBox?.Active = !girl.AreTwo;
        RerodiVevoreLayout?.Active = girl.AreTwo;
        if (girl.AreTwo)
        {
            GingerSpeechText.Write(() => girl.BothSay(context).Ginger);
            WasabiSpeechText.Write(() => girl.BothSay(context).Wasabi);
            return;
        }
        NameText.Write(() => Translations.TranslateGirlName(girl.Data.Name));
        if (SpeechText == null) return;
        SpeechText.Write(() => Translations.GetDialogueTranslation(context.Id, context.English));
        SpeechText.Object.OffsetMax = SpeechText.Object.OffsetMax with { X = LevelUp ? -ButtonRoom : -CloseRoom };
        SpeechText.LineHeight = LevelUp ? ThreeLines : TwoLines;
    }

    void ShowButtons(Girl girl)
    {
        Object.Show("Hide Button", !LevelUp);
        Object.Show("Content/Accept Button", LevelUp);
        if (Object.Find("Content/Accept Button") is { } accept) accept.At = accept.At with { Y = girl.AreTwo ? AboveBoxes : 0 };
        Object.Find("Content/Hearts")?.At = girl.AreTwo ? HeartsAboveBoxes : HeartsBelowWords;
        foreach (var close in new[] { "Generic", "Layout/Wasabi" }) Object.Show($"Content/{close}/Close", !LevelUp);
        Object.Write("Content/Accept Button/Accept Text", () => girl.DisplayFollowUp ? Translations.GetTranslation("the_rest_levelup_text", "Level Up") : Translations.GetTranslation("interaction_next", "Next"));
    }

    /// <summary>Showing the box is the moment in which the hearts are hers.</summary>
    void Credit(Girl girl, long payout, bool levelUp)
    {
        if (girl.IsLover) payout = 0;
        payout = Math.Min(payout, girl.HeartRequirement - girl.Hearts);
        var isShown = payout != 0 && !levelUp;
        Object.Show("Content/Hearts", isShown);
        if (isShown) Object.Write("Content/Hearts/Heart Text", $"x {Translations.Number(payout)}");
        if (payout != 0) girl.Hearts = Math.Max(1, girl.Hearts + payout);
    }

    /// <summary>One word of hers is a picture, in every language.</summary>
    void Rofl(Girl girl, string english)
    {
        var isRofling = girl.GirlName == Balance.GirlName.Dodizez && english == "ROFLCOPTER!";
        Object.Show("Content/Rofl", isRofling);
        SpeechText?.Object.Active = !isRofling;
    }

    protected override void OnFrame()
    {
        if (Girls.CurrentGirl != activeGirl)
        {
            LevelUp = false;
            Object.Active = false;
            return;
        }
        UpdateBackButton();
        if (currentTime >= Opened) return;
        currentTime += Time.Delta;
        if (currentTime > SecondSpoke) currentTime = Opened;
        Place();
    }

    /// <summary>It rises a little when she greets.</summary>
    void Place()
    {
        if (Object.Find("Content") is not { } content) return;
        var part = ZestroEasings.Cubic.Out(Math.Clamp(currentTime / Risen, 0, 1));
        content.At = new Vector2(0, -24 * (1 - part));
        content.Get<Group>()?.Alpha = part;
        content.Find("Layout/Wasabi")?.Scale = new Vector2(ZestroEasings.Cubic.InOut(Math.Clamp((currentTime - SecondSpeaks) / (SecondSpoke - SecondSpeaks), 0, 1)));
    }

    void UpdateBackButton() => Object.Get<BackButtonView>()?.Enabled = canGoBack;

    public void OnClose()
    {
        var screen = GameState.GetGirlScreen();
        Object.Active = false;
        if (LevelUp)
        {
            LevelUp = false;
            screen?.OnClickAccept();
        }
        else screen?.SetGirl();
    }

    public void Toggle()
    {
        if (Hidden) Show();
        else Hide();
    }

    public void Show()
    {
        Hidden = false;
        UpdateOpacity(false);
    }

    public void Hide()
    {
        if (LevelUp) return;
        Hidden = true;
        UpdateOpacity(true);
    }

    public void UpdateOpacity(bool hidden)
    {
        Object.Show("Content", !hidden);
        Object.Find("Hide Button/Sign")?.Rotation = hidden ? 180 : 0;
    }

    public void OnBackButtonOverride() => OnClose();
}
