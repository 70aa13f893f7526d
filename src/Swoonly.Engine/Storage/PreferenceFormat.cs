using System.Security.Cryptography;
using System.Text;

namespace Swoonly.Engine;

/// <summary>Preferences as bytes: a mark, the values, and a checksum that gives away a torn or damaged file.</summary>
static class PreferenceFormat
{
    static readonly byte[] Mark = "SWOON1\r\n"u8.ToArray();

    public static ReadOnlyMemory<byte> Write(Dictionary<string, object> values)
    {
        var stream = new MemoryStream(values.Count * 48 + 64);
        using var write = new BinaryWriter(stream, Encoding.UTF8, leaveOpen: true);
        write.Write(Mark);
        write.Write(values.Count);
        foreach (var (key, value) in values)
        {
            write.Write(key);
            switch (value)
            {
                case int number: write.Write((byte)'i'); write.Write(number); break;
                case float number: write.Write((byte)'f'); write.Write(number); break;
                case string text: write.Write((byte)'s'); write.Write(text); break;
            }
        }
        write.Write(SHA256.HashData(stream.GetBuffer().AsSpan(0, (int)stream.Length)));
        return stream.GetBuffer().AsMemory(0, (int)stream.Length);
    }

    /// <exception cref="InvalidDataException">The file is damaged.</exception>
    public static Dictionary<string, object> Read(byte[] data)
    {
        var end = data.Length - SHA256.HashSizeInBytes;
        if (end < Mark.Length + sizeof(int) || !data.AsSpan().StartsWith(Mark)) throw new InvalidDataException("not a preference file");
        if (!SHA256.HashData(data.AsSpan(0, end)).AsSpan().SequenceEqual(data.AsSpan(end))) throw new InvalidDataException("the checksum is wrong");
        using var read = new BinaryReader(new MemoryStream(data, Mark.Length, end - Mark.Length), Encoding.UTF8);
        var count = read.ReadInt32();
        var values = new Dictionary<string, object>(count);
        for (var i = 0; i < count; i++)
        {
            var key = read.ReadString();
            values[key] = read.ReadByte() switch
            {
                (byte)'i' => read.ReadInt32(),
                (byte)'f' => read.ReadSingle(),
                (byte)'s' => read.ReadString(),
                var kind => throw new InvalidDataException($"unknown kind {kind}"),
            };
        }
        return values;
    }
}
