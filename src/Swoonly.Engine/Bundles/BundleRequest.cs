namespace Swoonly.Engine;

/// <summary>A bundle that is being opened. One that lies on this computer is there at once.</summary>
public sealed class BundleRequest : IWait
{
    readonly string name;
    WebRequest? download;

    BundleRequest(string name) => this.name = name;

    public bool Done { get; private set; }
    public float Progress => Done ? 1 : Math.Min(0.99f, download?.Progress ?? 0);

    /// <summary>Null when there is none, with the reason in <see cref="Error"/>.</summary>
    public Bundle? Bundle { get; private set; }
    public int Status { get; private set; }
    public string? Error { get; private set; }
    public bool HttpError { get; private set; }

    internal static BundleRequest Opened(string name, Func<BundleSource> open)
    {
        var request = new BundleRequest(name);
        try
        {
            request.Finish(new Bundle(name, open()));
        }
        catch (Exception e) when (Patience.IsDiskError(e) || e is InvalidDataException)
        {
            request.Fail(e);
        }
        return request;
    }

    internal static BundleRequest Downloading(string url, string name, BundleCache cache, UInt128 version)
    {
        var request = new BundleRequest(name);
        request.download = WebRequest.Get(url).Send(reply =>
        {
            (request.Status, request.Error, request.HttpError) = (reply.Status, reply.Error, reply.HttpError);
            if (reply.Error != null) request.Done = true;
            else Host.Current.Work.Run(() => new Bundle(name, cache.Store(url, version, reply.Bytes)), request.Finish, request.Fail);
        });
        return request;
    }

    /// <summary>Ends a download that nobody waits for any more.</summary>
    public void Cancel() => download?.Cancel();

    void Finish(Bundle bundle)
    {
        Bundle = bundle;
        Done = true;
    }

    void Fail(Exception e)
    {
        // What isn't there is no fault; what can't be read is.
        if (e is not FileNotFoundException) Log.Error($"[Bundles] {name}: {e.Message}");
        Error = e.Message;
        Done = true;
    }
}
