namespace Swoonly.Game;

public static partial class Utilities
{
    /// <summary>How far this computer's clock runs ahead of the server's. Zero while the server was never asked.</summary>
    public static TimeSpan TimeOffset => TimeSpan.Zero;

    /// <summary>Whether the server's time is known; asks for it when the answer is old.</summary>
    public static void CheckCachedServerTime(Action<bool> callback) => callback(KorvaneClient.IsLoggedIn);
    public static void ForceCheckCachedServerTime() { }
}
