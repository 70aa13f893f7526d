namespace Swoonly.Engine;

/// <summary>Files that are either the old or the new one, whenever the program or the computer stops.</summary>
static class AtomicFile
{
    /// <param name="path">The file. One writer at a time.</param>
    /// <param name="data">All of it.</param>
    /// <param name="spare">Where the file before is kept, if anywhere.</param>
    public static void Write(string path, ReadOnlySpan<byte> data, string? spare = null)
    {
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        var fresh = path + "~";
        using (var stream = new FileStream(fresh, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0))
        {
            stream.Write(data);
            // Otherwise the new name could reach the disk before what it stands for.
            stream.Flush(flushToDisk: true);
        }
        // Unlike two renames, this never leaves a moment without the file.
        if (spare != null && File.Exists(path)) File.Replace(fresh, path, spare, ignoreMetadataErrors: true);
        else File.Move(fresh, path, overwrite: true);
    }
}
