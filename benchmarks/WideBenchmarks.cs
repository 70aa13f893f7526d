namespace Swoonly.Benchmarks;

/// <summary>A maximised window: four times as many pixels, and a picture on both sides of the column.</summary>
static class WideBenchmarks
{
    [Benchmark("wide.rest", 4, "ms")]
    public static double Rest()
    {
        using var game = Start();
        for (var i = 0; i < 600; i++) game.Frame();
        return Enumerable.Range(0, 900).Average(_ => game.Frame());
    }

    /// <summary>A popup opens and closes. The ninth of ten frames.</summary>
    [Benchmark("wide.popup", 16, "ms")]
    public static double PopupOpens()
    {
        using var game = Start();
        for (var i = 0; i < 300; i++) game.Frame();
        var more = GameState.FindChild("Popups/More")!;
        var times = new List<double>();
        for (var half = 0; half < 40; half++)
        {
            more.Active = half % 2 == 0;
            for (var i = 0; i < 12; i++) times.Add(game.Frame());
        }
        return times.Order().ElementAt(times.Count * 9 / 10);
    }

    static MeasuredGame Start()
    {
        var game = MeasuredGame.Start((1920, 1080));
        GirlScreenBenchmarks.Open();
        return game;
    }
}
