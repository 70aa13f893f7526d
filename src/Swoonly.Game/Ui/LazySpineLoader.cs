namespace Swoonly.Game;

/// <summary>Loads an animated figure when its panel is first shown.</summary>
public sealed class LazySpineLoader : Component
{
    SceneObject? _spinner;
    Bundle? _assetBundle;
    float untouched;

    /// <summary>Which bundle; set before the panel is shown, like <see cref="AnimationName"/>.</summary>
    public string AssetBundle { get; set; } = "";
    public string AnimationName { get; set; } = "";

    /// <summary>Gives the memory back when the panel closes.</summary>
    public bool UnloadOnDisable { get; set; }

    SceneObject? Spine => Object.Find("Spine");

    protected override void OnEnabled()
    {
        untouched = 0;
        _spinner = Object.Find("Spinner");
        if (Spine?.Get<Figure>()?.Skeleton != null && _assetBundle is { Exists: true }) return;
        Load();
    }

    void Load()
    {
        LoadFailure.Hide(Object);
        _spinner?.Active = true;
        Spine?.Active = false;
        Run(LoadFigure());
    }

    protected override void OnFrame()
    {
        LoadingIndicator.Turn(_spinner);
        Spine?.Get<Figure>()?.Speed = Turn.IsWatched(ref untouched) ? 1 : 0;
    }

    protected override void OnDisabled()
    {
        if (!UnloadOnDisable || _assetBundle == null) return;
        GameState.AssetManager?.UnloadBundle(_assetBundle, unloadAllLoadedObjects: true);
        _assetBundle = null;
    }

    IEnumerator LoadFigure()
    {
        if (GameState.AssetManager is not { } manager || Spine is not { } spine) yield break;
        // A picture on a page is smaller than the question would be.
        var request = manager.GetBundleAsync(AssetBundle, downloadWithoutPrompt: true);
        yield return request;
        _spinner?.Active = false;
        if (request.AssetBundle is not { } bundle)
        {
            LoadFailure.Show(Object, Load);
            yield break;
        }
        _assetBundle = bundle;
        Utilities.InitSpineAnimation(_assetBundle, null, AnimationName, null, spine);
    }
}
