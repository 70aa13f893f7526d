using System.Numerics;
using SDL;
using static SDL.SDL3;

namespace Swoonly.Engine;

/// <summary>Opens the window where and as it was closed, or the first time as large as the display allows. <see cref="WorkArea"/> says where that is.</summary>
/// <param name="machine">Remembers the place.</param>
/// <param name="wanted">The size at a scale of 1, until the player chooses another.</param>
sealed unsafe class WindowPlace(Preferences machine, Vector2 wanted)
{
    const string Left = "window.left";
    const string Top = "window.top";
    const string Width = "window.width";
    const string Height = "window.height";

    /// <summary>Over the whole screen, or as large as the desktop allows.</summary>
    const string LargeKey = "window.large";
    const SDL_WindowFlags Large = SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MAXIMIZED;

    const int LeastWidth = 270;
    const int LeastHeight = 360;

    SDL_Window* window;
    SDL_WindowFlags large;

    /// <summary>Where the window is while it isn't large.</summary>
    SDL_Rect small;

    /// <summary>The one that its size was made for.</summary>
    WorkArea area;

    public SDL_Window* Open(string title)
    {
        // What nobody sees need not fit anywhere.
        if (Window.IsOffScreen) return window = SDL_CreateWindow(title, (int)wanted.X, (int)wanted.Y, 0);
        wanted = new(machine.GetFloat(Width, wanted.X), machine.GetFloat(Height, wanted.Y));
        var isNew = !machine.Has(Left);
        var kept = new SDL_Rect { x = machine.GetInt(Left), y = machine.GetInt(Top), w = (int)wanted.X, h = 1 };
        area = AreaOf(isNew ? SDL_GetPrimaryDisplay() : SDL_GetDisplayForRect(&kept));
        small = area.Place(wanted, isNew ? null : kept);
        // It begins in its place: moved there from a display with thinner frames, Windows would take the difference from its height at every start.
        var wish = SDL_CreateProperties();
        SDL_SetStringProperty(wish, SDL_PROP_WINDOW_CREATE_TITLE_STRING, title);
        SDL_SetNumberProperty(wish, SDL_PROP_WINDOW_CREATE_X_NUMBER, small.x);
        SDL_SetNumberProperty(wish, SDL_PROP_WINDOW_CREATE_Y_NUMBER, small.y);
        SDL_SetNumberProperty(wish, SDL_PROP_WINDOW_CREATE_WIDTH_NUMBER, small.w);
        SDL_SetNumberProperty(wish, SDL_PROP_WINDOW_CREATE_HEIGHT_NUMBER, small.h);
        SDL_SetNumberProperty(wish, SDL_PROP_WINDOW_CREATE_FLAGS_NUMBER, (long)(SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN));
        window = SDL_CreateWindowWithProperties(wish);
        SDL_DestroyProperties(wish);
        if (window == null) return window;
        SDL_SetWindowMinimumSize(window, LeastWidth, LeastHeight);
        XWindow.KeepPicture(window);
        SDL_ShowWindow(window);
        large = (SDL_WindowFlags)machine.GetInt(LargeKey);
        if (large == 0) return window;
        // GNOME shows every window on the player's display first, and SDL would fill that one.
        SDL_SetWindowPosition(window, small.x, small.y);
        if (large.HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN)) SDL_SetWindowFullscreen(window, true);
        else SDL_MaximizeWindow(window);
        // Wayland answers later. Whoever asks for the window's memory meanwhile keeps that of the small one, and the picture is stretched.
        SDL_SyncWindow(window);
        return window;
    }

    /// <summary>
    /// Windows leaves it to the program to be as large on a laptop with finer pixels as on the monitor that it comes from, to cover the whole of
    /// a display that was turned, and to return from the whole screen to one that is still there.
    /// </summary>
    public void FollowDisplay()
    {
        if (!OperatingSystem.IsWindows()) return;
        var flags = SDL_GetWindowFlags(window);
        // A resolution that was chosen for the game is left alone.
        if (flags.HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) && SDL_GetWindowFullscreenMode(window) == null) SDL_SetWindowFullscreenMode(window, null);
        if ((flags & (Large | SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) != 0) return;
        Note();
        var before = area;
        area = AreaOf(SDL_GetDisplayForWindow(window));
        if (area.Receive(small, before, ref wanted) is not { } place) return;
        // Were it to grow first, it could reach over to the display that it comes from, and follow that one again.
        SDL_SetWindowPosition(window, place.x, place.y);
        SDL_SetWindowSize(window, place.w, place.h);
    }

    /// <summary>Before every frame: a minimised window no longer knows how large it was, and many a game is minimised when the computer is switched off.</summary>
    public void Note()
    {
        var flags = SDL_GetWindowFlags(window);
        if (flags.HasFlag(SDL_WindowFlags.SDL_WINDOW_MINIMIZED)) return;
        large = flags & Large;
        if (large != 0) return;
        SDL_Rect now;
        SDL_GetWindowPosition(window, &now.x, &now.y);
        SDL_GetWindowSize(window, &now.w, &now.h);
        small = now;
    }

    public void Keep()
    {
        if (Window.IsOffScreen) return;
        Note();
        wanted = area.Wanted(small, wanted);
        // It opens small, and becomes large on the display where it stands.
        var place = AreaOf(SDL_GetDisplayForWindow(window)).Place(wanted, small);
        machine.Set(Left, place.x);
        machine.Set(Top, place.y);
        machine.Set(Width, wanted.X);
        machine.Set(Height, wanted.Y);
        machine.Set(LargeKey, (int)large);
        machine.Save();
    }

    static WorkArea AreaOf(SDL_DisplayID display)
    {
        SDL_Rect bounds;
        SDL_GetDisplayUsableBounds(display, &bounds);
        return new(bounds, Math.Max(1, SDL_GetDisplayContentScale(display)));
    }
}
