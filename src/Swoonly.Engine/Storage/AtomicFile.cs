using System.Runtime.InteropServices;

namespace Swoonly.Engine;

/// <summary>Files that are either the old or the new one, whenever the program or the computer stops.</summary>
static partial class AtomicFile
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
        Unprotect(path);
        if (spare != null && File.Exists(path)) Keep(path, spare);
        File.Move(fresh, path, overwrite: true);
    }

    /// <summary>Whoever copies his backup from a disc gets files that nobody may change, and Windows lets nobody replace them either.</summary>
    public static void Unprotect(string path)
    {
        if (new FileInfo(path) is { Exists: true, IsReadOnly: true } file) file.IsReadOnly = false;
    }

    /// <summary>The old spare stays until the new one takes its name, so that there is one at every moment.</summary>
    static void Keep(string path, string spare)
    {
        var next = spare + "~";
        File.Delete(next);
        // A second name for the same file is made in one step; not every disk and system has them.
        if (OperatingSystem.IsWindows() || Link(path, next) != 0) File.Copy(path, next);
        Unprotect(spare);
        File.Move(next, spare, overwrite: true);
    }

    [LibraryImport("libc", EntryPoint = "link", StringMarshalling = StringMarshalling.Utf8)]
    private static partial int Link(string path, string next);
}
