namespace Swoonly.Engine;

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
