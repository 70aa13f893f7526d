namespace Swoonly.Game.Tests;

/// <summary>Goals of a season, and the calendar of limited-time events.</summary>
public sealed class SeasonModelTests : IDisposable
{
    readonly TestHost host = Worlds.Load();

    public void Dispose() => host.Dispose();

    static GoalModel Goal(string girl) => new(["7", "", "Money", "1000", "Girl", girl, $"Meet {girl}!", "icon"], Universe.MainUniverse, "pes9");

    [Fact]
    public void A_girl_whom_one_has_becomes_tickets_unless_she_was_won_here()
    {
        var goal = Goal("Riraz");
        Assert.Equal(("Girl", "Riraz"), (goal.RewardType, goal.RewardAmount));
        goal.LockReward();
        KorvaneInventory.AwardItem(KorvaneInventory.KorvaneItem.Riraz);
        goal.RefreshReward();
        Assert.Equal(("Girl", GoalModel.REWARD_GIRL), (goal.RewardType, PlayerPrefs.GetInt("pes9GirlRewardPayout7", ignorePes: true)));

        goal.UnlockReward();
        goal.RefreshReward();
        Assert.Equal(("Ticket", "100", "100 Tickets"), (goal.RewardType, goal.RewardAmount, goal.RewardText));
        // The season's own text still speaks of her.
        Translations.AddTokens("goals_7 Riraz zieht ein!\nticket_count {0} Tickets");
        Translations.SelectedLanguage = Translations.Language.German;
        Assert.Equal("100 Tickets", Goals.RewardText(goal));
        // The two come as one, and only here.
        Assert.False(Goal("RerodiVevore").IsSwappableGirlReward());
    }

    [Fact]
    public void An_event_has_two_tasks_for_every_day()
    {
        var now = new EventData(["Sofa Race", "4", "2026", "11", "30", "2026", "12", "3", "7", "21", "", "", "LTEreward_outfits_7", "", "3 9", "", "", "", "", "Riraz,Nobody"], [], []);
        host.Expect("*Invalid KorvaneItem name \"Nobody\"*");
        Assert.Null(now.AssociatedItems);
        Assert.Equal((7, "LTEreward_outfits"), (now.CostPerToken, now.RewardSpriteName));
        Assert.True(now.Validate() && now.Validate());
        Assert.Equal([16, 20, 14, 20, 8, 20], now.TaskIDs!);

        // The server may set half days. They are rounded once, and never fit afterwards.
        now.ModifyEvent(now.StartTimeUTC, now.StartTimeUTC.AddDays(6.5), 8, 60, -1, 9);
        Assert.Equal((12, 3, 9), (now.TaskIDs!.Length, now.PreviousEventID, now.NextEventID));
        host.Expect("*Task 4 had the incorrect number of tasks assigned.  Expected 14 but got 12.");
        Assert.False(now.Validate());
        host.Expect("*Task 4 start/end time were invalid.");
        now.ModifyEvent(now.EndTimeUTC, now.StartTimeUTC, 8, 60, -1, -1);
        Assert.False(now.Validate());

        var same = now.Clone();
        same.Name = "Another";
        Assert.True(now == same && now != null!);
    }
}
