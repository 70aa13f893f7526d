using System.Numerics;

namespace Swoonly.Engine;

/// <summary>The host's dice. A test fixes their seed, so that a run is the same every time.</summary>
public static class Chance
{
    static Random Dice => Host.Current.Dice;

    public static float Range(float min, float max) => min + (max - min) * Dice.NextSingle();
    public static int Range(int min, int below) => below <= min ? min : Dice.Next(min, below);

    public static Vector2 InCircle()
    {
        var (sin, cos) = MathF.SinCos(Range(0, MathF.Tau));
        // The root spreads points evenly over the disc instead of crowding them in the middle.
        return new Vector2(cos, sin) * MathF.Sqrt(Dice.NextSingle());
    }

    public static void Seed(int seed) => Host.Current.Dice = new Random(seed);
}
