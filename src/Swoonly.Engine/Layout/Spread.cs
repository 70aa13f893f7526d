namespace Swoonly.Engine;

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
