using System.Security.Cryptography;
using System.Text;

namespace Swoonly.Engine;

/// <summary>Downloaded bundles under the hash of their address and version.</summary>
/// <param name="saves">The save folder. Empty: nothing is kept.</param>
sealed class BundleCache(string saves)
{
    readonly string folder = saves.Length == 0 ? "" : Path.Combine(saves, "bundles");
    readonly Lock gate = new();

    public bool Has(string url, UInt128 version) => version != 0 && folder.Length > 0 && File.Exists(Place(url, version));

    /// <summary>Null when it isn't there, or is damaged: then it is forgotten, so that it can be downloaded again.</summary>
    public BundleSource? Open(string url, UInt128 version)
    {
        if (!Has(url, version)) return null;
        var path = Place(url, version);
        try
        {
            return BundleSource.Open(path, () => Forget(path, "something in it has a wrong checksum"));
        }
        catch (Exception e) when (Patience.IsDiskError(e) || e is InvalidDataException)
        {
            Forget(path, e.Message);
            return null;
        }
    }

    static void Forget(string path, string reason)
    {
        Log.Warning($"[Bundles] a kept bundle is damaged and will be downloaded again: {reason}");
        Try(() => File.Delete(path));
    }

    /// <summary>Keeps a download, if there is a version to keep it under. May be called from any thread.</summary>
    /// <exception cref="InvalidDataException">It is no bundle, and not kept.</exception>
    public BundleSource Store(string url, UInt128 version, byte[] data)
    {
        var source = new PackedSource(new MemoryStream(data));
        if (version == 0 || folder.Length == 0) return source;
        lock (gate)
            Try(() => AtomicFile.Write(Place(url, version), data));
        return source;
    }

    public void Clear()
    {
        if (folder.Length > 0 && Directory.Exists(folder)) Try(() => Directory.Delete(folder, recursive: true));
    }

    string Place(string url, UInt128 version) =>
        Path.Combine(folder, Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{url}\n{version}"))));

    // The game goes on without its cache.
    static void Try(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e) when (Patience.IsDiskError(e))
        {
            Log.Warning($"[Bundles] the cache: {e.Message}");
        }
    }
}
