namespace Swoonly.Game;

/// <summary>The service that learns which advertisement brought a player. It knows events by short tokens.</summary>
public interface IAttribution
{
    /// <param name="account">Goes along with every event.</param>
    /// <param name="isSandbox">Events of test devices are kept apart.</param>
    /// <param name="isEnabled">Answered on a later frame.</param>
    void Start(string account, bool isSandbox, Action<bool> isEnabled);

    void Report(string token, double? revenue = null, string currency = "");
    void ReportAdRevenue(string network, double revenue, string currency);
    void SetPushToken(string token);
    void Pause(bool paused);
}
