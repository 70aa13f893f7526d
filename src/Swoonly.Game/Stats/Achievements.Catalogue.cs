namespace Swoonly.Game;

/// <summary>From the sheet's rows to the ladders.</summary>
public sealed partial class Achievements
{
    const int LongestLadder = 32;
    const short Unused = 475;

    static readonly Dictionary<string, (AchievementType Type, Func<double> Current)> Counters = new()
    {
        ["totaltime"] = (AchievementType.Time, static () => PlayerResources.TotalTime),
        ["money"] = (AchievementType.Money, static () => PlayerResources.Cash),
        ["totalmoney"] = (AchievementType.Money, static () => PlayerResources.TotalIncome),
        ["totaldates"] = (AchievementType.Girl, static () => PlayerResources.DateCount),
        ["totalgifts"] = (AchievementType.Girl, static () => PlayerResources.GiftCount),
        ["totalhearts"] = (AchievementType.Girl, static () => PlayerResources.HeartCount),
        ["multiplierreset"] = (AchievementType.Reset, static () => GameState.TimeMultiplier.Value),
    };

    public void InitInternal()
    {
        initialized = true;
        Clear();
        AchievementCategories.Clear();
        Categories.Sort();
        CategoryNames = [.. Categories.Select(static c => c.Name)];
        foreach (var name in CategoryNames) AchievementCategories[name] = [];
        // No block has drawn its progress yet.
        lastPercentComplete = [.. CategoryNames.Select(static _ => -1f)];

        foreach (var rows in Universe.Achievements.Values.GroupBy(static r => r.Category))
        {
            // The bit is the row's place in its category whether the entry is built or not: what a player earned stays his.
            var bit = 0;
            foreach (var row in rows.OrderBy(static r => r.Id == ResetForNothing ? 0 : r.Id))
            {
                if (bit == LongestLadder) Log.Error($"[Achievements] \"{rows.Key}\" has more than {LongestLadder} entries");
                if (bit < LongestLadder && Build(row, bit) is { } entry) Place(rows.Key, entry);
                bit++;
            }
        }
        for (var i = 0; i < CategoryNames.Length; i++)
            foreach (var entry in AchievementCategories[CategoryNames[i]]) AddAchievement(entry, i);
        if (PageIsReady) UpdateColor();
    }

    void Place(string category, Achievement entry)
    {
        if (AchievementCategories.TryGetValue(category, out var ladder)) ladder.Add(entry);
        else Log.Info($"Could not create an achievement for {category}");
    }

    public void AddAchievement(Achievement achievement, int category)
    {
        achievement.CategoryIndex = category;
        AllAchievements.Add(achievement);
        if (achievement.Complete()) return;
        ActiveAchievements.Add(achievement);
        ActiveAchievementsHash.Add(achievement);
    }

    static Achievement? Build(AchievementModel row, int bit) => row.Requirement switch
    {
        AchievementModel.AchievementType.SoftCurrency => CounterOf(row) is { } counter ? new(row, counter.Type, bit, () => counter.Current() >= row.Value) : null,
        AchievementModel.AchievementType.JobLevel => ForJob(row, bit),
        AchievementModel.AchievementType.GirlLevel => row.Girl == Balance.GirlName.Velvora ? null
            : new(row, AchievementType.Girl, bit, () => Girl.GetLove(row.Girl) >= (int)row.Value),
        AchievementModel.AchievementType.Hobby => new(row, AchievementType.Hobby, bit, () => Hobby2.AvailableHobbies.Contains((short)row.Value)),
        AchievementModel.AchievementType.Hobby2 => new(row, AchievementType.Hobby, bit, () => Hobby2.MinimumLevel >= (int)row.Value),
        AchievementModel.AchievementType.Special => ForEvent(row, bit),
        _ => null,
    };

    static (AchievementType Type, Func<double> Current)? CounterOf(AchievementModel row) =>
        Universe.Resources.GetValueOrDefault(row.Target) is { } resource && Counters.TryGetValue(resource.NameToLower, out var counter) ? counter : null;

    static Achievement ForJob(AchievementModel row, int bit)
    {
        var job = (Requirement.JobType)(1 << row.Target - 1);
        return new(row, AchievementType.Girl, bit, () => Job2.AvailableJobs.HasFlag(job) && Job2.ActiveJobs.Find(j => j.JobType == job) is { } found && found.Level >= (int)row.Value);
    }

    /// <summary>Most of these are earned by what happens elsewhere.</summary>
    static Achievement? ForEvent(AchievementModel row, int bit)
    {
        CheckAchievement never = static () => false;
        if (row.Id == Unused) return null;
        if (row.ValueString == "Participation")
        {
            bool TookPart() => KorvaneInventory.ParticipatedIn((KorvaneInventory.EventParticipation)row.Target);
            return TookPart() ? new(row, AchievementType.Event, bit, TookPart) : null;
        }
        if (row.ValueString.StartsWith("VedovaDate", StringComparison.Ordinal))
            return row.ValueString == "VedovaDate" && KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.VedovaDate)
                ? new(row, AchievementType.Event, bit, never)
                : null;
        return new(row, AchievementType.Event, bit, never);
    }
}
