using System.Diagnostics;
namespace Swoonly.Benchmarks;

static class WideBenchmarks
{
    [Benchmark("wide.rest", 4, "ms", Runs = 3)]
    public static double Rest()
    {
        using var game = MeasuredGame.Start((1920, 1080));
        IntroScreen.TutorialState = IntroScreen.State.AllActive;
        foreach (var popup in GameState.FindChild("Popups")!.Children) popup.Active = false;
        GameState.currentState!.Object.Get<PanelScript>()!.ClickGirl();
        for (var i = 0; i < 600; i++) game.Frame();
        return Enumerable.Range(0, 900).Select(_ => game.Frame()).Average();
    }

    [Benchmark("wide.popup", 16, "ms", Runs = 3)]
    public static double PopupOpens()
    {
        using var game = MeasuredGame.Start((1920, 1080));
        IntroScreen.TutorialState = IntroScreen.State.AllActive;
        foreach (var popup in GameState.FindChild("Popups")!.Children) popup.Active = false;
        GameState.currentState!.Object.Get<PanelScript>()!.ClickGirl();
        for (var i = 0; i < 300; i++) game.Frame();
        var more = GameState.FindChild("Popups/More")!;
        var times = new List<double>();
        for (var n = 0; n < 20; n++)
        {
            more.Active = true;
            for (var i = 0; i < 12; i++) times.Add(game.Frame());
            more.Active = false;
            for (var i = 0; i < 12; i++) times.Add(game.Frame());
        }
        return times.Order().ElementAt(times.Count * 9 / 10);
    }
}
