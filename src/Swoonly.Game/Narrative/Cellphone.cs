namespace Swoonly.Game;

/// <summary>The phone and its chats.</summary>
public sealed partial class Cellphone : Component
{
    public static bool IsUnlocked(short id) => false;
    public static bool IsVisible(short id) => false;
    public static void Reset() { }
    public void UpdateNotifications() { }
}
