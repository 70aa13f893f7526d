using System.Numerics;

namespace Swoonly.Engine;

/// <summary>Throws its object: it follows a curve and reports every <see cref="HitArea"/> it meets, once. Nothing bounces.</summary>
public sealed class Flying : Component
{
    readonly HashSet<HitArea> met = [];

    /// <summary>Units a second.</summary>
    public Vector2 Velocity { get; set; }

    /// <summary>What is added to the velocity each second.</summary>
    public Vector2 Gravity { get; set; }

    /// <summary>Degrees a second.</summary>
    public float Spin { get; set; }

    /// <summary>Whom it met.</summary>
    public Signal<SceneObject> Hit { get; } = new();

    protected override void OnEnabled() => met.Clear();

    protected override void OnFrame()
    {
        Velocity += Gravity * Time.Delta;
        Object.At += Velocity * Time.Delta;
        if (Spin != 0) Object.Rotation += Spin * Time.Delta;
        foreach (var area in Host.Current.HitAreas.ToArray())
            if (IsRunning && area.IsRunning && Meets(area) && met.Add(area)) Hit.Raise(area.Object);
    }

    bool Meets(HitArea area) => !area.Object.IsBelow(Object) && DrawOrder.Box(Object).IntersectsWith(DrawOrder.Box(area.Object));
}
