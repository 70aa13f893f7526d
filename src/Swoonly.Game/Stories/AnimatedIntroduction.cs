namespace Swoonly.Game;

/// <summary>An introduction with moving pictures, which lie in the girl's own bundle.</summary>
public abstract class AnimatedIntroduction(Girl girl) : GenericIntroduction(girl)
{
    Bundle? _animatedBundle;

    /// <summary>Objects of the stage, as the provider knows them.</summary>
    protected abstract IReadOnlyList<string> Stage { get; }

    /// <summary>Called when the bundle is there. Without it the scene plays in still pictures.</summary>
    protected abstract void SetStage(IntroProvider provider, Bundle bundle);

    public sealed override IEnumerator Initialize(IntroProvider provider)
    {
        yield return base.Initialize(provider);
        if (GameState.AssetManager is not { } bundles) yield break;
        var request = bundles.GetBundleAsync(GetAssetBundleName(Name), downloadWithoutPrompt: true);
        yield return request;
        if (request.AssetBundle is not { } bundle) yield break;
        _animatedBundle = bundle;
        SetStage(provider, bundle);
    }

    // The crush comes when the picture says so, not the line.
    public sealed override void HandleDozod(IntroProvider provider) => Calm(provider);

    public sealed override void Fade(IntroProvider provider, float alpha)
    {
        foreach (var name in Stage)
            provider.Object.Find<Graphic>(name)?.Tint = Color.White.WithAlpha(alpha);
    }

    public sealed override void Destroy(IntroProvider provider)
    {
        base.Destroy(provider);
        foreach (var name in Stage) provider.Object.Show(name, false);
        if (_animatedBundle != null) GameState.AssetManager?.UnloadBundle(_animatedBundle, unloadAllLoadedObjects: true);
        _animatedBundle = null;
    }

    protected static void Animate(IntroProvider provider, Bundle bundle, string name, string animation, string prefix)
    {
        if (provider.Object.Find(name) is { } element) Utilities.InitSpineAnimation(bundle, anchor: null, animation, onSuccess: null, element, prefix: prefix);
    }

    protected static Figure? Actor(IntroProvider provider, string name) => provider.Object.Find<Figure>(name);
}
