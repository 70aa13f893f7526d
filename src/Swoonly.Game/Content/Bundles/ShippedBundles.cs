using System.Security.Cryptography;
using System.Text;
using System.Text.Json;

namespace Swoonly.Game;

/// <summary>
/// The bundles that come with the program. In a checkout each is a folder two steps below one of the roots, such as
/// "sheets/universe/gamedata", so that a change is seen without any building; "bundles.json" lists further ones that are fetched
/// from a content host when they are needed.
/// </summary>
public static class ShippedBundles
{
    const string Optional = "bundles.json";
    static readonly string[] Roots = ["sheets", "languages", "dialogue", "pictures"];

    /// <summary>The bundle's folder or packed file, from the content folder.</summary>
    public static string? PathOf(string bundleName)
    {
        foreach (var root in Roots)
        {
            var path = Path.Combine(Host.Current.Options.Content, root, bundleName);
            if (Directory.Exists(path) || File.Exists(path + ".bundle")) return Path.Combine(root, bundleName);
        }
        return null;
    }

    public static Dictionary<string, AssetBundleManager.AssetBundleObject[]> Manifest()
    {
        var manifest = new Dictionary<string, AssetBundleManager.AssetBundleObject[]>(StringComparer.OrdinalIgnoreCase);
        foreach (var root in Roots)
        {
            var folder = Path.Combine(Host.Current.Options.Content, root);
            if (!Directory.Exists(folder)) continue;
            foreach (var path in Directory.EnumerateDirectories(folder).SelectMany(Directory.EnumerateFileSystemEntries).SelectMany(static p => Directory.Exists(p) && !Directory.EnumerateFiles(p).Any() ? Directory.EnumerateFileSystemEntries(p) : [p]))
            {
                var name = Path.GetRelativePath(folder, path).Replace('\\', '/');
                if (!Directory.Exists(path) && !name.EndsWith(".bundle", StringComparison.Ordinal)) continue;
                if (name.EndsWith(".bundle", StringComparison.Ordinal)) name = name[..^".bundle".Length];
                manifest.TryAdd(name, [new() { Name = VersionOf(name), BuiltIn = true }]);
            }
        }
        if (Files.Shipped(Optional) is { } more)
            foreach (var (name, entries) in JsonSerializer.Deserialize<Dictionary<string, AssetBundleManager.AssetBundleObject[]>>(more)!) manifest.TryAdd(name, entries);
        return manifest;
    }

    // What ships belongs to this build: its revision is version enough.
    internal static string VersionOf(string name) => Convert.ToHexStringLower(MD5.HashData(Encoding.UTF8.GetBytes(HashData.RecentGitHash + name)));
}
