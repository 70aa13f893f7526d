namespace Swoonly.Benchmarks;

/// <summary>
/// A game stays open for weeks: what changes its scene again and again must not need more memory. The figures say how much larger
/// the program is after fifty changes than after the third.
/// </summary>
static class MemoryBenchmarks
{
    const int Times = 50;
    const int WarmedUp = 3;

    [Benchmark("memory.50-resets", 5, "%", Runs = 1, Cold = true, CompilesOnce = true)]
    public static double Resets() => Growth(static game => Change(game, static () => GameState.currentState!.Prestige()));

    [Benchmark("memory.50-seasons", 5, "%", Runs = 1, Cold = true, CompilesOnce = true)]
    public static double Seasons() => Growth(static game =>
    {
        game.Until(static () => PesManager.LoadedPES.Count > 0);
        Change(game, static () => GameState.currentState!.EnablePES(PesManager.LoadedPES[0]));
        Change(game, static () => GameState.currentState!.DisablePES());
    });

    [Benchmark("memory.50-loaded-saves", 5, "%", Runs = 1, Cold = true, CompilesOnce = true)]
    public static double LoadedSaves() => Growth(static game => Change(game, static () => KorvaneIntegration.TakeOver(PlayerPrefs.Import(PlayerPrefs.Export()))));

    static double Growth(Action<MeasuredGame> change)
    {
        using var game = MeasuredGame.Start(day: new DateTime(2027, 2, 14));
        var atFirst = 0.0;
        for (var i = 1; i <= Times; i++)
        {
            change(game);
            if (i == WarmedUp) atFirst = Used();
        }
        return (Used() / atFirst - 1) * 100;
    }

    /// <summary>Another main scene stands and has been looked at for a second.</summary>
    static void Change(MeasuredGame game, Action action)
    {
        action();
        game.Until(static () => !GameState.UniverseReady.Value);
        game.Until(static () => GameState.UniverseReady.Value && Scenes.First<TitleScreen>(hiddenToo: true) == null);
        for (var i = 0; i < 60; i++) game.Frame();
    }

    /// <summary>Everything that the program holds, with its pictures.</summary>
    static double Used()
    {
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        GC.WaitForPendingFinalizers();
        GC.Collect(GC.MaxGeneration, GCCollectionMode.Aggressive, blocking: true, compacting: true);
        return Environment.WorkingSet / 1048576.0;
    }
}
