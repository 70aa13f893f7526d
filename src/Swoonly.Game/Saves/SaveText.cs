using System.Text;

namespace Swoonly.Game;

/// <summary>The outer form of an exported save: "lzfc" and the compressed text in Base64, or the plain text in Base64.</summary>
static class SaveText
{
    const string Mark = "lzfc";

    public static string Pack(string text)
    {
        var plain = Encoding.UTF8.GetBytes(text);
        if (plain.Length == 0) return Mark;
        return Lzf.IsAvailable ? Mark + Convert.ToBase64String(Lzf.Compress(plain)) : Convert.ToBase64String(plain);
    }

    /// <exception cref="FormatException">The text is no Base64.</exception>
    /// <exception cref="InvalidDataException">What it holds can't be decompressed.</exception>
    public static string Unpack(string packed)
    {
        if (!packed.StartsWith(Mark, StringComparison.Ordinal)) return Encoding.UTF8.GetString(Convert.FromBase64String(packed));
        var compressed = Convert.FromBase64String(packed[Mark.Length..]);
        return compressed.Length == 0 ? "" : Encoding.UTF8.GetString(Lzf.Decompress(compressed));
    }
}
