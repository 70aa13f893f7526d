namespace Swoonly.Game;

public sealed partial class PesManager
{
    /// <summary>It can be played now.</summary>
    /// <param name="now">By the server's clock.</param>
    public bool IsLive(DateTime now) => StartTime <= now && now < EndTime;
}
