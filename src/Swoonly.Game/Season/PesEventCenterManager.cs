namespace Swoonly.Game;

/// <summary>The event center: season, ticket booth and tickets under one roof.</summary>
public sealed partial class PesEventCenterManager : Component
{
    /// <summary>Opens the ticket booth at one of its prizes.</summary>
    public static void ShowTicketBoothDeeplink(string itemId) { }
}
