namespace Swoonly.Game.Tests;

/// <summary>For tests that need the game's content with some files of their own in it.</summary>
static class RealContent
{
    /// <summary>Shows a file or a folder of the real content at the same place in another folder.</summary>
    public static void Link(string real, string folder)
    {
        var link = Path.Combine(folder, Path.GetRelativePath(Checkout.Content, real));
        // Windows lets only developers and administrators make links: there it's a copy.
        if (!OperatingSystem.IsWindows()) File.CreateSymbolicLink(link, real);
        else if (File.Exists(real)) File.Copy(real, link);
        else
        {
            Directory.CreateDirectory(link);
            foreach (var entry in Directory.EnumerateFileSystemEntries(real)) Link(entry, folder);
        }
    }
}
