namespace Swoonly.Game;

/// <summary>What follows a login.</summary>
public sealed partial class KorvaneIntegration : Component
{
    public static AdsConfig AdsConfig { get; private set; } = new();
}
