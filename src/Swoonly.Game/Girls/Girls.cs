namespace Swoonly.Game;

/// <summary>The girl screen.</summary>
public sealed partial class Girls : Component
{
    /// <summary>How much of her neighbour is seen beside the chosen girl, in canvas units.</summary>
    const float ListMargin = 90;

    /// <summary>In the previous frame.</summary>
    public static Girl? PreviousGirl { get; set; }

    /// <summary>Who is shown.</summary>
    public static Girl? CurrentGirl { get; set; }

    /// <summary>The player is with the girls.</summary>
    internal static bool IsOpen => GameState.GetGirlScreen() is { Object.IsShown: true };

    public Signal<Girl> OnGirlSelected { get; } = new();
    public Signal<Girl> OnGirlDeselected { get; } = new();
    public Signal<Girl> OnGirlInteraction { get; } = new();

    /// <summary>She makes another face, or wears something else.</summary>
    public Signal<(Girl Girl, Girl.SpriteType Face)> OnGirlSpriteChanged { get; } = new();

    public InteractionBox? InteractionBox { get; set; }
    public SceneObject? GirlInformation { get; set; }
    public SceneObject? StatInteraction { get; set; }
    public SceneObject? GiftInteraction { get; set; }
    public SceneObject? DateInteraction { get; set; }

    internal static void StartRun()
    {
        CurrentGirl = PreviousGirl = null;
        unlockedGirls.Clear();
        _girlsUnlocked = _girlsUnlockedAllTime = null;
    }

    // Another game begins, which may be a season: what this one knew belongs to its own save.
    protected override void OnCreated() => StartRun();

    protected override void OnStart()
    {
        GameState.UniverseReady.Follow(LoadAssets);
        Translations.CurrentLanguage.Follow(UpdateLanguage);
        var rows = Object.Find("Girl Information/Requirements")?.Children;
        for (var k = 0; k < 5 && k + 1 < (rows?.Count ?? 0); k++)
        {
            var index = k;
            rows![k + 1].Find<Button>("Speed")?.Clicked.Add(() => CompleteSpeedRequirement(index));
        }
    }

    protected override void OnEnabled()
    {
        if (CurrentGirl != null && GameState.UniverseReady.Value) UpdateRequirements(CurrentGirl);
    }

    /// <summary>She doesn't finish her sentence over another page.</summary>
    protected override void OnDisabled() => Voiceover.Stop(Voiceover.BundleType.Girl);

    protected override void OnFrame()
    {
        // The title still hides whoever was met before.
        if (GameState.UniverseReady.Value) FadeIn();
        if (CurrentGirl is not { } girl) return;
        if (girl != PreviousGirl)
        {
            girl.ResetRequirements();
            if (PreviousGirl is { Exists: true }) PreviousGirl.Choose(false);
            girl.Choose(true);
            List?.Show(girl.Object, ListMargin);
            PreviousGirl = girl;
        }
        SetButtons(girl);
        UpdateTalkPokeCooldowns(girl);
        Pulse(girl);
    }

    public void UpdateLanguage(int newLanguage)
    {
        if (CurrentGirl is not { } girl) return;
        foreach (var requirement in girl.Requirements) requirement.Dirty = true;
        UpdateHeartText(true);
        SetGirlInternal(girl, Act.Greeting);
        // While she offers a level she goes on with that, but her wishes are read, too.
        UpdateRequirements(girl);
    }

    /// <summary>Selects a girl; without one, shows the present one again.</summary>
    public void SetGirl(Girl? girl)
    {
        girl ??= CurrentGirl;
        if (girl == null) return;
        if (girl.HasLeft)
        {
            FeedbackPopup.Tell(Translations.Format("girl_writes", "{0} writes", Translations.TranslateGirlName(girl.GirlName)), girl.Card());
            return;
        }
        Voiceover.LoadBundle(girl);
        ForgetNews(girl);
        if (girl.GirlName > Balance.GirlName.VEzara && IntroScreen.TutorialState < IntroScreen.State.JobsActive) return;
        foreach (var requirement in girl.Requirements) requirement.Dirty = true;
        CurrentGirl?.DisplayFollowUp = false;
        Utilities.PlaySound(Audio.AudioFile.HoverSelect06);
        if (girl is { Hearts: 0, Love: 0 } && Meet(girl)) return;
        SetGirlInternal(girl, Act.Greeting);
        HideInteractions();
        ResetLoveAnimation();
        if (LastShown != girl.Data.Id)
        {
            RememberShown(girl.Data.Id);
            GameState.currentState?.QueueSave();
        }
        Girl.PrevGirl = Girl.LastGirl;
        Girl.LastGirl = girl.GirlName;
    }

    /// <returns>Whether her introduction plays instead.</returns>
    bool Meet(Girl girl)
    {
        if ((Universe.PES || !Settings.IntrosDisabled) && LaunchIntro(girl, firstMeeting: true))
        {
            GameState.currentState?.CheckCellphoneUnlock();
            return true;
        }
        girl.Hearts = 1;
        girl.SetIcon();
        Album.Add(girl.Data, 0);
        if (girl.GirlName == Balance.GirlName.Zerad) Translations.UpdateGirlNames();
        GameState.currentState?.CheckCellphoneUnlock();
        return false;
    }

    /// <returns>False for girls who have none: they just say hello.</returns>
    public bool LaunchIntro(Girl girl, bool firstMeeting)
    {
        if (Universe.PES)
        {
            if (firstMeeting) girl.Hearts = 1;
            GameState.FindChild<ModernIntro>("Popups/Modern Intro")?.Init(girl, useSexyData: false);
            return true;
        }
        if (!HasIntro(girl)) return false;
        if (firstMeeting)
        {
            girl.Hearts = 1;
            if (TwinOf(girl) is { Hearts: 0, Love: 0 } twin) twin.SetHearts(1, false);
        }
        GameState.GetCutSceneProvider()?.Initialize(IntroductionOf(girl));
        return true;
    }

    /// <summary>Whether there is a scene of how she was met.</summary>
    public static bool HasIntro(Girl girl) => IntroProvider.CanPlay(TellerOf(girl));

    /// <summary>They are met together.</summary>
    internal static Girl? TwinOf(Girl girl) => girl.GirlName switch
    {
        Balance.GirlName.Karma => Girl.FindGirl(Balance.GirlName.Sutra),
        Balance.GirlName.Sutra => Girl.FindGirl(Balance.GirlName.Karma),
        _ => null,
    };

    static Girl TellerOf(Girl girl) => girl.GirlName == Balance.GirlName.Sutra ? TwinOf(girl) ?? girl : girl;

    static GenericIntroduction IntroductionOf(Girl girl) => girl.GirlName switch
    {
        Balance.GirlName.Sutra => new GenericIntroduction(TellerOf(girl)) { Wanted = girl },
        Balance.GirlName.Dadive => new DadiveIntroduction(girl),
        Balance.GirlName.Doz => new DozIntroduction(girl),
        Balance.GirlName.Mallory => new MalloryIntroduction(girl),
        Balance.GirlName.Didad => new DidadIntroduction(girl),
        Balance.GirlName.Lydia => new LydiaIntroduction(girl),
        _ => new GenericIntroduction(girl),
    };
}
