using SkiaSharp;

namespace Swoonly.Benchmarks;

/// <summary>Draws a screen of 20 list rows: 60 texts, 60 pictures, 40 bars. All figures are milliseconds.</summary>
static class DrawingBenchmarks
{
    const int Rows = 20;
    static readonly string[] Icons = ["money", "heart", "gift", "clock", "camera", "trophy", "star", "key", "bell", "cake"];

    /// <summary>One countdown and three bars change.</summary>
    [Benchmark("draw.small-change", 1, "ms")]
    public static double SmallChange()
    {
        using var screen = new ListScreen(540, 960);
        return Median(400, i =>
        {
            screen.Countdown.Value = $"0:{i % 60:00}:{i * 7 % 60:00}";
            for (var bar = 0; bar < 3; bar++) screen.Bars[bar * 2].Fill = (i * 3 + bar * 100) % 400 / 400f;
        }, screen.Draw);
    }

    [Benchmark("draw.scrolling", 6, "ms")]
    public static double Scrolling() => Scrolling(540, 960);

    [Benchmark("draw.scrolling-large", 12, "ms")]
    public static double ScrollingLarge() => Scrolling(1080, 1920);

    /// <summary>Nothing was drawn for this size before: everything is read, drawn and kept.</summary>
    [Benchmark("draw.first-frame", 60, "ms")]
    public static double FirstFrame()
    {
        var times = new List<double>();
        for (var i = 0; i < 8; i++)
        {
            using var screen = new ListScreen(540, 960, warm: false, inline: false);
            times.Add(Timing.Of(screen.Draw));
        }
        return Timing.Middle(times);
    }

    /// <summary>A popup grows from 86 % to its full size.</summary>
    [Benchmark("draw.growing-popup", 6, "ms")]
    public static double Growing()
    {
        using var screen = new ListScreen(540, 960, inline: false);
        return Median(200, i => screen.List.Scale = new Vector2(0.86f + i * 0.0003f), screen.Draw);
    }

    /// <summary>300 icons, each in another place in every frame.</summary>
    [Benchmark("draw.300-pictures", 4, "ms")]
    public static double ManyPictures()
    {
        using var screen = new ListScreen(540, 960, rows: 0);
        var icons = Enumerable.Range(0, 300).Select(i => screen.Picture(screen.List, Icons[i % Icons.Length], 0, 0, 80, 80).Object).ToArray();
        return Median(200, i =>
        {
            for (var k = 0; k < icons.Length; k++) icons[k].At = new Vector2(k % 15 * 70 - 490, k / 15 * 90 - 860 + i % 40);
        }, screen.Draw);
    }

    /// <summary>A painted mask of 512 × 512 shows a changed byte.</summary>
    [Benchmark("draw.painted-mask", 0.5, "ms")]
    public static double PaintedMask()
    {
        using var screen = new ListScreen(540, 960, rows: 0);
        var mask = Texture.OfAlpha(512, 512);
        mask.Alpha.Fill(255);
        screen.Picture(screen.List, "heart", 0, 0, 512, 512).MaskedBy = Sprite.Of(mask, "mask");
        return Median(200, i =>
        {
            mask.Alpha[i * 997 % mask.Alpha.Length] ^= 255;
            mask.Update();
        }, screen.Draw);
    }

    static double Scrolling(int width, int height)
    {
        using var screen = new ListScreen(width, height);
        return Median(200, i => screen.List.At = new Vector2(0, i % 100 * 7), screen.Draw);
    }

    static double Median(int times, Action<int> change, Action draw) => Timing.Median(times, _ => draw(), change);

    sealed class ListScreen : IDisposable
    {
        readonly Host host;
        readonly SKSurface surface;

        public ListScreen(int width, int height, int rows = Rows, bool warm = true, bool inline = true)
        {
            host = new Host(new HostOptions { Content = Checkout.Content, Size = (width, height), Inline = inline });
            surface = SKSurface.Create(new SKImageInfo(width, height, SKColorType.Bgra8888, SKAlphaType.Opaque));
            var canvas = SceneObject.New("Canvas");
            canvas.Size = new Vector2(1080, 1920);
            Picture(canvas, "plain", 0, 0, 1080, 1920).Tint = Color.Parse("#FFEDEE");
            List = SceneObject.New("List", canvas);
            List.Size = new Vector2(1080, 1920);
            for (var i = 0; i < rows; i++) Row(i);
            host.Frame();
            if (!warm) return;
            host.Renderer.Draw(surface, true);
            Draw();
        }

        public SceneObject List { get; }
        public List<Image> Bars { get; } = [];
        public Text Countdown { get; private set; } = null!;

        public void Draw()
        {
            host.Layout.Run();
            host.Renderer.Draw(surface, false);
        }

        public Image Picture(SceneObject parent, string name, float x, float y, float width, float height)
        {
            var o = SceneObject.New(name, parent);
            o.Size = new Vector2(width, height);
            o.At = new Vector2(x, y);
            var image = o.Add<Image>();
            image.Sprite = host.Assets.Find<Sprite>(name) ?? throw new FileNotFoundException(name);
            return image;
        }

        void Row(int index)
        {
            var row = Picture(List, "frame-card", 0, 860 - index * 106, 1032, 98).Object;
            Picture(row, Icons[index % Icons.Length], -460, 0, 76, 76);
            Picture(row, Icons[(index + 3) % Icons.Length], 440, 0, 64, 64);
            for (var i = 0; i < 2; i++)
            {
                Picture(row, "bar-track", -210 + i * 400, -28, 380, 28);
                var bar = Picture(row, i == 0 ? "bar-teal" : "bar-gold", -210 + i * 400, -28, 380, 28);
                bar.Fill = 0.1f + index * 0.04f;
                Bars.Add(bar);
            }
            Label(row, "Fast Food", -300, 20, 36);
            Label(row, "$48.2 Million", 0, 20, 32);
            Countdown = Label(row, "0:12:40", 280, 20, 28);
        }

        static Text Label(SceneObject row, string value, float x, float y, float size)
        {
            var o = SceneObject.New("Text", row);
            o.Size = new Vector2(240, 44);
            o.At = new Vector2(x, y);
            var text = o.Add<Text>();
            text.Size = size;
            text.Value = value;
            text.Tint = Color.Parse("#4B2346");
            return text;
        }

        public void Dispose()
        {
            surface.Dispose();
            host.Dispose();
        }
    }
}
