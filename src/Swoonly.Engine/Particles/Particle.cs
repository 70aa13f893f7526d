using System.Numerics;

namespace Swoonly.Engine;

/// <summary>One of the many small pictures of a system. Code may change it while it flies.</summary>
public struct Particle
{
    /// <summary>In the object's own units; on the canvas for systems that leave particles behind.</summary>
    public Vector2 Position;

    /// <summary>Units a second.</summary>
    public Vector2 Velocity;

    /// <summary>Seconds until it is gone.</summary>
    public float Left;

    /// <summary>Seconds it had in all.</summary>
    public float Life;

    /// <summary>The picture's width before <see cref="Particles.SizeOverLife"/>.</summary>
    public float Size;

    /// <summary>Degrees, counter-clockwise.</summary>
    public float Rotation;
    public Color Tint;

    internal float Spin;

    /// <summary>0 when it came, 1 when it goes.</summary>
    internal readonly float Age => Life > 0 ? 1 - Left / Life : 1;
}
