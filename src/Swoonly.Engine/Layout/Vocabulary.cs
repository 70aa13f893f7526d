namespace Swoonly.Engine;

public readonly record struct Rect(float X, float Y, float Width, float Height)
{
    public float Right => X + Width;
    public float Top => Y + Height;
    public bool Contains(System.Numerics.Vector2 p) => p.X >= X && p.X < Right && p.Y >= Y && p.Y < Top;
}

/// <summary>Room inside a rectangle: left, top, right, bottom.</summary>
public readonly record struct Padding(float Left, float Top, float Right, float Bottom)
{
    public static Padding Parse(float[] n) => n switch
    {
        [var all] => new(all, all, all, all),
        [var across, var up] => new(across, up, across, up),
        [var l, var t, var r, var b] => new(l, t, r, b),
        _ => throw new FormatException("expected 1, 2 or 4 numbers"),
    };
}

/// <summary>The borders of a nine-slice picture, in its own units.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public static Edges Parse(float[] n) => Padding.Parse(n) is var p ? new(p.Left, p.Top, p.Right, p.Bottom) : default;
}

/// <summary>A random number between two others.</summary>
public readonly record struct Spread(float From, float To)
{
    public float Pick() => Chance.Range(From, To);
    public static Spread Parse(float[] n) => n switch
    {
        [var one] => new(one, one),
        [var from, var to] => new(from, to),
        _ => throw new FormatException("expected 1 or 2 numbers"),
    };
}


/// <summary>Above <see cref="Normal"/> a subtree is drawn over the rest of its scene, out of the masks of its parents.</summary>
public enum DrawLayer { Normal, Particles, Front, FrontParticles }
