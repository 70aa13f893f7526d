namespace Swoonly.Game;

public sealed partial class Achievements : Component
{
    /// <summary>A category and its place, which is also the place of its mask in the save.</summary>
    public sealed record CategorySort(string Name, int CategoryId) : IComparable<CategorySort>
    {
        public int CompareTo(CategorySort? other) => CategoryId.CompareTo(other?.CategoryId);
    }

    public static ListWithKey<string, CategorySort> Categories { get; set; } = new();
    public static int AchievementCount { get; private set; }

    public static void HandleDates(int count) { }
    public static void HandleGifts(int count) { }
    public static void HandleTotalIncome() { }
    public static void HandleHearts() { }
    public static void HandleMisc() { }
}
