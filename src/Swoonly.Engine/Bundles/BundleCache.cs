using System.Security.Cryptography;
using System.Text;

namespace Swoonly.Engine;

/// <summary>Downloaded bundles under the hash of their address and version, at most 1 GB; what was unused longest goes first.</summary>
sealed class BundleCache(string saves)
{
    const long Room = 1L << 30;

    readonly string folder = saves.Length == 0 ? "" : Path.Combine(saves, "bundles");

    public string? Find(string url, UInt128 version)
    {
        if (version == 0 || folder.Length == 0) return null;
        var path = Place(url, version);
        if (!File.Exists(path)) return null;
        File.SetLastAccessTimeUtc(path, DateTime.UtcNow);
        return path;
    }

    public BundleSource Store(string url, UInt128 version, byte[] data)
    {
        // Opened from memory first: what can't be read is not worth keeping.
        var source = new BundleSource.PackedSource(new MemoryStream(data));
        if (version == 0 || folder.Length == 0) return source;
        Directory.CreateDirectory(folder);
        var path = Place(url, version);
        File.WriteAllBytes(path + "~", data);
        File.Move(path + "~", path, overwrite: true);
        MakeRoom();
        return source;
    }

    public void Clear()
    {
        if (folder.Length > 0 && Directory.Exists(folder)) Directory.Delete(folder, recursive: true);
    }

    string Place(string url, UInt128 version) =>
        Path.Combine(folder, Convert.ToHexStringLower(SHA256.HashData(Encoding.UTF8.GetBytes($"{url}\n{version}"))));

    void MakeRoom()
    {
        var files = new DirectoryInfo(folder).GetFiles().OrderByDescending(static f => f.LastAccessTimeUtc).ToArray();
        long kept = 0;
        foreach (var file in files)
            if ((kept += file.Length) > Room) file.Delete();
    }
}
