using System.Runtime.InteropServices;
using static SDL.SDL3;

namespace Swoonly.Engine;

/// <summary>
/// Whoever logs out may take the display from under the program. X ends it within the very call that notices: what must be saved is saved there.
/// </summary>
static unsafe partial class LostDisplay
{
    static readonly TimeSpan LongestSave = TimeSpan.FromSeconds(5);

    static Action? last;
    static int thread;

    /// <param name="last">Runs on the calling thread, which is the one that draws.</param>
    public static void Before(Action last)
    {
        if (SDL_GetCurrentVideoDriver() != "x11") return;
        LostDisplay.last = last;
        thread = Environment.CurrentManagedThreadId;
        XSetIOErrorHandler(&Ending);
    }

    [UnmanagedCallersOnly]
    static int Ending(IntPtr display)
    {
        if (Environment.CurrentManagedThreadId != thread)
        {
            // Whoever tells the program to end may notice it first. X ends it as soon as this returns, and the other thread has to save.
            Thread.Sleep(LongestSave);
            return 0;
        }
        Log.Warning("[Window] the display has gone");
        last?.Invoke();
        return 0;
    }

    [LibraryImport("libX11.so.6")]
    private static partial IntPtr XSetIOErrorHandler(delegate* unmanaged<IntPtr, int> handler);
}
