namespace Swoonly.Game;

/// <summary>The cover over a main scene that is still being built.</summary>
public sealed partial class Portal : Component;
