namespace Swoonly.Game;

public sealed partial class Voiceover
{
    readonly List<SceneObject> blockers = [];

    /// <summary>While somebody blocks, nobody speaks.</summary>
    public void AddPlaybackBlocker(SceneObject blocker) => blockers.Add(blocker);

    public void RemovePlaybackBlocker(SceneObject blocker, bool playQueued) => blockers.Remove(blocker);
}
