namespace Swoonly.Game;

/// <summary>What makes her speak.</summary>
public sealed partial class IntroScreen
{
    /// <summary>Steps that begin a topic. The next ones count up from here.</summary>
    const int Welcome = 0, DadiveLesson = 10, JobLesson = 20, PayLesson = 30, WishLesson = 40, HobbyLesson = 50, Affection = 60, TimeBlocks = 70,
        Prestige = 90, PurchaseThanks = 100, FinalImage = 110, OfferwallThanks = 120, SeasonSteps = 1000;

    /// <summary>Bits of "Tutorial", by which the game remembers what was told once. Old saves may have 0x4, which no lesson uses any more.</summary>
    static readonly Dictionary<int, int> Told = new() { [TimeBlocks] = 0x2, [Prestige] = 0x8, [FinalImage] = 0x10, [Affection] = AffectionTold };
    internal const int AffectionTold = 0x20;

    /// <summary>Topics whose turn is still to come.</summary>
    readonly HashSet<int> due = [];

    /// <summary>In seconds. First the player reads what a girl has answered, and enjoys what he has reached.</summary>
    const float TimeToRead = 4;

    int introState;

    /// <summary>The lesson that somebody interrupted.</summary>
    int? unfinished;

    /// <summary>The story has begun: whoever starts the game again comes back to it.</summary>
    internal static void NoteBeginning() => PlayerPrefs.SetInt("Tutorial", 1);

    internal static void ForgetLessons() => PlayerPrefs.DeleteKey("Tutorial");

    /// <summary>Dadive is out of sight, and the player is still shaking.</summary>
    public void FirstIntro()
    {
        if (CloudSession.AskBefore(FirstIntro)) return;
        transition = 0;
        Faery?.Scale = Vector2.Zero;
        Begin(Welcome);
        Utilities.PlaySound(Audio.AudioFile.GuideArrives);
    }

    public void OnClickGirlButton()
    {
        PanelScript.Current?.ClickGirl();
        Begin(DadiveLesson);
        GameState.GetGirlScreen()?.SetGirl(Girl.FindGirl(Balance.GirlName.Dadive));
    }

    public void JobIntro()
    {
        Begin(JobLesson);
        SetJobsBackKey(false);
    }

    /// <summary>The first pay. Who left the first lesson half-way and came back is not taught again.</summary>
    public void JobFinished()
    {
        if (TutorialState == State.JobsActive) BeginWhenCalm(PayLesson);
    }

    public void DadiveFinished()
    {
        Begin(WishLesson);
        ShowBadge("GirlsBTN", false);
        ShowBadge("JobsBTN", false);
    }

    public void HobbyStart() => BeginWhenCalm(HobbyLesson);
    public void AffectionStart() => BeginOnce(Affection);
    public void TimeBlockStart() => BeginOnce(TimeBlocks);
    public void PrestigeStart() => BeginOnce(Prestige);
    public void FinalImageStart() => BeginOnce(FinalImage);

    void BeginOnce(int topic)
    {
        if ((PlayerPrefs.GetInt("Tutorial", 1) & Told[topic]) == 0) BeginWhenCalm(topic);
    }

    /// <summary>She never talks into a celebration, a report or what the player has opened.</summary>
    void BeginWhenCalm(int topic)
    {
        if ((!Object.Active || introState < topic || introState >= topic + 10) && due.Add(topic)) GameState.currentState?.Run(BeginInTurn(topic));
    }

    IEnumerator BeginInTurn(int topic)
    {
        yield return Turn.Of(Speaker.Lesson, calm: topic is Affection or Prestige ? TimeToRead : 0);
        due.Remove(topic);
        // She comes back to it when a girl is looked at again.
        if (topic == Affection && !LacksOnlyHearts) yield break;
        Begin(topic);
        if (topic == HobbyLesson) ShowBadge("HobbyBTN", true);
        if (Told.TryGetValue(topic, out var bit)) PlayerPrefs.SetInt("Tutorial", PlayerPrefs.GetInt("Tutorial", 1) | bit);
    }

    static bool LacksOnlyHearts => Girls.IsOpen && Girls.CurrentGirl is { } girl && girl.Hearts < girl.HeartRequirement && girl.MeetsRequirements();

    void Begin(int topic)
    {
        Interrupt(topic);
        introState = topic;
        var step = Steps[topic];
        Speak(step);
        if (step.Report > 0) TrackTutorialStep(step.Report, step.Topic, isFinal: false);
    }

    /// <summary>Lessons open the game's buttons: one that was cut short would leave them closed for good.</summary>
    void Interrupt(int by)
    {
        if (by <= HobbyLesson) unfinished = null;
        else if (Object.Active && introState < Affection) unfinished ??= introState;
    }

    void GiveWordBack()
    {
        if (unfinished is not { } step) return;
        unfinished = null;
        introState = step;
        Speak(Steps[step]);
    }

    static void TrackTutorialStep(int step, string type, bool isFinal)
    {
        AnalyticsManager.OnTutorialStep(step, type);
        AdjustEventManager.Instance.QueueEvent("tutorial_step_ends", null, new() { ["tutorial_type"] = type, ["description"] = "", ["is_final"] = isFinal, ["step_number"] = step });
    }
}
