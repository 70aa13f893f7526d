using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Swoonly.Engine;

/// <summary>What SDL doesn't ask of X. Elsewhere nothing happens.</summary>
static unsafe partial class XWindow
{
    const string Library = "libX11.so.6";

    /// <summary>
    /// X paints a window black when it opens and whenever its size changes, until the program has drawn the next frame: whoever pulls at its edge
    /// would see it flicker. Now what it showed stays until then, and before the first frame it has the colour that lies beside the game.
    /// </summary>
    public static void KeepPicture(SDL_Window* window)
    {
        const nuint background = 1 << 1;
        const nuint bitGravity = 1 << 4;
        const int upperLeft = 1;
        if (!IsX(window, out var display, out var id)) return;
        var wish = new Attributes { BackgroundColour = (uint)Painter.Bars & 0xFFFFFF, BitGravity = upperLeft };
        // On a display with fewer or more colours the same number is another one.
        var hasColour = SDL_GetWindowPixelFormat(window) is SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888;
        XChangeWindowAttributes(display, id, hasColour ? background | bitGravity : bitGravity, &wish);
    }

    /// <summary>
    /// SDL has X tell it of every key and every movement of the mouse, also in other programs: whoever worked there woke even a minimised game
    /// hundreds of times a second, and nobody wants a game to know what he writes. What is meant for its own window it hears in another way.
    /// </summary>
    public static void IgnoreOtherPrograms(SDL_Window* window)
    {
        const int allDevices = 0;
        const int allPointersAndKeyboards = 1;
        // Without this library SDL can't ask either.
        if (!IsX(window, out var display, out _) || !NativeLibrary.TryLoad("libXi.so.6", out var library)) return;
        var select = (delegate* unmanaged<IntPtr, nuint, Events*, int, int>)NativeLibrary.GetExport(library, "XISelectEvents");
        var none = stackalloc[] { new Events(allDevices, 0, 0), new Events(allPointersAndKeyboards, 0, 0) };
        select(display, XDefaultRootWindow(display), none, 2);
    }

    /// <summary>
    /// SDL would say that the game itself wants to come forward, ever since the player's last click into it. He has worked elsewhere since then, so
    /// GNOME leaves the window where it is and only says that it is ready.
    /// </summary>
    public static bool TryActivate(SDL_Window* window)
    {
        const int clientMessage = 33;
        const int thePlayer = 2;
        const nint windowManager = 3 << 19;
        if (!IsX(window, out var display, out var id)) return false;
        var wish = new Wish { Type = clientMessage, Window = id, Kind = XInternAtom(display, "_NET_ACTIVE_WINDOW", 0), Format = 32, Who = thePlayer };
        XSendEvent(display, XDefaultRootWindow(display), 0, windowManager, &wish);
        XFlush(display);
        return true;
    }

    static bool IsX(SDL_Window* window, out IntPtr display, out nuint id)
    {
        var properties = SDL_GetWindowProperties(window);
        display = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        id = (nuint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        return display != 0;
    }

    [LibraryImport(Library)]
    private static partial nuint XDefaultRootWindow(IntPtr display);

    [LibraryImport(Library)]
    private static partial int XChangeWindowAttributes(IntPtr display, nuint window, nuint which, Attributes* wish);

    [LibraryImport(Library, StringMarshalling = StringMarshalling.Utf8)]
    private static partial nuint XInternAtom(IntPtr display, string name, int onlyIfExists);

    [LibraryImport(Library)]
    private static partial int XSendEvent(IntPtr display, nuint window, int propagate, nint mask, Wish* message);

    [LibraryImport(Library)]
    private static partial int XFlush(IntPtr display);

    /// <summary>X's own order, with room for those that it is not asked to change.</summary>
    struct Attributes
    {
        public nuint BackgroundPicture, BackgroundColour, BorderPicture, Border;
        public int BitGravity, WindowGravity, BackingStore;
        public nuint BackingPlanes, BackingPixel;
        public int SaveUnder;
        public nint Events, EventsKept;
        public int OverrideRedirect;
        public nuint Colours, Cursor;
    }

    readonly record struct Events(int Device, int Length, IntPtr Mask);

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
