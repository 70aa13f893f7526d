using System.Globalization;
using System.Text;

namespace Swoonly.Engine;

/// <summary>Questions about single letters. A letter is a whole code point, also where it takes two chars.</summary>
static class Letters
{
    const int FirstScriptWithoutBlanks = 0x0E00;

    /// <summary>Holds together what stands around it.</summary>
    const char FirmBlank = '\u00A0';

    /// <summary>French digits and English hours have it, and our font doesn't.</summary>
    const char NarrowFirmBlank = '\u202F';

    public static int Count(ReadOnlySpan<char> text)
    {
        var halves = 0;
        foreach (var c in text)
            if (char.IsLowSurrogate(c)) halves++;
        return text.Length - halves;
    }

    /// <summary>Without what fonts show as boxes: control characters and halves of letters. There is one blank and one firm blank.</summary>
    public static string Printable(string text)
    {
        if (IsPrintable(text)) return text;
        var clean = new StringBuilder(text.Length);
        foreach (var rune in text.ReplaceLineEndings("\n").EnumerateRunes())
            if (rune.Value == '\t') clean.Append(' ');
            else if (rune.Value == NarrowFirmBlank) clean.Append(FirmBlank);
            else if (rune.Value == '\n' || (rune != Rune.ReplacementChar && Rune.GetUnicodeCategory(rune) != UnicodeCategory.Control)) clean.Append(rune);
        return clean.ToString();
    }

    /// <summary>Whether a line that ends and begins with these letters took a word or a number apart, or what a blank holds together.</summary>
    public static bool IsInsideWord(int before, int after) =>
        before == FirmBlank || (IsOfWord(before) && (IsOfWord(after) || after == FirmBlank || EndsWord(after))) || (before is ',' or '.' && after is >= '0' and <= '9');

    static bool IsOfWord(int letter) => letter < FirstScriptWithoutBlanks && Rune.IsValid(letter) && Rune.IsLetterOrDigit(new Rune(letter));

    /// <summary>A colon or a bracket belongs to the word before it.</summary>
    static bool EndsWord(int letter) => letter < FirstScriptWithoutBlanks && Rune.IsValid(letter)
        && Rune.GetUnicodeCategory(new Rune(letter)) is UnicodeCategory.OtherPunctuation or UnicodeCategory.ClosePunctuation;

    static bool IsPrintable(string text)
    {
        foreach (var c in text)
            if ((c < ' ' && c != '\n') || c is >= '\x7F' and < FirmBlank or NarrowFirmBlank || char.IsSurrogate(c)) return false;
        return true;
    }
}
