namespace Swoonly.Game;

/// <summary>Pictures come one after the other, so that the stage keeps moving.</summary>
public sealed partial class IntroProvider
{
    const string SharedBundle = "universe/intro";

    /// <summary>Pictures that show several girls.</summary>
    static readonly string[] SharedPictures = ["eventCGs00_monsters", "eventCGs00_kaiju"];

    public IEnumerator LoadIntroSpritesAsync(string assetBundle, string[] names)
    {
        UnloadBundles();
        Sprites = new Sprite?[names.Length];
        if (GameState.AssetManager is not { } bundles) yield break;
        if (names.Length > 0 && SharedPictures.Contains(names[0]))
        {
            var shared = bundles.GetBundleAsync(SharedBundle, downloadWithoutPrompt: false);
            yield return shared;
            if (shared.AssetBundle != null) loadedBundles.Add(shared.AssetBundle);
        }
        var own = bundles.GetBundleAsync(assetBundle, downloadWithoutPrompt: false);
        yield return own;
        if (own.AssetBundle == null) yield break;
        loadedBundles.Add(own.AssetBundle);
        foreach (var bundle in loadedBundles.ToArray())
            for (var i = 0; i < names.Length; i++)
            {
                if (names[i].Length == 0 || Sprites[i] != null) continue;
                var request = bundle.LoadAsync<Sprite>(names[i]);
                yield return request;
                Sprites[i] = request.Asset;
            }
    }

    IEnumerator LoadAssets(GenericIntroduction script)
    {
        _loadingSpinner ??= Object.Find<SillyLoadingSpinner>("Loading");
        if (_loadingSpinner is { } spinner)
        {
            spinner.Init();
            spinner.Object.Active = true;
            spinner.OnShowSkip = () => SkipButton.Object.Active = true;
        }
        Remember(script.Girl);
        yield return script.Initialize(this);
        _loadingSpinner?.Object.Active = false;
        Mask?.Active = true;
        Portrait.Object.Active = true;
        Surroundings?.Object.Active = true;
    }

    /// <summary>Whoever was met has a first picture in the album.</summary>
    static void Remember(Girl girl)
    {
        Album.Add(girl.Data, 0);
        if (Girls.TwinOf(girl) is { } twin) Album.Add(twin.Data, 0);
    }

    void UnloadBundles() => GameState.AssetManager?.UnloadAll(loadedBundles);
}
