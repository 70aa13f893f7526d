namespace Swoonly.Game;

/// <summary>Looks for a new event bundle twice a day, in games that are never closed.</summary>
public sealed class TitleDataUpdater : Component
{
    const float Interval = 12 * 3600;

    readonly IPlatformDataProvider _platformDataProvider = PlatformDataProvider.Singleton;

    protected override void OnStart() => Every(Interval, Interval, PingKorvane);

    public void PingKorvane() => KorvaneClient.GetTitleData(new() { Keys = [_platformDataProvider.JsonDataUrlKey] }, OnGetTitleData);

    public void OnGetTitleData(GetTitleDataResponse response)
    {
        if (response.Succeeded && response.Data?.GetValueOrDefault(_platformDataProvider.JsonDataUrlKey) is { Length: > 0 } address)
            KorvaneIntegration.DownloadBundleEventDataCached(address);
    }
}
