namespace Swoonly.Game;

/// <summary>What it promises is counted at the next start.</summary>
public sealed class QuitQuestion : Component
{
    protected override void OnEnabled()
    {
        var earns = Job2.ActiveJobs.Exists(static j => j.IsActive);
        Object.Show("Dialog/Text", earns);
        Object.Show("Dialog/No Job Text", !earns);
    }
}
