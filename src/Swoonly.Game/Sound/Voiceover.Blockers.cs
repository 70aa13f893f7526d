namespace Swoonly.Game;

/// <summary>Screens during which nobody speaks.</summary>
public sealed partial class Voiceover
{
    readonly List<SceneObject> blockers = [];

    /// <summary>Who comes twice has to go twice.</summary>
    public void AddPlaybackBlocker(SceneObject blocker)
    {
        blockers.Add(blocker);
        // Who has only drawn breath speaks afterwards: the report of an absence opens just before she greets.
        if (playRoutine != null)
        {
            KeepForLater(delayed);
            ForgetLast();
        }
        Silence();
    }

    /// <param name="blocker">Whoever asked for silence.</param>
    /// <param name="playQueued">Whether what was to be said meanwhile is said now.</param>
    public void RemovePlaybackBlocker(SceneObject blocker, bool playQueued)
    {
        blockers.Remove(blocker);
        if (blockers.Count == 0 && playQueued) PlayQueuedId();
    }
}
