using System.Globalization;

namespace Swoonly.Engine;

/// <summary>A colour with parts from 0 to 1.</summary>
public readonly record struct Color(float R, float G, float B, float A = 1)
{
    public static readonly Color White = new(1, 1, 1);
    public static readonly Color Black = new(0, 0, 0);
    public static readonly Color Clear = new(1, 1, 1, 0);

    /// <summary>Names that scene files may use in place of "#RRGGBB"; the game fills in its palette.</summary>
    public static Dictionary<string, Color> Names { get; } = new(StringComparer.OrdinalIgnoreCase)
    {
        ["white"] = White, ["black"] = Black, ["clear"] = Clear,
        ["red"] = new(1, 0, 0), ["green"] = new(0, 0.5f, 0), ["blue"] = new(0, 0, 1), ["yellow"] = new(1, 0.92f, 0.016f), ["orange"] = new(1, 0.5f, 0), ["purple"] = new(0.63f, 0.13f, 0.94f), ["grey"] = new(0.5f, 0.5f, 0.5f),
    };

    public static Color Bytes(int r, int g, int b, int a = 255) => new(r / 255f, g / 255f, b / 255f, a / 255f);

    public Color WithAlpha(float a) => this with { A = a };

    public static Color Mix(Color a, Color b, float t) => new(a.R + (b.R - a.R) * t, a.G + (b.G - a.G) * t, a.B + (b.B - a.B) * t, a.A + (b.A - a.A) * t);

    public static Color Parse(string text) => TryParse(text, out var color) ? color : throw new FormatException("no such colour");

    /// <summary>"#RRGGBB", "#RRGGBBAA", a name, or a name with its alpha: "plum 0.16".</summary>
    public static bool TryParse(string text, out Color color)
    {
        color = default;
        text = text.Trim();
        if (text.LastIndexOf(' ') is > 0 and var blank && float.TryParse(text[blank..], CultureInfo.InvariantCulture, out var alpha))
        {
            var known = TryParse(text[..blank], out color);
            color = color with { A = alpha };
            return known;
        }
        if (!text.StartsWith('#')) return Names.TryGetValue(text, out color);
        if (text.Length is not (7 or 9) || !uint.TryParse(text.AsSpan(1), NumberStyles.HexNumber, CultureInfo.InvariantCulture, out var hex)) return false;
        if (text.Length == 7) hex = hex << 8 | 0xFF;
        color = Bytes((int)(hex >> 24), (int)(hex >> 16 & 0xFF), (int)(hex >> 8 & 0xFF), (int)(hex & 0xFF));
        return true;
    }
}
