namespace Swoonly.Game;

/// <summary>The server's settings for advertising.</summary>
public sealed partial class AdsConfig
{
    public int SkipAmountInMin { get; set; } = 30;
}
