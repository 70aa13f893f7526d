namespace Swoonly.Game;

/// <summary>Limited-time events.</summary>
public sealed partial class TaskManager : Component
{
    public static void ClearCompletedEvents() { }
    public static void LoadCompletedEvents() { }
}
