namespace Swoonly.Game;

public sealed class JobModel { public short Id { get; init; } public string Name { get; init; } = ""; }
