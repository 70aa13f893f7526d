namespace Swoonly.Game.Tests;

/// <summary>What a player has, and what never becomes less by itself.</summary>
sealed record Belongings(double Cash, int Diamonds, int Tickets, long Love, int Skills, int Achievements, int Items, int TimeBlocks, float Boost)
{
    /// <summary>Bought for one season, or for some days without ads.</summary>
    static readonly string[] Lent = ["pesstarterpack", "pesfinishpack", "removeadsbundle1"];

    public static Belongings Now => new(Math.Floor(PlayerResources.Cash), PlayerResources.Diamonds, PlayerResources.Tickets, Girl.ActiveGirls.Sum(static g => g?.Love ?? 0), Game.Skills.SkillLevel.Sum(),
        Game.Achievements.AchievementCount, KorvaneInventory.Names.Except(Lent).Count(), FreeTime.PurchasedTime, GameState.TimeMultiplier.Value);

    /// <summary>Without what buttons take.</summary>
    public Belongings Unspent => this with { Cash = 0, Diamonds = 0, Tickets = 0 };

    (string Name, double Amount)[] Amounts =>
    [
        ("cash", Cash), ("diamonds", Diamonds), ("tickets", Tickets), ("hearts", Love), ("skills", Skills), ("achievements", Achievements), ("items", Items), ("time blocks", TimeBlocks), ("boost", Boost),
    ];

    public void MustStay(string after)
    {
        // "Less" would let a number through that is none.
        var lost = Amounts.Zip(Now.Amounts).Where(static a => !(a.Second.Amount >= a.First.Amount)).Select(static a => string.Create(CultureInfo.InvariantCulture, $"{a.First.Amount} {a.First.Name} were {a.Second.Amount}")).ToList();
        if (lost.Count > 0) throw new TestFailure($"after {after} {string.Join(", ", lost)}");
    }
}
