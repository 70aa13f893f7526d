using System.IO.Compression;
using System.IO.Hashing;

namespace Swoonly.Engine;

/// <summary>A bundle in a single zip file, which may come from anywhere.</summary>
sealed class PackedSource : BundleSource
{
    const long LargestEntry = 64 << 20;
    const long LargestBundle = 512 << 20;

    readonly Lock gate = new();
    readonly ZipArchive archive;
    readonly Dictionary<string, ZipArchiveEntry> entries = new(StringComparer.OrdinalIgnoreCase);

    /// <exception cref="InvalidDataException">The file is damaged or too large.</exception>
    public PackedSource(Stream file)
    {
        try
        {
            if (file.Length > LargestBundle) throw new InvalidDataException("the bundle is too large");
            archive = new ZipArchive(file, ZipArchiveMode.Read);
            var all = 0L;
            foreach (var entry in archive.Entries)
            {
                if (entry.FullName.Length == 0 || entry.FullName.EndsWith('/')) continue;
                if (entry.Length is < 0 or > LargestEntry || (all += entry.Length) > LargestBundle) throw new InvalidDataException($"{entry.FullName} is too large");
                entries.TryAdd(entry.FullName, entry);
            }
        }
        catch (Exception e)
        {
            file.Dispose();
            if (e is InvalidDataException) throw;
            throw new InvalidDataException($"the index is broken: {e.Message}", e);
        }
        Names = [.. entries.Keys.Order(StringComparer.OrdinalIgnoreCase)];
    }

    public override IReadOnlyList<string> Names { get; }

    /// <exception cref="InvalidDataException">The entry is damaged.</exception>
    public override byte[] Read(string name)
    {
        lock (gate)
        {
            var entry = entries[name];
            using var stream = entry.Open();
            // The length in the index is a claim; no more than that is read.
            var data = new byte[entry.Length];
            stream.ReadExactly(data);
            // The zip reader itself does not look.
            if (Crc32.HashToUInt32(data) != entry.Crc32) throw new InvalidDataException("the checksum is wrong");
            return data;
        }
    }

    public override void Dispose()
    {
        lock (gate) archive.Dispose();
    }
}
