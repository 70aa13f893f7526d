namespace Swoonly.Game;

/// <summary>Testing, earning and what it pays.</summary>
public sealed partial class Achievements
{
    const float PrestigeForEach = 0.05f;

    /// <summary>Their entries don't build upon each other.</summary>
    static readonly string[] Loose = ["Reset", "Spooky"];

    public void HandleAchievement(string category)
    {
        if (!initialized || !AchievementCategories.TryGetValue(category, out var ladder)) return;
        foreach (var entry in ladder)
        {
            if (!ActiveAchievementsHash.Contains(entry)) continue;
            var reached = entry.Check();
            if (reached) TriggerAchievement(entry);
            if (PageIsReady) UpdateProgress(category);
            if (!reached && !Loose.Contains(category)) return;
        }
    }

    public void TriggerAchievement(Achievement achievement, Balance.GirlName girlName = Balance.GirlName.Unknown)
    {
        if (!GameState.Initialized || Universe.PES) return;
        Earn(achievement);
        if (achievement.Diamonds > 0) Reward(achievement, girlName == Balance.GirlName.Unknown ? GetGirlFromAchievement(achievement) : girlName);
        if (PageIsReady) UpdateColor();
        UpdateFreeTime();
        GameState.currentState?.CheckAchievements();
        AnalyticsManager.OnAchievementUnlocked(achievement.Data.Id);
        AnalyticsManager.TrackPlayerState();
    }

    /// <summary>Without its condition, and without a popup.</summary>
    public void ForceAchievement(Achievement achievement)
    {
        if (Universe.PES || !ActiveAchievementsHash.Contains(achievement)) return;
        Earn(achievement);
        if (achievement.Diamonds > 0) Utilities.AwardDiamonds(achievement.Diamonds);
    }

    public void StoreState()
    {
        for (var i = 0; i < CategoryNames.Length; i++)
        {
            var ladder = AchievementCategories[CategoryNames[i]];
            if (ladder.Count == 0) continue;
            // Bits of rows that are not built now stay as they are.
            var mask = PlayerPrefs.GetInt($"ACH{i}");
            foreach (var entry in ladder) mask = ActiveAchievementsHash.Contains(entry) ? mask & ~(1 << entry.Index) : mask | 1 << entry.Index;
            if (mask != 0) PlayerPrefs.SetInt($"ACH{i}", mask);
        }
        PlayerPrefs.SetInt("AchievementCount", AchievementCount);
    }

    /// <summary>Whoever buys a girl or a job climbs her ladder from the start.</summary>
    public static void Reopen(string category)
    {
        if (GetCategoryId(category, StringComparison.OrdinalIgnoreCase) is >= 0 and var id) PlayerPrefs.SetInt($"ACH{id}", 0);
    }

    /// <summary>Every fourth one is a time block more; the guide keeps up to three for herself.</summary>
    public void UpdateFreeTime()
    {
        if (!initialized) return;
        var guide = Universe.PES ? 0 : Girl.GetLove(Balance.GirlName.VEzara);
        FreeTime.SetVEzaraBlocks(guide switch { 0 => 0, <= 3 => 1, <= 6 => 2, _ => 3 });
        var slots = FreeTime.SlotsWith(AchievementCount);
        if (FreeTime.TimeSlots < slots)
        {
            Notifications.AddAchievement();
            PlayerPrefs.SetInt("AchievementCount", AchievementCount);
        }
        FreeTime.SetTimeSlots(slots);
    }

    void Earn(Achievement achievement)
    {
        ActiveAchievements.Remove(achievement);
        ActiveAchievementsHash.Remove(achievement);
        GameState.AddPrestige(PrestigeForEach);
        // The toast writes it into the save.
        Notifications.AddNotification(achievement);
    }

    static void Reward(Achievement achievement, Balance.GirlName girl)
    {
        var diamonds = achievement.Diamonds;
        var (her, prize) = (Girl.FindGirl(girl), diamonds == 1
            ? Translations.GetTranslation("everything_else_12_0", "You earned 1 diamond!")
            : Translations.Format("everything_else_12_1", "You earned {0} diamonds!", diamonds));
        if (Congratulations.Write(her?.NewsOfLevel ?? "", Translations.Format("everything_else_11_0", "You reached the next stage with {0}", Translations.TranslateGirlName(girl)), prize, Assets.Find<Sprite>("diamond")) is { } popup)
        {
            // It has its own place.
            popup.Show("Icons", false);
            popup.Show("+1 Diamond", true);
            popup.GetBelow<MilestonePhoto>()?.Whom = her;
            popup.Active = true;
        }
        Utilities.AwardDiamondsPlayerInitiated(diamonds, "achievement", $"ach_{achievement.Data.Id}");
    }
}
