using System.Security.Cryptography;
using System.Text;

namespace Swoonly.Engine;

/// <summary>One preference file with its spare copy. The format ends with a checksum, so that a torn file is noticed.</summary>
sealed class PreferenceFile(string folder, string name, Writer writer)
{
    const int ChecksumSize = 32;
    static readonly byte[] Mark = "SWOON1\r\n"u8.ToArray();

    string Current => Path.Combine(folder, name + ".save");
    string Spare => Path.Combine(folder, name + ".spare");

    public string? LoadedFrom { get; private set; }

    public Dictionary<string, object> Load()
    {
        foreach (var path in new[] { Current, Spare })
        {
            if (!File.Exists(path)) continue;
            try
            {
                var values = Decode(File.ReadAllBytes(path));
                LoadedFrom = path;
                return values;
            }
            catch (Exception e) when (e is InvalidDataException or IOException or ArgumentException or UnauthorizedAccessException)
            {
                Log.Error($"[Preferences] {Path.GetFileName(path)} is damaged and was put aside: {e.Message}");
                PutAside(path);
            }
        }
        return [];
    }

    public void Write(Dictionary<string, object> snapshot) => writer.Write(name, () =>
    {
        Directory.CreateDirectory(folder);
        var fresh = Path.Combine(folder, name + ".new");
        using (var stream = new FileStream(fresh, FileMode.Create, FileAccess.Write))
        {
            stream.Write(Encode(snapshot));
            stream.Flush(flushToDisk: true);
        }
        if (File.Exists(Current)) File.Move(Current, Spare, overwrite: true);
        File.Move(fresh, Current, overwrite: true);
    });

    static void PutAside(string path)
    {
        try
        {
            File.Move(path, $"{path}.damaged-{DateTime.UtcNow:yyyyMMddHHmmss}", overwrite: true);
        }
        catch (IOException e)
        {
            Log.Warning($"[Preferences] {Path.GetFileName(path)} could not be put aside: {e.Message}");
        }
    }

    internal static byte[] Encode(Dictionary<string, object> values)
    {
        using var stream = new MemoryStream(values.Count * 48 + 64);
        using var write = new BinaryWriter(stream, Encoding.UTF8);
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
        write.Flush();
        write.Write(SHA256.HashData(stream.GetBuffer().AsSpan(0, (int)stream.Length)));
        return stream.ToArray();
    }

    internal static Dictionary<string, object> Decode(byte[] data)
    {
        if (data.Length < Mark.Length + 4 + ChecksumSize || !data.AsSpan().StartsWith(Mark)) throw new InvalidDataException("not a preference file");
        var content = data.AsSpan(0, data.Length - ChecksumSize);
        if (!SHA256.HashData(content).AsSpan().SequenceEqual(data.AsSpan(content.Length))) throw new InvalidDataException("the checksum is wrong");
        using var read = new BinaryReader(new MemoryStream(data, Mark.Length, content.Length - Mark.Length), Encoding.UTF8);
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
