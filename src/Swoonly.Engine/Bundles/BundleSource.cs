namespace Swoonly.Engine;

/// <summary>Where a bundle's entries come from. Names inside are keys of an index; they never become paths.</summary>
abstract class BundleSource : IDisposable
{
    /// <summary>Full names with their ending, sorted without regard to case.</summary>
    public abstract IReadOnlyList<string> Names { get; }

    /// <summary>May be called from any thread.</summary>
    public abstract byte[] Read(string name);

    public virtual string ReadText(string name) => AssetKinds.Text(Read(name));

    public virtual void Dispose() { }

    /// <param name="path">A folder or a zip file.</param>
    /// <param name="damaged">Told when something in the file turns out to be damaged later.</param>
    public static BundleSource Open(string path, Action? damaged = null)
    {
        if (Directory.Exists(path)) return new FolderSource(path);
        if (!File.Exists(path)) throw new FileNotFoundException("there is no such bundle");
        // Others may replace or delete the file meanwhile.
        return new PackedSource(new FileStream(path, FileMode.Open, FileAccess.Read, FileShare.Read | FileShare.Delete), damaged);
    }
}
