namespace Swoonly.Game;

/// <summary>For what doesn't scroll: where the window leaves it less height than it needs, all of it is smaller.</summary>
public sealed class FitsRoom : Component
{
    /// <summary>What it needs, in canvas units.</summary>
    public float Height { get; set; }

    protected override void OnEnabled() => Follow();
    protected override void OnFrame() => Follow();

    void Follow()
    {
        var scale = Math.Min(1, Object.Height / Height);
        if (Object.RestingScale == scale) return;
        Object.RestingScale = scale;
        Object.Scale = new(scale);
    }
}
