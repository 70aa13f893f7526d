namespace Swoonly.Engine;

/// <summary>Takes assets of a closed bundle off the objects that still show them.</summary>
static class AssetRemoval
{
    public static void TakeOff(HashSet<object> assets)
    {
        if (assets.Count == 0) return;
        foreach (var scene in Scenes.All.Append(Host.Current.Scenes.LastingScene))
            foreach (var root in scene.Roots)
            {
                foreach (var image in root.AllBelow<Image>())
                    if (image.Sprite != null && assets.Contains(image.Sprite)) image.Sprite = null;
                foreach (var source in root.AllBelow<SoundSource>())
                    if (source.Clip != null && assets.Contains(source.Clip))
                    {
                        source.Stop();
                        source.Clip = null;
                    }
                foreach (var figure in root.AllBelow<Figure>())
                    if (figure.Skeleton != null && assets.Contains(figure.Skeleton)) figure.Skeleton = null;
            }
        Host.Current.Renderer.Pictures.Forget(assets.OfType<Sprite>().Select(static s => s.Texture));
    }
}
