namespace Swoonly.Game;

/// <summary>Introduces somebody whom the store sells, as soon as all her pictures are there.</summary>
public abstract class StoreBio : Component
{
    Bundle? _biosBundle;
    Bundle? _achievementsBundle;

    /// <param name="fill">Writes the texts and sets the pictures, which come from the bundles of bios and of achievements.</param>
    protected void Open(Action<Bundle, Bundle> fill)
    {
        if (GameState.AssetManager is not { } bundles) return;
        bundles.GetBundle("universe/bios", downloadWithoutPrompt: false, bios => bundles.GetBundle(Achievements.PictureBundle, downloadWithoutPrompt: false, achievements =>
        {
            Release();
            (_biosBundle, _achievementsBundle) = (bios, achievements);
            if (bios == null || achievements == null || !this.IsAlive())
            {
                Release();
                return;
            }
            fill(bios, achievements);
            Object.Active = true;
        }));
    }

    protected override void OnDisabled() => Release();

    protected void SetPicture(string path, Bundle bundle, string asset) => Object.Find<Image>("Dialog/" + path)?.Sprite = bundle.Load<Sprite>(asset);

    void Release()
    {
        GameState.AssetManager?.UnloadBundle(_biosBundle, true);
        GameState.AssetManager?.UnloadBundle(_achievementsBundle);
        _biosBundle = _achievementsBundle = null;
    }
}
