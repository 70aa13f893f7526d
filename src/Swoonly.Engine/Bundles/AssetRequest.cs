namespace Swoonly.Engine;

public sealed class AssetRequest<T> : IWait where T : class
{
    public bool Done { get; private set; }
    public float Progress { get; internal set; }
    public T? Asset { get; private set; }

    internal void Finish(T? asset)
    {
        Asset = asset;
        Progress = 1;
        Done = true;
    }

    internal void Fail(string bundle, string name, Exception e)
    {
        Log.Exception(e, $"[Bundle] {bundle}/{name}");
        Finish(null);
    }
}
