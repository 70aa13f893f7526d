using System.Text;

namespace Swoonly.Game;

/// <summary>
/// The outer form of an exported save: "lzfc" and the compressed text in Base64; the plain text in Base64 is read as well. A seal lies
/// behind the empty line at which every reader stops, so versions that know of none read the text all the same.
/// </summary>
static class SaveText
{
    const string Mark = "lzfc";

    /// <summary>A start of keys that no entry uses. It says that there must be a seal, also when the end of the text is missing.</summary>
    const string SealedMark = "::sealed\n";

    public static string Pack(string text)
    {
        if (text.Length == 0) return Mark;
        return Mark + Convert.ToBase64String(Lzf.Compress(Seal.Put(Encoding.UTF8.GetBytes($"{SealedMark}{text}\n"))));
    }

    /// <exception cref="FormatException">The text is no Base64.</exception>
    /// <exception cref="InvalidDataException">What it holds can't be decompressed, or was changed on the way.</exception>
    public static string Unpack(string packed)
    {
        var isCompressed = packed.StartsWith(Mark, StringComparison.Ordinal);
        var plain = Convert.FromBase64String(isCompressed ? packed[Mark.Length..] : packed);
        if (isCompressed && plain.Length > 0) plain = Lzf.Decompress(plain);
        var whole = Seal.Break(plain);
        if (whole == null && IsSealed(plain)) throw new InvalidDataException("the checksum is wrong");
        var text = Encoding.UTF8.GetString(whole ?? plain);
        return text.StartsWith(SealedMark, StringComparison.Ordinal) ? text[SealedMark.Length..] : text;
    }

    /// <summary>Either end tells: one wrong bit changes only one of them.</summary>
    static bool IsSealed(ReadOnlySpan<byte> text) =>
        text.StartsWith(Encoding.UTF8.GetBytes(SealedMark)) || (text.Length > Seal.Length && text[^(Seal.Length + 1)] == '\n' && text[^Seal.Length..].IndexOfAnyExcept("0123456789abcdef"u8) < 0);
}
