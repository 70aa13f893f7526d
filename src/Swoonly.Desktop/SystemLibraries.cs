using System.Runtime.InteropServices;

namespace Swoonly.Desktop;

/// <summary>What the game needs of a Linux system. "./play" installs it; whoever was given the game as a folder has to be told.</summary>
static class SystemLibraries
{
    static readonly (string File, string Package)[] fonts = [("libfontconfig.so.1", "libfontconfig1")];
    static readonly (string File, string Package)[] x = [("libX11.so.6", "libx11-6"), ("libXext.so.6", "libxext6")];
    static readonly (string File, string Package)[] wayland =
        [("libwayland-client.so.0", "libwayland-client0"), ("libwayland-cursor.so.0", "libwayland-cursor0"), ("libwayland-egl.so.1", "libwayland-egl1"), ("libxkbcommon.so.0", "libxkbcommon0")];

    /// <summary>The packages that Debian and Ubuntu have for what is missing.</summary>
    public static string[] Missing()
    {
        if (!OperatingSystem.IsLinux()) return [];
        // Most desktops offer both, and one is enough.
        var displays = new List<string[]>();
        if (Has("DISPLAY")) displays.Add(MissingOf(x));
        if (Has("WAYLAND_DISPLAY")) displays.Add(MissingOf(wayland));
        return [.. MissingOf(fonts), .. displays.MinBy(static d => d.Length) ?? []];
    }

    static bool Has(string display) => !string.IsNullOrEmpty(Environment.GetEnvironmentVariable(display));

    static string[] MissingOf((string File, string Package)[] needed) => [.. needed.Where(static n => !NativeLibrary.TryLoad(n.File, out _)).Select(static n => n.Package)];
}
