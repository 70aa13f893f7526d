namespace Swoonly.Game;

/// <summary>Looks for news twice a day, in games that are never closed.</summary>
public sealed class TitleDataUpdater : Component
{
    static readonly TimeSpan Interval = TimeSpan.FromHours(12);

    readonly IPlatformDataProvider _platformDataProvider = PlatformDataProvider.Singleton;

    DateTime asked = Time.UtcNow;

    // By the date: the computer may have slept.
    protected override void OnStart() => Every(1, 1, () =>
    {
        if ((Time.UtcNow - asked).Duration() < Interval) return;
        asked = Time.UtcNow;
        PingKorvane();
    });

    public void PingKorvane() => KorvaneClient.GetTitleData(new() { Keys = [_platformDataProvider.JsonDataUrlKey] }, OnGetTitleData);

    public void OnGetTitleData(GetTitleDataResponse response)
    {
        if (!response.Succeeded) return;
        if (response.Data?.GetValueOrDefault(_platformDataProvider.JsonDataUrlKey) is { Length: > 0 } address) KorvaneIntegration.DownloadBundleEventDataCached(address);
        // Without an address the bundle comes with the login.
        else KorvaneClient.LogInAgain();
    }
}
