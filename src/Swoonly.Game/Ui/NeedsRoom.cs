namespace Swoonly.Game;

/// <summary>A picture that is only worth showing when enough of it can be seen.</summary>
public sealed class NeedsRoom : Component
{
    /// <summary>Canvas units.</summary>
    public float Height { get; set; }

    protected override void OnFrame()
    {
        var alpha = Object.Height < Height ? 0 : 1;
        if (Object.Get<Group>() is { } group && group.Alpha != alpha) group.Alpha = alpha;
    }
}
