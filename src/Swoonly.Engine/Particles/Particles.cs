using System.Numerics;

namespace Swoonly.Engine;

public sealed class Particles : Component
{
    public Sprite? Sprite { get; set; }
    public int Max { get; set; } = 100;
    public float Rate { get; set; }
    public int Burst { get; set; }
    public bool Loops { get; set; }
    public bool PlayOnShow { get; set; }
    public bool InWorld { get; set; }
    public Spread Life { get; set; } = new(1, 1);
    public Spread Speed { get; set; }
    public Spread Angle { get; set; }
    public Spread Size { get; set; }
    public Spread Spin { get; set; }
    public Vector2 Gravity { get; set; }
    public Curve SizeOverLife { get; set; } = new((0, 1));
    public Curve AlphaOverLife { get; set; } = new((0, 1));
    public Color Tint { get; set; } = Color.White;
    public void Play() { }
    public void Restart() { }
    public void Emit(int count) { }
    public void Stop(bool clear = false) { }
    public bool IsPlaying => false;
    public Span<Particle> Alive => default;
}
public struct Particle { public Vector2 Position, Velocity; public float Left, Life, Size, Rotation; public Color Tint; }
public sealed class Flying : Component { public Vector2 Velocity { get; set; } public Vector2 Gravity { get; set; } public float Spin { get; set; } public Signal<SceneObject> Hit { get; } = new(); }
public sealed class HitArea : Component;
