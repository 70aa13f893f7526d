namespace Swoonly.Engine;

/// <summary>A folder as a bundle: a change is seen without any building.</summary>
sealed class FolderSource : BundleSource
{
    readonly Dictionary<string, string> paths = new(StringComparer.OrdinalIgnoreCase);

    public FolderSource(string folder)
    {
        foreach (var path in Directory.EnumerateFiles(folder, "*", SearchOption.AllDirectories))
            // Editors and file managers leave hidden files behind.
            if (Path.GetFileName(path)[0] != '.') paths[Path.GetRelativePath(folder, path).Replace('\\', '/')] = path;
        Names = [.. paths.Keys.Order(StringComparer.OrdinalIgnoreCase)];
    }

    public override IReadOnlyList<string> Names { get; }
    public override byte[] Read(string name) => File.ReadAllBytes(paths[name]);
}
