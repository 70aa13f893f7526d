namespace Swoonly.Game;

/// <summary>The mood meter comes forward while something changes in it.</summary>
public sealed class MeterFlight : Component
{
    const float Speed = 6;

    float goal;
    float at;

    /// <summary>The scale in front.</summary>
    public float Forward { get; set; } = 1.08f;

    /// <summary>What flies; this object when nothing is named.</summary>
    public SceneObject? Meter { get; set; }

    public void Fly(bool forward) => goal = forward ? 1 : 0;

    protected override void OnFrame()
    {
        if (at == goal) return;
        at += Math.Clamp(goal - at, -Time.Delta * Speed, Time.Delta * Speed);
        (Meter ?? Object).Scale = new(1 + (Forward - 1) * ZestroEasings.Cubic.Out(at));
    }
}
