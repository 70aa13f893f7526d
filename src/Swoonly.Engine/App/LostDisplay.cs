using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Swoonly.Engine;

/// <summary>
/// Whoever logs out may take the display from under the program. X ends it within the very call that notices: what must be saved is saved there.
/// </summary>
static unsafe partial class LostDisplay
{
    const byte BadWindow = 3;
    static readonly TimeSpan LongestSave = TimeSpan.FromSeconds(5);

    static Action? last;
    static Action? end;
    static nuint window;
    static int thread;

    /// <param name="last">Runs on the calling thread, which is the one that draws.</param>
    /// <param name="end">Asks the program to end by itself, since only the window has gone. May ask nothing of X.</param>
    public static void Before(SDL_Window* window, Action last, Action end)
    {
        LostDisplay.window = (nuint)SDL_GetNumberProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        if (LostDisplay.window == 0) return;
        LostDisplay.last = last;
        LostDisplay.end = end;
        thread = Environment.CurrentManagedThreadId;
        XSetIOErrorHandler(&Ending);
        XSetErrorHandler(&Refused);
    }

    /// <summary>X would end the program here as well. On Wayland desktops the window goes before the display does.</summary>
    [UnmanagedCallersOnly]
    static int Refused(IntPtr display, Refusal* what)
    {
        Log.Warning($"[Window] X refused request {what->Request}.{what->Part}: error {what->Code}");
        if (what->Code == BadWindow && what->Resource == window) end?.Invoke();
        return 0;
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

    [LibraryImport("libX11.so.6")]
    private static partial IntPtr XSetErrorHandler(delegate* unmanaged<IntPtr, Refusal*, int> handler);

    readonly record struct Refusal(int Type, IntPtr Display, nuint Resource, nuint Serial, byte Code, byte Request, byte Part);
}
