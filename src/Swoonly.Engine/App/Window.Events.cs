using System.Numerics;
using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Swoonly.Engine;

/// <summary>What the system reports.</summary>
public sealed unsafe partial class Window
{
    /// <summary>
    /// Some window managers hand a quick click on a second time, at once: it would press what the first one uncovered. No hand is
    /// that fast. In nanoseconds.
    /// </summary>
    const ulong Echo = 12_000_000;

    /// <summary>A frame that took longer leaves room for more than one real click. On X11 they all seem to come when it has ended.</summary>
    static readonly TimeSpan ShortestClick = TimeSpan.FromMilliseconds(50);

    ulong released;
    int displayRate;

    void Take(SDL_Event e)
    {
        switch ((SDL_EventType)e.type)
        {
            case SDL_EventType.SDL_EVENT_QUIT or SDL_EventType.SDL_EVENT_WINDOW_CLOSE_REQUESTED or SDL_EventType.SDL_EVENT_TERMINATING:
                closing = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_PIXEL_SIZE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_RESIZED:
                SizeChanged();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_CHANGED or SDL_EventType.SDL_EVENT_DISPLAY_CURRENT_MODE_CHANGED:
                FollowDisplay();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_DISPLAY_SCALE_CHANGED or SDL_EventType.SDL_EVENT_WINDOW_LEAVE_FULLSCREEN
                or SDL_EventType.SDL_EVENT_DISPLAY_DESKTOP_MODE_CHANGED or SDL_EventType.SDL_EVENT_DISPLAY_REMOVED:
                place.FollowDisplay();
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                // What was hidden comes back black unless it is shown again.
                if (!isBlank) SDL_UpdateWindowSurface(window);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_HIDDEN:
                host.App.Pause(host, true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_SHOWN:
                host.App.Pause(host, false);
                place.FollowDisplay();
                whole = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                host.App.Focus(host, true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                host.App.Focus(host, false);
                if (OperatingSystem.IsLinux()) Task.Run(static () => GiveBackFreed(0));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                host.Input.PointerMoved(Pixel(e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.button == 1:
                if (e.button.timestamp > released + Echo || unasked > ShortestClick) host.Input.PointerPressed(Pixel(e.button.x, e.button.y), e.button.clicks > 1, unasked > TimeSpan.Zero);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.button == 1:
                released = e.button.timestamp;
                host.Input.PointerReleased(Pixel(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MOUSE_LEAVE:
                host.Input.PointerLeft();
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_WHEEL:
                host.Input.Wheel(Pixel(e.wheel.mouse_x, e.wheel.mouse_y), new Vector2(e.wheel.x, e.wheel.y));
                break;
            case SDL_EventType.SDL_EVENT_KEY_DOWN or SDL_EventType.SDL_EVENT_KEY_UP:
                if (KeyNames.Of(e.key.key) is var key and not Key.None) host.Input.KeyChanged(key, e.key.down);
                break;
            case SDL_EventType.SDL_EVENT_TEXT_INPUT:
                host.Input.Typed(Marshal.PtrToStringUTF8((IntPtr)e.text.text) ?? "");
                break;
            case var other when (uint)other == wakeEvent && isCalled:
                isCalled = false;
                TakeForeground();
                break;
            case var other when (uint)other == wakeEvent && hasNews:
                hasNews = false;
                SDL_FlashWindow(window, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);
                break;
        }
    }

    /// <summary>Windows and macOS keep the program waiting for as long as the player holds the frame of its window. They ask for pictures meanwhile.</summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    static SDLBool TakeAtOnce(IntPtr _, SDL_Event* e)
    {
        const int held = 1;
        if ((SDL_EventType)e->type == SDL_EventType.SDL_EVENT_WINDOW_EXPOSED && e->window.data1 == held && Host.Current.App.Platform is Window window) window.ShowHeld();
        return true;
    }

    /// <summary>Pictures that have gone leave their memory with this program. Whoever turns to another one may need it there.</summary>
    [LibraryImport("libc", EntryPoint = "malloc_trim")]
    private static partial int GiveBackFreed(nuint kept);

    void ShowHeld()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        if (host.Screen.Pixels != new Vector2(width, height)) SizeChanged();
        host.Frame();
        Show();
    }

    /// <summary>Who wants every frame of the display means the one that the window is on now.</summary>
    void FollowDisplay()
    {
        var rate = Screen.Mode.Rate;
        if (Screen.TargetRate == displayRate) Screen.TargetRate = rate;
        displayRate = rate;
    }

    Vector2 Pixel(float x, float y) => new Vector2(x, y) * Density;

    /// <summary>Pixels for each unit in which the system counts: more than one on dense displays.</summary>
    Vector2 Density
    {
        get
        {
            int width, height;
            SDL_GetWindowSize(window, &width, &height);
            return host.Screen.Pixels / new Vector2(Math.Max(1, width), Math.Max(1, height));
        }
    }
}
