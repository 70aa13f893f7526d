namespace Swoonly.Game;

public static partial class Utilities
{
    /// <summary>Reads one picture of a loaded bundle without holding up a frame.</summary>
    public sealed class AsyncSpriteAssetRequest(Bundle? bundle, string assetName)
    {
        /// <summary>Null until it is there, and when it can't be had.</summary>
        public Sprite? Sprite { get; private set; }

        public IEnumerator GetSpriteAsync()
        {
            if (bundle == null) yield break;
            var request = bundle.LoadAsync<Sprite>(assetName);
            yield return request;
            Sprite = request.Asset;
            if (Sprite == null) Log.Error($"AsyncSpriteAssetRequestException: {(bundle.Exists ? bundle.Name : "null")}:{assetName}");
        }
    }

    /// <summary>Fills one place of an array. The bundle stays loaded.</summary>
    public static IEnumerator LoadBundleSpriteAsync(string assetBundleName, string assetName, Sprite?[] array, int index)
    {
        var bundle = GameState.AssetManager!.GetBundleAsync(assetBundleName, downloadWithoutPrompt: false);
        yield return bundle;
        if (bundle.AssetBundle == null) yield break;
        var request = new AsyncSpriteAssetRequest(bundle.AssetBundle, assetName);
        yield return request.GetSpriteAsync();
        array[index] = request.Sprite;
    }
}
