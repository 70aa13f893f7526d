namespace Swoonly.Game;

/// <summary>The time skips of a season's last pack.</summary>
public sealed partial class StrongFinish : Component
{
    public void UpdateState() { }
}
