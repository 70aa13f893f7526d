using System.Text;
using System.Text.Json;

namespace Swoonly.Game;

public sealed partial class AssetBundleManager
{
    internal const string VersionKey = "__abm_manifest_version__";
    const string GameVersionKey = "__abm_manifest_game_version__";
    const string UseBuiltIn = "use-built-in";

    Dictionary<string, AssetBundleObject[]> _baseManifest = [];
    Dictionary<string, AssetBundleObject[]> _overrideManifest = [];

    /// <summary>Where the newest list of bundles came from.</summary>
    public enum ManifestOrigin { BuiltIn, Cache, Network }

    public ManifestOrigin ManifestSource { get; private set; }

    /// <summary>The file or address of that list; empty for the one that ships.</summary>
    public string ManifestPath { get; private set; } = "";

    public string ManifestOverrideInfo => _overrideManifest.Count == 0 ? "None" : $"{_overrideManifest.Count} bundles";

    /// <summary>Chooses the newer manifest that the server names, if any, and then makes the manager ready in every outcome.</summary>
    public IEnumerator InitializeAsync(string? manifestHash)
    {
        if (baseUri.Length == 0)
        {
            Log("You need to set the base uri before you can initialize.", ELoggingLevel.Error);
            yield break;
        }
        // The hash becomes part of a file name and an address.
        var wanted = manifestHash != null && manifestHash.All(static c => char.IsAsciiLetterOrDigit(c) || c is '-' or '_') ? manifestHash : "";
        var machine = Preferences.Machine;
        var isNewBuild = machine.GetString(GameVersionKey) != HashData.RecentGitHash;
        if (wanted == UseBuiltIn || isNewBuild) machine.Delete(VersionKey);
        var cached = machine.GetString(VersionKey);
        if (cached.Length > 0 && !LoadCachedOverride(cached)) cached = "";

        if (wanted.Length == 0 && cached.Length == 0) Log("No custom manifest provided", ELoggingLevel.Trace);
        else if (wanted.Length == 0 || wanted == cached || (!isNewBuild && LoadCachedOverride(wanted)))
            Log($"Found cached copy of {(wanted.Length == 0 ? cached : wanted)}", ELoggingLevel.Trace);
        else yield return DownloadOverride(wanted);

        // Hundreds of folders are looked at. What goes wrong there is thrown here, where the start can tell the player.
        Task<Dictionary<string, AssetBundleObject[]>>? manifest = null;
        App.Work(static () =>
        {
            var reading = new Task<Dictionary<string, AssetBundleObject[]>>(ShippedBundles.Manifest);
            reading.RunSynchronously();
            return reading;
        }, read => manifest = read);
        yield return Wait.Until(() => manifest != null);
        Initialize(manifest!.GetAwaiter().GetResult());
    }

    public bool Initialize() => Initialize(ShippedBundles.Manifest());

    bool Initialize(Dictionary<string, AssetBundleObject[]> manifest)
    {
        if (baseUri.Length == 0)
        {
            Log("You need to set the base uri before you can initialize.", ELoggingLevel.Error);
            return false;
        }
        _baseManifest = manifest;
        AssetBundleDownloader? next = null;
        foreach (var uri in baseUri) next = new AssetBundleDownloader(next, uri);
        _bundleDownloader = next;
        handler = new StreamingAssetsBundleDownloadDecorator(new AssetBundleCacheDecorator(next!, baseUri), defaultPrioritizationStrategy);
        Initialized = true;
        return _baseManifest.Count > 0;
    }

    public bool IsInManifest(string name) => GetBundleObjectsFromManifests(name).AssetBundleObjects != null;
    public bool IsBundleBuiltIn(string name) => _baseManifest.TryGetValue(name, out var entries) && entries.Any(static e => e.BuiltIn);
    public int GetBundleSize(string name) => GetBundleObjectsFromManifests(name).AssetBundleObjects is [var first, ..] ? first.Size : -1;

    public AssetHash[] GetHashNames(string name) => GetBundleObjectsFromManifests(name).AssetBundleObjects is { } entries
        ? [.. entries.Select(e => new AssetHash(name, e.Name, e.Size.ToString(CultureInfo.InvariantCulture), e.BuiltIn))]
        : [new AssetHash(name, "", "0", false)];

    public bool IsCached(string name)
    {
        if (GetBundleObjectsFromManifests(name).AssetBundleObjects is not { } entries) return false;
        return entries.Any(static e => e.BuiltIn) || AssetBundleCacheDecorator.GetCachedHash(baseUri, name, GetHashNames(name)) != null;
    }

    ManifestLookupResult GetBundleObjectsFromManifests(string name)
    {
        if (_overrideManifest.TryGetValue(name, out var newer)) return new(newer, true, IsBundleBuiltIn(name));
        return _baseManifest.TryGetValue(name, out var entries) ? new(entries, false, IsBundleBuiltIn(name)) : default;
    }

    static string FileName(string hash) => $"manifest_{hash}.json";

    bool LoadCachedOverride(string hash)
    {
        if (Files.Read(FileName(hash)) is not { } data || !TryParse(Encoding.UTF8.GetString(data), out _overrideManifest, _overrideManifest)) return false;
        (ManifestSource, ManifestPath) = (ManifestOrigin.Cache, FileName(hash));
        return true;
    }

    IEnumerator DownloadOverride(string hash)
    {
        foreach (var uri in baseUri)
        {
            var address = $"{uri}manifest_overrides/{FileName(hash)}";
            Log($"Trying {address}", ELoggingLevel.Trace);
            var request = WebRequest.Get(address).Send();
            yield return request;
            // Only what can be read is kept, or one bad answer would be read again at every start.
            if (request.Error != null || !TryParse(request.Text, out _overrideManifest, _overrideManifest)) continue;
            (ManifestSource, ManifestPath) = (ManifestOrigin.Network, address);
            Files.Write(FileName(hash), Encoding.UTF8.GetBytes(request.Text));
            Preferences.Machine.Set(VersionKey, hash);
            Preferences.Machine.Set(GameVersionKey, HashData.RecentGitHash);
            Preferences.Machine.Save();
            Log($"Downloaded and cached copy of {hash}", ELoggingLevel.Trace);
            yield break;
        }
    }

    static bool TryParse(string text, out Dictionary<string, AssetBundleObject[]> manifest, Dictionary<string, AssetBundleObject[]> otherwise)
    {
        manifest = otherwise;
        try
        {
            var read = JsonSerializer.Deserialize<Dictionary<string, AssetBundleObject[]>>(text);
            if (read == null || read.Values.Any(static entries => entries == null || entries.Contains(null))) throw new JsonException("an entry is missing");
            manifest = read;
            return true;
        }
        catch (JsonException e)
        {
            Log($"a manifest can't be read: {e.Message}", ELoggingLevel.Warning);
            return false;
        }
    }
}
