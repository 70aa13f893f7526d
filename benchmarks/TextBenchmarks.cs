using SkiaSharp;

namespace Swoonly.Benchmarks;

/// <summary>Laying out texts. All figures are milliseconds.</summary>
static class TextBenchmarks
{
    const string Line = "Hey you! I <b>really</b> liked our walk in the park yesterday. Shall we do that again on Sunday? <sprite=3> Maybe with ice cream.";

    /// <summary>A line that shows another time in every frame.</summary>
    [Benchmark("text.countdown", 0.03, "ms")]
    public static double Countdown()
    {
        using var host = Start();
        var text = Label(300);
        return Timing.Median(3000, i => Change(text, $"{i % 24}:{i % 60:00}:{i * 7 % 60:00}"));
    }

    [Benchmark("text.same-again", 0.001, "ms")]
    public static double SameTextAgain()
    {
        using var host = Start();
        var text = Label(300);
        return Timing.Median(3000, _ => Change(text, "0:12:40"));
    }

    /// <summary>A label that looks for its largest size.</summary>
    [Benchmark("text.auto-size", 0.2, "ms")]
    public static double AutoSize()
    {
        using var host = Start();
        var text = Label(300);
        text.AutoSize = true;
        text.MaxSize = 60;
        return Timing.Median(1000, i => Change(text, $"{i} hearts until the next level"));
    }

    /// <summary>A chat with a hundred messages opens.</summary>
    [Benchmark("text.100-lines", 10, "ms")]
    public static double HundredLines()
    {
        using var host = Start();
        return Timing.Median(100, i =>
        {
            for (var line = 0; line < 100; line++) Change(Label(600), $"{i}{line} {Line}");
        });
    }

    /// <summary>The same hundred messages are drawn, with an outline around the letters.</summary>
    [Benchmark("text.100-outlines", 20, "ms")]
    public static double HundredOutlines()
    {
        using var host = Start();
        var style = new TextStyle { Outline = Color.Black, OutlineWidth = 0.1f };
        var texts = Enumerable.Range(0, 100).Select(i =>
        {
            var text = Label(600);
            text.Value = i + Line;
            text.Style = style;
            return (IDrawn)text;
        }).ToArray();
        using var surface = SKSurface.Create(new SKImageInfo(600, 300));
        return Timing.Median(20, _ =>
        {
            foreach (var text in texts) text.Draw(surface.Canvas, new Pen(600, 300, 1, 1, true));
        });
    }

    static Host Start() => new(new HostOptions { Inline = true });

    static void Change(Text text, string value)
    {
        text.Value = value;
        _ = text.TextSize;
    }

    static Text Label(float width)
    {
        var o = new SceneObject("Text") { Size = new Vector2(width, 60) };
        return o.Add<Text>();
    }
}
