using System.Collections;
using System.Text;
using Row = Swoonly.Engine.Row;

namespace Swoonly.Benchmarks;

/// <summary>Scenes, objects and routines.</summary>
static class ObjectBenchmarks
{
    /// <summary>A path of five steps.</summary>
    [Benchmark("object.find", 1, "µs")]
    public static double Find()
    {
        const int times = 10_000;
        using var host = new Host(new HostOptions { Inline = true });
        var canvas = SceneObject.New("Canvas");
        var at = canvas;
        foreach (var name in new[] { "Popups", "Confirm Purchase", "Dialog", "Buttons", "Yes" })
        {
            for (var i = 0; i < 8; i++) SceneObject.New($"Other {i}", at);
            at = SceneObject.New(name, at);
        }
        return Timing.Median(100, _ =>
        {
            for (var i = 0; i < times; i++) canvas.Find("Popups/Confirm Purchase/Dialog/Buttons/Yes");
        }) / times * 1000;
    }

    /// <summary>A row of 30 objects is copied into a list that is shown.</summary>
    [Benchmark("object.copy-row", 0.1, "ms")]
    public static double CopyRow()
    {
        using var host = new Host(new HostOptions { Inline = true });
        var list = SceneObject.New("List");
        var row = SceneObject.New("Row", list);
        row.Add<Row>();
        for (var i = 1; i < 30; i++) SceneObject.New("Part", row).Add<Image>();
        return Timing.Median(300, _ => row.CopyTo(list), _ => list.Children[^1].Destroy());
    }

    [Benchmark("routine.500-waiting", 0.05, "ms")]
    public static double WaitingRoutines()
    {
        var clock = new TestClock(DateTimeOffset.UnixEpoch);
        using var host = new Host(new HostOptions { Inline = true, Time = clock });
        var owner = SceneObject.New("Owner").Add<Group>();
        for (var i = 0; i < 500; i++) owner.Run(Wait());
        return Timing.Median(500, _ => host.Frame(), _ => clock.Advance(TimeSpan.FromSeconds(1 / 60.0)));

        static IEnumerator Wait()
        {
            yield return Swoonly.Engine.Wait.Seconds(1e6f);
        }
    }

    /// <summary>A test starts a host of its own and shows an empty scene.</summary>
    [Benchmark("host.start", 50, "ms")]
    public static double StartHost() => Timing.Median(20, static _ =>
    {
        using var test = TestHost.Start();
        SceneObject.New("Canvas");
        test.Frame();
    });

    /// <summary>A scene file of 4,000 objects is read, built and shown.</summary>
    [Benchmark("scene.load-4000", 150, "ms")]
    public static double LoadScene()
    {
        var folder = Directory.CreateTempSubdirectory("swoonly");
        try
        {
            Directory.CreateDirectory(Path.Combine(folder.FullName, "scenes"));
            File.WriteAllText(Path.Combine(folder.FullName, "scenes", "large.xml"), LargeScene());
            return Timing.Median(5, _ =>
            {
                using var host = new Host(new HostOptions { Inline = true, Content = folder.FullName });
                var load = Scenes.Load("large");
                while (!load.Done) host.Frame();
            });
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    /// <summary>The main scene is built behind another one, which must go on moving.</summary>
    [Benchmark("scene.held-frame", 8, "ms", Cold = true)]
    public static double HeldFrame()
    {
        using var game = new MeasuredGame();
        Scenes.Load("gallery");
        game.Until(static () => Scenes.All.Count > 0);
        for (var i = 0; i < 60; i++) game.Update();
        var load = Scenes.Add("main", hold: true);
        return game.Until(() => load.Progress >= 0.9f);
    }

    /// <summary>A quiet main scene in a test that lets ten minutes pass.</summary>
    [Benchmark("host.ten-minutes", 5, "s", Runs = 1)]
    public static double TenMinutes()
    {
        using var game = MeasuredGame.Start();
        return Enumerable.Range(0, 10 * 60 * 30).Sum(_ => game.Update()) / 1000;
    }

    static string LargeScene()
    {
        var text = new StringBuilder("<Scene><Object Name=\"Canvas\">");
        for (var row = 0; row < 400; row++)
        {
            text.Append(CultureInfo.InvariantCulture, $"<Object Name=\"Row {row}\" Anchors=\"fill top\" Height=\"90\" At=\"0 {-row * 90}\" Active=\"{(row < 20 ? "true" : "false")}\">");
            for (var i = 0; i < 9; i++) text.Append(CultureInfo.InvariantCulture, $"<Object Name=\"Part {i}\" Size=\"80 60\" At=\"{i * 90} 0\"><Image Tint=\"#FF8800\" TakesPointer=\"false\" /></Object>");
            text.Append("</Object>");
        }
        return text.Append("</Object></Scene>").ToString();
    }
}
