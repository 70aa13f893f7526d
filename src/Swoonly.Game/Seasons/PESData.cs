namespace Swoonly.Game;

/// <summary>A season as the backend announces it. Its times are packed dates; 0 is not set.</summary>
public sealed partial class PESData
{
    public int Id { get; set; }
    public long EndOfPES { get; set; }
    public long StartOfPES { get; set; }
    public long EndOfStarter { get; set; }

    /// <summary>The bundle that holds everything else about the season.</summary>
    public string AssetBundle { get; set; } = "";
    public string StarterpackItemId { get; set; } = "";
    public string FinishpackItemId { get; set; } = "";
    public string GoalsVersion { get; set; } = "";
    public bool DisableBundles { get; set; }
    public int PostPesTicketBoothHours { get; set; } = 48;
    public bool DisableTicketBooth { get; set; }
    public bool IsTicketShopActive { get; set; }
    public int MinClientVersion { get; set; }
}
