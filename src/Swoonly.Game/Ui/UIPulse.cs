namespace Swoonly.Game;

/// <summary>Grows and shrinks without end.</summary>
public sealed class UIPulse : Component
{
    /// <summary>The largest change of size.</summary>
    public float Scale { get; set; }

    /// <summary>Radians a second.</summary>
    public float Speed { get; set; }

    protected override void OnFrame() => Object.Scale = new(1 + Scale * (float)Math.Sin(Time.SinceStart * Speed));
}
