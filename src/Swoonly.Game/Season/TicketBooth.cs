namespace Swoonly.Game;

/// <summary>Prizes for tickets.</summary>
public sealed partial class TicketBooth : Component
{
    public static bool TryGetTicketBoothItem(string itemId, [System.Diagnostics.CodeAnalysis.NotNullWhen(true)] out Store2.KorvaneItem? item)
    {
        item = null;
        return false;
    }
}
