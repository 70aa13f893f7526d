using System.Collections;
using System.Diagnostics;

namespace Swoonly.Benchmarks;

/// <summary>The real girl screen: rows, requirements, bars and a living figure.</summary>
static class GirlScreenBenchmarks
{
    static readonly TimeSpan LongestWait = TimeSpan.FromSeconds(20);

    [Benchmark("girls.frame", 4, "ms", Runs = 1)]
    public static double Frame()
    {
        using var game = MeasuredGame.Start();
        Open();
        return game.UsualFrame(600);
    }

    /// <summary>The busiest second of the game: hearts fly, light turns behind her, her new level is announced. The ninth of ten frames.</summary>
    [Benchmark("girls.level-up", 16, "ms", Runs = 1)]
    public static double LevelUp()
    {
        using var game = MeasuredGame.Start();
        var screen = FillHeart();
        for (var i = 0; i < 120; i++) game.Frame();
        screen.OnClickAccept();
        screen.OnClickAccept();
        // She is celebrated once the congratulations were read.
        game.Frame();
        foreach (var popup in GameState.FindChild("Popups")!.Children) popup.Active = false;
        game.Frame();
        return Enumerable.Range(0, 60).Select(_ => game.Frame()).Order().ElementAt(54);
    }

    /// <summary>Until another girl stands there whole; she was never looked at before.</summary>
    [Benchmark("girls.another-girl", 100, "ms", Runs = 1)]
    public static double AnotherGirl()
    {
        using var game = MeasuredGame.Start();
        var screen = Open();
        return Timing.Middle([.. Girl.ActiveGirls.OfType<Girl>().Skip(1).Take(21).Select(girl => Show(game, screen, girl))]);
    }

    /// <summary>Of the whole process, after every girl was looked at.</summary>
    [Benchmark("girls.memory", 400, "MB", Runs = 1, Cold = true)]
    public static double Memory()
    {
        using var game = MeasuredGame.Start();
        var screen = Open();
        foreach (var girl in Girl.ActiveGirls.OfType<Girl>()) Show(game, screen, girl);
        using var process = Process.GetCurrentProcess();
        return process.WorkingSet64 / 1e6;
    }

    /// <summary>Her next level, as the player reaches it.</summary>
    public static void ReachLevel()
    {
        GameState.currentState!.Run(Steps());

        static IEnumerator Steps()
        {
            // The game has begun, and nothing more of its start changes her.
            yield return Wait.Seconds(3);
            var screen = FillHeart();
            for (var click = 0; click < 2; click++)
            {
                yield return Wait.Seconds(2);
                screen.OnClickAccept();
            }
            yield return Wait.Seconds(2);
            if (!Popup.IsAnyOpen) throw new InvalidOperationException("nobody congratulates");
        }
    }

    static Girls FillHeart()
    {
        var screen = Open();
        var girl = Girl.FindGirl(Balance.GirlName.Dadive)!;
        girl.SetLove(0);
        girl.SetHearts(girl.HeartRequirement, playParticles: false);
        PlayerResources.Cash = 1e6;
        screen.SetGirl(girl);
        return screen;
    }

    public static Girls Open()
    {
        IntroScreen.TutorialState = IntroScreen.State.AllActive;
        // A new game begins with a story, which would hide her.
        foreach (var popup in GameState.FindChild("Popups")!.Children) popup.Active = false;
        PanelScript.Current!.ClickGirl();
        return GameState.GetGirlScreen()!;
    }

    static double Show(MeasuredGame game, Girls screen, Girl girl)
    {
        // Somebody already met: no introduction comes first.
        girl.SetHearts(1, playParticles: false);
        var from = Stopwatch.GetTimestamp();
        screen.SetGirl(girl);
        var figure = screen.Object.Find<Figure>("Girl Information/Girl Popup/Girl Popup Pose/Animated")!;
        do
        {
            game.Frame();
            if (Stopwatch.GetElapsedTime(from) > LongestWait) throw new TimeoutException($"{girl.GirlName} does not appear");
        }
        while (!figure.IsUpToDate);
        return Stopwatch.GetElapsedTime(from).TotalMilliseconds;
    }
}
