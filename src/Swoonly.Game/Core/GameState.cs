namespace Swoonly.Game;

/// <summary>The running game. One file per subject.</summary>
public sealed partial class GameState : Component
{
    public static GameState? currentState { get; private set; }
    public static ReactiveProperty<bool> UniverseReady { get; } = new();
    public static bool Initialized { get; set; }

    /// <summary>There are no adult variants.</summary>
    public const bool NSFW = false;

    public void QueueSave() { }
    public void PrepareReset() { }
}
