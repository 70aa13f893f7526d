namespace Swoonly.Game;

/// <summary>
/// VEzara, the guide. She leads through the first minutes and opens the bottom bar button by button, says a word when something
/// new turns up, cheers for a purchase and explains a season.
/// </summary>
public sealed partial class IntroScreen : Component
{
    public enum State { GirlsActive = 0, IntroduceJobs = 1, JobsActive = 2, WaitFor250 = 3, SkillsActive = 5, AllActive = 6, HobbiesActive = 7 }

    /// <summary>How far the first game has come. What opens later waits for it.</summary>
    public static State TutorialState { get; set; }

    // Seconds.
    const float VoiceoverDelay = 0.2f;
    const float ArrivalTime = 2;
    const float SlipTime = 0.4f;
    const float DimTime = 0.18f;

    const float Darkness = 0.66f;

    /// <summary>While there is something to see.</summary>
    const float Dusk = 0.42f;

    float transition;
    float shownFor;

    public Text? TextBox { get; set; }
    public Text? ButtonText { get; set; }
    public Button? Button { get; set; }
    public SceneObject? SpeechBox { get; set; }

    /// <summary>The game's bottom bar.</summary>
    public SceneObject? BottomUI { get; set; }
    public SceneObject? BottomUIBg { get; set; }

    /// <summary>Her own bar. It has nothing but the girls.</summary>
    public SceneObject? IntroBottomUI { get; set; }

    public SceneObject? Faery { get; set; }
    public Image? Background { get; set; }
    public Skeleton? Faery1 { get; set; }
    public Skeleton? Faery2 { get; set; }
    public Skeleton? Faery3 { get; set; }

    /// <summary>She can hardly believe what she was given.</summary>
    public Skeleton? ThankfulFaery { get; set; }

    internal static void StartRun() => TutorialState = State.GirlsActive;

    static SceneObject? Canvas => GameState.currentState?.Object;

    bool IsArriving => introState == 0 && transition < ArrivalTime;

    protected override void OnCreated() => SetStage();

    protected override void OnEnabled() => Background?.Alpha = 0;

    protected override void OnDisabled() => Voiceover.SetCurrentBundle(Voiceover.BundleType.Girl);

    protected override void OnFrame()
    {
        shownFor += Time.RealDelta;
        if (IsArriving) Arrive();
        else Faery?.Scale = Vector2.One;
        Dim(IsAside ? Dusk : Darkness);
        MoveOnStage(atOnce: false);
        FinishTalking();
        if (introState is PurchaseThanks or OfferwallThanks) Celebrate();
    }

    /// <summary>The speech box's button.</summary>
    public void NextButton()
    {
        introState++;
        Voiceover.Stop();
        ChangePose();
        if (KorvaneIntegration.Tracking.Contains("Tutorial", StringComparison.Ordinal))
            KorvaneClient.AddApiCount(string.Create(CultureInfo.InvariantCulture, $"Tutorial{introState}"));
        if (introState > SeasonSteps) EndSeasonStep();
        else if (Steps.TryGetValue(introState, out var step)) Take(step);
    }

    /// <summary>A tap beside the speech box hurries her on, unless it was meant for what she has just covered.</summary>
    public void ClickBeside()
    {
        if (IsArriving)
        {
            transition = ArrivalTime;
            Arrive();
        }
        else if (shownFor >= SlipTime && Button is { Object.Active: true }) NextButton();
    }

    public void OnClose()
    {
        Object.Active = false;
        BottomUI?.At = Vector2.Zero;
        Voiceover.Stop();
        // Now he does what she spoke of.
        Turn.PlayFirst();
        GiveWordBack();
    }

    /// <summary>She grows out of nothing; then she can be answered.</summary>
    void Arrive()
    {
        transition += Time.Delta;
        Faery?.Scale = IsArriving ? new(ZestroEasings.Cubic.Out(transition / ArrivalTime)) : Vector2.One;
        if (!IsArriving) Button?.Object.Active = true;
    }

    void Dim(float to)
    {
        if (Background is not { } dark) return;
        var step = Darkness * Time.RealDelta / DimTime;
        dark.Alpha += Math.Clamp(to - dark.Alpha, -step, step);
    }

    void ChangePose()
    {
        if (Faery?.Get<Figure>() is { } figure) figure.Skeleton = figure.Skeleton == Faery1 ? Faery2 : figure.Skeleton == Faery2 ? Faery3 : Faery1;
    }

    void Say(LocalizationContext line, Answer reply)
    {
        // A new player's own language may arrive after her first words.
        TextBox.Write(line.GetText);
        ButtonText.Write(() => Translations.GetTranslation(Answers[(int)reply].Key, Answers[(int)reply].English));
        // The back key leaves no lesson, but it can close a thank-you.
        Object.Get<BackButtonView>()?.SetLocksView(reply != Answer.Close);
        var comes = !Object.Active;
        foreach (var part in new[] { SpeechBox, Faery, Object }) part?.Active = true;
        shownFor = 0;
        Talk(line.English);
        if (comes) MoveOnStage(atOnce: true);
    }

    /// <summary>Her line in the player's language. Who owns her voice hears it, too.</summary>
    string GetIntroDialogueTranslationAndPlay(string id, string english)
    {
        var line = Translations.GetDialogueTranslation(id, english);
        if (KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.FullVoices))
        {
            Voiceover.SetCurrentBundle(Voiceover.BundleType.Tutorial);
            Voiceover.Play(Balance.GirlName.VezaraIntro, Voiceover.BundleType.Tutorial, id, VoiceoverDelay, line, Faery?.Get<Figure>()?.Skeleton?.Mood);
        }
        return line;
    }
}
