namespace Swoonly.Game;

/// <summary>The lessons of a season, from its own sheet.</summary>
public sealed partial class IntroScreen
{
    readonly Queue<TutorialStep> customPesTutorialSteps = new();
    Action? customCallback;

    public void PESStart() => StartPesTutorialWithCustomFlags("Tutorial");

    /// <summary>The lesson that follows a meeting.</summary>
    internal void ExplainAfter(Girl girl)
    {
        if (Universe.PES && girl.Data.Id == 1) PESStart();
        else StartPesTutorialWithCustomFlags(girl.GirlName.ToString());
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
