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

    /// <summary>What stands beside a page that has just come: the sides are empty until then.</summary>
    [Benchmark("wide.new-place", 150, "ms")]
    public static double NewPlace()
    {
        using var host = new Host(new HostOptions { Content = Checkout.Content, Size = (1920, 1080), Inline = true });
        var place = SceneObject.New("Place").Add<Image>();
        place.Sprite = Assets.Find<Sprite>("backdrop-park")!;
        place.Object.Size = new Vector2(1080, 1920);
        var sides = SceneObject.New("Sides").Add<Image>();
        sides.Object.Add<Surroundings>().Place = place;
        host.Frame();
        return Timing.Median(10, _ => sides.Sprite!.Texture.Raster(1920, 1080).Dispose());
    }

    static MeasuredGame Start()
    {
        var game = MeasuredGame.Start((1920, 1080));
        GirlScreenBenchmarks.Open();
        return game;
    }
}
