using Row = Swoonly.Engine.Row;

namespace Swoonly.Benchmarks;

/// <summary>The update part of a frame: callbacks, routines, the pointer and layout, with 2,000 objects of which 300 are shown.</summary>
static class FrameBenchmarks
{
    const int Objects = 2000;
    const int Shown = 300;
    const int InRow = 10;
    const int Frames = 600;

    [Benchmark("frame.quiet", 0.3, "ms")]
    public static double Quiet()
    {
        using var screen = new FullScreen();
        return Timing.Median(Frames, _ => screen.Frame());
    }

    /// <summary>What a frame leaves to the garbage collector when nothing changes.</summary>
    [Benchmark("frame.quiet-memory", 0, "bytes")]
    public static double QuietMemory()
    {
        using var screen = new FullScreen();
        for (var i = 0; i < 100; i++) screen.Frame();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 100; i++) screen.Frame();
        return (GC.GetAllocatedBytesForCurrentThread() - before) / 100.0;
    }

    /// <summary>A picture moves in every frame, and a row gets a child that is wider than before.</summary>
    [Benchmark("frame.moving", 0.3, "ms")]
    public static double Moving()
    {
        using var screen = new FullScreen();
        return Timing.Median(Frames, i =>
        {
            screen.Rows[2].Parent!.At = new Vector2(i % 7, 0);
            screen.Rows[3].Children[4].Width = 40 + i % 20;
            screen.Frame();
        });
    }

    /// <summary>A list of 120 rows of 30 objects is scrolled: its places follow, nothing is laid out.</summary>
    [Benchmark("frame.long-list", 1, "ms")]
    public static double LongList()
    {
        using var screen = new FullScreen(rows: 120 * 3, shown: 120 * 3 * InRow);
        return Timing.Median(Frames, i =>
        {
            screen.List.At = new Vector2(0, i * 7 % 2000);
            screen.Frame();
        });
    }

    /// <summary>A hidden panel of 300 objects opens and closes.</summary>
    [Benchmark("frame.open-panel", 1, "ms")]
    public static double OpenPanel()
    {
        using var screen = new FullScreen();
        return Timing.Median(Frames, _ =>
        {
            screen.List.Active = !screen.List.Active;
            screen.Frame();
        });
    }

    sealed class Ticking : Component
    {
        float passed;

        protected override void OnFrame() => passed += Time.Delta;
    }

    sealed class FullScreen : IDisposable
    {
        readonly TestClock clock = new(DateTimeOffset.UnixEpoch);
        readonly Host host;

        public FullScreen(int rows = Objects / (InRow + 1), int shown = Shown)
        {
            host = new Host(new HostOptions { Time = clock, Inline = true, Seed = 1 });
            var canvas = SceneObject.New("Canvas");
            List = SceneObject.New("List", canvas);
            List.Size = new Vector2(1000, rows * 60);
            var column = List.Add<Column>();
            column.SizeWidths = true;
            for (var i = 0; i < rows; i++) Rows.Add(Row(i * InRow < shown));
            Frame();
        }

        public SceneObject List { get; }
        public List<SceneObject> Rows { get; } = [];

        public void Frame()
        {
            clock.Advance(TimeSpan.FromSeconds(1 / 60.0));
            host.Frame();
            _ = host.DrawOrder.Items;
        }

        SceneObject Row(bool isShown)
        {
            var row = SceneObject.New("Row", List);
            row.Active = isShown;
            row.Size = new Vector2(900, 50);
            row.Add<Row>().Spacing = 4;
            row.Add<Image>();
            for (var i = 0; i < InRow; i++)
            {
                var part = SceneObject.New("Part", row);
                part.Size = new Vector2(40, 40);
                part.Add<Image>();
                part.Add<Ticking>();
            }
            return row;
        }

        public void Dispose() => host.Dispose();
    }
}
