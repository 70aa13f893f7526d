using System.Collections.Concurrent;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>The named colours of one figure: recipe and outfit give the bases, colours.csv derives the rest. Serves several threads at once.</summary>
sealed class FigurePalette(ArtTable rules, ArtRow recipe, ArtRow outfit) : IPalette
{
    static readonly SKColor Shade = SKColor.Parse("#C6A8C2");
    static readonly SKColor Cream = SKColor.Parse("#FFF7F1");

    readonly ConcurrentDictionary<string, SKColor> known = new();

    /// <summary>A name with or without its dollar sign, or a hexadecimal colour.</summary>
    public SKColor Find(string name) => known.TryGetValue(name, out var colour) ? colour : known[name] = name[0] switch
    {
        '#' => SKColor.Parse(name),
        '$' => Find(name[1..]),
        _ => Derive(name),
    };

    SKColor Derive(string name)
    {
        if (name.StartsWith("sleeve", StringComparison.Ordinal)) return Find((outfit["sleeve"] != "" ? outfit["sleeve"] : "main") + name[6..]);
        if (outfit[name] is { Length: > 0 } given || (given = recipe[name]) is { Length: > 0 }) return SKColor.Parse(given);
        if (name == "hair2") return Find("hair");
        if (rules.Rows.LastOrDefault(r => r.Name == name && (r["when"] == "" || Is(r["when"], Find(r["from"])))) is { } rule) return Follow(rule);
        if (name.EndsWith("Shade", StringComparison.Ordinal)) return Times(Find(name[..^5]), Shade);
        if (name.EndsWith("Light", StringComparison.Ordinal)) return Mix(Find(name[..^5]), Cream, 0.35f);
        throw new FormatException($"there is no colour \"{name}\"");
    }

    SKColor Follow(ArtRow rule)
    {
        var colour = rule["from"] == "" ? SKColor.Parse(rule["times"]) : Find(rule["from"]);
        if (rule["from"] != "" && rule["times"] != "") colour = Times(colour, SKColor.Parse(rule["times"]));
        return rule["towards"] == "" ? colour : Mix(colour, SKColor.Parse(rule["towards"]), rule.Number("amount"));
    }

    /// <summary>A warm shade suits fair skin. Brown skin turns orange under it, and gray, green or violet skin looks dirty.</summary>
    bool Is(string kind, SKColor c) => kind switch
    {
        "dark" => c.Red + c.Green + c.Blue < 300,
        "brown" => c.Red + c.Green + c.Blue < 400,
        "cool" => c.Red - c.Blue < 30 && Math.Max(c.Red, Math.Max(c.Green, c.Blue)) < 235,
        "skin" => IsAlmost(c, Find("skin")),
        _ => throw new FormatException($"no colour is \"{kind}\""),
    };

    /// <summary>Who wears that seems to wear nothing.</summary>
    static bool IsAlmost(SKColor a, SKColor b) => Math.Abs(a.Red - b.Red) + Math.Abs(a.Green - b.Green) + Math.Abs(a.Blue - b.Blue) < 64;

    static SKColor Mix(SKColor a, SKColor b, float t) => new(Between(a.Red, b.Red, t), Between(a.Green, b.Green, t), Between(a.Blue, b.Blue, t));
    static byte Between(byte a, byte b, float t) => (byte)(a + (b - a) * t);

    // Near-white cloth takes only half the shade, or it would turn mauve.
    static SKColor Times(SKColor a, SKColor b)
    {
        var pale = Math.Clamp((Math.Min(a.Red, Math.Min(a.Green, a.Blue)) - 205) / 40f, 0, 1) / 2;
        b = Mix(b, SKColors.White, pale);
        return new((byte)(a.Red * b.Red / 255), (byte)(a.Green * b.Green / 255), (byte)(a.Blue * b.Blue / 255));
    }
}
