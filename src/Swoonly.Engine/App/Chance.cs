namespace Swoonly.Engine;

/// <summary>The host's dice. A test fixes their seed, so that a run is the same every time.</summary>
public static class Chance
{
    static Random Dice => Host.Current.Dice;

    public static float Range(float min, float max) => min + (max - min) * Dice.NextSingle();
    public static int Range(int min, int below) => below <= min ? min : Dice.Next(min, below);

    public static void Seed(int seed) => Host.Current.Dice = new Random(seed);
}
