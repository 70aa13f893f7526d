namespace Swoonly.Engine;

public static class Angle
{
    /// <summary>Blends two angles the short way round.</summary>
    public static float Mix(float a, float b, float t) => a + Difference(a, b) * t;

    /// <summary>From a to b, between −180 and 180.</summary>
    public static float Difference(float a, float b) => MathF.IEEERemainder(b - a, 360);
}
