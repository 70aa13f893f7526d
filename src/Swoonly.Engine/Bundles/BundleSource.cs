using System.IO.Compression;

namespace Swoonly.Engine;

/// <summary>Where a bundle's entries come from. Names inside are keys of an index; they never become paths.</summary>
abstract class BundleSource : IDisposable
{
    protected const long LargestEntry = 64 << 20;
    protected const long LargestBundle = 512 << 20;

    /// <summary>Full names with their ending, sorted without regard to case.</summary>
    public abstract IReadOnlyList<string> Names { get; }

    /// <summary>May be called from any thread.</summary>
    public abstract byte[] Read(string name);

    public virtual void Dispose() { }

    public static BundleSource Open(string path)
    {
        if (Directory.Exists(path)) return new FolderSource(path);
        if (File.Exists(path)) return new PackedSource(File.OpenRead(path));
        throw new FileNotFoundException("there is no such bundle");
    }

    /// <summary>A folder of the checkout: a change is seen without any building.</summary>
    sealed class FolderSource : BundleSource
    {
        readonly Dictionary<string, string> paths = new(StringComparer.OrdinalIgnoreCase);

        public FolderSource(string folder)
        {
            foreach (var path in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
                paths[Path.GetRelativePath(folder, path).Replace('\\', '/')] = path;
            Names = [.. paths.Keys.Order(StringComparer.OrdinalIgnoreCase)];
        }

        public override IReadOnlyList<string> Names { get; }
        public override byte[] Read(string name) => File.ReadAllBytes(paths[name]);
    }

    internal sealed class PackedSource : BundleSource
    {
        readonly Lock gate = new();
        readonly ZipArchive archive;
        readonly Dictionary<string, ZipArchiveEntry> entries = new(StringComparer.OrdinalIgnoreCase);

        public PackedSource(Stream file)
        {
            if (file.Length > LargestBundle) throw new InvalidDataException("the bundle is too large");
            archive = new ZipArchive(file, ZipArchiveMode.Read);
            foreach (var entry in archive.Entries)
            {
                if (entry.FullName.EndsWith('/')) continue;
                if (entry.Length > LargestEntry) throw new InvalidDataException($"{entry.FullName} is too large");
                entries.TryAdd(entry.FullName, entry);
            }
            Names = [.. entries.Keys.Order(StringComparer.OrdinalIgnoreCase)];
        }

        public override IReadOnlyList<string> Names { get; }

        public override byte[] Read(string name)
        {
            lock (gate)
            {
                var entry = entries[name];
                using var stream = entry.Open();
                // The length in the index is a claim; no more than that is read.
                var data = new byte[entry.Length];
                stream.ReadExactly(data);
                return data;
            }
        }

        public override void Dispose() => archive.Dispose();
    }
}
