namespace Swoonly.Game;

/// <summary>What the game reports to the achievements of the platform it runs on, beside its own ones.</summary>
public abstract class PlatformAchievements : Component
{
    /// <summary>The numbers are part of the platform's ids.</summary>
    public enum PlatformAchievement
    {
        ACH_LOVER_DADIVE, ACH_LOVER_DOZ, ACH_LOVER_QUILL, ACH_LOVER_ELLE, ACH_LOVER_IRO, ACH_LOVER_BONNIBEL, ACH_LOVER_FUMI, ACH_LOVER_BEARVERLY, ACH_LOVER_RUDI, ACH_LOVER_ALPHA, ACH_LOVER_PAMU,
        ACH_BANK, ACH_DATES, ACH_MODEST, ACH_HEART, ACH_JOBS,
        ACH_LOVER_LUNA, ACH_LOVER_EVA, ACH_LOVER_ZERAD, ACH_LOVER_KARMA, ACH_LOVER_SUTRA, ACH_LOVER_DARKONE, ACH_LOVER_RURAVIZURU, ACH_LOVER_VELVORA, ACH_LOVER_VEDOVA,
    }

    public sealed class PlatformAchievementData(string id, Func<string> name, Achievements.CheckAchievement check)
    {
        public string ID { get; } = id;
        public string Name => name();
        public string Description { get; } = "";
        public Achievements.CheckAchievement Check { get; } = check;

        /// <summary>The platform has it, or was told in this run.</summary>
        public bool Achieved { get; set; }
    }

    /// <summary>The special jobs begin there; nobody has to master them.</summary>
    const int FirstSpecialJob = 0x10000;
    const int OrdinaryJobs = 16;

    static readonly (PlatformAchievement Entry, Balance.GirlName Girl)[] FirstLovers =
    [
        (PlatformAchievement.ACH_LOVER_DADIVE, Balance.GirlName.Dadive), (PlatformAchievement.ACH_LOVER_DOZ, Balance.GirlName.Doz), (PlatformAchievement.ACH_LOVER_QUILL, Balance.GirlName.Quill),
        (PlatformAchievement.ACH_LOVER_ELLE, Balance.GirlName.Elle), (PlatformAchievement.ACH_LOVER_IRO, Balance.GirlName.Iro), (PlatformAchievement.ACH_LOVER_BONNIBEL, Balance.GirlName.Bonnibel),
        (PlatformAchievement.ACH_LOVER_FUMI, Balance.GirlName.Fumi), (PlatformAchievement.ACH_LOVER_BEARVERLY, Balance.GirlName.Bearverly), (PlatformAchievement.ACH_LOVER_RUDI, Balance.GirlName.Rudi),
        (PlatformAchievement.ACH_LOVER_ALPHA, Balance.GirlName.Alpha), (PlatformAchievement.ACH_LOVER_PAMU, Balance.GirlName.Pamu),
    ];

    static readonly (PlatformAchievement Entry, string Key, string English, Achievements.CheckAchievement Check)[] Totals =
    [
        (PlatformAchievement.ACH_BANK, "platform_bank", "In The Bank!", static () => PlayerResources.Cash > 1e6), (PlatformAchievement.ACH_DATES, "platform_dates", "Date-able", static () => PlayerResources.DateCount > 100),
        (PlatformAchievement.ACH_MODEST, "platform_gifts", "Modest", static () => PlayerResources.GiftCount > 10_000), (PlatformAchievement.ACH_HEART, "platform_hearts", "<3<3<3", static () => PlayerResources.HeartCount > 1_000_000),
        (PlatformAchievement.ACH_JOBS, "platform_jobs", "Job-a-holic!", HasMasteredAllJobs),
    ];

    static readonly (PlatformAchievement Entry, Balance.GirlName Girl)[] LaterLovers =
    [
        (PlatformAchievement.ACH_LOVER_LUNA, Balance.GirlName.Luna), (PlatformAchievement.ACH_LOVER_EVA, Balance.GirlName.Eva), (PlatformAchievement.ACH_LOVER_ZERAD, Balance.GirlName.Zerad),
        (PlatformAchievement.ACH_LOVER_KARMA, Balance.GirlName.Karma), (PlatformAchievement.ACH_LOVER_SUTRA, Balance.GirlName.Sutra), (PlatformAchievement.ACH_LOVER_DARKONE, Balance.GirlName.DarkOne),
        (PlatformAchievement.ACH_LOVER_RURAVIZURU, Balance.GirlName.VEzara), (PlatformAchievement.ACH_LOVER_VEDOVA, Balance.GirlName.Vedova),
    ];

    protected PlatformAchievementData[] achievements { get; private set; } = [];

    public virtual void Init() => achievements =
        [.. FirstLovers.Select(Lover), .. Totals.Select(t => new PlatformAchievementData(GetID(t.Entry), () => Translations.GetTranslation(t.Key, t.English), t.Check)), .. LaterLovers.Select(Lover)];

    public abstract void OnAchievementsLoaded(string achievementsJson);
    public abstract bool Initialized();
    public virtual void ShowAchievements() { }

    /// <summary>Reports one to the platform.</summary>
    public abstract void SetAchievement(string id);

    /// <summary>What the platform calls it; empty for what it doesn't know.</summary>
    public abstract string GetID(PlatformAchievement achievement);

    public void CheckAchievements()
    {
        if (!Initialized() || Universe.PES) return;
        foreach (var entry in achievements)
            if (!entry.Achieved && entry.Check()) UnlockAchievement(entry);
    }

    public void UnlockAchievement(PlatformAchievementData achievement)
    {
        if (achievement.Achieved) return;
        achievement.Achieved = true;
        SetAchievement(achievement.ID);
    }

    public PlatformAchievementData? GetAchievementByID(string? id) => string.IsNullOrEmpty(id) ? null : Array.Find(achievements, a => a.ID == id);

    PlatformAchievementData Lover((PlatformAchievement Entry, Balance.GirlName Girl) row) =>
        new(GetID(row.Entry), () => Translations.Format("platform_lover", "Reach Lover level with {0}.", Translations.TranslateGirlName(row.Girl)), () => Girl.GetLove(row.Girl) == (int)Girl.LoveLevel.Lover);

    static bool HasMasteredAllJobs() =>
        Job2.ActiveJobs.Count >= OrdinaryJobs && Job2.ActiveJobs.TrueForAll(static j => (int)j.JobType >= FirstSpecialJob || j.ExperiencePayout == -1);
}
