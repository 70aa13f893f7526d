using System.Diagnostics;
using Swoonly.Local;

namespace Swoonly.Benchmarks;

/// <summary>
/// The real window with the real clock. An idle game runs all day beside other work. Needs a display, if only a virtual one
/// (xvfb-run): without one the window looks for events a thousand times a second, which alone takes 3 % of a core.
/// </summary>
static class WindowBenchmarks
{
    static readonly TimeSpan WarmUp = TimeSpan.FromSeconds(10);
    static readonly TimeSpan Measured = TimeSpan.FromSeconds(20);

    [Benchmark("window.nothing-moves", 1, "% of a core", Runs = 1)]
    public static double NothingMoves() => Share(static _ => { });

    [Benchmark("window.living-girl", 3, "% of a core", Runs = 1)]
    public static double LivingGirl() => Share(static canvas =>
    {
        var girl = SceneObject.New("Girl", canvas);
        girl.Size = new Vector2(1058, 1470);
        girl.Add<Figure>().Skeleton = Skeleton.Person("Dadive", "happy");
    });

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

    static double Share(Action<SceneObject> fill)
    {
        using var host = new Host(new HostOptions { Content = Checkout.Content });
        using var window = new Window(host, "Swoonly");
        var canvas = SceneObject.New("Canvas");
        canvas.Size = new Vector2(1080, 1920);
        canvas.Add<Image>().Sprite = Sprite.Plain;
        fill(canvas);
        var process = Process.GetCurrentProcess();
        var used = TimeSpan.Zero;
        using var begin = new Timer(_ => used = -Used(), null, WarmUp, Timeout.InfiniteTimeSpan);
        using var end = new Timer(_ =>
        {
            used += Used();
            App.Post(App.Quit);
        }, null, WarmUp + Measured, Timeout.InfiniteTimeSpan);
        window.Run();
        return used / Measured * 100;

        TimeSpan Used()
        {
            process.Refresh();
            return process.TotalProcessorTime;
        }
    }
}
