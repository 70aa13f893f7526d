using System.Diagnostics;

namespace Swoonly.Benchmarks;

/// <summary>From the sheets to the running game. The title moves meanwhile, so no frame may take long.</summary>
static class StartBenchmarks
{
    [Benchmark("universe.load", 400, "ms", Cold = true)]
    public static double LoadUniverse()
    {
        using var game = new MeasuredGame();
        return LoadUniverse(game).Total;
    }

    [Benchmark("universe.longest-frame", 40, "ms", Cold = true)]
    public static double LongestFrameOfUniverse()
    {
        using var game = new MeasuredGame();
        return LoadUniverse(game).Longest;
    }

    /// <summary>What the tables hold on to.</summary>
    [Benchmark("universe.memory", 40, "MB")]
    public static double UniverseMemory()
    {
        using var game = new MeasuredGame();
        var before = GC.GetTotalMemory(forceFullCollection: true);
        LoadUniverse(game);
        return (GC.GetTotalMemory(forceFullCollection: true) - before) / 1e6;
    }

    /// <summary>The terms are accepted. The title is shown for five seconds anyway.</summary>
    [Benchmark("start.ready", 5000, "ms", Cold = true)]
    public static double Ready()
    {
        using var game = new MeasuredGame();
        var from = Stopwatch.GetTimestamp();
        Scenes.LoadFirst();
        game.Until(static () => GameState.UniverseReady.Value);
        return Stopwatch.GetElapsedTime(from).TotalMilliseconds;
    }

    /// <summary>Since the title began to move.</summary>
    [Benchmark("start.longest-frame", 40, "ms", Cold = true)]
    public static double LongestFrame()
    {
        using var game = new MeasuredGame();
        Scenes.LoadFirst();
        game.Until(static () => Scenes.First<TitleScreen>() != null);
        for (var i = 0; i < 3; i++) game.Update();
        return game.Until(static () => GameState.UniverseReady.Value);
    }

    /// <summary>All that the game thread does for a login, from the question to the answer.</summary>
    [Benchmark("login.round-trip", 1, "ms")]
    public static double Login()
    {
        using var game = MeasuredGame.Start();
        var idle = Timing.Middle([.. Enumerable.Range(0, 200).Select(_ => game.Update())]);
        var used = new List<double>();
        for (var i = 0; i < 20; i++)
        {
            var isAnswered = false;
            var sum = 0.0;
            var from = Stopwatch.GetTimestamp();
            KorvaneClient.LoginWithAndroid(new() { CreateAccount = true, DeviceId = Device.Id }, reply => isAnswered = reply.Succeeded ? true : throw new InvalidDataException());
            sum += Stopwatch.GetElapsedTime(from).TotalMilliseconds;
            while (!isAnswered)
            {
                sum += Math.Max(0, game.Update() - idle);
                Thread.Sleep(1);
            }
            used.Add(sum);
        }
        return Timing.Middle(used);
    }

    /// <summary>
    /// What the first login adds to the longest frame while the title asks for the terms. The runtime still has to load and compile
    /// all of it, so it may take more than a later one, but never as much as a player could see.
    /// </summary>
    [Benchmark("login.first-frame", 4, "ms", Cold = true)]
    public static double FirstLogin()
    {
        using var game = new MeasuredGame();
        PlayerPrefs.DeleteKey(TermsOfUse.TermsVersionAcceptedKey, ignorePes: true);
        Scenes.LoadFirst();
        game.Until(static () => Scenes.First<TermsOfUse>() != null);
        var idle = Timing.Middle([.. Enumerable.Range(0, 200).Select(_ => game.Update())]);
        var from = Stopwatch.GetTimestamp();
        KorvaneClient.SetupKorvane(true);
        var question = Stopwatch.GetElapsedTime(from).TotalMilliseconds;
        return Math.Max(question, game.Until(static () => KorvaneClient.LoggedIn) - idle);
    }

    static (double Total, double Longest) LoadUniverse(MeasuredGame game)
    {
        var from = Stopwatch.GetTimestamp();
        var loading = SceneObject.New("Loading").Add<Group>();
        loading.Run(Load());
        var longest = game.Until(static () => Universe.IsLoaded);
        return (Stopwatch.GetElapsedTime(from).TotalMilliseconds, longest);

        static System.Collections.IEnumerator Load()
        {
            yield return GameState.InitializeAssetManagerAsync();
            yield return Universe.InitFirst();
        }
    }
}
