using System.Diagnostics;
using SkiaSharp;
using Swoonly.Local;

namespace Swoonly.Benchmarks;

/// <summary>The whole program with its stand-ins, without a window: its threads are real, its clock is moved by hand.</summary>
sealed class MeasuredGame : IDisposable
{
    static readonly TimeSpan Step = TimeSpan.FromSeconds(1 / 60.0);
    static readonly TimeSpan LongestWait = TimeSpan.FromMinutes(1);

    readonly TestClock clock;
    readonly Host host;
    readonly SKSurface surface;

    /// <param name="size">Of the window.</param>
    /// <param name="day">When the player sits down; the calendar has seasons and pauses.</param>
    public MeasuredGame((int Width, int Height)? size = null, DateTime? day = null)
    {
        clock = new TestClock(new DateTimeOffset(day ?? new DateTime(2027, 3, 1), TimeSpan.Zero).AddHours(10));
        var (width, height) = size ?? (540, 960);
        host = new Host(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly], Time = clock, Seed = 1, Size = (width, height) });
        surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque));
        Run.Start();
        LocalServices.Start();
        KnowEverything();
    }

    /// <summary>The guide has told everything and the first girl was met: nothing stands before the screens.</summary>
    public static void KnowEverything()
    {
        PlayerPrefs.SetInt(TermsOfUse.TermsVersionAcceptedKey, TermsOfUse.CurrentTermsVersion, ignorePes: true);
        PlayerPrefs.SetInt("Tutorial", int.MaxValue);
        PlayerPrefs.SetLong("GirlDadiveHearts", 1);
        PlayerPrefs.Save();
    }

    /// <summary>From the title to the running game.</summary>
    public static MeasuredGame Start((int Width, int Height)? size = null, DateTime? day = null)
    {
        var game = new MeasuredGame(size, day);
        Scenes.LoadFirst();
        game.Until(static () => GameState.UniverseReady.Value && Scenes.First<TitleScreen>(hiddenToo: true) == null);
        for (var i = 0; i < 60; i++) game.Frame();
        return game;
    }

    /// <summary>Milliseconds of everything but drawing.</summary>
    public double Update()
    {
        clock.Advance(Step);
        var from = Stopwatch.GetTimestamp();
        host.Frame();
        return Stopwatch.GetElapsedTime(from).TotalMilliseconds;
    }

    /// <summary>Milliseconds of a whole frame.</summary>
    public double Frame()
    {
        var update = Update();
        var from = Stopwatch.GetTimestamp();
        host.Renderer.Draw(surface, false);
        return update + Stopwatch.GetElapsedTime(from).TotalMilliseconds;
    }

    /// <summary>Milliseconds of a usual frame: the median of many, after as many for a warm-up.</summary>
    /// <param name="frames">How many count.</param>
    /// <param name="change">Done before each of them, unmeasured.</param>
    public double UsualFrame(int frames, Action<int>? change = null)
    {
        var all = new double[frames];
        for (var i = 0; i < 2 * frames; i++)
        {
            change?.Invoke(i);
            all[i % frames] = Frame();
        }
        return Timing.Middle(all);
    }

    /// <summary>Runs frames, with a breath for the other threads in between, and answers the longest update in milliseconds.</summary>
    public double Until(Func<bool> condition)
    {
        var started = Stopwatch.GetTimestamp();
        var longest = 0.0;
        while (!condition())
        {
            if (Stopwatch.GetElapsedTime(started) > LongestWait) throw new TimeoutException();
            longest = Math.Max(longest, Update());
            Thread.Sleep(1);
        }
        return longest;
    }

    public void Dispose()
    {
        surface.Dispose();
        host.Dispose();
    }
}
