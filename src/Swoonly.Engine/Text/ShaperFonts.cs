using System.Collections.Concurrent;
using SkiaSharp;
using Topten.RichTextKit;

namespace Swoonly.Engine;

/// <summary>
/// Answers the text shaper's questions for typefaces from our own tables. Its default asks the system for every text, which takes milliseconds.
/// </summary>
sealed class ShaperFonts : FontMapper, ICharacterMatcher
{
    /// <summary>
    /// The system's fonts that were needed, by letter. None is ever let go: the shaper still reads from a font that nobody else
    /// holds any more, and one that was collected by then ended the program.
    /// </summary>
    static readonly ConcurrentDictionary<(int Letter, bool Bold), SKTypeface?> OfSystem = new();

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

    /// <summary>Signs that are written differently in China and Japan are meant in the Japanese way.</summary>
    static readonly string[] LettersOfJapan = ["ja"];

    const int Kana = 'あ';

    static SKTypeface? FromSystem(int letter, bool bold) => OfSystem.GetOrAdd((letter, bold), static wanted =>
    {
        // Or a bracket might come from the Chinese font that some other sign has brought.
        if (wanted.Letter != Kana && FromSystem(Kana, wanted.Bold) is { } japanese && japanese.ContainsGlyph(wanted.Letter)) return japanese;
        // Asking the system takes milliseconds, and most letters come from a font that another one has brought.
        foreach (var ((_, isBold), known) in OfSystem)
            if (isBold == wanted.Bold && known?.ContainsGlyph(wanted.Letter) == true) return known;
        return SKFontManager.Default.MatchCharacter(null, wanted.Bold ? SKFontStyle.Bold : SKFontStyle.Normal, LettersOfJapan, wanted.Letter);
    });
}
