using SkiaSharp;

namespace Swoonly.Benchmarks;

/// <summary>A girl before her backdrop, behind the speech box: what the player looks at most.</summary>
static class FigureBenchmarks
{
    const int FramesASecond = 60;

    static readonly string[] Girls = ["Dadive", "Quill", "Zerad", "Luna", "Eva", "DarkOne", "VEzara", "Jelle", "Spectrum", "Odango", "Roxxy", "Cassia"];

    /// <summary>Percent of one core while she breathes, blinks and looks about.</summary>
    [Benchmark("figure.living", 2, "% of a core", Runs = 1)]
    public static double Living() => Share(540, 960, talks: false);

    [Benchmark("figure.talking", 2, "% of a core", Runs = 1)]
    public static double Talking() => Share(540, 960, talks: true);

    [Benchmark("figure.living-large", 6, "% of a core", Runs = 1)]
    public static double LivingLarge() => Share(1080, 1920, talks: false);

    /// <summary>Milliseconds of the longest frame of 20 seconds, without the first one.</summary>
    [Benchmark("figure.longest-frame", 16, "ms", Runs = 1)]
    public static double LongestFrame()
    {
        using var screen = new GirlScreen(540, 960);
        return Enumerable.Range(0, 20 * FramesASecond).Max(_ => screen.Frame());
    }

    /// <summary>Milliseconds until another girl stands there whole; she was never looked at before.</summary>
    [Benchmark("figure.another-girl", 100, "ms", Runs = 1)]
    public static double AnotherGirl()
    {
        using var screen = new GirlScreen(540, 960);
        return Timing.Middle([.. Girls.Skip(1).Select(girl => screen.Change(girl, "happy"))]);
    }

    [Benchmark("figure.another-mood", 100, "ms", Runs = 1)]
    public static double AnotherMood()
    {
        using var screen = new GirlScreen(540, 960);
        string[] moods = ["happy", "mad", "likesyou", "tickled", "special", "harrassed"];
        return Timing.Middle([.. moods.Select(mood => screen.Change(Girls[0], mood))]);
    }

    /// <summary>Milliseconds to draw a still portrait for a list, on one core.</summary>
    [Benchmark("figure.icon", 15, "ms", Runs = 1)]
    public static double Icon()
    {
        using var host = new Host(new HostOptions { Content = Checkout.Content, Inline = true });
        var sprites = Girls.Select(static g => Sprite.Person(g, "happy", null, PersonFrame.Icon)!).ToArray();
        foreach (var sprite in sprites) sprite.Texture.Raster(76, 76).Dispose();
        return Timing.Middle([.. sprites.Select(static s => Timing.Of(() => s.Texture.Raster(76, 76).Dispose()))]);
    }

    /// <summary>Milliseconds of a frame with 100 hearts in the air, turned and scaled.</summary>
    [Benchmark("figure.100-particles", 2, "ms", Runs = 1)]
    public static double Particles()
    {
        using var screen = new GirlScreen(540, 960);
        screen.Throw(100);
        return Timing.Middle([.. Enumerable.Range(0, 100).Select(_ => screen.Frame())]);
    }

    static double Share(int width, int height, bool talks)
    {
        const int seconds = 20;
        using var screen = new GirlScreen(width, height);
        if (talks) screen.Talk();
        for (var i = 0; i < 5 * FramesASecond; i++) screen.Frame();
        var used = Enumerable.Range(0, seconds * FramesASecond).Sum(_ => screen.Frame());
        return used / 10 / seconds;
    }

    sealed class GirlScreen : IDisposable
    {
        readonly TestClock clock = new(DateTimeOffset.UnixEpoch);
        readonly Host host;
        readonly SKSurface surface;
        readonly Figure figure;
        readonly Particles hearts;

        public GirlScreen(int width, int height)
        {
            host = new Host(new HostOptions { Content = Checkout.Content, Size = (width, height), Time = clock, Seed = 1 });
            surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque));
            var canvas = SceneObject.New("Canvas");
            canvas.Size = new Vector2(1080, 1920);
            Picture(canvas, "backdrop-park", 0, 0, 1080, 1900);
            figure = New(canvas, "Girl", 128, 0, 1058, 1470).Add<Figure>();
            hearts = New(canvas, "Hearts", 0, 0, 10, 10).Add<Particles>();
            Picture(canvas, "frame-speech", 0, -560, 1032, 200);
            for (var i = 0; i < 5; i++) Picture(canvas, "frame-button-blush", i * 210 - 420, -750, 194, 170);
            Change(Girls[0], "neutral");
        }

        public double Change(string girl, string mood)
        {
            figure.Skeleton = Skeleton.Person(girl, mood);
            return Timing.Of(() =>
            {
                do Frame();
                while (!figure.IsUpToDate);
            });
        }

        public void Talk() => figure.Play(1, "talk", loop: true);

        public void Throw(int number)
        {
            hearts.Sprite = host.Assets.Find<Sprite>("heart");
            (hearts.Life, hearts.Speed, hearts.Spin, hearts.Size) = (new Spread(60, 60), new Spread(5, 12), new Spread(40, 90), new Spread(40, 90));
            hearts.Emit(number);
            for (var i = 0; i < 40; i++) Frame();
        }

        public double Frame()
        {
            clock.Advance(TimeSpan.FromSeconds(1.0 / FramesASecond));
            return Timing.Of(() =>
            {
                host.Frame();
                host.Renderer.Draw(surface, false);
            });
        }

        void Picture(SceneObject parent, string name, float x, float y, float width, float height) =>
            New(parent, name, x, y, width, height).Add<Image>().Sprite = host.Assets.Find<Sprite>(name);

        static SceneObject New(SceneObject parent, string name, float x, float y, float width, float height)
        {
            var o = SceneObject.New(name, parent);
            o.Size = new Vector2(width, height);
            o.At = new Vector2(x, y);
            return o;
        }

        public void Dispose()
        {
            surface.Dispose();
            host.Dispose();
        }
    }
}
