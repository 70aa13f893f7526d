namespace Swoonly.Benchmarks;

/// <summary>Marks a method that answers one figure.</summary>
/// <param name="name">How it is asked for; the word before the dot names its group.</param>
/// <param name="limit">What it may be at most.</param>
/// <param name="unit">What the figure counts.</param>
[AttributeUsage(AttributeTargets.Method)]
sealed class BenchmarkAttribute(string name, double limit, string unit) : Attribute
{
    public string Name => name;
    public double Limit => limit;
    public string Unit => unit;

    /// <summary>How often it is measured after a warm-up; the median counts. Once is for what takes its own time to warm up.</summary>
    public int Runs { get; init; } = 3;

    /// <summary>Each time in a process of its own, without a warm-up: what somebody waits for who starts the program.</summary>
    public bool Cold { get; init; }

    /// <summary>For a cold figure that counts memory: the runtime compiles what runs often a second time, which is no growth of the game.</summary>
    public bool CompilesOnce { get; init; }
}
