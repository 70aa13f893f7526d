namespace Swoonly.Game;

/// <summary>Leaves for another scene, after the game was put away safely.</summary>
public sealed class SceneLoader : Component
{
    /// <summary>Where to.</summary>
    public string Scene { get; set; } = "";

    public void Load()
    {
        if (GameState.currentState is { } game)
        {
            // A second tap finds everything cleared, and must not save that.
            if (!GameState.Initialized) return;
            // At once: what is only queued would be written after everything was cleared, or never.
            game.StoreState(force: true);
            PlayerPrefs.Save();
            game.PrepareReset();
            Girl.Reset(false);
            GameState.Initialized = false;
        }
        Scenes.Load(Scene);
    }
}
