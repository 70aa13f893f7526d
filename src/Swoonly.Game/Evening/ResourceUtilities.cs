namespace Swoonly.Game;

/// <summary>Loading for dialogue dates, with their loading screen looking on.</summary>
public static class ResourceUtilities
{
    /// <param name="bundle">Its name.</param>
    /// <param name="loaded">Called only when it is there.</param>
    public static IEnumerator LoadAssetBundle(string bundle, Action<Bundle> loaded)
    {
        yield return GameState.InitializeAssetManagerAsync();
        if (GameState.AssetManager is not { } manager)
        {
            Log.Error("AssetManager is null");
            yield break;
        }
        var request = manager.GetBundleAsync(bundle, downloadWithoutPrompt: true);
        yield return request;
        if (request.AssetBundle is { } found) loaded(found);
        else Log.Error($"Failed to download asset bundle {bundle}");
    }

    /// <summary>What is missing is null, and the loading goes on.</summary>
    public static IEnumerator LoadAsset<T>(Bundle bundle, LoadingScreen? loadingScreen, string name, Action<T?> loaded) where T : class
    {
        var load = loadingScreen?.AddLoad(1) ?? -1;
        var request = bundle.LoadAsync<T>(name);
        while (!request.Done)
        {
            loadingScreen?.UpdateLoad(load, request.Progress);
            yield return null;
        }
        loadingScreen?.CompleteLoad(load);
        loaded(request.Asset);
    }
}
