using System.Numerics;

namespace Swoonly.Engine;

/// <summary>What everybody from the art kit can do.</summary>
static class Gestures
{
    static readonly string[] Sounds = ["mouth-talk-e", "mouth-talk-a", "mouth-talk-o"];

    // Eyes that are shut or laughing can't blink.
    static readonly string[] OpenEyes = ["open", "side", "away", "half", "wide", "tender", "adoring"];

    static readonly FigureAnimation Breathe =
        new("breathe", 4, [new(Motion.Scale, "figure", [(0, Vector2.One), (2, new Vector2(1, 1 + 3f / Composition.Height)), (4, Vector2.One)])], [], []);

    static readonly FigureAnimation Blink = Eyes("blink", 0.12f, (0, "eyes-closed"));
    static readonly FigureAnimation BlinkTwice = Eyes("blink-twice", 0.36f, (0, "eyes-closed"), (0.12f, ""), (0.24f, "eyes-closed"));
    static readonly FigureAnimation Glance = Eyes("look", 1.1f, (0, "eyes-side"));

    static readonly FigureAnimation Wave =
        new("wave", 1.2f, [new(Motion.Turn, "forearm-left", [(0, Vector2.Zero), (0.3f, new Vector2(8)), (0.9f, new Vector2(-8)), (1.2f, Vector2.Zero)])], [], []);

    static readonly FigureAnimation Talk =
        new("talk", 0.44f, [], [new SwapLine("mouth", [(0, Sounds[1]), (0.11f, Sounds[0]), (0.22f, Sounds[2]), (0.33f, "")])], []);

    public static IReadOnlyList<FigureAnimation> All { get; } = [Breathe, Blink, BlinkTwice, Glance, Wave, Talk];

    /// <summary>What she does of it by herself.</summary>
    /// <param name="layers">The names of her skeleton's layers.</param>
    /// <param name="eyes">Those of her mood.</param>
    public static LifeSigns SignsOfLife(string[] layers, string eyes)
    {
        var (blink, twice) = (Blink.For(layers), BlinkTwice.For(layers));
        return new LifeSigns(Breathe.For(layers), OpenEyes.Contains(eyes) ? [blink, blink, blink, twice] : [], eyes == "open" ? [Glance.For(layers)] : [], Array.IndexOf(layers, "mouth"), Sounds);
    }

    static FigureAnimation Eyes(string name, float length, params (float, string)[] keys) => new(name, length, [], [new SwapLine("eyes", keys)], []);
}
