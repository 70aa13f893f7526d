namespace Swoonly.Game;

/// <summary>Makes the debug panel for test devices.</summary>
public sealed partial class DebugInitController : Component
{
    public void InitDebug() { }
}
