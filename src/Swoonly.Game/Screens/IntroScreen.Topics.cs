namespace Swoonly.Game;

/// <summary>What makes her speak.</summary>
public sealed partial class IntroScreen
{
    /// <summary>Steps that begin a topic. The next ones count up from here.</summary>
    const int Welcome = 0, DadiveLesson = 10, JobLesson = 20, PayLesson = 30, WishLesson = 40, HobbyLesson = 50, Affection = 60, TimeBlocks = 70,
        Lover = 80, Prestige = 90, PurchaseThanks = 100, FinalImage = 110, OfferwallThanks = 120, SeasonSteps = 1000;

    int introState;

    /// <summary>The lesson that somebody interrupted.</summary>
    int? unfinished;

    /// <summary>Dadive is out of sight, and the player is still shaking.</summary>
    public void FirstIntro()
    {
        transition = 0;
        if (Faery != null) Faery.Scale = Vector2.Zero;
        Begin(Welcome);
        Utilities.PlaySound(Audio.AudioFile.GuideArrives);
    }

    public void OnClickGirlButton()
    {
        Panels?.ClickGirl();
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
        if (TutorialState == State.JobsActive) Begin(PayLesson);
    }

    public void DadiveFinished()
    {
        Begin(WishLesson);
        ShowBadge("GirlsBTN", false);
        ShowBadge("JobsBTN", false);
    }

    /// <summary>Dadive's first level and the first hobby come together, and are celebrated first.</summary>
    public void HobbyStart()
    {
        if (isHobbyDue || (Object.Active && introState is HobbyLesson or HobbyLesson + 1)) return;
        isHobbyDue = true;
        GameState.currentState?.Run(StartHobbyWhenCalm());
    }

    public void AffectionStart() => BeginOnce(Affection, 0x20);
    public void TimeBlockStart() => BeginOnce(TimeBlocks, 0x2);
    public void LoverStart() => BeginOnce(Lover, 0x4);
    public void PrestigeStart() => BeginOnce(Prestige, 0x8);
    public void FinalImageStart() => BeginOnce(FinalImage, 0x10);

    bool isHobbyDue;

    IEnumerator StartHobbyWhenCalm()
    {
        yield return null;
        while (GameState.GetGirlScreen()?.Object.Find("Level Celebration") is { IsShown: true }) yield return null;
        isHobbyDue = false;
        Begin(HobbyLesson);
        ShowBadge("HobbyBTN", true);
    }

    /// <param name="topic">Its first step.</param>
    /// <param name="seen">Its bit in "Tutorial", by which the game remembers that it was told.</param>
    void BeginOnce(int topic, int seen)
    {
        var told = PlayerPrefs.GetInt("Tutorial", 1);
        if ((told & seen) != 0) return;
        Begin(topic);
        PlayerPrefs.SetInt("Tutorial", told | seen);
    }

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
