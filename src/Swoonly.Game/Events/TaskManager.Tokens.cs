namespace Swoonly.Game;

/// <summary>The days of the event with their tokens, and what the missing ones cost.</summary>
public sealed partial class TaskManager
{
    // A week fills two rows; more days are drawn smaller.
    static readonly Vector2 DayCell = new(130);
    static readonly Vector2 SmallDayCell = new(105);
    const int Week = 7;

    static readonly Color Today = Color.Bytes(174, 255, 180);

    /// <summary>Copied for every day.</summary>
    public SceneObject? TaskDay { get; set; }

    public SceneObject? Token { get; set; }

    /// <summary>Earned in the running event.</summary>
    int tokens;

    void BuildDays()
    {
        if (Object.Find(Rewards + "Days") is not { } days || TaskDay == null) return;
        days.DestroyChildren();
        for (var day = 0; day < CurrentEvent!.EventDuration.TotalDays; day++) TaskDay.CopyTo(days).Write("Day", Number(day + 1));
        if (Object.Find(Rewards + "Tokens") is { } row && Token != null)
        {
            row.DestroyChildren();
            for (var i = 0; i < CurrentEvent.TokenRequirement; i++) Token.CopyTo(row);
        }
        days.Get<Grid>()!.Cell = CurrentEvent.EventDuration.TotalDays <= Week ? DayCell : SmallDayCell;
    }

    /// <summary>Shows which tokens were earned, and gives the event's reward when they suffice.</summary>
    public int UpdateDayIcons()
    {
        if (CurrentEvent is not { } now) return 0;
        var (days, today) = (Object.Find(Rewards + "Days")?.Children ?? [], CurrentDay);
        tokens = EpicTasks.Count(static t => t.Claimed);
        foreach (var (day, (task, cell)) in EpicTasks.Zip(days).Index())
        {
            cell.Show("Complete", task.Claimed);
            // What was started in time and runs over midnight is on its way.
            var isMissed = day < today && !task.IsRunning;
            cell.Show("Missed", !task.Claimed && isMissed);
            cell.Show("Day", !task.Claimed && !isMissed);
            cell.Get<Image>()?.Tint = day == today ? Today : Color.White;
            cell.Show("Today", day == today);
        }
        if (tokens >= now.TokenRequirement && !IsCompletedEventSet(now.EventID))
            Claim(now.EventID, displayPopup: true, sendKorvaneUpdate: true, rebuildAchievements: true);
        ShowTokens();
        UpdateTimeBlockRequirement();
        return tokens;
    }

    void ShowTokens()
    {
        var now = CurrentEvent!;
        var isOwned = HasEquivalent(now.EventID);
        var isWon = isOwned || tokens >= now.TokenRequirement;
        var price = isWon ? 0 : Math.Max(0, now.FinishCost - tokens * now.CostPerToken);
        Object.Show(Picture + "/Already Owned", isOwned);
        Object.Write(Rewards + "Progress Text", $"{Translations.GetTranslation("limited_time_events_20_0", "Progress:")} {tokens}/{now.TokenRequirement}");
        foreach (var (i, token) in (Object.Find(Rewards + "Tokens")?.AllBelow<Image>() ?? []).Index()) token.Alpha = i < tokens ? 1 : 0.3f;
        Object.Write(Rewards + "Purchase Now/Cost", Number(price));
        Object.Show(Rewards + "Purchase Now", !isWon);
        Object.Show(Rewards + "Won", isWon);
        if (Object.Find<Button>(Rewards + "Purchase Now") is not { } buy) return;
        buy.Interactable = price > 0;
        buy.Rebind(() => Utilities.ConfirmPurchase(price, new(Caption(now), now.RewardSprite, IsPhoto: true) { IsSettled = () => HasEquivalent(now.EventID), SmallPrint = SmallPrint.Of(now) }, "purchase_lte_reward", "", $"lte_{now.EventID}", () => Claim(now.EventID, displayPopup: true, sendKorvaneUpdate: true, rebuildAchievements: true)));
    }

    /// <summary>None is left to earn in an event that was won: by tasks or diamonds, on another computer, or before the player started over.</summary>
    void FinishTokens()
    {
        foreach (var task in EpicTasks.Where(static t => !t.Claimed).Take(CurrentEvent!.TokenRequirement - GetClaimedEventTokens())) task.Finish();
        StoreState();
        ShowTasks();
        UpdateDayIcons();
    }
}
