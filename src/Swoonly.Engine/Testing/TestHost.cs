using System.Collections;
using System.Diagnostics;
using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Swoonly.Engine;

/// <summary>
/// Plays the whole program without window, sound device and network, on a clock that the test moves. An error in the log
/// fails the test unless it was announced with <see cref="Expect"/>.
/// </summary>
public partial class TestHost : IDisposable
{
    static readonly TimeSpan Step = TimeSpan.FromSeconds(1 / 30.0);

    readonly List<string> expected = [];
    readonly List<string> unexpected = [];
    readonly HeadlessPlatform platform = new();
    int frames;

    public TestHost(HostOptions options)
    {
        Clock = options.Time as TestClock ?? new TestClock(new DateTimeOffset(2027, 3, 1, 10, 0, 0, TimeSpan.Zero));
        Host = new Host(options with { Time = Clock, Inline = true, Seed = options.Seed ?? 1 });
        Host.App.Platform = platform;
        Host.Web.Handler = Web;
        Host.Book.Listener = Hear;
    }

    public static TestHost Start(string content = "", string saves = "", (int, int)? size = null) =>
        new(new HostOptions { Content = content, Saves = saves, Size = size ?? (540, 960) });

    public Host Host { get; }
    public TestClock Clock { get; }

    /// <summary>Answers the program's requests, unless it brings a handler of its own.</summary>
    public TestWeb Web { get; } = new();

    /// <summary>Names of the sounds that were started.</summary>
    public IReadOnlyList<string> Heard => Host.Mixer.Heard;

    public IReadOnlyList<string> OpenedLinks => platform.OpenedLinks;
    public int Vibrations => platform.Vibrations;

    /// <summary>A test that waits for what never comes ends here. Half an hour of play is enough for nearly all.</summary>
    public int MostFrames { get; set; } = 50_000;

    /// <summary>The program asked to be closed.</summary>
    public bool WasQuit => platform.WasClosed;

    public void Frame(int count = 1)
    {
        // Whoever waits for an answer goes on at once when it comes. The test runner's own context would send him to another thread,
        // for which a busy computer may have no time until the test's clock is far ahead.
        SynchronizationContext.SetSynchronizationContext(null);
        for (var i = 0; i < count; i++)
        {
            if (++frames > MostFrames) throw new TestFailure($"the test runs in circles: it is not over after {MostFrames} frames");
            Clock.Advance(Step);
            Host.Frame();
            // Frames are not drawn unless the program itself asked for a picture of one.
            if (Host.Renderer.IsAskedForPicture) Draw(whole: picture == null);
        }
        Check();
    }

    /// <summary>Runs every frame of that time.</summary>
    public void Advance(TimeSpan time) => Frame((int)Math.Ceiling(time / Step));

    /// <summary>Jumps like a computer that slept.</summary>
    public virtual void Skip(TimeSpan time)
    {
        Clock.Advance(time);
        Frame();
    }

    public void Until(Func<bool> condition, TimeSpan? within = null, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        for (var left = (int)((within ?? TimeSpan.FromSeconds(20)) / Step); !condition(); left--)
        {
            if (left <= 0) throw new TestFailure($"still not true: {what}");
            Frame();
        }
    }

    /// <summary>
    /// Waits for other threads, programs or the network, which know nothing of the test's clock. There is plenty of time: a busy
    /// computer is no fault, and nobody waits longer than he must.
    /// </summary>
    public static void InRealTime(Func<bool> condition, [CallerArgumentExpression(nameof(condition))] string what = "")
    {
        for (var begun = Stopwatch.GetTimestamp(); !condition(); Thread.Sleep(1))
            if (Stopwatch.GetElapsedTime(begun) > TimeSpan.FromMinutes(2)) throw new TestFailure($"still not true after two minutes: {what}");
    }

    /// <summary>Runs a routine to its end.</summary>
    public void Finish(IEnumerator work)
    {
        var runner = SceneObject.New("Runner");
        var routine = runner.Add<Group>().Run(work);
        Until(() => routine.Done);
        runner.Destroy();
    }

    public void Pause() => Host.App.Pause(Host, true);

    public void Resume()
    {
        Host.App.Pause(Host, false);
        Frame();
    }

    public void Focus(bool focused) => Host.App.Focus(Host, focused);

    public void Resize(int width, int height)
    {
        Host.Screen.Resize(width, height);
        Frame();
    }

    /// <summary>Margins of display cut-outs, in pixels.</summary>
    public void Insets(float left = 0, float top = 0, float right = 0, float bottom = 0) => Host.Screen.Insets = new Padding(left, top, right, bottom);

    /// <summary>Ends the program the way a player does.</summary>
    public void Close()
    {
        Host.App.Close(Host);
        Check();
    }

    /// <summary>Announces an error that this test causes; "*" stands for any text.</summary>
    public void Expect(string error)
    {
        expected.Add(error);
        unexpected.RemoveAll(IsExpected);
    }

    public void Press(Key key)
    {
        Host.Input.KeyChanged(key, true);
        Frame();
        Host.Input.KeyChanged(key, false);
        Frame();
    }

    public void Type(string text)
    {
        Host.Input.Typed(text);
        Frame();
    }

    public SceneObject Get(string path) => Scenes.Find(path) ?? Scenes.Find("Canvas/" + path) ?? throw new TestFailure(NotFound(path));

    public T Get<T>(string path) where T : class => Get(path).Get<T>() ?? throw new TestFailure($"{path} has no {typeof(T).Name}");

    public void Dispose()
    {
        Host.Dispose();
        GC.SuppressFinalize(this);
        Check();
    }

    void Hear(LogLine line)
    {
        if (line.Level != LogLevel.Error || IsExpected(line.Text)) return;
        lock (unexpected) unexpected.Add(line.Text);
    }

    bool IsExpected(string text) =>
        expected.Any(e => Regex.IsMatch(text, "^" + Regex.Escape(e).Replace("\\*", ".*") + "$", RegexOptions.Singleline));

    void Check()
    {
        lock (unexpected)
        {
            if (unexpected.Count == 0) return;
            var all = string.Join("\n", unexpected);
            unexpected.Clear();
            throw new TestFailure($"errors in the log:\n{all}");
        }
    }

    static string NotFound(string path)
    {
        // Says how far the path leads, and what stands there instead of the missing step.
        var steps = path.Split('/');
        var at = Scenes.Find(steps[0]) ?? Scenes.Find("Canvas/" + steps[0]);
        if (at == null) return $"there is no \"{steps[0]}\"";
        foreach (var step in steps.Skip(1))
        {
            if (at.Find(step) is not { } next) return $"{at.Path} has no \"{step}\" but {string.Join(", ", at.Children.Select(static c => $"\"{c.Name}\""))}";
            at = next;
        }
        return path;
    }
}

public sealed class TestFailure(string message) : Exception(message);
