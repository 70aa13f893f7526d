namespace Swoonly.Game;

/// <summary>Gives a figure that is already there other pictures: each dependency is named like the layer that it goes on.</summary>
public sealed class SpineTextureResourceLoader : IResourceLoader
{
    public IEnumerator Load(DialogueManager.SceneDescription description, DialogueManager context)
    {
        Bundle? bundle = null;
        yield return ResourceUtilities.LoadAssetBundle(description.Resource, found => bundle = found);
        if (bundle == null) yield break;
        var pictures = new List<(string Layer, Sprite Picture)>();
        foreach (var name in description.Dependencies)
            yield return ResourceUtilities.LoadAsset<Sprite>(bundle, context.LoadingScreen, name, found =>
            {
                if (found != null) pictures.Add((name, found));
            });
        if (description.Container?.GetBelow<Figure>() is not { } figure) Log.Error("Scene container is missing skeleton graphic!");
        else if (pictures.Count != description.Dependencies.Length || pictures.Exists(p => figure.Skeleton?.Layers.Contains(p.Layer) != true))
            Log.Error("Length mismatch for skeleton atlases");
        else pictures.ForEach(p => figure.Dress(p.Layer, p.Picture));
    }
}
