namespace Swoonly.Game;

/// <summary>The server's document of promotions, seasons and sales.</summary>
public sealed partial class BundleEventData;
