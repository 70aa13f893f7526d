using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Swoonly.Desktop;

/// <summary>
/// On Windows a program either opens a black window for its words wherever it is started, or belongs to no terminal. The game is of the
/// second kind and joins the terminal that it was started from, if any.
/// </summary>
static unsafe partial class Terminal
{
    const int OfParent = -1;
    const int HasOne = 5;

    static bool isMissing;

    public static void Join() => isMissing = OperatingSystem.IsWindows() && !AttachConsole(OfParent) && Marshal.GetLastPInvokeError() != HasOne;

    /// <summary>Why the game can't go on: whoever clicked on its icon would otherwise see nothing at all.</summary>
    public static void Complain(string text)
    {
        Console.Error.WriteLine(text);
        if (isMissing) SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_ERROR, "Swoonly", text, null);
    }

    [LibraryImport("kernel32", SetLastError = true)]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);
}
