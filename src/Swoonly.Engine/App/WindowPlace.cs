using System.Globalization;
using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Swoonly.Engine;

/// <summary>Opens the window where and as it was closed, or the first time as large as the display allows.</summary>
/// <param name="machine">Remembers the place.</param>
/// <param name="wanted">The size of a window that was never moved, in pixels.</param>
sealed unsafe class WindowPlace(Preferences machine, Vector2 wanted)
{
    const string Key = "window.place";

    /// <summary>Over the whole screen, or as large as the desktop allows.</summary>
    const string LargeKey = "window.large";
    const SDL_WindowFlags Large = SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED;

    const int LeastWidth = 270;
    const int LeastHeight = 360;

    /// <summary>For the title bar, which the system adds.</summary>
    const int Frame = 48;

    /// <summary>So much of it must be in sight, or nobody can move the window.</summary>
    const int LeastFrame = 16;

    SDL_WindowFlags large;

    /// <summary>Of the display that the window is on.</summary>
    float scale;

    /// <summary>The size that it was given for this scale, and the one that was meant, at a scale of 1: a low display may have no room for it.</summary>
    (Vector2 Given, Vector2 Meant) scaled;

    public SDL_Window* Open(string title)
    {
        // What nobody sees need not fit anywhere.
        var (at, size, meant) = Window.IsOffScreen ? (null, wanted, wanted) : Kept() ?? (null, Fitting(SDL_GetPrimaryDisplay(), wanted), wanted);
        scaled = (new((int)size.X, (int)size.Y), meant);
        // A desktop that is asked to do without its compositor loses the shadows and transparency of all windows, not only of this one.
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0"u8);
        // Hidden until it stands in its place.
        var window = SDL_CreateWindow(title, (int)size.X, (int)size.Y, SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN);
        if (window == null) return window;
        SDL_SetWindowMinimumSize(window, LeastWidth, LeastHeight);
        Put(window, at);
        if (at == null) ShowTitle(window);
        OldPicture.Keep(window);
        SDL_ShowWindow(window);
        large = Window.IsOffScreen ? 0 : (SDL_WindowFlags)machine.GetInt(LargeKey);
        // GNOME shows every window on the player's display first, and SDL would fill that one.
        if (large != 0) Put(window, at);
        if (large.HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN)) SDL_SetWindowFullscreen(window, true);
        else if (large != 0) SDL_MaximizeWindow(window);
        // Wayland answers later. Whoever asks for the window's memory meanwhile keeps that of the small one, and the picture is stretched.
        if (large != 0) SDL_SyncWindow(window);
        scale = SDL_GetWindowDisplayScale(window);
        return window;
    }

    /// <summary>
    /// Whoever draws the game from his monitor to a laptop with finer pixels finds it as large as before: Windows leaves that to the program,
    /// and SDL keeps the number of pixels.
    /// </summary>
    public void FollowScale(SDL_Window* window)
    {
        if (SDL_GetWindowDisplayScale(window) != scale) Fit(window);
    }

    /// <summary>A window that covered the whole screen goes back to where it was. Meanwhile that display may have been turned or switched off.</summary>
    public void Return(SDL_Window* window)
    {
        SDL_Rect own, display, seen;
        if (SDL_GetWindowPosition(window, &own.x, &own.y) && SDL_GetWindowSize(window, &own.w, &own.h) && SDL_GetDisplayBounds(SDL_GetDisplayForWindow(window), &display)
            && SDL_GetRectIntersection(&own, &display, &seen) && (seen.w, seen.h) == (own.w, own.h)) FollowScale(window);
        else Fit(window);
    }

    void Fit(SDL_Window* window)
    {
        var now = SDL_GetWindowDisplayScale(window);
        if (!OperatingSystem.IsWindows() || now <= 0 || (SDL_GetWindowFlags(window) & (Large | SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) != 0) return;
        int x, y, width, height;
        SDL_Rect bounds;
        var display = SDL_GetDisplayForWindow(window);
        if (!SDL_GetWindowPosition(window, &x, &y) || !SDL_GetWindowSize(window, &width, &height) || !SDL_GetDisplayUsableBounds(display, &bounds)) return;
        if (IsSnapped(window, new() { x = x, y = y, w = width, h = height }, bounds))
        {
            scale = now;
            return;
        }
        var meant = Meant(new(width, height), scale);
        var fitting = Fitting(display, meant);
        (width, height) = ((int)fitting.X, (int)fitting.Y);
        scaled = (new(width, height), meant);
        scale = now;
        SDL_SetWindowSize(window, width, height);
        // Were it to reach over to the display that it comes from, it would follow that one again.
        SDL_SetWindowPosition(window, Math.Max(bounds.x, Math.Min(x, bounds.x + bounds.w - width)), Math.Min(y, bounds.y + bounds.h - height));
        ShowTitle(window);
    }

    /// <summary>Whoever snaps it to a side of another display has chosen its size there: its frame reaches from that display's upper edge to the lower one.</summary>
    static bool IsSnapped(SDL_Window* window, SDL_Rect own, SDL_Rect bounds)
    {
        int top, left, bottom, right;
        SDL_Rect seen;
        return SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right) && SDL_GetRectIntersection(&own, &bounds, &seen) && (seen.w, seen.h) == (own.w, own.h)
            && own.y - top <= bounds.y && own.y + own.h + bottom >= bounds.y + bounds.h;
    }

    /// <summary>
    /// Whoever turns his tablet, or puts the laptop into its dock, still has the game over the whole screen: Windows only changes the display's
    /// size, and SDL keeps that of the window. A resolution that was chosen for the game is left alone.
    /// </summary>
    public static void FillDisplay(SDL_Window* window)
    {
        if (OperatingSystem.IsWindows() && SDL_GetWindowFlags(window).HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) && SDL_GetWindowFullscreenMode(window) == null)
            SDL_SetWindowFullscreenMode(window, null);
    }

    /// <summary>The size at a scale of 1. What a low display had no room for comes back on the next high one.</summary>
    Vector2 Meant(Vector2 size, float scale) => size == scaled.Given ? scaled.Meant : size / scale;

    static void Put(SDL_Window* window, Vector2? at)
    {
        if (at is { } place) SDL_SetWindowPosition(window, (int)place.X, (int)place.Y);
    }

    /// <summary>SDL puts what is inside the frame in the middle. On a low display Windows would cut the title bar above it.</summary>
    static void ShowTitle(SDL_Window* window)
    {
        int x, y, top, left, bottom, right;
        SDL_Rect bounds;
        if (SDL_GetWindowBordersSize(window, &top, &left, &bottom, &right) && SDL_GetWindowPosition(window, &x, &y)
            && SDL_GetDisplayUsableBounds(SDL_GetDisplayForWindow(window), &bounds) && y < bounds.y + top)
            SDL_SetWindowPosition(window, x, bounds.y + top);
    }

    /// <summary>SDL forgets it while the window is minimised, and many a game is when the computer is switched off.</summary>
    public void NoteSize(SDL_Window* window)
    {
        var flags = SDL_GetWindowFlags(window);
        if (!flags.HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) large = flags & Large;
    }

    public void Keep(SDL_Window* window)
    {
        if (Window.IsOffScreen) return;
        NoteSize(window);
        machine.Set(LargeKey, (int)large);
        int x, y, width, height;
        if (large != 0) Follow(SDL_GetDisplayForWindow(window));
        else if (SDL_GetWindowPosition(window, &x, &y) && SDL_GetWindowSize(window, &width, &height))
        {
            var display = SDL_GetDisplayForWindow(window);
            Keep(display, new(x, y), new(width, height), Meant(new(width, height), Scale(display)));
        }
        machine.Save();
    }

    void Keep(SDL_DisplayID display, Vector2 at, Vector2 size, Vector2 meant) =>
        machine.Set(Key, string.Create(CultureInfo.InvariantCulture, $"{at.X:F0} {at.Y:F0} {size.X:F0} {size.Y:F0} {Percent(display)} {meant.X:F0} {meant.Y:F0}"));

    /// <summary>A large window opens on the display where the small one has its place. If it went to another, so does that place.</summary>
    void Follow(SDL_DisplayID display)
    {
        var before = SDL_GetPrimaryDisplay();
        if (Kept() is ({ } at, var small, _))
        {
            var bar = new SDL_Rect { x = (int)at.X, y = (int)at.Y, w = (int)small.X, h = Frame };
            before = SDL_GetDisplayForRect(&bar);
        }
        SDL_Rect bounds;
        if (display == before || !SDL_GetDisplayUsableBounds(display, &bounds)) return;
        var size = Fitting(display, wanted);
        Keep(display, new(bounds.x + (bounds.w - (int)size.X) / 2, bounds.y + (bounds.h + Frame - (int)size.Y) / 2), size, wanted);
    }

    /// <summary>Null when there is none, or when its display is gone or has become too small.</summary>
    (Vector2? At, Vector2 Size, Vector2 Meant)? Kept()
    {
        int[] numbers = [.. machine.GetString(Key).Split(' ').Select(static n => int.TryParse(n, CultureInfo.InvariantCulture, out var number) ? number : 0)];
        if (numbers is not [var x, var y, >= LeastWidth and var width, >= LeastHeight and var height, .. var scaling]) return null;
        var bar = new SDL_Rect { x = x, y = y, w = width, h = Frame };
        SDL_Rect bounds;
        var display = SDL_GetDisplayForRect(&bar);
        if (!SDL_GetDisplayUsableBounds(display, &bounds) || !SDL_HasRectIntersection(&bar, &bounds)) return null;
        var (at, size) = (new Vector2(x, y), new Vector2(width, height));
        var meant = scaling is [_, var meantWidth, var meantHeight] ? new(meantWidth, meantHeight) : size / Scale(display);
        // A laptop has left its large display. The pixels of its own are finer: the window would be half as large there, and its title bar is higher.
        if (scaling is [var percent, ..] && percent != Percent(display)) (at.Y, size) = (Math.Max(y, bounds.y + Frame * Scale(display)), Fitting(display, meant));
        if (size.X > bounds.w || size.Y > bounds.h - LeastFrame) return null;
        // Below a lower display nobody could reach the buttons of all pages.
        return (Vector2.Min(at, new Vector2(bounds.x + bounds.w, bounds.y + bounds.h) - size), size, meant);
    }

    /// <summary>Where windows are measured in pixels, this tells how many more of them the player wants for everything.</summary>
    static float Scale(SDL_DisplayID display) => Math.Max(1, SDL_GetDisplayContentScale(display));

    static int Percent(SDL_DisplayID display) => (int)MathF.Round(Scale(display) * 100);

    /// <param name="display">The one that it shall be on.</param>
    /// <param name="wanted">The size at a scale of 1.</param>
    static Vector2 Fitting(SDL_DisplayID display, Vector2 wanted)
    {
        var scale = Scale(display);
        var size = wanted * scale;
        SDL_Rect bounds;
        if (!SDL_GetDisplayUsableBounds(display, &bounds)) return size;
        // On a low display it is first of all less high, so that letters keep their size.
        var height = Math.Min(size.Y, bounds.h - Frame * scale);
        var width = height * Math.Max(ScreenState.CanvasWidth / ScreenState.LowestCanvas, size.X / size.Y);
        return Vector2.Max(new Vector2(Math.Min(Math.Min(size.X, width), bounds.w), height), new Vector2(LeastWidth, LeastHeight));
    }
}
