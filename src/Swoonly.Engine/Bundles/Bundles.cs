namespace Swoonly.Engine;

public static class Bundles
{
    public static BundleRequest Open(string file) => new();
    public static BundleRequest Fetch(string url, UInt128 version = default) => new();
    public static bool IsCached(string url, UInt128 version) => false;
    public static void ClearCache() { }
}
public sealed class BundleRequest : IWait { public bool Done { get; internal set; } public float Progress { get; internal set; } public Bundle? Bundle { get; internal set; } public int Status { get; internal set; } public string? Error { get; internal set; } public bool NetworkError { get; internal set; } public bool HttpError { get; internal set; } }
public sealed class Bundle
{
    public string Name { get; init; } = "";
    public bool Exists => true;
    public IReadOnlyList<string> AssetNames => [];
    public bool Contains(string name) => false;
    public T? Load<T>(string name) where T : class => null;
    public AssetRequest<T> LoadAsync<T>(string name) where T : class => new();
    public AssetRequest<IReadOnlyList<T>> LoadAllAsync<T>() where T : class => new();
    public void Close(bool withAssets) { }
}
public sealed class AssetRequest<T> : IWait where T : class { public bool Done { get; internal set; } public float Progress { get; internal set; } public T? Asset { get; internal set; } }
