using System.Runtime.InteropServices;

namespace Swoonly.Desktop;

/// <summary>
/// On Windows a program either opens a black window for its words wherever it is started, or belongs to no terminal. The game is of the
/// second kind and joins the terminal that it was started from, if any.
/// </summary>
static partial class Terminal
{
    const int OfParent = -1;

    public static void Join()
    {
        if (OperatingSystem.IsWindows()) AttachConsole(OfParent);
    }

    [LibraryImport("kernel32")]
    [return: MarshalAs(UnmanagedType.Bool)]
    private static partial bool AttachConsole(int process);
}
