namespace Swoonly.Game;

/// <summary>Asks before content is downloaded, shows how far it is, and tells those who wait for it.</summary>
public sealed class DownloadContent : Component
{
    /// <summary>Seconds without progress until the player is told.</summary>
    const float s_progressTimeout = 6;

    /// <summary>Less than this is no progress.</summary>
    const float SmallestStep = 0.01f;

    readonly List<AssetBundleDownloadCommand> _downloads = [];
    Girl? _selectedGirl;
    float _timeSinceLastProgress;
    float _lastProgress;

    /// <summary>Called once, when everything that was listed has arrived.</summary>
    public List<Action> OnDownloadComplete { get; } = [];
    public List<Action> OnDownloadCancelled { get; } = [];

    Popup Popup => Object.Get<Popup>()!;

    /// <summary>How many downloads were listed when the popup last opened.</summary>
    public int PendingDownloads => _downloads.Count;

    protected override void OnEnabled()
    {
        SetBackground(true);
        if (GameState.AssetManager is { } manager) OnPendingDownload(manager);
        Object.Show("Dialog/Bottom/List Button", KorvaneIntegration.IsTestDevice);
    }

    protected override void OnDisabled() => _timeSinceLastProgress = 0;

    public void OnPendingDownload(AssetBundleManager manager)
    {
        if (manager.PendingDownloads.Count == 0) return;
        _downloads.Clear();
        _downloads.AddRange(manager.PendingDownloads.Values);
        _lastProgress = 0;
        var size = _downloads.Sum(static d => d.Size);
        Say(static () => Translations.GetTranslation("the_rest_infopanel_size1_58", "Download requires:"), () => Translations.Format("download_size", "{0}Bytes", Size(size)));
        ShowButtons(asks: true);
        Popup.WhenClosed(Cancelled);
        Object.MoveToTop();
        Object.Active = true;
        _selectedGirl = null;
    }

    public void OnPendingDownload(AssetBundleManager manager, Girl selectedGirl)
    {
        OnPendingDownload(manager);
        _selectedGirl = selectedGirl;
    }

    public void ProcessPendingDownloads()
    {
        if (GameState.AssetManager is not { } manager) return;
        _timeSinceLastProgress = s_progressTimeout;
        ShowButtons(asks: false);
        SetFill(0);
        SetBackground(false);
        // It goes on when this popup is closed.
        AssetBundleDownloaderHost.Instance.HandleRoutine(manager.ProcessPendingDownloadsAsync());
    }

    public void OnDownloadProgress(AssetBundleManager manager)
    {
        if (_downloads.Count == 0) return;
        var total = _downloads.Sum(static d => (double)d.Size);
        var done = total <= 0 ? _downloads.Average(static d => d.Progress) : (float)(_downloads.Sum(static d => d.Progress * (double)d.Size) / total);
        if (Math.Abs(done - _lastProgress) > SmallestStep)
        {
            _lastProgress = done;
            _timeSinceLastProgress = s_progressTimeout;
        }
        SetFill(done);
        if (_downloads.All(static d => d.Progress == 1)) Complete();
    }

    public void Cancel() => Popup.Close();

    /// <summary>Also "OK" under a download that failed: whoever waits for it goes on without.</summary>
    void Cancelled()
    {
        GameState.AssetManager?.DeclinePendingDownloads();
        Call(OnDownloadCancelled);
    }

    /// <summary>Names each of them to testers.</summary>
    public void ListDownloads()
    {
        foreach (var download in _downloads)
            DebugCanvasController.Current?.ShowTemporaryPopup("Download", $"{download.BundleName}: {Size(download.Size)}Bytes", 10);
    }

    protected override void OnFrame()
    {
        if (_timeSinceLastProgress <= 0) return;
        _timeSinceLastProgress -= Time.Delta;
        if (_timeSinceLastProgress > 0) return;
        _timeSinceLastProgress = 0;
        Object.Show("Dialog/Bottom/Progress", false);
        Object.Show("Dialog/Bottom/Failed Button", true);
        Say(static () => Translations.GetTranslation("text_download_failed", "Sorry, we failed to complete the download"), static () => Translations.GetTranslation("text_download_goes_on", "We'll keep trying in the background"));
    }

    void Complete() => Popup.Accept(() =>
    {
        Celebrate(_selectedGirl);
        _selectedGirl = null;
        _downloads.Clear();
        Call(OnDownloadComplete);
    });

    static void Celebrate(Girl? girl)
    {
        if (!girl.IsAlive()) return;
        if (girl!.Object.Find<Particles>("Unlock System") is { } particles) particles.Play();
        else Log.Error("[DownloadContent] Unlock system was null!");
    }

    /// <summary>Who is called may ask for the next download. One that fails keeps neither the others nor the bundle from those who wait.</summary>
    static void Call(List<Action> listeners)
    {
        var now = new Signal();
        listeners.ForEach(now.Add);
        listeners.Clear();
        now.Raise();
    }

    static string Size(long bytes) => NumberFormatter.ToPrefixedNumber(bytes, shortHand: true, addShortSpace: true, isAMemoryUnit: true);

    void Say(Func<string> first, Func<string> second)
    {
        Object.Write("Dialog/Size 1", first);
        Object.Write("Dialog/Size 2", second);
    }

    void ShowButtons(bool asks)
    {
        Object.Show("Dialog/Bottom/Later Button", asks);
        Object.Show("Dialog/Bottom/Accept Button", asks);
        Object.Show("Dialog/Bottom/Progress", !asks);
        Object.Show("Dialog/Bottom/Failed Button", false);
    }

    void SetFill(float share)
    {
        if (Object.Find<Image>("Dialog/Bottom/Progress/Fill") is { } fill) fill.Fill = share;
        else Log.Error("[DownloadContent] Dialog progress fill was null!");
    }

    /// <summary>A tap beside the box cancels, but not a download that runs.</summary>
    void SetBackground(bool cancels) => Object.Find<Button>("Background Transparent")?.Interactable = cancels;
}
