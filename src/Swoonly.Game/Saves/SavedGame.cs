namespace Swoonly.Game;

/// <summary>What can be told about a game from its save alone.</summary>
static class SavedGame
{
    /// <summary>Every game that was ever saved has a date; a text without one is none.</summary>
    public static bool IsWhole(Dictionary<string, object> save) => save.ContainsKey("GameStateDate");

    /// <summary>Null for a save whose date is missing or damaged.</summary>
    public static DateTime? Date(Dictionary<string, object> save) => Date(save, "GameStateDateUTC") ?? Date(save, "GameStateDate");

    public static int Diamonds(Dictionary<string, object> save) =>
        int.TryParse(Text(save, "GameStateDiamonds"), CultureInfo.InvariantCulture, out var diamonds) ? diamonds : 0;

    public static string DiamondText(Dictionary<string, object> save) => Translations.Diamonds(Diamonds(save));

    /// <summary>The day and the time below it.</summary>
    public static string DateText(Dictionary<string, object> save) =>
        Date(save) is { } at ? $"{Translations.DateOf(at)}\n{Translations.ClockOf(at)}" : Translations.GetTranslation("save_time_unknown", "Unknown Save Time");

    /// <summary>In two lines, for a question about it.</summary>
    public static string Summary(Dictionary<string, object> save) => IsWhole(save)
        ? $"{DateText(save).Replace("\n", ", ", StringComparison.Ordinal)}\n{DiamondText(save)} · {Translations.Labelled("everything_else_100_2", "Girls Unlocked", Girls(save))}"
        : Translations.GetTranslation("save_cloud_damaged", "The save in the cloud is damaged and can't be read.");

    public static double Money(Dictionary<string, object> save) => double.TryParse(Text(save, "GameStateMoney"), CultureInfo.InvariantCulture, out var money) ? money : 0;
    public static int Achievements(Dictionary<string, object> save) => Number(save, "AchievementCount");
    public static int TimeBlocks(Dictionary<string, object> save) => Number(save, FreeTime.PURCHASED_TIME_SAVE_KEY) + FreeTime.SlotsWith(Achievements(save));
    public static int Jobs(Dictionary<string, object> save) => Utilities.CountFromFlag(Number(save, "AvailableJobs"));
    public static string CompletedEvents(Dictionary<string, object> save) => Text(save, "CompletedEvents");

    /// <summary>Older saves hold a number, newer ones a bit for each girl.</summary>
    public static int Girls(Dictionary<string, object> save) => save.GetValueOrDefault("GirlsUnlocked") switch
    {
        int count => count,
        string flags when AutoResizeBitArray.FromBase64(flags) is { } girls => girls.Inner.Sum(static b => BitOperations.PopCount(b)),
        _ => 0,
    };

    /// <summary>-1 stands for as many as there are skills above zero.</summary>
    public static int Hobbies(Dictionary<string, object> save) =>
        Number(save, "GameStateHobbies") is var count and not -1 ? count : Enumerable.Range(0, 12).Count(i => Number(save, $"Skill{i}") > 0);

    static DateTime? Date(Dictionary<string, object> save, string key) =>
        long.TryParse(Text(save, key), CultureInfo.InvariantCulture, out var date) && date != 0 ? SavedDate.FromBinary(date).ToLocalTime() : null;

    static int Number(Dictionary<string, object> save, string key) => save.GetValueOrDefault(key) is int number ? number : 0;
    static string Text(Dictionary<string, object> save, string key) => Convert.ToString(save.GetValueOrDefault(key), CultureInfo.InvariantCulture) ?? "";
}
