namespace Swoonly.Engine;

/// <summary>The borders of a nine-slice picture, in its own units.</summary>
public readonly record struct Edges(float Left, float Top, float Right, float Bottom)
{
    public static Edges Parse(float[] n) => Padding.Parse(n) is var p ? new(p.Left, p.Top, p.Right, p.Bottom) : default;
}
