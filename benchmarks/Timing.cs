using System.Diagnostics;

namespace Swoonly.Benchmarks;

/// <summary>How many milliseconds something takes.</summary>
static class Timing
{
    public static double Of(Action action)
    {
        var from = Stopwatch.GetTimestamp();
        action();
        return Stopwatch.GetElapsedTime(from).TotalMilliseconds;
    }

    /// <summary>The median of many rounds, after as many for a warm-up.</summary>
    /// <param name="times">How many count.</param>
    /// <param name="round">Is told how many came before it.</param>
    /// <param name="between">Makes things ready for the next round, unmeasured.</param>
    public static double Median(int times, Action<int> round, Action<int>? between = null)
    {
        var all = new double[times];
        for (var i = 0; i < times * 2; i++)
        {
            var from = Stopwatch.GetTimestamp();
            round(i);
            all[i % times] = Stopwatch.GetElapsedTime(from).TotalMilliseconds;
            between?.Invoke(i);
        }
        return Middle(all);
    }

    public static double Middle(IReadOnlyCollection<double> all) => all.Order().ElementAt(all.Count / 2);
}
