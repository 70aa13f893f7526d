namespace Swoonly.Game;

/// <summary>
/// Last stage, one for each content host: downloads with a limited number of slots, notices when nothing moves, and tries again
/// before it hands the request to the next host.
/// </summary>
public sealed class AssetBundleDownloader(ICommandHandler<AssetBundleDownloadCommand>? fallback, string baseUri) : ICommandHandler<AssetBundleDownloadCommand>
{
    public const float MAX_STUCK_TIMEOUT_SECONDS = 3;
    public const int MAX_RETRY_COUNT = 3;
    public const float RETRY_WAIT_PERIOD = 1;
    public const int MAX_SIMULTANEOUS_DOWNLOADS = 100;
    static readonly int[] RETRY_ON_ERRORS = [503];

    readonly Queue<IEnumerator> downloadQueue = new();
    int activeDownloads;

    public AssetBundleDownloader(string baseUri) : this(null, baseUri) { }

    public void Handle(AssetBundleDownloadCommand cmd, AssetBundleManager manager) => InternalHandle(Download(cmd, 0, manager));

    /// <summary>Starts a download, or lets it wait for a slot. Every start takes one, every end gives it back.</summary>
    public void InternalHandle(IEnumerator routine)
    {
        if (activeDownloads >= MAX_SIMULTANEOUS_DOWNLOADS)
        {
            downloadQueue.Enqueue(routine);
            return;
        }
        activeDownloads++;
        AssetBundleDownloaderHost.Instance.HandleRoutine(InSlot(routine));
    }

    IEnumerator InSlot(IEnumerator routine)
    {
        try
        {
            yield return routine;
        }
        finally
        {
            activeDownloads--;
            if (downloadQueue.TryDequeue(out var oldest)) InternalHandle(oldest);
        }
    }

    public IEnumerator Download(AssetBundleDownloadCommand cmd, int retryCount, AssetBundleManager manager)
    {
        var version = cmd.Hashes is [{ HasVersion: true } first, ..] ? first : null;
        var uri = version == null ? baseUri + cmd.BundleName : AssetBundleCacheDecorator.Address(baseUri, cmd.BundleName, version);
        if (!cmd.AllowDownload)
        {
            manager.AddPendingDownload(uri, cmd, version, addSilently: false);
            yield break;
        }

        AssetBundleManager.Log(version == null ? $"Download AssetBundle [{uri}]." : $"Download AssetBundle [{uri}] [{version}].", ELoggingLevel.Debug);
        var request = Bundles.Fetch(uri, version?.Hash128 ?? 0, cmd.BundleName);
        var stuckTime = 0.0;
        var isStalled = false;
        while (!request.Done && !(isStalled = IsDownloadStalled(ref stuckTime, cmd.Progress, request.Progress)))
        {
            cmd.Progress = request.Progress;
            cmd.OnProgress?.Invoke(manager);
            yield return null;
        }

        if (request.Bundle is { } bundle)
        {
            // Finished means received: who watches the progress closes the dialog at 1.
            cmd.Progress = 1;
            cmd.OnProgress?.Invoke(manager);
            AssetBundleManager.Log($"Downloaded: [{uri}] Bundle is null: [False]", ELoggingLevel.Debug);
            cmd.OnComplete(bundle);
            yield break;
        }
        if (isStalled) request.Cancel();
        AssetBundleManager.Log($"Error downloading [{uri}]: {Reason(request, isStalled)}", ELoggingLevel.Error);
        var isWorthTrying = isStalled || (request.HttpError && RETRY_ON_ERRORS.Contains(request.Status));
        if (isWorthTrying && retryCount < MAX_RETRY_COUNT)
        {
            AssetBundleDownloaderHost.Instance.HandleRoutine(RetryDownload(uri, cmd, retryCount + 1, manager));
            yield break;
        }
        if (isStalled || request.HttpError) Log.Error($"[AssetBundleDownloader] Reached maximum download retries for {uri}");
        GiveUp(uri, cmd, version, manager);
    }

    static string Reason(BundleRequest request, bool isStalled)
    {
        if (isStalled) return "Download stalled";
        return request.HttpError ? $"[{request.Status}] [{request.Error}]" : $"[{request.Error}]";
    }

    /// <summary>The slot is free while the download waits.</summary>
    public IEnumerator RetryDownload(string uri, AssetBundleDownloadCommand cmd, int retry, AssetBundleManager manager)
    {
        AssetBundleManager.Log($"Retrying [{uri}] in [{RETRY_WAIT_PERIOD}] seconds...", ELoggingLevel.Warning);
        yield return Wait.RealSeconds(RETRY_WAIT_PERIOD);
        InternalHandle(Download(cmd, retry, manager));
    }

    void GiveUp(string uri, AssetBundleDownloadCommand cmd, AssetHash? version, AssetBundleManager manager)
    {
        if (fallback != null)
        {
            fallback.Handle(cmd, manager);
            return;
        }
        manager.AddPendingDownload(uri, cmd, version, addSilently: true);
        cmd.OnComplete(null);
    }

    internal static bool IsDownloadStalled(ref double stuckTime, float lastProgress, float currentProgress)
    {
        if (lastProgress != currentProgress) stuckTime = 0;
        else if (stuckTime <= 0) stuckTime = Time.RealSinceStart;
        return stuckTime > 0 && Time.RealSinceStart - stuckTime > MAX_STUCK_TIMEOUT_SECONDS;
    }
}

/// <summary>Carries the download routines across scene changes.</summary>
public sealed class AssetBundleDownloaderHost : Component
{
    public static AssetBundleDownloaderHost Instance => Scenes.Lasting<AssetBundleDownloaderHost>("AssetBundleDownloaderHost");

    public void HandleRoutine(IEnumerator routine) => Run(routine);
}
