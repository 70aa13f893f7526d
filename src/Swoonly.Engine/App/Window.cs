using System.Diagnostics;
using System.Numerics;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Swoonly.Engine;

/// <summary>
/// The window of the real program. Skia draws into the window's own memory, and only the rectangles that changed are shown:
/// on a machine without a graphics card that is ten times cheaper than any other way.
/// </summary>
public sealed unsafe partial class Window : IDisposable
{
    const int DisplayTries = 5;
    static readonly TimeSpan BetweenDisplayTries = TimeSpan.FromMilliseconds(200);

    /// <summary>A frame that begins a little late does not delay the next one.</summary>
    static readonly TimeSpan Late = TimeSpan.FromMilliseconds(2);

    readonly Host host;
    readonly Pace pace;
    readonly WindowPlace place;
    readonly SDL_Window* window;
    readonly uint wakeEvent;
    readonly Stopwatch clock = Stopwatch.StartNew();
    SKSurface? surface;

    /// <summary>Lies between Skia and a display whose colours don't have eight bits each; null on all others.</summary>
    SDL_Surface* between;
    readonly Shake shake = new();
    bool whole = true;

    /// <summary>The picture has a new size, and nothing is drawn on it yet: until then the old one stays.</summary>
    bool isBlank = true;
    SKRectI caret;

    /// <summary>So long the system could tell of nothing, because a frame was drawn. What it reports now happened at some moment of that.</summary>
    TimeSpan unasked;
    bool isExact = true;
    volatile bool closing;

    /// <summary>Somebody logs out, and the window is no longer where it was.</summary>
    volatile bool hasGone;

    volatile bool isCalled;
    volatile bool hasNews;

    public Window(Host host, string title)
    {
        this.host = host;
        pace = new Pace(host, shake);
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, IsOffScreen ? "offscreen"u8 : "x11,wayland,windows,cocoa"u8);
        SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0"u8);
        // The game is open all day. Whoever leaves the computer wants it to lock itself all the same.
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1"u8);
        // Who comes back from another window presses a button at once. Windows and macOS would only bring the game forward.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1"u8);
        // A desktop that is asked to do without its compositor loses the shadows and transparency of all windows, not only of this one.
        SDL_SetHint(SDL_HINT_VIDEO_X11_NET_WM_BYPASS_COMPOSITOR, "0"u8);
        SDL_SetAppMetadata(title, App.Version, App.Identifier);
        StartVideo();

        place = new WindowPlace(host.Storage.Machine, host.Screen.Pixels);
        window = place.Open(title);
        if (window == null) throw new InvalidOperationException($"no window can be opened: {SDL_GetError()}");
        LostDisplay.Before(window, () => host.App.Close(host), () => closing = hasGone = true);
        XWindow.IgnoreOtherPrograms(window);
        wakeEvent = SDL_RegisterEvents(1);
        SDL_AddEventWatch(&TakeAtOnce, 0);
        host.Work.Wake = Wake;
        host.App.Platform = this;
        SizeChanged();
        FollowDisplay();
    }

    /// <summary>Null, after a line in the log, when the system gives none.</summary>
    public static Window? TryOpen(Host host, string title)
    {
        try
        {
            return new Window(host, title);
        }
        catch (InvalidOperationException e)
        {
            Log.Error($"[Window] {e.Message}");
            return null;
        }
    }

    /// <summary>A display server that begins a new session when its last window has gone turns newcomers away for a moment.</summary>
    static void StartVideo()
    {
        for (var left = DisplayTries; !SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO); left--)
        {
            if (left == 0) throw new InvalidOperationException($"no window can be opened: {SDL_GetError()}");
            Thread.Sleep(BetweenDisplayTries);
        }
    }

    /// <summary>No display: everything is drawn all the same, unseen.</summary>
    public static bool IsOffScreen { get; } = OperatingSystem.IsLinux()
        && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY"))
        && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"));

    /// <summary>Called after every frame that was shown.</summary>
    public Action? FrameShown { get; set; }

    /// <summary>Runs until the player closes the window.</summary>
    public void Run()
    {
        using var sound = new SoundDevice(host.Mixer);
        var begun = clock.Elapsed;
        while (!closing)
        {
            begun = WaitForFrame(begun);
            if (closing || host.App.IsPaused) continue;
            place.Note();
            host.Frame();
            FollowCaret();
            Show();
        }
        if (!hasGone) place.Keep();
        host.App.Close(host);
    }

    /// <summary>The picture as it is now.</summary>
    public byte[] ToPng()
    {
        using var image = surface!.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 100);
        return data.ToArray();
    }

    void Show()
    {
        if (surface == null) return;
        // A picture that was moved aside is of no use for the next one.
        whole |= shake.HasMoved;
        var changed = host.Renderer.Draw(surface, whole);
        if (shake.Move(surface, host.Screen.PixelsPerUnit)) whole = true;
        if (changed.Count == 0 && !whole) return;
        pace.NoteChange();
        if (between != null) SDL_BlitSurface(between, null, SDL_GetWindowSurface(window), null);
        if (whole) SDL_UpdateWindowSurface(window);
        else Update(changed);
        whole = isBlank = false;
        FrameShown?.Invoke();
    }

    /// <summary>Beside it the system shows the words between which a Japanese player chooses.</summary>
    void FollowCaret()
    {
        if (host.Input.Caret is not { } box)
        {
            caret = default;
            return;
        }
        var density = Density;
        var (from, to) = (new Vector2(box.Left, box.Top) / density, new Vector2(box.Right, box.Bottom) / density);
        var now = new SKRectI((int)from.X, (int)from.Y, (int)MathF.Ceiling(to.X), (int)MathF.Ceiling(to.Y));
        if (now == caret) return;
        caret = now;
        var area = new SDL_Rect { x = now.Left, y = now.Top, w = now.Width, h = now.Height };
        SDL_SetTextInputArea(window, &area, 0);
    }

    void Update(IReadOnlyList<SKRectI> changed)
    {
        var rects = stackalloc SDL_Rect[changed.Count];
        for (var i = 0; i < changed.Count; i++)
            rects[i] = new SDL_Rect { x = changed[i].Left, y = changed[i].Top, w = changed[i].Width, h = changed[i].Height };
        SDL_UpdateWindowSurfaceRects(window, rects, changed.Count);
    }

    /// <summary>Takes events until it is time for a frame.</summary>
    /// <param name="last">When the one before began.</param>
    /// <returns>When this one begins.</returns>
    TimeSpan WaitForFrame(TimeSpan last)
    {
        SDL_Event e;
        unasked = clock.Elapsed - last;
        while (SystemEvents.Next(&e)) Take(e);
        unasked = TimeSpan.Zero;
        while (!closing)
        {
            KeepTime(!pace.IsCalm);
            var due = last + TimeSpan.FromSeconds(1.0 / pace.Rate);
            var now = clock.Elapsed;
            if ((due - now).TotalMilliseconds is > 0.5 and var left)
            {
                if (!SystemEvents.Next(&e, (int)Math.Ceiling(left))) continue;
                Take(e);
                while (SystemEvents.Next(&e)) Take(e);
                continue;
            }
            return now - due < Late ? due : now;
        }
        return last;
    }

    /// <summary>For exact time Windows wakes the processor a thousand times a second. Only what moves needs that.</summary>
    void KeepTime(bool exactly)
    {
        if (isExact == exactly) return;
        isExact = exactly;
        SDL_SetHint(SDL_HINT_TIMER_RESOLUTION, exactly ? "1"u8 : "0"u8);
    }

    void SizeChanged()
    {
        var memory = SDL_GetWindowSurface(window);
        if (memory == null) return;
        surface?.Dispose();
        SDL_DestroySurface(between);
        between = null;
        SKColorType? color = memory->format switch
        {
            SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 => SKColorType.Rgba8888,
            SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888 => SKColorType.Bgra8888,
            _ => null,
        };
        if (color == null)
        {
            between = SDL_CreateSurface(memory->w, memory->h, SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888);
            // Ten bits a colour would otherwise be taken for a very bright display, and the picture turn pale.
            SDL_SetSurfaceColorspace(between, SDL_GetSurfaceColorspace(memory));
            memory = between;
        }
        surface = SKSurface.Create(new SKImageInfo(memory->w, memory->h, color ?? SKColorType.Bgra8888, SKAlphaType.Opaque), memory->pixels, memory->pitch);
        WaitForDisplay(host.Screen.VSync);
        host.Screen.Resize(memory->w, memory->h);
        whole = isBlank = true;
    }

    void Wake()
    {
        var e = new SDL_Event { type = wakeEvent };
        SDL_PushEvent(&e);
    }

    public void Dispose()
    {
        host.Work.Wake = null;
        surface?.Dispose();
        SDL_DestroySurface(between);
        SDL_DestroyWindow(window);
        // The sound ends on its own thread, which may take longer.
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }
}
