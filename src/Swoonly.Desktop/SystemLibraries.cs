using System.Runtime.InteropServices;
using Swoonly.Engine;

namespace Swoonly.Desktop;

/// <summary>What the game needs of a Linux system. "./play" installs it; whoever was given the game as a folder has to be told.</summary>
static class SystemLibraries
{
    /// <summary>The packages that Debian and Ubuntu have for what is missing.</summary>
    public static string[] Missing()
    {
        if (!OperatingSystem.IsLinux()) return [];
        var needed = new List<(string File, string Package)> { ("libfontconfig.so.1", "libfontconfig1") };
        // Wayland does without X.
        if (!Window.IsOffScreen && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"))) needed.AddRange([("libX11.so.6", "libx11-6"), ("libXext.so.6", "libxext6")]);
        return [.. needed.Where(static n => !NativeLibrary.TryLoad(n.File, out _)).Select(static n => n.Package)];
    }
}
