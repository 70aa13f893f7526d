namespace Swoonly.Pacing;

/// <summary>A kind of player.</summary>
/// <param name="Name">What the tables call him.</param>
/// <param name="Visits">A day.</param>
/// <param name="Minutes">Of a visit.</param>
/// <param name="FirstMinutes">Of the first sitting.</param>
public sealed record Habits(string Name, int Visits, int Minutes, int FirstMinutes)
{
    /// <summary>The gain over the present speed for which he begins anew: 1 doubles it.</summary>
    public double? Resets { get; init; } = 1;

    /// <summary>Spends diamonds on faster hobbies and jobs.</summary>
    public bool Gilds { get; init; } = true;

    /// <summary>Spends diamonds on the boost without a reset.</summary>
    public bool Skips { get; init; }

    /// <summary>Takes whatever job comes.</summary>
    public bool RandomJobs { get; init; }

    /// <summary>Looks at no requirement, and buys dresses.</summary>
    public bool Careless { get; init; }

    /// <summary>Takes the fairy's offer once a visit: that many hours of income for an ad.</summary>
    public double AdHours { get; init; }

    /// <summary>On a girl, each time.</summary>
    public int Taps { get; init; } = 4;

    /// <summary>The yardstick of everything that is promised.</summary>
    public static Habits FiveVisits { get; } = new("5-a-day", 5, 6, 45);

    public static Habits[] All { get; } =
    [
        new("attentive", 14, 8, 120),
        new("8-a-day", 8, 6, 60),
        FiveVisits,
        new("2-a-day", 2, 12, 30),
        new("careless", 3, 6, 20) { Careless = true, Taps = 0, Resets = 1.5 },
        FiveVisits with { Name = "never-resets", Resets = null },
        FiveVisits with { Name = "random-jobs", RandomJobs = true },
        FiveVisits with { Name = "no-diamonds", Gilds = false },
        FiveVisits with { Name = "skip-resets", Gilds = false, Skips = true },
        FiveVisits with { Name = "resets-early", Resets = 0.4 },
        FiveVisits with { Name = "resets-late", Resets = 3 },
    ];
}
