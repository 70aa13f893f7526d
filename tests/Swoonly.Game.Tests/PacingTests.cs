using Swoonly.Pacing;

namespace Swoonly.Game.Tests;

/// <summary>What content/sheets/pacing.md promises. Whoever changes a number in the sheets hears from these tests what it does to a player.</summary>
public sealed class PacingTests
{
    const double Day = 86400;

    [Fact]
    public void Somebody_who_looks_in_five_times_a_day_reaches_the_ending_in_about_four_weeks()
    {
        var story = Story.Of(Habits.FiveVisits, seed: 1, days: 35);
        Assert.InRange(story.Diary.First("pay") ?? double.MaxValue, 0, 30);
        // Nothing can be practiced before the first level.
        Assert.InRange(story.Diary.First("hobby") ?? double.MaxValue, 15, 60);
        Assert.InRange(story.FirstLover / Day ?? double.MaxValue, 0.9, 3.5);
        Assert.InRange(story.FirstReset / Day ?? double.MaxValue, 1, 2.5);
        Assert.InRange(story.Ending / Day ?? double.MaxValue, 24, 32);
        Assert.InRange(story.LongestGap(until: 45 * 60), 0, 15 * 60);
    }

    /// <summary>Jobs that a promotion stops, or that pay less afterwards, feel like a punishment.</summary>
    [Fact]
    public void A_promotion_never_punishes()
    {
        using var host = Worlds.Load();
        foreach (var job in Universe.Jobs.Values)
        {
            Assert.All(job.States, s => Assert.True(s is { TimeToComplete: > 0 and <= 1000, TimeBlocks: >= 1 and <= 8 } && s.Money == Math.Truncate(s.Money), $"{job.Name}: {s.Name}"));
            foreach (var (before, after) in job.States.Zip(job.States.Skip(1)))
                Assert.True(after.TimeBlocks <= before.TimeBlocks && after.Money / after.TimeToComplete > before.Money / before.TimeToComplete, $"{job.Name}: {after.Name}");
        }
    }

    /// <summary>Otherwise a million pebbles are the best gift for ever.</summary>
    [Fact]
    public void Dearer_gifts_please_more()
    {
        using var host = Worlds.Load();
        var gifts = Universe.Gifts.Values.Where(static g => !g.OnlyWhenRequired).OrderBy(static g => g.Price).ToArray();
        foreach (var (cheap, dear) in gifts.Zip(gifts.Skip(1)))
            Assert.True((double)dear.Hearts / dear.Price >= (double)cheap.Hearts / cheap.Price, $"{dear.Name} gives fewer hearts for a coin than {cheap.Name}");
    }

    /// <summary>The buttons for gifts and dates open on the way; a step that asks for them earlier is a dead end.</summary>
    [Fact]
    public void Nobody_asks_for_what_can_not_be_given_yet()
    {
        using var host = Worlds.Load();
        foreach (var girl in Universe.Girls.Values)
            foreach (var level in girl.Levels)
                foreach (var wish in level.Requirements)
                {
                    // From Vaviduvev on they take gifts from the start.
                    if (wish.Kind == Requirement.RequirementType.Gift) Assert.True(level.Level > (int)Girl.LoveLevel.Frenemy || girl.Id > (int)Balance.GirlName.Vaviduvev, $"{girl.Name} {level.Level}");
                    if (wish.Kind == Requirement.RequirementType.Date) Assert.True(level.Level > (int)Girl.LoveLevel.Friendzoned, $"{girl.Name} {level.Level}");
                    if (wish.Kind == Requirement.RequirementType.Skill) Assert.InRange(wish.Quantity, 1, Hobby2.MaxLevel);
                    if (wish.Kind == Requirement.RequirementType.Job) Assert.True(wish.Quantity < Universe.Jobs[wish.Id].States.Length, $"{girl.Name} {level.Level}");
                }
    }
}
