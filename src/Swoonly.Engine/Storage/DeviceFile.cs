using System.Security.Cryptography;
using System.Text;

namespace Swoonly.Engine;

/// <summary>The device's id and its checksum, in two copies: whoever loses it loses the account.</summary>
static class DeviceFile
{
    const int IdLength = 32;

    static readonly string[] Copies = ["device", "device-copy"];

    public static string Read()
    {
        var found = Array.ConvertAll(Copies, static name => (Name: name, IsKnown: Files.TryRead(name, out var data), Data: data));
        var id = found.Select(static f => IdOf(f.Data)).FirstOrDefault(static id => id != null) ?? Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(IdLength / 2));
        var whole = Encoding.ASCII.GetBytes(id + Checksum(id));
        // A copy that can't be read now may be the good one.
        foreach (var copy in found)
            if (copy.IsKnown && !whole.AsSpan().SequenceEqual(copy.Data)) Files.Write(copy.Name, whole);
        return id;
    }

    /// <summary>Older versions kept the id alone.</summary>
    static string? IdOf(byte[]? data)
    {
        var text = Encoding.ASCII.GetString(data ?? []);
        if (text.Length < IdLength || !text.All(char.IsAsciiHexDigitLower)) return null;
        var id = text[..IdLength];
        return text.Length == IdLength || text == id + Checksum(id) ? id : null;
    }

    static string Checksum(string id) => Convert.ToHexStringLower(SHA256.HashData(Encoding.ASCII.GetBytes(id)));
}
