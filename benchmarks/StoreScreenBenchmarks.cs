namespace Swoonly.Benchmarks;

/// <summary>The store with its fifty cards, most of them with somebody's picture.</summary>
static class StoreScreenBenchmarks
{
    const int Frames = 600;

    /// <summary>The longest frame of the first visit: all shelves are filled in it, and their pictures drawn.</summary>
    [Benchmark("store.open", 60, "ms", Cold = true)]
    public static double Open()
    {
        using var game = MeasuredGame.Start();
        PanelScript.Current!.ClickStore();
        return Enumerable.Range(0, 30).Max(_ => game.Frame());
    }

    [Benchmark("store.scrolling", 6, "ms", Runs = 1)]
    public static double Scrolling() => Timing.Middle(Scroll((540, 960)));

    [Benchmark("store.scrolling-large", 12, "ms", Runs = 1)]
    public static double ScrollingLarge() => Timing.Middle(Scroll((1080, 1920)));

    /// <summary>Nobody has seen the cards before: their pictures are drawn beside the game.</summary>
    [Benchmark("store.scrolling-longest", 16, "ms", Runs = 1)]
    public static double ScrollingLongest() => Scroll((540, 960)).Max();

    /// <summary>From the first card to the last, a little in every frame.</summary>
    static double[] Scroll((int, int) size)
    {
        using var game = MeasuredGame.Start(size);
        PanelScript.Current!.ClickPhoneBundles();
        for (var i = 0; i < 60; i++) game.Frame();
        var page = GameState.FindChild<ScrollView>("Store Revamp/Content/Bundles Content/Phone Flings Scroll View")!;
        return [.. Enumerable.Range(1, Frames).Select(i =>
        {
            page.Scrolled = new(0, 1 - i / (float)Frames);
            return game.Frame();
        })];
    }
}
