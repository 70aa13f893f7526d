namespace Swoonly.Game;

/// <summary>What a claim brings.</summary>
public sealed partial class Goals
{
    const string Trophy = "achievement";

    public void Claim(GoalModel goal, bool showPopup)
    {
        var before = PlayerPrefs.GetInt(Claimed);
        if (IsClaimed(goal.Id, before)) return;
        var claimed = before | BitOf(goal.Id);
        if (!RewardRequiresServerGrant(goal.RewardType))
        {
            Take();
            return;
        }
        goal.LockReward();
        StoreToKorvane(claimed, () =>
        {
            if (Exists) Take();
            // Who has left meanwhile has his prize, and marks the goal when he comes back.
            else KorvaneIntegration.ConsumeKorvaneInventory();
        }, error =>
        {
            // A second tap may have been answered already.
            if (!Exists || HasGoal(goal.Id)) return;
            goal.UnlockReward();
            Log.Error($"[GOALS] Failed to save item to Korvane. Error: {error}");
            Notifications.Answer("scene_try_again_later", "Please try again later.");
        });

        void Take()
        {
            if (HasGoal(goal.Id)) return;
            PlayerPrefs.SetInt(Claimed, claimed);
            ProcessClaim(goal, showPopup, claimed);
        }
    }

    void ProcessClaim(GoalModel goal, bool showPopup, int bitmap)
    {
        var isLast = goal.Id == _goals[^1];
        if (showPopup && goal == _goals.Select(static id => Universe.Goals[id]).FirstOrDefault(static g => g.RewardType == "Ticket")) ExplainTickets();
        KorvaneClient.AddApiCount($"pes{goal.Id}");
        AnalyticsManager.TrackPlayerState();
        Grant(goal, bitmap);
        _pendingClaim = null;
        UpdateProgress();
        UpdateClaim(_selectedGoal + 1);
        GameState.currentState?.QueueQuickSave();
        Congratulate(goal, showPopup && !isLast);
        if (isLast) GameState.currentState?.Run(Welcome(goal));
    }

    void Grant(GoalModel goal, int bitmap)
    {
        var (kind, amount) = (goal.RewardType.ToLowerInvariant(), goal.RewardAmount);
        var isNumber = double.TryParse(amount, CultureInfo.InvariantCulture, out var number);
        var source = $"goal_{goal.Id}";
        if (kind == Trophy) TakePart();
        else if (RewardRequiresServerGrant(kind))
        {
            if (goal.RewardType == "Ticket") KorvaneIntegration.ConsumeKorvaneInventory();
        }
        else if (!isNumber || !GrantNumber(kind, number, source))
        {
            Log.Error($"Unable to claim reward: {goal.RewardText}");
            StoreToKorvane(bitmap);
        }
    }

    /// <returns>False for what is no amount of anything.</returns>
    internal static bool GrantNumber(string kind, double number, string source)
    {
        switch (kind)
        {
            case "speedboost":
                GameState.SetTimeMultiplier(GameState.TimeMultiplier.Value * (int)number);
                return true;
            case "timeskip":
                var seconds = (float)number * TimeSpan.SecondsPerHour;
                GameState.currentState?.UpdateOfflineProgress(seconds, seconds, OfflineProgress.ProgressReason.Timeskip);
                return true;
            case "diamond":
                Utilities.AwardDiamondsPlayerInitiated((int)number, "lte_reward", source);
                return true;
            case "money":
                PlayerResources.PlayerAddCash(number, "lte_reward", "", source);
                return true;
            case "timeblocks":
                FreeTime.SetPurchasedTime(FreeTime.PurchasedTime + (int)number);
                return true;
            default:
                return false;
        }
    }

    static void TakePart()
    {
        if (Season is not { AchievementId: >= 0 and var season } || KorvaneInventory.ParticipatedIn((KorvaneInventory.EventParticipation)season)) return;
        var record = KorvaneInventory.Participation ??= new(0);
        record[season] = true;
        KorvaneIntegration.SendParticipation();
    }

    /// <summary>After the congratulations the guide shows where the first tickets can be spent.</summary>
    static void ExplainTickets() => GameState.FindChild<Popup>("Popups/Affection Milestone")?.WhenClosed(static () =>
    {
        if (PesEventCenterManager.Current is not { TicketBoothDisabled: false } center) return;
        center.EnableNotification(PesEventCenterDisplay.TicketBooth, isOncePerSession: false);
        GameState.GetIntroScreen()?.TicketBoothIntro(() => center.ShowTicketBooth(true));
    });

    /// <summary>The season's girl says who she is; the congratulations follow her.</summary>
    static IEnumerator Welcome(GoalModel goal)
    {
        if (Girl.FindGirl(goal.Target) is not { } girl || GameState.FindChild<ModernIntro>("Popups/Modern Intro") is not { } stage) yield break;
        yield return Turn.Of(Speaker.Farewell);
        girl.Data.CheckIfLoaded();
        stage.Init(girl, useSexyData: true);
    }

    void Congratulate(GoalModel goal, bool show)
    {
        // The last photo shows the girl herself.
        var isLast = goal.Id == _goals[^1];
        if (Congratulations.Write(Season!.GetLocalizedPesName(), Translations.GetTranslation("the_rest_pes_ui_22", "Goal Complete!"), RewardText(goal), isLast ? null : RewardToIcon(goal)) is not { } popup) return;
        if (isLast) popup.GetBelow<MilestonePhoto>()?.Whom = Girl.FindGirl(goal.Target);
        if (!show) return;
        popup.Active = true;
        if (Outfits.ContainsKey(goal.RewardType)) Notifications.AddNotification(Notifications.NotificationType.Message, "waits_at_home", "Waiting for you at home");
    }

    static void StoreToKorvane(int bitmap, Action? onSuccess = null, Action<string>? onFail = null) => KorvaneClient.UpdateEventBitmap(new() { EventId = Season!.Id, Bitmap = bitmap }, reply =>
    {
        if (!reply.Succeeded)
        {
            onFail?.Invoke(reply.Error!.ErrorType.ToString());
            return;
        }
        foreach (var id in reply.ItemIDs ?? []) KorvaneIntegration.AddToInventoryCache(new() { ItemId = id, Quantity = 1 });
        foreach (var item in reply.Items ?? []) KorvaneIntegration.AddToInventoryCache(item);
        onSuccess?.Invoke();
    });
}
