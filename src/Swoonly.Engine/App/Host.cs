using System.Collections.Concurrent;
using System.Security.Cryptography;

namespace Swoonly.Engine;

/// <summary>
/// One run of the program. The engine's static classes speak for <see cref="Current"/>; a new host starts all of them fresh.
/// A window or a test drives it by calling <see cref="Frame"/>.
/// </summary>
public sealed class Host : IDisposable
{
    static Host? current;

    public Host(HostOptions options)
    {
        current = this;
        Options = options;
        Book = new LogBook(options);
        Clock = new Clock(options.Time);
        Work = new WorkQueue(options.Inline);
        App.Link = options.Link;
        Dice = options.Seed is { } seed ? new Random(seed) : new Random();
        Storage = new StorageSet(options.Saves, options.Inline);
        Screen = new ScreenState(options.Size);
        Assets = new AssetShelf(options);
        if (!options.Inline) Prepare();
        People = new People(options.Content);
    }

    /// <summary>
    /// The running host. Plain classes used without one get an empty host that keeps nothing. It takes its place by itself, and at once: a
    /// late message of the last run, on a thread of its own, must not push aside the host that a test has just made.
    /// </summary>
    public static Host Current => current ?? new Host(new HostOptions { Inline = true });

    public HostOptions Options { get; }

    internal LogBook Book { get; }
    internal Clock Clock { get; }
    internal RoutineRunner Routines { get; } = new();
    internal FrameList Frames { get; } = new();
    internal LaterList Later { get; } = new();
    internal WorkQueue Work { get; }
    internal SceneSet Scenes { get; } = new();
    internal Random Dice { get; set; }
    internal StorageSet Storage { get; }
    internal ScreenState Screen { get; }
    internal InputState Input { get; } = new();
    internal Animated Animated { get; } = new();
    internal LayoutPass Layout { get; } = new();
    internal DrawOrder DrawOrder { get; } = new();
    internal Renderer Renderer { get; } = new();
    internal Mixer Mixer { get; } = new();
    internal AssetShelf Assets { get; }
    internal People People { get; }
    internal You You { get; } = new();
    internal List<HitArea> HitAreas { get; } = [];
    internal Func<string, string, string> Translate { get; set; } = static (_, english) => english;

    /// <summary>The files of a game without a save folder.</summary>
    internal ConcurrentDictionary<string, byte[]> Unkept { get; } = [];

    /// <summary>Lets other programs finish. A test does meanwhile what they would do.</summary>
    internal Action<TimeSpan> Sleep { get; set; } = Thread.Sleep;

    internal WebTraffic Web { get; } = new();
    internal TextIcons? TextIcons { get; set; }
    internal Font MainFont { get; } = Font.Shipped();
    internal AppState App { get; } = new();

    /// <summary>
    /// Text shaping, the system's languages and its random numbers load large tables when they are first used. That happens
    /// while the window opens, and not in the frame that needs them.
    /// </summary>
    void Prepare()
    {
        Task.Run(() => TextLayout.Prepare(MainFont));
        Task.Run(static () => (Device.Language, Device.System, Device.MemoryMB, RandomNumberGenerator.GetBytes(1)));
    }

    /// <summary>Everything of one frame but drawing.</summary>
    public void Frame()
    {
        var fixedSteps = Clock.NextFrame();
        Work.Deliver();
        Scenes.BeginFrame();
        Input.Deliver();

        Frames.StartNewcomers();
        for (var i = 0; i < fixedSteps; i++) Frames.FixedStep();
        Frames.Frame();
        Routines.Frame();
        Later.Frame();
        Animated.Frame();
        Frames.LateFrame();
        Mixer.Frame();

        Layout.Run();
        if (Routines.EndOfFrame()) Layout.Run();
    }

    /// <summary>Lasting objects first, then every scene from the inside out: the game state on the root writes last.</summary>
    internal void Tell(Action<Component> message)
    {
        foreach (var root in Scenes.LastingScene.RootArray) TellTree(root, message);
        foreach (var scene in Scenes.Newest)
            foreach (var root in scene.RootArray) TellTree(root, message);
    }

    static void TellTree(SceneObject o, Action<Component> message)
    {
        foreach (var child in o.ChildArray) TellTree(child, message);
        foreach (var component in o.Components.ToArray())
            if (component.IsRunning) message(component);
    }

    public void Dispose()
    {
        App.Close(this);
        Mixer.Dispose();
        Renderer.Dispose();
        Assets.Dispose();
        Book.Dispose();
        if (current == this) current = null;
    }
}
