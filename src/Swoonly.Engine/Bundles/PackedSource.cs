using System.Buffers;
using System.IO.Compression;
using System.IO.Hashing;

namespace Swoonly.Engine;

/// <summary>A bundle in a single zip file, which may come from anywhere.</summary>
sealed class PackedSource : BundleSource
{
    // Unpacked. All of the program's own content together has a fifth of it.
    const long LargestEntry = 32 << 20;
    const long LargestBundle = 128 << 20;

    readonly Lock gate = new();
    readonly ZipArchive archive;
    readonly Action? damaged;
    readonly Dictionary<string, ZipArchiveEntry> entries = new(StringComparer.OrdinalIgnoreCase);

    /// <param name="file">A zip, which this closes.</param>
    /// <param name="damaged">Told when an entry turns out to be damaged.</param>
    /// <exception cref="InvalidDataException">The file is damaged or too large.</exception>
    public PackedSource(Stream file, Action? damaged = null)
    {
        this.damaged = damaged;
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

    public override byte[] Read(string name)
    {
        // The length in the index is a claim; no more than that is read.
        var data = new byte[entries[name].Length];
        Read(name, data);
        return data;
    }

    /// <summary>Nobody keeps the bytes of a text, and new memory takes as long as unpacking.</summary>
    public override string ReadText(string name)
    {
        var length = (int)entries[name].Length;
        var kept = ArrayPool<byte>.Shared.Rent(length);
        try
        {
            Read(name, kept.AsSpan(0, length));
            return AssetKinds.Text(kept.AsSpan(0, length));
        }
        finally
        {
            ArrayPool<byte>.Shared.Return(kept);
        }
    }

    /// <exception cref="InvalidDataException">The entry is damaged.</exception>
    void Read(string name, Span<byte> into)
    {
        try
        {
            lock (gate)
            {
                using var stream = entries[name].Open();
                stream.ReadExactly(into);
            }
            // The zip reader itself does not look.
            if (Crc32.HashToUInt32(into) != entries[name].Crc32) throw new InvalidDataException("the checksum is wrong");
        }
        catch (Exception e) when (e is InvalidDataException or EndOfStreamException)
        {
            damaged?.Invoke();
            throw;
        }
    }

    public override void Dispose()
    {
        lock (gate) archive.Dispose();
    }
}
