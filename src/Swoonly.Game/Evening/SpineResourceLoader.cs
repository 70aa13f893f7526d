namespace Swoonly.Game;

/// <summary>Brings a figure: the one dependency is its skeleton, which carries its pictures.</summary>
public sealed class SpineResourceLoader : IResourceLoader
{
    public IEnumerator Load(DialogueManager.SceneDescription description, DialogueManager context)
    {
        Bundle? bundle = null;
        yield return ResourceUtilities.LoadAssetBundle(description.Resource, found => bundle = found);
        if (bundle == null) yield break;
        Skeleton? skeleton = null;
        yield return ResourceUtilities.LoadAsset<Skeleton>(bundle, context.LoadingScreen, description.Dependencies.FirstOrDefault() ?? "", found => skeleton = found);
        if (skeleton == null) Log.Error($"[SpineResourceLoader] {description.Resource} has no skeleton \"{description.Dependencies.FirstOrDefault()}\"");
        else if (description.Container?.GetBelow<Figure>() is { } figure) figure.Skeleton = skeleton;
        else Log.Info("Scene container is missing skeleton graphic!");
        GameState.AssetManager?.UnloadBundle(bundle);
    }
}
