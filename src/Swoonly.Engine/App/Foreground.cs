using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Swoonly.Engine;

/// <summary>
/// Whoever starts the game again, or clicks on its message, wants to see it. SDL would tell X that the game itself wants to come forward, ever since
/// the player's last click into it. He has worked elsewhere since then, so GNOME leaves the window where it is and only says that it is ready.
/// </summary>
static unsafe partial class Foreground
{
    const int ClientMessage = 33;
    const int ThePlayer = 2;
    const nint WindowManager = 3 << 19;

    public static void Take(SDL_Window* window)
    {
        var properties = SDL_GetWindowProperties(window);
        var display = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        // Small window managers don't know the wish, and some players have none.
        if (display == 0 || !IsKnown(display, "_NET_SUPPORTING_WM_CHECK"))
        {
            // A window that fills the display would be restored to a smaller one.
            if (SDL_GetWindowFlags(window).HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) Restore(window, properties);
            SDL_RaiseWindow(window);
            return;
        }
        var id = (nuint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        var wish = new Wish { Type = ClientMessage, Window = id, Kind = XInternAtom(display, "_NET_ACTIVE_WINDOW", 0), Format = 32, Who = ThePlayer };
        XSendEvent(display, OtherPrograms.XDefaultRootWindow(display), 0, WindowManager, &wish);
        XFlush(display);
    }

    /// <summary>On Windows SDL leaves a window minimised that had covered the whole screen.</summary>
    static void Restore(SDL_Window* window, SDL_PropertiesID properties)
    {
        const int restored = 9;
        if (SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0) is var own and not 0) ShowWindow(own, restored);
        else SDL_RestoreWindow(window);
    }

    [LibraryImport("user32")]
    private static partial int ShowWindow(IntPtr window, int how);

    /// <summary>Whether the root window has this property.</summary>
    static bool IsKnown(IntPtr display, string property)
    {
        XGetWindowProperty(display, OtherPrograms.XDefaultRootWindow(display), XInternAtom(display, property, 0), 0, 0, 0, 0, out var type, out _, out _, out _, out var value);
        if (value != 0) XFree(value);
        return type != 0;
    }

    [LibraryImport("libX11.so.6")]
    private static partial int XGetWindowProperty(IntPtr display, nuint window, nuint property, nint from, nint length, int delete, nuint wanted, out nuint type, out int format, out nuint count, out nuint left, out IntPtr value);

    [LibraryImport("libX11.so.6")]
    private static partial int XFree(IntPtr value);

    [LibraryImport("libX11.so.6", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nuint XInternAtom(IntPtr display, string name, int onlyIfExists);

    [LibraryImport("libX11.so.6")]
    private static partial int XSendEvent(IntPtr display, nuint window, int propagate, nint mask, Wish* message);

    [LibraryImport("libX11.so.6")]
    private static partial int XFlush(IntPtr display);

    /// <summary>X's own order. Without a time it means now.</summary>
    struct Wish
    {
        public int Type;
        public nuint Serial;
        public int WasSent;
        public IntPtr Display;
        public nuint Window;
        public nuint Kind;
        public int Format;
        public nint Who;
        public nint Time;
        public nint From;
        public fixed long Rest[2];
    }
}
