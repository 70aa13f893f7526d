namespace Swoonly.Game;

/// <summary>First stage: versions that ship with the program. A newer one that the server lists is not among them.</summary>
public sealed class StreamingAssetsBundleDownloadDecorator(ICommandHandler<AssetBundleDownloadCommand> next, AssetBundleManager.PrioritizationStrategy strategy)
    : ICommandHandler<AssetBundleDownloadCommand>
{
    public void Handle(AssetBundleDownloadCommand cmd, AssetBundleManager manager)
    {
        if (strategy == AssetBundleManager.PrioritizationStrategy.PrioritizeStreamingAssets
            && cmd.Hashes.Any(h => h.BuiltIn && h.Hash == ShippedBundles.VersionOf(cmd.BundleName))
            && ShippedBundles.PathOf(cmd.BundleName) is { } path)
        {
            AssetBundleManager.Log($"Using StreamingAssets for bundle [{cmd.BundleName}]", ELoggingLevel.Debug);
            if (Bundles.Open(path, cmd.BundleName).Bundle is { } bundle)
            {
                cmd.OnComplete(bundle);
                return;
            }
            AssetBundleManager.Log($"StreamingAssets download failed for bundle [{cmd.BundleName}], switching to fallback method.", ELoggingLevel.Debug);
        }
        next.Handle(cmd, manager);
    }
}

/// <summary>Second stage: versions that were downloaded before, from whichever host.</summary>
public sealed class AssetBundleCacheDecorator(ICommandHandler<AssetBundleDownloadCommand> next, string[] baseUris) : ICommandHandler<AssetBundleDownloadCommand>
{
    public void Handle(AssetBundleDownloadCommand cmd, AssetBundleManager manager)
    {
        // The cache is keyed by version.
        if (cmd.Hashes is [{ HasVersion: true }, ..])
        {
            AssetBundleManager.Log($"Using Cache method for bundle [{cmd.BundleName}]", ELoggingLevel.Debug);
            if (GetCachedHash(baseUris, cmd.BundleName, cmd.Hashes) is var (uri, version))
            {
                if (Bundles.OpenKept(Address(uri, cmd.BundleName, version), version.Hash128, cmd.BundleName)?.Bundle is { } bundle)
                {
                    cmd.OnComplete(bundle);
                    return;
                }
                AssetBundleManager.Log($"Error downloading Asset Bundle from Cache. URI: {uri} - Hash: {version}", ELoggingLevel.Error);
            }
            AssetBundleManager.Log($"Bundle [{cmd.BundleName}] is not cached. Switching to fallback method.", ELoggingLevel.Debug);
        }
        next.Handle(cmd, manager);
    }

    public static (string BaseUri, AssetHash Version)? GetCachedHash(string[] baseUris, string bundleName, AssetHash[] versions)
    {
        foreach (var uri in baseUris)
            foreach (var version in versions)
                if (Bundles.IsCached(Address(uri, bundleName, version), version.Hash128)) return (uri, version);
        return null;
    }

    internal static string Address(string baseUri, string bundleName, AssetHash version) => $"{baseUri}{bundleName}_{version.Hash}";
}
