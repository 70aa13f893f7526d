namespace Swoonly.Game;

/// <summary>What a task brings.</summary>
public sealed partial class TaskManager
{
    /// <summary>By the amount in the sheet; every other amount is the first.</summary>
    static readonly Dictionary<int, double> cashAwards = new() { [1] = 500, [3] = 7500, [4] = 1500000, [5] = 750000000, [7] = 15000000000 };

    /// <returns>How the player is told.</returns>
    static (string Key, string English, string Amount) Pay(TaskData task)
    {
        var amount = task.RewardAmount;
        switch (task.RewardType)
        {
            case TaskRewardType.Cash:
                var cash = cashAwards.GetValueOrDefault(amount, cashAwards[1]);
                PlayerResources.Cash += cash;
                return ("limited_time_events_31_0", "You earned ${0}", NumberFormatter.ToPrefixedNumber(cash, shortHand: true));
            case TaskRewardType.Hobby:
                State?.UpdateHobbyProgress(amount * 60);
                return ("limited_time_events_42_3", "You earned a {0}m hobby skip!", Number(amount));
            case TaskRewardType.Reset:
                GameState.SetTimeMultiplier(Math.Min(GameState.TimeMultiplier.Value + amount, GameState.HighestBoost));
                return ("limited_time_events_42_2", "You earned a +{0} reset boost!", Number(amount));
            case TaskRewardType.Diamond:
                Utilities.AwardDiamondsPlayerInitiated(amount, "lte_reward", $"task_{task.TaskID}");
                return amount > 1 ? ("limited_time_events_42_5", "You earned {0} diamonds!", Number(amount)) : ("everything_else_12_0", "You earned 1 diamond!", "");
            case TaskRewardType.Time:
                State?.UpdateProgress(amount * 60, includePurchasedMultiplier: true);
                return ("limited_time_events_42_0", "You earned a {0}m time skip!", Number(amount));
            case TaskRewardType.TimeBlock:
                FreeTime.SetPurchasedTime(FreeTime.PurchasedTime + amount);
                return amount == 1
                    ? ("limited_time_events_42_4", "You earned a time block!", "")
                    : ("limited_time_events_43_0", "You earned {0} time blocks!", Number(amount));
            case TaskRewardType.Job:
                State?.UpdateJobProgress(amount * 60);
                return ("limited_time_events_42_1", "You earned a {0}h job skip!", Number(amount / 60));
            default:
                // The token is the claimed task itself.
                return ("everything_else_32_0", "You earned an event token!", "");
        }
    }

    void ClaimUI(LTE.Task task, string rewardText)
    {
        var wasWon = CurrentEvent is { } e && IsCompletedEventSet(e.EventID);
        UpdateDayIcons();
        // The event's own congratulations come instead.
        if (task.IsToken && !wasWon && CurrentEvent is { } now && IsCompletedEventSet(now.EventID)) return;
        Congratulate(CurrentEvent, Translations.GetTranslation("limited_time_events_33_0", "Task Complete!"), TaskIcons.ElementAtOrDefault((int)task.TaskData!.RewardType), rewardText);
    }

    /// <param name="e">Its picture is the photo.</param>
    /// <param name="title">What was done.</param>
    /// <param name="icon">What was earned; the event's own picture says it without one.</param>
    /// <param name="text">The same in words.</param>
    static void Congratulate(EventData? e, string title, Sprite? icon, string text)
    {
        if (Congratulations.Write(e == null ? "" : TitleOf(e), title, text, icon) is not { } popup) return;
        popup.GetBelow<MilestonePhoto>()?.Next = e?.RewardSprite;
        popup.Active = true;
    }
}
