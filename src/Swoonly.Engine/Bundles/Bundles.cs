namespace Swoonly.Engine;

public static class Bundles
{
    static BundleCache Cache => Host.Current.Assets.Cache;

    /// <param name="file">A folder or a packed file inside the content folder.</param>
    /// <param name="name">What the bundle is called from then on; its file when nothing is given.</param>
    public static BundleRequest Open(string file, string? name = null) => BundleRequest.Opened(name ?? file, () => BundleSource.Open(Inside(file)));

    /// <param name="url">Where it is downloaded from unless it is kept already.</param>
    /// <param name="version">0: never kept.</param>
    /// <param name="name">What the bundle is called from then on.</param>
    public static BundleRequest Fetch(string url, UInt128 version = default, string? name = null)
    {
        // Names are logged, and a query may hold what nobody else should read.
        name ??= url.Split('?')[0];
        return OpenKept(url, version, name) ?? BundleRequest.Downloading(url, name, Cache, version);
    }

    /// <summary>Null when no download was kept, or it is damaged: nothing is asked from the network.</summary>
    public static BundleRequest? OpenKept(string url, UInt128 version, string name) => Cache.Open(url, version) is { } kept ? BundleRequest.Opened(name, () => kept) : null;

    public static bool IsCached(string url, UInt128 version) => Cache.Has(url, version);

    public static void ClearCache() => Cache.Clear();

    static string Inside(string file)
    {
        if (Host.Current.Options.Content.Length == 0) throw new FileNotFoundException("there is no content");
        var content = Path.GetFullPath(Host.Current.Options.Content);
        var path = Path.GetFullPath(Path.Combine(content, file));
        if (!path.StartsWith(content + Path.DirectorySeparatorChar, StringComparison.Ordinal)) throw new InvalidDataException("bundles lie inside the content folder");
        return Directory.Exists(path) || File.Exists(path) ? path : path + ".bundle";
    }
}
