using System.Diagnostics;
using SDL;
using Swoonly.Local;

namespace Swoonly.Benchmarks;

/// <summary>The real window with the real clock. An idle game runs all day beside other work.</summary>
static class WindowBenchmarks
{
    static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(10);

    /// <summary>So long the runtime goes on compiling what the whole game uses, and the music plays for the first time.</summary>
    static readonly TimeSpan LongWarmUp = TimeSpan.FromSeconds(40);
    static readonly TimeSpan Measured = TimeSpan.FromSeconds(20);

    [Benchmark("window.nothing-moves", 1, "% of a core", Runs = 1)]
    public static double NothingMoves() => Share(static () => Canvas());

    [Benchmark("window.living-girl", 3, "% of a core", Runs = 1)]
    public static double LivingGirl() => Share(static () =>
    {
        var girl = SceneObject.New("Girl", Canvas());
        girl.Size = new Vector2(1058, 1470);
        girl.Add<Figure>().Skeleton = Skeleton.Person("Dadive", "happy");
    });

    /// <summary>The whole game earns money on its jobs screen, with its music, while somebody works in another window.</summary>
    [Benchmark("window.job-in-background", 2, "% of a core", Runs = 1)]
    public static double JobInBackground() => ShareOfGame(static () =>
    {
        PanelScript.Current!.ClickJob();
        Job2.ActiveJobs[0].OnJobClicked();
        Host.Current.App.Focus(Host.Current, false);
    });

    /// <summary>All jobs are so quick that their bars are moving stripes. The player watches them, on a display of 144 Hz.</summary>
    [Benchmark("window.quick-jobs", 20, "% of a core", Runs = 1)]
    public static double QuickJobs() => ShareOfGame(static () =>
    {
        PanelScript.Current!.ClickJob();
        BusyGame.Join();
        GameState.TimeMultiplier.Value = GameState.HighestBoost;
        Screen.TargetRate = 144;
    });

    /// <summary>She breathes, and nobody does anything.</summary>
    [Benchmark("window.girl-screen", 1.5, "% of a core", Runs = 1)]
    public static double GirlScreen() => ShareOfGame(static () => GirlScreenBenchmarks.Open());

    /// <summary>A new level was reached, and nobody presses "Hooray!".</summary>
    [Benchmark("window.level-up", 3, "% of a core", Runs = 1)]
    public static double LevelUp() => ShareOfGame(static () => GirlScreenBenchmarks.ReachLevel());

    /// <summary>From the start of the process until the title can be seen.</summary>
    [Benchmark("window.first-frame", 700, "ms", Cold = true)]
    public static double FirstFrame()
    {
        using var process = Process.GetCurrentProcess();
        using var host = new Host(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly] });
        using var window = new Window(host, "Swoonly");
        var passed = TimeSpan.Zero;
        window.FrameShown = () =>
        {
            if (Scenes.All.Count == 0) return;
            passed = DateTime.Now - process.StartTime;
            window.FrameShown = null;
            App.Quit();
        };
        Run.Start();
        LocalBackend.Start();
        Scenes.LoadFirst();
        window.Run();
        return passed.TotalMilliseconds;
    }

    static SceneObject Canvas()
    {
        var canvas = SceneObject.New("Canvas");
        canvas.Size = new Vector2(1080, 1920);
        canvas.Add<Image>().Sprite = Sprite.Plain;
        return canvas;
    }

    static double ShareOfGame(Action begin) => Share(() =>
    {
        Run.Start();
        LocalServices.Start();
        MeasuredGame.KnowEverything();
        Scenes.LoadFirst();
        GameState.UniverseReady.Follow(isReady =>
        {
            if (isReady) begin();
        });
    }, LongWarmUp);

    static double Share(Action fill, TimeSpan? warmUp = null)
    {
        // Off screen the window looks for events a thousand times a second, which alone takes 3 % of a core.
        if (Window.IsOffScreen) throw new InvalidOperationException("there is no display; a virtual one will do (xvfb-run -a)");
        // Music is decoded like everywhere, also where there is no loudspeaker.
        SDL3.SDL_SetHint(SDL3.SDL_HINT_AUDIO_DRIVER, "dummy"u8);
        var begins = warmUp ?? WarmUp;
        using var host = new Host(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly] });
        using var window = new Window(host, "Swoonly");
        fill();
        var process = Process.GetCurrentProcess();
        var used = TimeSpan.Zero;
        using var begin = new Timer(_ => used = -Used(), null, begins, Timeout.InfiniteTimeSpan);
        using var end = new Timer(_ =>
        {
            used += Used();
            App.Post(App.Quit);
        }, null, begins + Measured, Timeout.InfiniteTimeSpan);
        window.Run();
        return used / Measured * 100;

        TimeSpan Used()
        {
            process.Refresh();
            return process.TotalProcessorTime;
        }
    }
}
