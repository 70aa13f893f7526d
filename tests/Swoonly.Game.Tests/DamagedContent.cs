namespace Swoonly.Game.Tests;

/// <summary>The real content with one file that can't be read.</summary>
sealed class DamagedContent : IDisposable
{
    readonly string file;

    public DamagedContent(string file)
    {
        this.file = file;
        var at = "";
        // Links to everything, but real folders on the way to the damaged file.
        foreach (var step in file.Split('/'))
        {
            Directory.CreateDirectory(Path.Combine(Folder, at));
            foreach (var entry in Directory.EnumerateFileSystemEntries(Path.Combine(Checkout.Content, at)))
                if (Path.GetFileName(entry) != step) RealContent.Link(entry, Folder);
            at = Path.Combine(at, step);
        }
        File.WriteAllText(Path.Combine(Folder, file), "\0`\0");
    }

    public string Folder { get; } = Directory.CreateTempSubdirectory("swoonly").FullName;

    public void Repair() => File.Copy(Path.Combine(Checkout.Content, file), Path.Combine(Folder, file), overwrite: true);

    public void Dispose() => Directory.Delete(Folder, recursive: true);
}
