namespace Swoonly.Game;

public sealed class HobbyModel { public short Id { get; init; } public string Name { get; init; } = ""; }
