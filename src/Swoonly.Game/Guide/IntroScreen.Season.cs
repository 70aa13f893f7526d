namespace Swoonly.Game;

/// <summary>The lessons of a season, from its own sheet.</summary>
public sealed partial class IntroScreen
{
    /// <summary>Follows a meeting. Kept until it was heard to its end: the game may be closed before.</summary>
    const string OwedLesson = "SeasonLesson";

    const string FirstLesson = "Tutorial";

    readonly Queue<TutorialStep> customPesTutorialSteps = new();
    Action? customCallback;

    public void PESStart() => StartPesTutorialWithCustomFlags(FirstLesson);

    /// <returns>Gives the lesson that belongs to her.</returns>
    internal static Action OweLesson(Girl girl)
    {
        PlayerPrefs.SetString(OwedLesson, Universe.PES && girl.Data.Id == 1 ? FirstLesson : girl.GirlName.ToString());
        return static () => GameState.GetIntroScreen()?.GiveOwedLesson();
    }

    /// <summary>What the last visit to this season was too short for.</summary>
    internal static IEnumerator CatchUp()
    {
        if (!PlayerPrefs.HasKey(OwedLesson)) yield break;
        yield return Turn.Of(Speaker.Lesson);
        GameState.GetIntroScreen()?.GiveOwedLesson();
    }

    void GiveOwedLesson()
    {
        if (PlayerPrefs.GetString(OwedLesson) is not { Length: > 0 } lesson) return;
        if (Universe.PesTutorial.Any(step => step.tutorialFlag.Equals(lesson, StringComparison.OrdinalIgnoreCase))) customCallback = Forget;
        else Forget();
        StartPesTutorialWithCustomFlags(lesson);

        static void Forget() => PlayerPrefs.DeleteKey(OwedLesson);
    }

    /// <param name="callback">Runs once, when everything was said.</param>
    public void TicketBoothIntro(Action callback)
    {
        customCallback = callback;
        StartPesTutorialWithCustomFlags("TicketBoothIntro");
    }

    /// <summary>Says what the sheet has for that moment; a season may have nothing.</summary>
    public void StartPesTutorialWithCustomFlags(string tutorialFlag)
    {
        var steps = Universe.PesTutorial.Where(step => step.tutorialFlag.Equals(tutorialFlag, StringComparison.OrdinalIgnoreCase)).ToArray();
        customPesTutorialSteps.Clear();
        foreach (var step in steps) customPesTutorialSteps.Enqueue(step);
        if (steps.Length > 0) ProcessNextTutorialStep();
    }

    public void ProcessNextTutorialStep()
    {
        if (!customPesTutorialSteps.TryDequeue(out var step))
        {
            OnClose();
            return;
        }
        Interrupt(SeasonSteps);
        introState = SeasonSteps;
        PointAt("", "");
        Button?.Object.Active = true;
        Say(new(step.localizationText.English, "tutorial_" + step.localizationText.Id), customPesTutorialSteps.Count == 0 ? Answer.Ok : Answer.Next);
    }

    void EndSeasonStep()
    {
        introState = SeasonSteps;
        if (customPesTutorialSteps.Count == 0)
        {
            var done = customCallback;
            customCallback = null;
            done?.Invoke();
        }
        ProcessNextTutorialStep();
    }
}
