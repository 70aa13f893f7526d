namespace Swoonly.Game.Tests;

/// <summary>A player who reads what he earned while his computer slept before he goes on.</summary>
class PlayerHost(HostOptions options) : TestHost(options)
{
    public override void Skip(TimeSpan time)
    {
        base.Skip(time);
        if (time.TotalMinutes >= 10) Frame(20);
        if (Scenes.Find("Canvas/Popups/Offline Progress") is { Active: true } report) report.Active = false;
    }
}
