namespace Swoonly.Benchmarks;

/// <summary>The clock of the game, with every job, every hobby and every girl.</summary>
static class ProgressBenchmarks
{
    const int Week = 7 * 24 * 3600;
    const float Frame = 1 / 60f;

    [Benchmark("tick.everything", 50, "µs")]
    public static double Tick()
    {
        using var game = BusyGame.Start();
        return Timing.Median(5000, static _ => State.UpdateProgress(Frame, includePurchasedMultiplier: true)) * 1000;
    }

    /// <summary>What a tick leaves to the garbage collector, unless somebody is paid, learns or falls in love in it.</summary>
    [Benchmark("tick.memory", 0, "bytes")]
    public static double TickMemory()
    {
        using var game = BusyGame.Start();
        var all = new long[5000];
        for (var i = 0; i < all.Length; i++)
        {
            var before = GC.GetAllocatedBytesForCurrentThread();
            State.UpdateProgress(Frame, includePurchasedMultiplier: true);
            all[i] = GC.GetAllocatedBytesForCurrentThread() - before;
        }
        return all.Order().ElementAt(all.Length / 2);
    }

    /// <summary>Seven days in one step.</summary>
    [Benchmark("absence.week", 20, "ms")]
    public static double Absence()
    {
        using var game = BusyGame.Start();
        return Timing.Of(static () => State.UpdateProgress(Week, includePurchasedMultiplier: false));
    }

    /// <summary>How far money, levels and skills after an absence lie from those of somebody who played every second of it.</summary>
    [Benchmark("absence.difference", 1, "%", Runs = 1)]
    public static double Difference()
    {
        var away = After(1, Week);
        var played = After(Week, 1);
        return away.Zip(played).Max(static p => Math.Abs(p.First - p.Second) / Math.Max(1, p.Second) * 100);
    }

    static double[] After(int steps, float seconds)
    {
        using var game = BusyGame.Start();
        for (var i = 0; i < steps; i++) State.UpdateProgress(seconds, includePurchasedMultiplier: false);
        return [PlayerResources.TotalIncome, Job2.ActiveJobs.Sum(static j => j.Level), Skills.SumOfSkills];
    }

    static GameState State => GameState.currentState!;
}
