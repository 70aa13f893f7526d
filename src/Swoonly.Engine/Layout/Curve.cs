namespace Swoonly.Engine;

/// <summary>A value over 0 to 1, straight between its points.</summary>
public sealed class Curve(params (float At, float Value)[] points)
{
    public IReadOnlyList<(float At, float Value)> Points { get; } = points;

    public float At(float t)
    {
        if (Points.Count == 0) return 0;
        if (t <= Points[0].At) return Points[0].Value;
        for (var i = 1; i < Points.Count; i++)
        {
            var (to, end) = Points[i];
            if (t > to) continue;
            var (from, start) = Points[i - 1];
            return start + (end - start) * (t - from) / (to - from);
        }
        return Points[^1].Value;
    }

    /// <summary>Written as "0: 0; 0.5: 1; 1: 0".</summary>
    public static Curve Parse(string text) =>
        new([.. text.Split(';', StringSplitOptions.RemoveEmptyEntries).Select(static p => p.Split(':') is [var at, var value]
            ? (Values.Number(at), Values.Number(value))
            : throw new FormatException("a point is written \"0.5: 1\""))]);
}
