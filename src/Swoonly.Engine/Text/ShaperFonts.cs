using System.Collections.Concurrent;
using SkiaSharp;
using Topten.RichTextKit;

namespace Swoonly.Engine;

/// <summary>
/// Answers the text shaper's questions for typefaces from our own tables. Its default asks the system for every text, which takes milliseconds.
/// </summary>
sealed class ShaperFonts : FontMapper, ICharacterMatcher
{
    // Neighbouring letters nearly always come from the same font.
    const int Neighbours = 64;

    static readonly ConcurrentDictionary<(int Letters, bool Bold), SKTypeface?> OfSystem = new();

    /// <summary>The shaper asks for missing letters without telling in which style, but always right after it asked for that style's typeface.</summary>
    [ThreadStatic] static ShapedStyle? asked;

    public static void Register()
    {
        if (FontMapper.Default is ShaperFonts) return;
        var ours = new ShaperFonts();
        FontFallback.CharacterMatcher = ours;
        FontMapper.Default = ours;
    }

    public override SKTypeface TypefaceFromStyle(IStyle style, bool ignoreFontVariants)
    {
        asked = (ShapedStyle)style;
        return asked.Font.Face(asked.Cut);
    }

    public SKTypeface? MatchCharacter(string familyName, int weight, int width, SKFontStyleSlant slant, string[] bcp47, int character) => Substitute(asked!.Font, asked.Cut, character);

    /// <summary>Where a letter comes from that the font itself lacks.</summary>
    public static SKTypeface? Substitute(Font font, FontCut cut, int character) =>
        OfFonts(font.Fallbacks, cut, character) ?? OfFonts([Font.Main, .. Font.Main.Fallbacks], cut, character) ?? FromSystem(character, cut.Weight >= (int)FontWeight.SemiBold);

    static SKTypeface? OfFonts(IEnumerable<Font> fonts, FontCut cut, int character)
    {
        foreach (var font in fonts)
            if (font.Face(cut) is var face && face.ContainsGlyph(character)) return face;
        return null;
    }

    static SKTypeface? FromSystem(int character, bool bold)
    {
        var key = (character / Neighbours, bold);
        if (OfSystem.TryGetValue(key, out var known) && known?.ContainsGlyph(character) != false) return known;
        var style = bold ? SKFontStyle.Bold : SKFontStyle.Normal;
        return OfSystem[key] = SKFontManager.Default.MatchCharacter(null, style, null, character);
    }
}
