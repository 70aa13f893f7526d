namespace Swoonly.Game;

public enum ELoggingLevel { Trace = 1, Debug, Info, Warning, Error, None }

public sealed partial class AssetBundleManager
{
    [Flags]
    public enum DownloadSettings { DoNotUseCache = 0, UseCacheIfAvailable = 1, AllowDownload = 2 }

    public enum PrioritizationStrategy { PrioritizeRemote, PrioritizeStreamingAssets }

    /// <summary>One version of a bundle as a manifest lists it.</summary>
    public sealed class AssetBundleObject
    {
        /// <summary>The version's hash.</summary>
        public string Name { get; set; } = "";
        public int Size { get; set; }

        /// <summary>This version ships with the program.</summary>
        public bool BuiltIn { get; set; }
    }

    sealed class AssetBundleContainer(Bundle bundle, int references)
    {
        public Bundle AssetBundle { get; } = bundle;
        public int References { get; set; } = references;
    }

    sealed class DownloadInProgressContainer(Action<Bundle?> onComplete)
    {
        public int References { get; set; } = 1;
        public Action<Bundle?> OnComplete { get; set; } = onComplete;
    }

    readonly record struct ManifestLookupResult(AssetBundleObject[]? AssetBundleObjects, bool IsFromOverrideManifest, bool IsBuiltInBundle);
}

/// <summary>One version of a bundle on its way through the download chain.</summary>
public sealed class AssetHash(string parent, string hash, string size, bool builtIn)
{
    /// <summary>The bundle's name.</summary>
    public string Parent { get; } = parent;
    public string Hash { get; } = hash;
    public UInt128 Hash128 { get; } = UInt128.TryParse(hash, NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var value) ? value : 0;

    /// <summary>Without a version nothing is kept in the cache.</summary>
    public bool HasVersion => Hash128 != 0;
    public long Size { get; } = long.TryParse(size, out var bytes) ? bytes : 0;
    public bool BuiltIn { get; } = builtIn;

    public override string ToString() => $"{Parent}/{Hash} ({Size}B{(BuiltIn ? "; Built In" : "")})";
}

/// <summary>A request for a bundle. It is answered once, by the stage that delivers or finally fails.</summary>
public sealed class AssetBundleDownloadCommand
{
    public string BundleName { get; init; } = "";

    /// <summary>The versions to try, in order.</summary>
    public AssetHash[] Hashes { get; init; } = [];
    public Action<Bundle?> OnComplete { get; set; } = static _ => { };
    public Action<AssetBundleManager>? OnProgress { get; set; }

    /// <summary>False: the player is asked before anything is fetched from the network.</summary>
    public bool AllowDownload { get; set; }
    public long Size { get; set; }
    public float Progress { get; set; }
    public bool BuiltIn { get; init; }
}

public interface ICommandHandler<TCommand>
{
    void Handle(TCommand cmd, AssetBundleManager manager);
}

/// <summary>A bundle that a routine can wait for.</summary>
public sealed class AssetBundleAsync : IWait
{
    public Bundle? AssetBundle { get; private set; }
    public bool IsDone { get; private set; }
    public bool Failed { get; private set; }

    bool IWait.Done => IsDone;

    internal void Finish(Bundle? bundle)
    {
        AssetBundle = bundle;
        Failed = bundle == null;
        IsDone = true;
    }
}
