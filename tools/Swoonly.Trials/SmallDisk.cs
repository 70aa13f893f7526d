using System.Diagnostics;

namespace Swoonly.Trials;

/// <summary>A disk of a few megabytes in memory, which can be full or read-only without harm to anybody.</summary>
sealed class SmallDisk : IDisposable
{
    SmallDisk(string folder) => Folder = folder;

    public string Folder { get; }

    string Filler => Path.Combine(Folder, "filler");

    /// <summary>Null when this system or this user can't mount one.</summary>
    public static SmallDisk? TryMount(string folder)
    {
        Directory.CreateDirectory(folder);
        return OperatingSystem.IsLinux() && Run("mount", "-t", "tmpfs", "-o", "size=16m", "tmpfs", folder) ? new SmallDisk(folder) : null;
    }

    public void Fill()
    {
        try
        {
            using var file = new FileStream(Filler, FileMode.Create, FileAccess.Write, FileShare.None, bufferSize: 0);
            for (var block = new byte[4096]; ;) file.Write(block);
        }
        catch (IOException)
        {
            // This is what was wanted.
        }
    }

    public void MakeRoom() => File.Delete(Filler);

    public void SetReadOnly(bool isReadOnly)
    {
        if (!Run("mount", "-o", isReadOnly ? "remount,ro" : "remount,rw", Folder)) throw new InvalidOperationException("the disk can't be mounted anew");
    }

    public void Dispose() => Run("umount", "-l", Folder);

    static bool Run(string program, params string[] words)
    {
        try
        {
            using var process = Process.Start(new ProcessStartInfo(program, words) { RedirectStandardError = true })!;
            process.StandardError.ReadToEnd();
            process.WaitForExit();
            return process.ExitCode == 0;
        }
        catch (System.ComponentModel.Win32Exception)
        {
            return false;
        }
    }
}
