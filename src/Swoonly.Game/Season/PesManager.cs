namespace Swoonly.Game;

/// <summary>One event season.</summary>
public sealed partial class PesManager
{
    /// <summary>The season being played.</summary>
    public static PesManager? ActivePES { get; set; }

    /// <summary>"pes" and the season's number.</summary>
    public string? Id { get; init; }

    internal static void StartRun() => ActivePES = null;
}
