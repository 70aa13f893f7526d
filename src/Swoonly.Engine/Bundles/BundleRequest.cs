namespace Swoonly.Engine;

public sealed class BundleRequest : IWait
{
    WebRequest? download;

    public bool Done { get; private set; }
    public float Progress => Done ? 1 : download?.Progress ?? 0;
    public Bundle? Bundle { get; private set; }
    public int Status { get; private set; }
    public string? Error { get; private set; }
    public bool NetworkError { get; private set; }
    public bool HttpError { get; private set; }

    internal static BundleRequest Opened(string name, Func<BundleSource> open)
    {
        var request = new BundleRequest();
        request.Finish(name, open);
        return request;
    }

    internal static BundleRequest Downloading(string url, string name, BundleCache cache, UInt128 version)
    {
        var request = new BundleRequest();
        request.download = WebRequest.Get(url).Send(reply =>
        {
            (request.Status, request.Error, request.NetworkError, request.HttpError) = (reply.Status, reply.Error, reply.NetworkError, reply.HttpError);
            if (reply.Error != null) request.Done = true;
            else request.Finish(name, () => cache.Store(url, version, reply.Bytes));
        });
        return request;
    }

    void Finish(string name, Func<BundleSource> open)
    {
        try
        {
            Bundle = new Bundle(name, open());
        }
        catch (Exception e) when (e is IOException or InvalidDataException or UnauthorizedAccessException or NotSupportedException)
        {
            Error = e.Message;
            Log.Error($"[Bundles] {name}: {e.Message}");
        }
        Done = true;
    }
}
