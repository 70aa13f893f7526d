namespace Swoonly.Game;

/// <summary>Gives the player what the backend says is owned.</summary>
public static partial class KorvaneIntegration
{
    public static void ConsumeCachedKorvaneInventory(bool force) { }
    public static void AwardItems(KorvaneInventory.KorvaneItem[] items) { }
}
