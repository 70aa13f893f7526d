namespace Swoonly.Game;

public sealed partial class AssetBundleManager
{
    /// <summary>Keeps a download for the player's consent.</summary>
    /// <param name="uri">Its address.</param>
    /// <param name="cmd">The request; its callers wait on unless nobody can ask.</param>
    /// <param name="hash">The version.</param>
    /// <param name="addSilently">It has failed already: the player is not asked again just now.</param>
    public void AddPendingDownload(string uri, AssetBundleDownloadCommand cmd, AssetHash? hash, bool addSilently)
    {
        if (PendingDownloads.TryAdd(uri, cmd))
        {
            cmd.Size = hash?.Size ?? 0;
            Log($"Adding {uri} to the list of pending downloads. {PendingDownloads.Count} total assets are pending.", ELoggingLevel.Debug);
        }
        if (!addSilently) AskOrDecline(cmd.BundleName);
    }

    /// <summary>The player said no: whoever waits goes on without the bundles. They stay listed and can be fetched later.</summary>
    public void DeclinePendingDownloads()
    {
        foreach (var cmd in PendingDownloads.Values.ToArray()) cmd.OnComplete(null);
    }

    /// <summary>Fetches what is pending, one after another. What becomes pending meanwhile waits for the next time.</summary>
    public IEnumerator ProcessPendingDownloadsAsync()
    {
        if (_bundleDownloader == null)
        {
            Log("Initialize must be called before downloading assets.", ELoggingLevel.Error);
            yield break;
        }
        var work = PendingDownloads;
        PendingDownloads = [];
        foreach (var (uri, cmd) in work)
        {
            Log($"Downloading {uri}", ELoggingLevel.Debug);
            cmd.AllowDownload = true;
            cmd.OnProgress = OnDownloadProgress;
            var complete = cmd.OnComplete;
            cmd.OnComplete = bundle =>
            {
                OnDownloadProgress?.Invoke(this);
                complete(bundle);
            };
            yield return _bundleDownloader.Download(cmd, 0, this);
        }
    }

    /// <summary>It is here: an earlier try may have left it among the downloads that the player is asked about.</summary>
    void ForgetPending(string bundleName)
    {
        foreach (var (uri, cmd) in PendingDownloads.Where(p => p.Value.BundleName == bundleName).ToArray())
        {
            PendingDownloads.Remove(uri);
            cmd.Progress = 1;
            OnDownloadProgress?.Invoke(this);
        }
    }

    // A dialog that nobody has connected would let the program wait for ever.
    void AskOrDecline(string bundleName)
    {
        var isPending = PendingDownloads.Values.Any(c => c.BundleName.Equals(bundleName, StringComparison.OrdinalIgnoreCase));
        if (!isPending) return;
        if (OnDownloadPending != null) OnDownloadPending(this);
        else DeclinePendingDownloads();
    }
}
