namespace Swoonly.Engine;

public static class Bundles
{
    static BundleCache Cache => Host.Current.Assets.Cache;

    /// <summary>A folder or a packed file inside the content folder.</summary>
    public static BundleRequest Open(string file) => BundleRequest.Opened(file, () => BundleSource.Open(Inside(file)));

    /// <param name="url">Where it is downloaded from unless it is kept already.</param>
    /// <param name="version">0: never kept.</param>
    public static BundleRequest Fetch(string url, UInt128 version = default) =>
        Cache.Find(url, version) is { } kept ? BundleRequest.Opened(url, () => BundleSource.Open(kept)) : BundleRequest.Downloading(url, Cache, version);

    public static bool IsCached(string url, UInt128 version) => Cache.Find(url, version) != null;

    public static void ClearCache() => Cache.Clear();

    static string Inside(string file)
    {
        var content = Path.GetFullPath(Host.Current.Options.Content);
        var path = Path.GetFullPath(Path.Combine(content, file));
        if (!path.StartsWith(content + Path.DirectorySeparatorChar, StringComparison.Ordinal)) throw new InvalidDataException("bundles lie inside the content folder");
        return Directory.Exists(path) || File.Exists(path) ? path : path + ".bundle";
    }
}
