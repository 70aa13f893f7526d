namespace Swoonly.Local;

/// <summary>Listens, and tells nobody: what the game reports ends in its own log.</summary>
public sealed class LocalAttribution : IAttribution
{
    public void Start(string account, bool isSandbox, Action<bool> isEnabled) => App.Post(() => isEnabled(true));
    public void Report(string token, double? revenue, string currency) { }
    public void ReportAdRevenue(string network, double revenue, string currency) { }
    public void SetPushToken(string token) { }
    public void Pause(bool paused) { }
}
