using System.Text.RegularExpressions;

namespace Swoonly.Game;

public static partial class Utilities
{
    [GeneratedRegex("^#[0-9a-fA-F]{6}$")]
    private static partial Regex s_hexCodePattern();

    public static Color WithA(Color color, float alpha) => color.WithAlpha(Math.Clamp(alpha, 0, 1));

    /// <summary>"#" and six digits; anything else is white.</summary>
    public static Color ColorFromHex(string? hex)
    {
        if (hex != null && s_hexCodePattern().IsMatch(hex)) return Color.Parse(hex);
        Log.Warning($"[Utilities] Invalid hex string: {hex}");
        return Color.White;
    }

    public static string ColorToCSV(Color color) => $"{Byte(color.R)},{Byte(color.G)},{Byte(color.B)}";

    /// <param name="h">In turns.</param>
    /// <param name="s">Saturation.</param>
    /// <param name="v">Value.</param>
    public static Color HSV2RGB(float h, float s, float v)
    {
        if (v <= 0) return Color.Black;
        if (s <= 0) return new Color(v, v, v);
        var sixths = (h - MathF.Floor(h)) * 6;
        return Sector((int)sixths, sixths - (int)sixths, v * (1 - s), v);
    }

    /// <param name="h">In turns.</param>
    /// <param name="sl">Saturation.</param>
    /// <param name="l">Lightness.</param>
    public static Color HSL2RGB(float h, float sl, float l)
    {
        var most = l <= 0.5f ? l * (1 + sl) : l + sl - l * sl;
        var sector = (int)(h * 6);
        if (most <= 0 || sector is < 0 or > 5) return new Color(l, l, l);
        return Sector(sector, h * 6 - sector, 2 * l - most, most);
    }

    static Color Sector(int sector, float part, float least, float most)
    {
        var rising = least + (most - least) * part;
        var falling = most - (most - least) * part;
        return sector switch
        {
            0 => new Color(most, rising, least),
            1 => new Color(falling, most, least),
            2 => new Color(least, most, rising),
            3 => new Color(least, falling, most),
            4 => new Color(rising, least, most),
            _ => new Color(most, least, falling),
        };
    }

    static int Byte(float part) => (int)Math.Clamp(MathF.Round(part * 255, MidpointRounding.ToEven), 0, 255);
}
