namespace Swoonly.Game;

/// <summary>How an animation gets from 0 to 1. Nothing is clamped: some run past their end on purpose.</summary>
public static partial class ZestroEasings
{
    const float Pi = MathF.PI;
    const float TwoPi = MathF.Tau;

    static readonly (string Name, Func<float, float> Easing)[] All =
    [
        ("Linear", Linear),
        ("Quad/In", Quadratic.In), ("Quad/Out", Quadratic.Out), ("Quad/InOut", Quadratic.InOut),
        ("Cubic/In", Cubic.In), ("Cubic/Out", Cubic.Out), ("Cubic/InOut", Cubic.InOut),
        ("Quart/In", Quartic.In), ("Quart/Out", Quartic.Out), ("Quart/InOut", Quartic.InOut),
        ("Quint/In", Quintic.In), ("Quint/Out", Quintic.Out), ("Quint/InOut", Quintic.InOut),
        ("Sine/In", Sinusoidal.In), ("Sine/Out", Sinusoidal.Out), ("Sine/InOut", Sinusoidal.InOut),
        ("Expo/In", Exponential.In), ("Expo/Out", Exponential.Out), ("Expo/InOut", Exponential.InOut),
        ("Circle/In", Circular.In), ("Circle/Out", Circular.Out), ("Circle/InOut", Circular.InOut),
        ("Elastic/In", Elastic.In), ("Elastic/Out", Elastic.Out), ("Elastic/InOut", Elastic.InOut),
        ("Back/In", Back.In), ("Back/Out", Back.Out), ("Back/InOut", Back.InOut),
        ("Bounce/In", Bounce.In), ("Bounce/Out", Bounce.Out), ("Bounce/InOut", Bounce.InOut),
    ];

    public static readonly string[] Styles = [.. All.Select(static e => e.Name)];

    /// <summary>Any name that is not in <see cref="Styles"/> is linear.</summary>
    public static Func<float, float> Get(string? name) => Array.Find(All, e => e.Name == name).Easing ?? Linear;

    public static float Linear(float k) => k;

    /// <summary>Forward in the first half, backward in the second.</summary>
    public static Func<float, float> Loop(Func<float, float> easing) => k => k <= 0.5f ? easing(2 * k) : easing(2 * (1 - k));

    public static float ReRange(float percent, float min, float max) => (max - min) * percent + min;

    static float Squared(float x) => x * x;
    static float Cubed(float x) => x * x * x;

    public static class Quadratic
    {
        public static float In(float k) => k * k;
        public static float Out(float k) => k * (2 - k);
        public static float InOut(float k) => 2 * k < 1 ? 0.5f * Squared(2 * k) : -0.5f * ((2 * k - 1) * (2 * k - 3) - 1);

        /// <summary>From 0 to 1 with the control value c.</summary>
        public static float Bezier(float k, float c) => k * k + 2 * c * k * (1 - k);
    }

    public static class Cubic
    {
        public static float In(float k) => Cubed(k);
        public static float Out(float k) => Cubed(k - 1) + 1;
        public static float InOut(float k) => 2 * k < 1 ? 0.5f * Cubed(2 * k) : 0.5f * (Cubed(2 * k - 2) + 2);
    }

    public static class Quartic
    {
        public static float In(float k) => Squared(k * k);
        public static float Out(float k) => 1 - Squared(Squared(k - 1));
        public static float InOut(float k) => 2 * k < 1 ? 0.5f * Squared(Squared(2 * k)) : -0.5f * (Squared(Squared(2 * k - 2)) - 2);
    }

    public static class Quintic
    {
        public static float In(float k) => Cubed(k) * k * k;
        public static float Out(float k) => Cubed(k - 1) * Squared(k - 1) + 1;
        public static float InOut(float k) => 2 * k < 1 ? 0.5f * Cubed(2 * k) * Squared(2 * k) : 0.5f * (Cubed(2 * k - 2) * Squared(2 * k - 2) + 2);
    }

    public static class Sinusoidal
    {
        public static float In(float k) => 1 - MathF.Cos(k * Pi * 0.5f);
        public static float Out(float k) => MathF.Sin(k * Pi * 0.5f);
        public static float InOut(float k) => 0.5f * (1 - MathF.Cos(k * Pi));
    }

    public static class Exponential
    {
        public static float In(float k) => k == 0 ? 0 : MathF.Pow(2, 10 * (k - 1));
        public static float Out(float k) => k == 1 ? 1 : 1 - MathF.Pow(2, -10 * k);

        public static float InOut(float k)
        {
            if (k is 0 or 1) return k;
            return 2 * k < 1 ? 0.5f * MathF.Pow(2, 10 * (2 * k - 1)) : 0.5f * (2 - MathF.Pow(2, -10 * (2 * k - 1)));
        }
    }

    public static class Circular
    {
        public static float In(float k) => 1 - MathF.Sqrt(1 - k * k);
        public static float Out(float k) => MathF.Sqrt(1 - Squared(k - 1));
        public static float InOut(float k) => 2 * k < 1 ? -0.5f * (MathF.Sqrt(1 - Squared(2 * k)) - 1) : 0.5f * (MathF.Sqrt(1 - Squared(2 * k - 2)) + 1);
    }

    public static class Elastic
    {
        const float Period = 0.4f;

        public static float In(float k) => k is 0 or 1 ? k : -MathF.Pow(2, 10 * (k - 1)) * MathF.Sin((k - 1.1f) * TwoPi / Period);
        public static float Out(float k) => k is 0 or 1 ? k : MathF.Pow(2, -10 * k) * MathF.Sin((k - 0.1f) * TwoPi / Period) + 1;

        public static float InOut(float k)
        {
            var j = 2 * k;
            var swing = MathF.Sin((j - 1.1f) * TwoPi / Period);
            return j < 1 ? -0.5f * MathF.Pow(2, 10 * (j - 1)) * swing : 0.5f * MathF.Pow(2, -10 * (j - 1)) * swing + 1;
        }
    }

    public static class Back
    {
        public static readonly float s = 1.70158f;
        public static readonly float s2 = s * 1.525f;

        public static float In(float k) => k * k * ((s + 1) * k - s);
        public static float Out(float k) => Squared(k - 1) * ((s + 1) * (k - 1) + s) + 1;

        public static float InOut(float k)
        {
            var j = 2 * k;
            return j < 1 ? 0.5f * (j * j * ((s2 + 1) * j - s2)) : 0.5f * (Squared(j - 2) * ((s2 + 1) * (j - 2) + s2) + 2);
        }
    }

    public static class Bounce
    {
        const float Factor = 7.5625f;

        public static float In(float k) => 1 - Out(1 - k);

        public static float Out(float k) => k switch
        {
            < 0.36363637f => Factor * k * k,
            < 0.72727275f => Factor * Squared(k - 0.54545456f) + 0.75f,
            < 0.90909094f => Factor * Squared(k - 0.8181818f) + 0.9375f,
            _ => Factor * Squared(k - 0.95454544f) + 0.984375f,
        };

        public static float InOut(float k) => k < 0.5f ? In(2 * k) * 0.5f : Out(2 * k - 1) * 0.5f + 0.5f;
    }
}

/// <summary>Marks a field that holds the name of an easing, for tools that edit scenes.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class EasingAttribute : Attribute;
