namespace Swoonly.Benchmarks;

/// <summary>The real jobs screen with twenty working jobs.</summary>
static class JobsScreenBenchmarks
{
    const int Frames = 600;

    /// <summary>Countdowns and bars go on.</summary>
    [Benchmark("jobs.frame", 1, "ms", Runs = 1)]
    public static double Frame() => Median((540, 960), static (_, _) => { });

    /// <summary>All jobs are so quick that their bars are moving stripes, and coins fly all the time.</summary>
    [Benchmark("jobs.quick-frame", 3, "ms", Runs = 1)]
    public static double QuickFrame() => Median((540, 960), static (_, _) => GameState.TimeMultiplier.Value = GameState.HighestBoost);

    [Benchmark("jobs.scrolling", 6, "ms", Runs = 1)]
    public static double Scrolling() => Median((540, 960), Scroll);

    [Benchmark("jobs.scrolling-large", 12, "ms", Runs = 1)]
    public static double ScrollingLarge() => Median((1080, 1920), Scroll);

    /// <summary>From the first row to the last and back, a little in every frame.</summary>
    static void Scroll(ScrollView list, int frame) => list.Scrolled = new(0, 0.5f + 0.5f * MathF.Cos(frame * MathF.Tau / Frames));

    static double Median((int, int) size, Action<ScrollView, int> change)
    {
        using var game = BusyGame.Start(size);
        IntroScreen.TutorialState = IntroScreen.State.AllActive;
        PanelScript.Current!.ClickJob();
        var list = GameState.FindChild<ScrollView>("Jobs/Scroll View")!;
        return game.UsualFrame(Frames, i => change(list, i));
    }
}
