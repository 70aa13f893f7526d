using System.Security.Cryptography;
using System.Text;

namespace Swoonly.Engine;

/// <summary>A checksum behind a text, which gives away one wrong bit and every missing end.</summary>
public static class Seal
{
    /// <summary>How many letters it has.</summary>
    public const int Length = 2 * SHA256.HashSizeInBytes;

    public static byte[] Put(byte[] text) => [.. text, .. Encoding.ASCII.GetBytes(Of(text))];

    /// <returns>Null when the text and its seal don't belong together.</returns>
    public static byte[]? Break(byte[] whole) =>
        whole.Length >= Length && whole.AsSpan(^Length..).SequenceEqual(Encoding.ASCII.GetBytes(Of(whole.AsSpan(..^Length)))) ? whole[..^Length] : null;

    static string Of(ReadOnlySpan<byte> text) => Convert.ToHexStringLower(SHA256.HashData(text));
}
