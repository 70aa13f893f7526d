namespace Swoonly.Game;

/// <summary>The bottom bar's button of the events. It tells when the running one ends, and sees to it that the next one begins.</summary>
public sealed class TaskCountdown : Component
{
    float tick;

    /// <summary>Without an event there is no button.</summary>
    public void Init(EventData? currentEvent)
    {
        Object.Active = currentEvent != null;
        if (currentEvent == null || Object.GetBelow<CountdownBehaviour>() is not { } countdownText) return;
        countdownText.OnCompleted = OnCompleted;
        countdownText.EndDate = currentEvent.EndTimeUTC;
    }

    /// <summary>The panel is closed most of the time, but tasks go on.</summary>
    protected override void OnFrame()
    {
        tick += Time.Delta;
        if (tick < 1) return;
        tick %= 1;
        Utilities.CheckCachedServerTime(valid =>
        {
            // It hides while nobody can tell the time, and until the guide has opened the button.
            Object.GetBelow<CountdownBehaviour>()?.Object.Active = valid && Object.Get<Button>() is { Interactable: true };
            if (valid) GameState.GetTaskSystem()?.CompleteDueTasks();
        }, this);
    }

    static void OnCompleted() => GameState.GetTaskSystem()?.LoadEventInternal();
}
