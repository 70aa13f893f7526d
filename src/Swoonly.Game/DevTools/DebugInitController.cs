namespace Swoonly.Game;

/// <summary>Makes the debug panel for test devices.</summary>
public sealed class DebugInitController : Component
{
    public SceneObject? DebugPanel { get; set; }

    /// <summary>Once in a scene; later calls find it.</summary>
    public void InitDebug()
    {
        if (DebugPanel == null || GameState.currentState?.Object.Find("Popups") is not { } popups || popups.Find("Debug") != null) return;
        DebugPanel.CopyTo(popups, "Debug").MoveToTop();
    }
}
