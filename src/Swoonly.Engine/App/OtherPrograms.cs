using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Swoonly.Engine;

/// <summary>
/// SDL has X tell it of every key and every movement of the mouse, also in other programs: whoever worked there woke even a minimised game
/// hundreds of times a second, and nobody wants a game to know what he writes. What is meant for its own window it hears in another way.
/// </summary>
static unsafe partial class OtherPrograms
{
    const int AllDevices = 0;
    const int AllPointersAndKeyboards = 1;

    public static void LeaveAlone(SDL_Window* window)
    {
        var display = SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_X11_DISPLAY_POINTER, 0);
        // Without this library SDL can't ask either.
        if (display == 0 || !NativeLibrary.TryLoad("libXi.so.6", out var library)) return;
        var select = (delegate* unmanaged<IntPtr, nuint, Events*, int, int>)NativeLibrary.GetExport(library, "XISelectEvents");
        var none = stackalloc[] { new Events(AllDevices, 0, 0), new Events(AllPointersAndKeyboards, 0, 0) };
        select(display, XDefaultRootWindow(display), none, 2);
    }

    [LibraryImport("libX11.so.6")]
    internal static partial nuint XDefaultRootWindow(IntPtr display);

    readonly record struct Events(int Device, int Length, IntPtr Mask);
}
