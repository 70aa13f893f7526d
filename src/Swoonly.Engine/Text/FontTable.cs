using System.Collections.Concurrent;
using SkiaSharp;
using Topten.RichTextKit;

namespace Swoonly.Engine;

/// <summary>Our own table of typefaces for the text shaper. Its default asks the system for every text, which takes milliseconds.</summary>
static class FontTable
{
    static readonly ConcurrentDictionary<string, Font> Fonts = new();

    static FontTable()
    {
        FontMapper.Default = new Mapper();
        FontFallback.CharacterMatcher = new Fallback();
    }

    public static void Add(Font font) => Fonts[font.Name] = font;

    /// <summary>The family that ships with the program, one file for every weight and width.</summary>
    public static SKTypeface OwnFile((int Weight, bool Narrow, bool Italic) wanted)
    {
        var weight = wanted.Weight switch { <= 300 => "Light", <= 400 => "Regular", <= 500 => "Medium", <= 600 => "SemiBold", <= 700 => "Bold", _ => "ExtraBold" };
        if (wanted.Italic) weight = weight == "Regular" ? "Italic" : weight + "Italic";
        var file = Path.Combine(AppContext.BaseDirectory, "fonts", $"OpenSans{(wanted.Narrow ? "_SemiCondensed" : "")}-{weight}.ttf");
        return SKTypeface.FromFile(file) ?? SKTypeface.Default;
    }

    sealed class Mapper : FontMapper
    {
        public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants) =>
            (style.FontFamily != null && Fonts.TryGetValue(style.FontFamily, out var font) ? font : Font.Main)
                .Face(style.FontWeight, style.FontWidth != SKFontStyleWidth.Normal, style.FontItalic);
    }

    sealed class Fallback : ICharacterMatcher
    {
        // Neighbouring letters nearly always come from the same font.
        const int Neighbours = 64;

        readonly ConcurrentDictionary<int, SKTypeface?> known = new();

        public SKTypeface? MatchCharacter(string familyName, int weight, int width, SKFontStyleSlant slant, string[] bcp47, int character)
        {
            var own = Fonts.GetValueOrDefault(familyName)?.Fallbacks ?? [];
            foreach (var font in own.Concat(Font.Main.Fallbacks))
                if (font.Face(weight, false, false) is var face && face.ContainsGlyph(character)) return face;
            if (known.TryGetValue(character / Neighbours, out var found) && found?.ContainsGlyph(character) != false) return found;
            return known[character / Neighbours] = SKFontManager.Default.MatchCharacter(familyName, weight, width, slant, bcp47, character);
        }
    }
}
