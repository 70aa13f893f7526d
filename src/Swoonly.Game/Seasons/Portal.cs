namespace Swoonly.Game;

/// <summary>The cover over a main scene that is built anew without the title: into a season, out of it, or into another era.</summary>
public sealed partial class Portal : Cover
{
    const string SceneName = "portal";

    /// <summary>How long the sting plays before the main scene starts.</summary>
    public float AudioPlaytime { get; set; }
    public SoundSource? StingEffect { get; set; }

    /// <summary>What goes when the main scene starts. The cover itself stays until that scene takes it away.</summary>
    public List<SceneObject> DestroyOnLoad { get; set; } = [];

    /// <summary>Leaves the present scene for a new main one.</summary>
    public static void Open()
    {
        var load = Scenes.Load(SceneName);
        GameState.currentState?.Run(GoOnWithoutCover());

        // Only a scene that could not be replaced is there to see it.
        IEnumerator GoOnWithoutCover()
        {
            yield return load;
            GameState.StartAnew();
        }
    }

    protected override void OnStart()
    {
        StingEffect?.Volume = Settings.EffectsVolume;
        Run(LoadScene());
    }

    IEnumerator LoadScene()
    {
        var load = Scenes.Add(TitleScreen.MainScene, hold: true);
        yield return Wait.Until(() => load.Done || load.IsBuilt);
        if (!load.IsBuilt)
        {
            // The title can tell the player what this cover has no words for.
            GameState.StartAnew();
            yield break;
        }
        StingEffect?.Play();
        yield return Wait.Seconds(AudioPlaytime);
        load.Hold = false;
        foreach (var o in DestroyOnLoad) o.Destroy();
    }
}
