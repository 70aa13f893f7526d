using System.Text.RegularExpressions;

namespace Swoonly.Game;

/// <summary>
/// The one place where the game gets a bundle by name. It knows which versions exist, keeps loaded bundles by reference count,
/// joins requests for the same bundle, and keeps downloads that need the player's consent until they may run.
/// </summary>
public sealed partial class AssetBundleManager : IDisposable
{
    readonly Dictionary<string, AssetBundleContainer> activeBundles = new(StringComparer.OrdinalIgnoreCase);
    readonly Dictionary<string, DownloadInProgressContainer> downloadsInProgress = new(StringComparer.OrdinalIgnoreCase);
    string[] baseUri = [];
    PrioritizationStrategy defaultPrioritizationStrategy = PrioritizationStrategy.PrioritizeRemote;
    ICommandHandler<AssetBundleDownloadCommand>? handler;
    AssetBundleDownloader? _bundleDownloader;

    public static ELoggingLevel LoggingLevel { get; set; } = ELoggingLevel.Warning;

    public bool Initialized { get; private set; }

    /// <summary>Downloads that wait for the player's consent, by address.</summary>
    public Dictionary<string, AssetBundleDownloadCommand> PendingDownloads { get; private set; } = [];

    /// <summary>Shows the dialog that asks. Without one, or when the player declines, nothing is downloaded and nobody waits.</summary>
    public Action<AssetBundleManager>? OnDownloadPending { get; set; }
    public Action<AssetBundleManager>? OnDownloadProgress { get; set; }

    [GeneratedRegex("^[0-9a-fA-F]+$")]
    private static partial Regex s_hexPattern();

    public static void Log(string message, ELoggingLevel level)
    {
        if (level < LoggingLevel) return;
        var line = "[ABM] " + message;
        if (level == ELoggingLevel.Error) Engine.Log.Error(line);
        else if (level == ELoggingLevel.Warning) Engine.Log.Warning(line);
        else Engine.Log.Info(line);
    }

    public AssetBundleManager SetBaseUri(string uri) => SetBaseUri([uri]);

    /// <summary>The last address given is asked first for manifests, the first one for bundles.</summary>
    public AssetBundleManager SetBaseUri(string[] uris)
    {
        var now = string.Join(',', uris);
        Log(baseUri.Length == 0 ? $"Setting base uri to [{now}]." : $"Overriding base uri from [{string.Join(',', baseUri)}] to [{now}].", ELoggingLevel.Warning);
        baseUri = [.. uris.Reverse().Select(static u => $"{u.TrimEnd('/')}/{Utility.GetPlatformName()}/")];
        return this;
    }

    public AssetBundleManager SetPrioritizationStrategy(PrioritizationStrategy strategy)
    {
        defaultPrioritizationStrategy = strategy;
        return this;
    }

    public void GetBundle(string bundleName, bool downloadWithoutPrompt, Action<Bundle?> onComplete) =>
        GetBundle(bundleName, onComplete, downloadWithoutPrompt ? DownloadSettings.UseCacheIfAvailable | DownloadSettings.AllowDownload : DownloadSettings.UseCacheIfAvailable);

    public AssetBundleAsync GetBundleAsync(string bundleName, bool downloadWithoutPrompt)
    {
        var waiting = new AssetBundleAsync();
        GetBundle(bundleName, downloadWithoutPrompt, waiting.Finish);
        return waiting;
    }

    public void GetBundle(string bundleName, Action<Bundle?> onComplete, DownloadSettings settings)
    {
        if (!Initialized)
        {
            Log("AssetBundleManager must be initialized before you can get a bundle.", ELoggingLevel.Error);
            onComplete(null);
            return;
        }
        Log($"Getting bundle {bundleName}", ELoggingLevel.Trace);
        if (!IsSafe(bundleName) || !TryFindVersions(ref bundleName, out var versions, out var isNewVersionOfBuiltIn))
        {
            onComplete(null);
            return;
        }
        if (TryAnswer(bundleName, onComplete) || TryJoin(bundleName, onComplete)) return;

        downloadsInProgress[bundleName] = new DownloadInProgressContainer(onComplete);
        var name = bundleName;
        handler!.Handle(new AssetBundleDownloadCommand
        {
            BundleName = name,
            Hashes = settings.HasFlag(DownloadSettings.UseCacheIfAvailable) ? versions : [new AssetHash("", new string('0', 32), "0", false)],
            OnComplete = bundle => Completed(name, bundle),
            AllowDownload = settings.HasFlag(DownloadSettings.AllowDownload) || isNewVersionOfBuiltIn,
            BuiltIn = versions is [{ BuiltIn: true }],
        }, this);
    }

    public void UnloadBundle(Bundle? bundle) => UnloadBundle(bundle, false);

    public void UnloadBundle(Bundle? bundle, bool unloadAllLoadedObjects)
    {
        if (bundle != null) UnloadBundle(bundle.Name, unloadAllLoadedObjects, false);
    }

    /// <summary>A scene is over: all that it has kept goes, pictures included.</summary>
    internal void UnloadAll(List<Bundle> bundles)
    {
        foreach (var bundle in bundles) UnloadBundle(bundle, unloadAllLoadedObjects: true);
        bundles.Clear();
    }

    /// <summary>Gives back one reference; the last one unloads the bundle.</summary>
    public void UnloadBundle(string bundleName, bool unloadAllLoadedObjects, bool force)
    {
        if (!activeBundles.TryGetValue(bundleName, out var active)) return;
        if (!force && --active.References >= 1) return;
        Log($"Unloaded {bundleName}", ELoggingLevel.Trace);
        active.AssetBundle.Close(unloadAllLoadedObjects);
        activeBundles.Remove(bundleName);
    }

    public void Dispose()
    {
        foreach (var active in activeBundles.Values) active.AssetBundle.Close(withAssets: true);
        activeBundles.Clear();
    }

    /// <summary>Names come from season data as well; none may become a path or an address of its own.</summary>
    static bool IsSafe(string? bundleName)
    {
        var safe = bundleName is { Length: > 0 } && !bundleName.Contains("..", StringComparison.Ordinal)
            && bundleName.IndexOfAny([':', '\\', '?', '#', '%']) < 0 && bundleName[0] != '/';
        if (!safe) Log("refused a bundle name", ELoggingLevel.Error);
        return safe;
    }

    bool TryFindVersions(ref string bundleName, out AssetHash[] versions, out bool isNewVersionOfBuiltIn)
    {
        var name = bundleName;
        var listed = GetBundleObjectsFromManifests(name);
        isNewVersionOfBuiltIn = listed is { IsFromOverrideManifest: true, IsBuiltInBundle: true };
        if (listed.AssetBundleObjects is { } entries)
        {
            var allBuiltIn = isNewVersionOfBuiltIn;
            versions = [.. entries.Select(e => new AssetHash(name, e.Name, e.Size.ToString(CultureInfo.InvariantCulture), allBuiltIn || e.BuiltIn))];
            return true;
        }
        versions = [];
        Log("Could not find hashes in manifest", ELoggingLevel.Trace);
        // Adult bundles are never made, and nobody need hear of it.
        if (name.EndsWith("nsfw", StringComparison.Ordinal)) return false;
        var cut = name.LastIndexOf('_');
        if (cut <= 0 || !s_hexPattern().IsMatch(name[(cut + 1)..]))
        {
            Log($"No hash existed for the bundle {name}.", ELoggingLevel.Error);
            return false;
        }
        bundleName = name[..cut];
        Log($"Found hash for the bundle {bundleName}", ELoggingLevel.Warning);
        versions = [new AssetHash(bundleName, name[(cut + 1)..], "0", false)];
        return true;
    }

    /// <summary>Answers at once with a bundle that is loaded.</summary>
    bool TryAnswer(string bundleName, Action<Bundle?> onComplete)
    {
        if (!activeBundles.TryGetValue(bundleName, out var active)) return false;
        if (!active.AssetBundle.Exists)
        {
            activeBundles.Remove(bundleName);
            return false;
        }
        active.References++;
        onComplete(active.AssetBundle);
        return true;
    }

    /// <summary>Waits with those who have asked for the same bundle before.</summary>
    bool TryJoin(string bundleName, Action<Bundle?> onComplete)
    {
        if (!downloadsInProgress.TryGetValue(bundleName, out var underWay)) return false;
        underWay.References++;
        underWay.OnComplete += onComplete;
        AskOrDecline(bundleName);
        return true;
    }

    void Completed(string name, Bundle? bundle)
    {
        if (bundle != null) ForgetPending(name);
        if (!downloadsInProgress.Remove(name, out var underWay))
        {
            // Fetched after everybody had gone on without it: it is in the cache for the next one who asks.
            bundle?.Close(withAssets: false);
            return;
        }
        if (bundle != null)
        {
            if (activeBundles.TryGetValue(name, out var active))
            {
                Log("Attempted to activate a bundle that was already active.  Not sure how this happened, attempting to fail gracefully.", ELoggingLevel.Warning);
                active.References++;
            }
            else activeBundles[name] = new AssetBundleContainer(bundle, underWay.References);
        }
        underWay.OnComplete(bundle);
    }
}

public static class Utility
{
    /// <summary>Names the folder of bundles for this kind of system.</summary>
    public static string GetPlatformName() => OperatingSystem.IsWindows() ? "Windows" : OperatingSystem.IsMacOS() ? "OSX" : "Linux";
}
