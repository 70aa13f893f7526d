namespace Swoonly.Game;

/// <summary>
/// Achievements are ladders: each category is tested from its first open entry on. A category's earned entries are one mask in the
/// save, a bit for each row of the sheet, whether the row is shown or not.
/// </summary>
public sealed partial class Achievements : Component
{
    public enum AchievementType { Money, Time, Girl, Hobby, Job, Event, Reset }

    public delegate bool CheckAchievement();

    /// <summary>A category and its place, which is also the place of its mask in the save.</summary>
    public sealed record CategorySort(string Name, int CategoryId) : IComparable<CategorySort>
    {
        public int CompareTo(CategorySort? other) => CategoryId.CompareTo(other?.CategoryId);
        public override string ToString() => $"{Name} at {CategoryId}";
    }

    // Numbers of the sheet: these are earned by what happens elsewhere.
    internal const short ResetForNothing = 471;
    internal const short SacrificedYourself = 472;
    internal const short SacrificedVEzara = 473;
    internal const short CreditsSeen = 474;

    public static ListWithKey<string, CategorySort> Categories { get; set; } = new();

    readonly HashSet<Achievement> ActiveAchievementsHash = [];
    readonly Dictionary<string, List<Achievement>> AchievementCategories = [];
    bool initialized;

    public List<Achievement> ActiveAchievements { get; } = [];
    public List<Achievement> AllAchievements { get; } = [];
    public string[] CategoryNames { get; private set; } = [];

    /// <summary>How many are earned.</summary>
    public static int AchievementCount =>
        GameState.GetAchievements() is { initialized: true } a ? a.AllAchievements.Count - a.ActiveAchievements.Count : PlayerPrefs.GetInt("AchievementCount");

    public void Init(bool buildAchievements)
    {
        if (Universe.PES) return;
        InitInternal();
        LoadPictures(buildAchievements);
    }

    public void Rebuild()
    {
        if (Universe.PES) return;
        Init(false);
        RebuildPage();
    }

    protected override void OnDestroyed() => initialized = false;

    /// <summary>A hard reset begins with nothing earned.</summary>
    public void Clear()
    {
        AllAchievements.Clear();
        ActiveAchievements.Clear();
        ActiveAchievementsHash.Clear();
    }

    public Achievement? GetAchievementFromIndex(int id) => ActiveAchievements.Find(a => a.Data.Id == id);

    /// <summary>The girl whose ladder it belongs to; the first one for all others.</summary>
    public Balance.GirlName GetGirlFromAchievement(Achievement achievement)
    {
        for (var girl = Balance.GirlName.Dadive; (int)girl < Universe.Girls.Count; girl++)
            if (AchievementCategories.TryGetValue(girl.ToFriendlyString(), out var ladder) && ladder.Contains(achievement)) return girl;
        return Balance.GirlName.Dadive;
    }

    public static int GetCategoryId(string category, StringComparison comparisonType) =>
        Universe.Achievements.Values.FirstOrDefault(a => a.Category.Equals(category, comparisonType))?.CategoryId ?? -1;

    /// <summary>What the achievements of the old days paid in all.</summary>
    public int CalculateDiamonds() => AllAchievements.Take(54).Where(static a => a.Complete()).Sum(static a => a.Diamonds);

    public static void HandleTotalIncome() => Test("Lifetime Earnings");
    public static void HandleIncome(double income) => Test("Earnings");
    public static void HandleDates(int totalDates) => Test("Dates");
    public static void HandleGifts(int totalGifts) => Test("Gifts");
    public static void HandleHearts() => Test("Hearts");
    public static void HandleJob(Requirement.JobType job) => Test(job.ToFriendlyString());
    public static void HandleGameTime() => Test("Game Time");
    public static void HandleReset() => Test("Reset");
    public static void HandleUnlockedHobbies() => Test("Hobbies");
    public static void HandleHobbiesMinLevel() => Test("Skills");
    public static void TriggerLoveAchievement(Balance.GirlName girlName) => Test(girlName.ToFriendlyString());

    public static void HandleMisc()
    {
        if (GameState.currentState == null) return;
        Test("Misc");
        Test("Spooky");
    }

    public static void ForceAchievement(short id)
    {
        if (GameState.GetAchievements() is { } live && live.GetAchievementFromIndex(id) is { } open) live.ForceAchievement(open);
    }

    static void Test(string category) => GameState.GetAchievements()?.HandleAchievement(category);
}
