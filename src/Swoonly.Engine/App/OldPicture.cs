using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Swoonly.Engine;

/// <summary>
/// X paints a window black when it opens and whenever its size changes, until the program has drawn the next frame. Whoever pulls at its edge would see it flicker.
/// </summary>
static unsafe partial class OldPicture
{
    const nuint Background = 1 << 1;
    const nuint BitGravity = 1 << 4;
    const int UpperLeft = 1;

    /// <summary>What the window showed stays until there is something new. Where it has shown nothing yet, it has the colour that lies beside the game.</summary>
    public static void Keep(SDL_Window* window)
    {
        var properties = SDL_GetWindowProperties(window);
        var display = SDL_GetPointerProperty(properties, SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        if (display == 0) return;
        var id = (nuint)SDL_GetNumberProperty(properties, SDL_PROP_WINDOW_X11_WINDOW_NUMBER, 0);
        var wish = new Attributes { BackgroundColour = (uint)Painter.Bars & 0xFFFFFF, BitGravity = UpperLeft };
        // On a display with fewer or more colours the same number is another one.
        var hasColour = SDL_GetWindowPixelFormat(window) is SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888;
        XChangeWindowAttributes(display, id, hasColour ? Background | BitGravity : BitGravity, &wish);
    }

    [LibraryImport("libX11.so.6")]
    private static partial int XChangeWindowAttributes(IntPtr display, nuint window, nuint which, Attributes* wish);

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
}
