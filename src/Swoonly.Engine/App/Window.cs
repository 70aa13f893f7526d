using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Swoonly.Engine;

/// <summary>
/// The window of the real program. Skia draws into the window's own memory, and only the rectangles that changed are shown:
/// on a machine without a graphics card that is ten times cheaper than any other way.
/// </summary>
public sealed unsafe class Window : IPlatform, IDisposable
{
    const int Calm = 10;
    static readonly TimeSpan CalmAfter = TimeSpan.FromSeconds(0.5);

    /// <summary>A frame that begins a little late does not delay the next one.</summary>
    static readonly TimeSpan Late = TimeSpan.FromMilliseconds(2);

    readonly Host host;
    readonly WindowPlace place;
    readonly SDL_Window* window;
    readonly uint wakeEvent;
    readonly Stopwatch clock = Stopwatch.StartNew();
    SKSurface? surface;
    TimeSpan lastChange;
    int livelyChanges;
    readonly Shake shake = new();
    bool whole = true;
    volatile bool closing;
    volatile bool isCalled;

    public Window(Host host, string title)
    {
        this.host = host;
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0"u8);
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, IsOffScreen ? "offscreen"u8 : "x11,wayland,windows,cocoa"u8);
        SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0"u8);
        SDL_SetAppMetadata(title, App.Version, App.Identifier);
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new InvalidOperationException($"no window can be opened: {SDL_GetError()}");

        place = new WindowPlace(host.Storage.Machine, host.Screen.Pixels);
        window = place.Open(title);
        if (window == null) throw new InvalidOperationException($"no window can be opened: {SDL_GetError()}");
        wakeEvent = SDL_RegisterEvents(1);
        host.Work.Wake = Wake;
        host.App.Platform = this;
        SizeChanged();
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
        // The computer shuts down, or the terminal is closed: the game is saved as always.
        using var terminated = PosixSignalRegistration.Create(PosixSignal.SIGTERM, Close);
        using var interrupted = PosixSignalRegistration.Create(PosixSignal.SIGINT, Close);
        using var hungUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, Close);
        var begun = clock.Elapsed;
        while (!closing)
        {
            begun = WaitForFrame(begun);
            if (closing || host.App.IsPaused) continue;
            host.Frame();
            Show();
        }
        place.Keep(window);
        host.App.Close(host);
    }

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
        if (livelyChanges != Changes.All - Changes.OfBreath) lastChange = clock.Elapsed;
        livelyChanges = Changes.All - Changes.OfBreath;
        if (whole) SDL_UpdateWindowSurface(window);
        else Update(changed);
        whole = false;
        FrameShown?.Invoke();
    }

    void Update(IReadOnlyList<SKRectI> changed)
    {
        var rects = stackalloc SDL_Rect[Math.Min(changed.Count, 64)];
        if (changed.Count > 64)
        {
            SDL_UpdateWindowSurface(window);
            return;
        }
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
        while (SDL_PollEvent(&e)) Take(e);
        while (!closing)
        {
            var due = last + TimeSpan.FromSeconds(1.0 / Rate);
            var now = clock.Elapsed;
            if ((due - now).TotalMilliseconds is > 0.5 and var left)
            {
                if (!SDL_WaitEventTimeout(&e, (int)Math.Ceiling(left))) continue;
                Take(e);
                while (SDL_PollEvent(&e)) Take(e);
                continue;
            }
            return now - due < Late ? due : now;
        }
        return last;
    }

    /// <summary>Frames a second at this moment. A calm program still answers at once when something is pressed or arrives.</summary>
    int Rate
    {
        get
        {
            if (host.App.IsPaused) return 1;
            var isCalm = clock.Elapsed - lastChange > CalmAfter && !shake.HasMoved && !host.Input.IsBusy && !host.Work.HasNews;
            return isCalm ? Math.Min(Calm, Screen.TargetRate) : Screen.TargetRate;
        }
    }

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
            case SDL_EventType.SDL_EVENT_WINDOW_EXPOSED:
                // What was hidden comes back black unless it is shown again.
                SDL_UpdateWindowSurface(window);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_MINIMIZED or SDL_EventType.SDL_EVENT_WINDOW_HIDDEN:
                host.App.Pause(host, true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_RESTORED or SDL_EventType.SDL_EVENT_WINDOW_SHOWN:
                host.App.Pause(host, false);
                whole = true;
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED:
                host.App.Focus(host, true);
                break;
            case SDL_EventType.SDL_EVENT_WINDOW_FOCUS_LOST:
                host.App.Focus(host, false);
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_MOTION:
                host.Input.PointerMoved(0, Pixel(e.motion.x, e.motion.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_DOWN when e.button.button == 1:
                host.Input.PointerPressed(0, Pixel(e.button.x, e.button.y));
                break;
            case SDL_EventType.SDL_EVENT_MOUSE_BUTTON_UP when e.button.button == 1:
                host.Input.PointerReleased(0, Pixel(e.button.x, e.button.y));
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
                SDL_RestoreWindow(window);
                SDL_RaiseWindow(window);
                break;
        }
    }

    // Events count in window units, which differ from pixels on dense displays.
    Vector2 Pixel(float x, float y)
    {
        int width, height;
        SDL_GetWindowSize(window, &width, &height);
        return new Vector2(x, y) * host.Screen.Pixels / new Vector2(Math.Max(1, width), Math.Max(1, height));
    }

    void SizeChanged()
    {
        var memory = SDL_GetWindowSurface(window);
        if (memory == null) return;
        surface?.Dispose();
        var color = memory->format switch
        {
            SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 => SKColorType.Rgba8888,
            _ => SKColorType.Bgra8888,
        };
        surface = SKSurface.Create(new SKImageInfo(memory->w, memory->h, color, SKAlphaType.Opaque), memory->pixels, memory->pitch);
        SDL_SetWindowSurfaceVSync(window, host.Screen.VSync ? 1 : 0);
        host.Screen.Resize(memory->w, memory->h);
        whole = true;
    }

    /// <summary>Ends the program as the player would, from any thread and also while it is minimised.</summary>
    public static void AskToClose()
    {
        var e = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_QUIT };
        SDL_PushEvent(&e);
    }

    void Wake()
    {
        var e = new SDL_Event { type = wakeEvent };
        SDL_PushEvent(&e);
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
            for (var i = 0; i < modes.Count; i++) all.Add(new DisplayMode(modes[i].w, modes[i].h, modes[i].refresh_rate));
            return all;
        }
    }

    DisplayMode IPlatform.Mode
    {
        get => new((int)host.Screen.Pixels.X, (int)host.Screen.Pixels.Y, 60);
        set => SDL_SetWindowSize(window, value.Width, value.Height);
    }

    WindowMode IPlatform.Window
    {
        get => SDL_GetWindowFlags(window).HasFlag(SDL_WindowFlags.SDL_WINDOW_FULLSCREEN) ? WindowMode.FullScreen : WindowMode.Window;
        set => SDL_SetWindowFullscreen(window, value == WindowMode.FullScreen);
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

    // Only some systems let a program wait for the display; elsewhere frames come by the clock.
    void IPlatform.UseVSync(bool wanted) => SDL_SetWindowSurfaceVSync(window, wanted ? 1 : 0);

    void IPlatform.Vibrate() => shake.Begin();

    void IPlatform.Close() => Close();

    void Close()
    {
        closing = true;
        Wake();
    }

    void Close(PosixSignalContext signal)
    {
        signal.Cancel = true;
        Close();
    }

    public void Dispose()
    {
        host.Work.Wake = null;
        surface?.Dispose();
        SDL_DestroyWindow(window);
        SDL_Quit();
    }
}
