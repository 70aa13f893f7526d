namespace Swoonly.Game;

public static partial class Utilities
{
    /// <summary>How far this computer's clock runs ahead of the server's. Zero while the server was never asked.</summary>
    public static TimeSpan TimeOffset => TimeSpan.Zero;
}
