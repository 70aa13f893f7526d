namespace Swoonly.Game;

/// <summary>The places of a date.</summary>
public sealed partial class DialogueManager
{
    static readonly Dictionary<string, Func<IResourceLoader>> Loaders = new()
    {
        [nameof(SpineResourceLoader)] = static () => new SpineResourceLoader(), [nameof(SpineTextureResourceLoader)] = static () => new SpineTextureResourceLoader(),
    };

    readonly HashSet<string> _loadedResources = [];
    SceneObject? _currentSceneContainer;

    public sealed class SceneDescription : ISceneRecord
    {
        /// <summary>The bundle that she comes from. One that was loaded is not loaded again.</summary>
        public string Resource { get; set; } = "";

        /// <summary>The class that loads it.</summary>
        public string Loader { get; set; } = "";

        /// <summary>What the loader needs from the bundle.</summary>
        public string[] Dependencies { get; set; } = [];

        /// <summary>The backdrop with her in front. The script goes there by its name.</summary>
        public SceneObject? Container { get; set; }
    }

    /// <summary>The first one is shown first.</summary>
    public SceneDescription[] SceneDescriptions { get; set; } = [];

    IEnumerator LoadFirstScene()
    {
        if (SceneDescriptions.FirstOrDefault() is not { Container: not null } first)
        {
            Log.Error("Scene description 0 is missing container");
            // Nobody else may have anything to load: the loading screen must not wait for ever.
            if (LoadingScreen != null) LoadingScreen.CompleteLoad(LoadingScreen.AddLoad(1));
            yield break;
        }
        var load = LoadingScreen?.AddLoad(1) ?? -1;
        if (first.Resource.Length > 0) yield return LoadResource(first);
        LoadingScreen?.CompleteLoad(load);
    }

    IEnumerator SwitchScene(string name)
    {
        if (Array.Find(SceneDescriptions, d => d.Container?.Name == name) is not { Container: { } next } description)
        {
            Log.Error($"Invalid transition to {name}");
            yield break;
        }
        if (Fader != null) yield return Fader.FadeOut();
        _currentSceneContainer?.Active = false;
        _currentSceneContainer = null;
        if (description.Loader.Length > 0 && !_loadedResources.Contains(description.Resource))
        {
            LoadingScreen?.Object.Active = true;
            yield return LoadResource(description);
            LoadingScreen?.Object.Active = false;
        }
        _currentSceneContainer = next;
        next.Active = true;
        if (Fader != null) yield return Fader.FadeIn();
    }

    IEnumerator LoadResource(SceneDescription description)
    {
        _loadedResources.Add(description.Resource);
        if (Loaders.TryGetValue(description.Loader, out var make)) yield return make().Load(description, this);
        else Log.Error($"Failed to get resource loader {description.Loader}");
    }
}
