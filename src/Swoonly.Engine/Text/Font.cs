using System.Collections.Concurrent;
using SkiaSharp;

namespace Swoonly.Engine;

/// <summary>A family of typefaces. What a font lacks is looked for in its fallbacks, then in <see cref="Main"/> and its fallbacks, then in the system's fonts.</summary>
public sealed class Font
{
    readonly ConcurrentDictionary<FontCut, SKTypeface> faces = new();
    readonly Func<FontCut, SKTypeface> find;

    internal Font(string name, Func<FontCut, SKTypeface> find)
    {
        Name = name;
        this.find = find;
    }

    public string Name { get; }

    /// <summary>May change while texts are shown: they follow.</summary>
    public FontList Fallbacks { get; } = [];

    /// <summary>The interface's font.</summary>
    public static Font Main => Host.Current.MainFont;

    /// <summary>The family that ships with the program.</summary>
    internal static Font Shipped() => new("Open Sans", FontFiles.Open);

    /// <exception cref="FormatException">The bytes are no font.</exception>
    internal static Font FromBytes(byte[] data, string name)
    {
        using var copy = SKData.CreateCopy(data);
        var face = SKTypeface.FromData(copy) ?? throw new FormatException("no font");
        return new Font(name, _ => face);
    }

    /// <summary>Whether every letter is found in this font or in those that stand in for it.</summary>
    public bool CanWrite(string text)
    {
        foreach (var letter in Letters.Printable(text).EnumerateRunes())
            if (!Face(default).ContainsGlyph(letter.Value) && ShaperFonts.Substitute(this, default, letter.Value)?.ContainsGlyph(letter.Value) != true) return false;
        return true;
    }

    internal SKTypeface Face(FontCut cut) => faces.GetOrAdd(cut, find);
}
