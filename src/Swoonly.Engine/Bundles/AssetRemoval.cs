namespace Swoonly.Engine;

/// <summary>Takes assets of a closed bundle off the objects that still show them.</summary>
static class AssetRemoval
{
    public static void TakeOff(HashSet<object> assets)
    {
        if (assets.Count == 0) return;
        foreach (var scene in Scenes.All.Append(Host.Current.Scenes.LastingScene))
            foreach (var root in scene.Roots)
                foreach (var component in root.AllBelow<Component>())
                    TakeOff(component, assets);
        Host.Current.Renderer.Pictures.Forget(assets.OfType<Sprite>().Select(static s => s.Texture));
    }

    static void TakeOff(Component component, HashSet<object> assets)
    {
        bool IsGone(object? asset) => asset != null && assets.Contains(asset);
        switch (component)
        {
            case Image image:
                if (IsGone(image.Sprite)) image.Sprite = null;
                if (IsGone(image.MaskedBy)) image.MaskedBy = null;
                break;
            case Particles particles when IsGone(particles.Sprite):
                particles.Sprite = null;
                break;
            case Figure figure when IsGone(figure.Skeleton):
                figure.Skeleton = null;
                break;
            case SoundSource source when IsGone(source.Clip):
                source.Stop();
                source.Clip = null;
                break;
        }
    }
}
