using System.Security.Cryptography;
using System.Text;

namespace Swoonly.Engine;

/// <summary>The device's id under its seal, in two copies: whoever loses it loses the account.</summary>
static class DeviceFile
{
    const int IdLength = 32;

    static readonly string[] Copies = ["device", "device-copy"];

    public static string Read()
    {
        var found = Array.ConvertAll(Copies, static name => (Name: name, IsKnown: Files.TryRead(name, out var data), Data: data));
        var id = found.Select(static f => IdOf(f.Data)).FirstOrDefault(static id => id != null) ?? Convert.ToHexStringLower(RandomNumberGenerator.GetBytes(IdLength / 2));
        var whole = Whole(id);
        // A copy that can't be read now may be the good one.
        foreach (var copy in found)
            if (copy.IsKnown && !whole.AsSpan().SequenceEqual(copy.Data)) Files.Write(copy.Name, whole);
        return id;
    }

    /// <summary>Somebody deleted the folder while the game runs.</summary>
    public static void WriteAgain(string id)
    {
        foreach (var name in Copies) Files.Write(name, Whole(id));
    }

    /// <summary>Older versions kept the id alone.</summary>
    static string? IdOf(byte[]? data)
    {
        if (data == null) return null;
        var id = Encoding.ASCII.GetString(data.Length == IdLength ? data : Seal.Break(data) ?? []);
        return id.Length == IdLength && id.All(char.IsAsciiHexDigitLower) ? id : null;
    }

    static byte[] Whole(string id) => Seal.Put(Encoding.ASCII.GetBytes(id));
}
