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

    public sealed class PlatformAchievementData(string id, string name, Achievements.CheckAchievement check)
    {
        public string ID { get; } = id;
        public string Name { get; } = name;
        public string Description { get; } = "";
        public Achievements.CheckAchievement Check { get; } = check;

        /// <summary>The platform has it, or was told in this run.</summary>
        public bool Achieved { get; set; }
    }

    /// <summary>The special jobs begin there; nobody has to master them.</summary>
    const int FirstSpecialJob = 0x10000;
    const int OrdinaryJobs = 16;

    static readonly (PlatformAchievement Entry, Balance.GirlName Girl, string Name)[] FirstLovers =
    [
        (PlatformAchievement.ACH_LOVER_DADIVE, Balance.GirlName.Dadive, "Dadive"), (PlatformAchievement.ACH_LOVER_DOZ, Balance.GirlName.Doz, "Doz"), (PlatformAchievement.ACH_LOVER_QUILL, Balance.GirlName.Quill, "Quill"),
        (PlatformAchievement.ACH_LOVER_ELLE, Balance.GirlName.Elle, "Elle"), (PlatformAchievement.ACH_LOVER_IRO, Balance.GirlName.Iro, "Iro"), (PlatformAchievement.ACH_LOVER_BONNIBEL, Balance.GirlName.Bonnibel, "Bonnibel"),
        (PlatformAchievement.ACH_LOVER_FUMI, Balance.GirlName.Fumi, "Fumi"), (PlatformAchievement.ACH_LOVER_BEARVERLY, Balance.GirlName.Bearverly, "Bearverly"), (PlatformAchievement.ACH_LOVER_RUDI, Balance.GirlName.Rudi, "Rudi"),
        (PlatformAchievement.ACH_LOVER_ALPHA, Balance.GirlName.Alpha, "Alpha"), (PlatformAchievement.ACH_LOVER_PAMU, Balance.GirlName.Pamu, "Pamu"),
    ];

    static readonly (PlatformAchievement Entry, string Name, Achievements.CheckAchievement Check)[] Totals =
    [
        (PlatformAchievement.ACH_BANK, "In The Bank!", static () => PlayerResources.Cash > 1e6), (PlatformAchievement.ACH_DATES, "Date-able", static () => PlayerResources.DateCount > 100),
        (PlatformAchievement.ACH_MODEST, "Modest", static () => PlayerResources.GiftCount > 10_000), (PlatformAchievement.ACH_HEART, "<3<3<3", static () => PlayerResources.HeartCount > 1_000_000),
        (PlatformAchievement.ACH_JOBS, "Job-a-holic!", HasMasteredAllJobs),
    ];

    static readonly (PlatformAchievement Entry, Balance.GirlName Girl, string Name)[] LaterLovers =
    [
        (PlatformAchievement.ACH_LOVER_LUNA, Balance.GirlName.Luna, "Luna"), (PlatformAchievement.ACH_LOVER_EVA, Balance.GirlName.Eva, "Eva"), (PlatformAchievement.ACH_LOVER_ZERAD, Balance.GirlName.Zerad, "Zerad"),
        (PlatformAchievement.ACH_LOVER_KARMA, Balance.GirlName.Karma, "Karma"), (PlatformAchievement.ACH_LOVER_SUTRA, Balance.GirlName.Sutra, "Sutra"), (PlatformAchievement.ACH_LOVER_DARKONE, Balance.GirlName.DarkOne, "Dark One"),
        (PlatformAchievement.ACH_LOVER_RURAVIZURU, Balance.GirlName.VEzara, "RUravizuru"), (PlatformAchievement.ACH_LOVER_VEDOVA, Balance.GirlName.Vedova, "Vedova"),
    ];

    protected PlatformAchievementData[] achievements { get; private set; } = [];

    public virtual void Init() => achievements =
        [.. FirstLovers.Select(Lover), .. Totals.Select(t => new PlatformAchievementData(GetID(t.Entry), t.Name, t.Check)), .. LaterLovers.Select(Lover)];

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

    PlatformAchievementData Lover((PlatformAchievement Entry, Balance.GirlName Girl, string Name) row) =>
        new(GetID(row.Entry), $"Reach Lover level with {row.Name}.", () => Girl.GetLove(row.Girl) == (int)Girl.LoveLevel.Lover);

    static bool HasMasteredAllJobs() =>
        Job2.ActiveJobs.Count >= OrdinaryJobs && Job2.ActiveJobs.TrueForAll(static j => (int)j.JobType >= FirstSpecialJob || j.ExperiencePayout == -1);
}
