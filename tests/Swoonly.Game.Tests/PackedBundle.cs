using System.IO.Compression;
using System.Text;

namespace Swoonly.Game.Tests;

/// <summary>A bundle as a content host sends it.</summary>
static class PackedBundle
{
    public static byte[] Of(string asset, string text)
    {
        using var file = new MemoryStream();
        using (var zip = new ZipArchive(file, ZipArchiveMode.Create, leaveOpen: true))
        using (var entry = zip.CreateEntry(asset).Open()) entry.Write(Encoding.UTF8.GetBytes(text));
        return file.ToArray();
    }
}
