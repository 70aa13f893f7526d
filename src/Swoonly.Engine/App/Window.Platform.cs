using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Swoonly.Engine;

/// <summary>What the program asks of the system.</summary>
public sealed unsafe partial class Window : IPlatform
{
    const int UsualRate = 60;

    SDL_Cursor* hand;

    /// <summary>What stands for the program among other windows.</summary>
    public void SetIcon(Sprite sprite)
    {
        const int side = 128;
        using var image = sprite.Texture.Raster(side, side);
        using var pixels = new SKBitmap(new SKImageInfo(side, side, SKColorType.Bgra8888, SKAlphaType.Unpremul));
        image.ReadPixels(pixels.Info, pixels.GetPixels(), pixels.RowBytes, 0, 0);
        var icon = SDL_CreateSurfaceFrom(side, side, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888, pixels.GetPixels(), pixels.RowBytes);
        if (icon == null) return;
        SDL_SetWindowIcon(window, icon);
        SDL_DestroySurface(icon);
    }

    string IPlatform.Clipboard { get => SDL_GetClipboardText() ?? ""; set => SDL_SetClipboardText(value); }

    bool IPlatform.OpenLink(string url) => SDL_OpenURL(url);

    IReadOnlyList<DisplayMode> IPlatform.Modes
    {
        get
        {
            using var modes = SDL_GetFullscreenDisplayModes(SDL_GetDisplayForWindow(window));
            if (modes == null) return [];
            var all = new List<DisplayMode>();
            for (var i = 0; i < modes.Count; i++) all.Add(Described(modes[i]));
            return all;
        }
    }

    DisplayMode IPlatform.Mode
    {
        get
        {
            var mode = SDL_GetCurrentDisplayMode(SDL_GetDisplayForWindow(window));
            return mode == null ? new((int)host.Screen.Pixels.X, (int)host.Screen.Pixels.Y, UsualRate) : Described(*mode);
        }
        set
        {
            var display = SDL_GetDisplayForWindow(window);
            var desktop = SDL_GetDesktopDisplayMode(display);
            // The desktop's own mode needs no change: the window only covers it, and others can come in front.
            if (desktop != null && Described(*desktop) == value) SDL_SetWindowFullscreenMode(window, null);
            else
            {
                // Not every size comes at every rate.
                SDL_DisplayMode closest;
                if (SDL_GetClosestFullscreenDisplayMode(display, value.Width, value.Height, value.Rate, true, &closest)) SDL_SetWindowFullscreenMode(window, &closest);
            }
        }
    }

    /// <summary>Some displays don't tell their rate.</summary>
    static DisplayMode Described(SDL_DisplayMode mode) => new(mode.w, mode.h, mode.refresh_rate > 0 ? (int)MathF.Round(mode.refresh_rate) : UsualRate);

    WindowMode IPlatform.Window
    {
        get => SDL_GetWindowFlags(window).HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) ? WindowMode.FullScreen : WindowMode.Window;
        set
        {
            // A mode that was just chosen has to arrive first.
            SDL_SyncWindow(window);
            SDL_SetWindowFullscreen(window, value == WindowMode.FullScreen);
        }
    }

    void IPlatform.TakeText(bool wanted)
    {
        if (wanted) SDL_StartTextInput(window);
        else SDL_StopTextInput(window);
    }

    void IPlatform.ComeForward()
    {
        isCalled = true;
        Wake();
    }

    /// <summary>Whoever starts the game again, or clicks on its message, wants to see it.</summary>
    void TakeForeground()
    {
        if (XWindow.TryActivate(window)) return;
        // A window that fills the display would be restored to a smaller one.
        if (SDL_GetWindowFlags(window).HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) Restore();
        SDL_RaiseWindow(window);
    }

    /// <summary>On Windows SDL leaves a window minimised that had covered the whole screen.</summary>
    void Restore()
    {
        const int restored = 9;
        if (SDL_GetPointerProperty(SDL_GetWindowProperties(window), SDL_PROP_WINDOW_WIN32_HWND_POINTER, 0) is var own and not 0) ShowWindow(own, restored);
        else SDL_RestoreWindow(window);
    }

    [LibraryImport("user32")]
    private static partial int ShowWindow(IntPtr window, int how);

    void IPlatform.Beckon()
    {
        hasNews = true;
        Wake();
    }

    void IPlatform.UseVSync(bool wanted) => WaitForDisplay(wanted);

    /// <summary>
    /// Only some systems let a program wait for the display; elsewhere frames come by the clock. Wayland shows whole pictures anyway, and
    /// SDL would wait there for ever when somebody logs out: nothing could be saved.
    /// </summary>
    void WaitForDisplay(bool wanted) => SDL_SetWindowSurfaceVSync(window, wanted && SDL_GetCurrentVideoDriver() != "wayland" ? 1 : 0);

    void IPlatform.ShowHand(bool wanted)
    {
        if (hand == null) hand = SDL_CreateSystemCursor(SDL_SystemCursor.SDL_SYSTEM_CURSOR_POINTER);
        SDL_SetCursor(wanted ? hand : SDL_GetDefaultCursor());
    }

    void IPlatform.Vibrate() => shake.Begin();

    void IPlatform.Close()
    {
        closing = true;
        Wake();
    }
}
