namespace Swoonly.Game;

/// <summary>"All", "Completed" and "Incomplete" above the blocks.</summary>
public sealed partial class Achievements
{
    public void UncheckShowButtons()
    {
        foreach (var button in Object.Find("Achievement Sorting")?.Children ?? [])
            button.Show("Checkmark", false);
    }

    void ListenToFilters()
    {
        foreach (var choice in Enum.GetValues<Filter>())
            Object.Find<Button>($"Achievement Sorting/{choice} Button")?.Clicked.Add(() => Choose(choice));
    }

    void Choose(Filter choice)
    {
        filter = choice;
        UncheckShowButtons();
        Object.Show($"Achievement Sorting/{choice} Button/Checkmark", true);
        ApplyFilter();
        Object.Find<ScrollView>("Scroll View")?.Scrolled = new(0, 1);
    }

    /// <summary>"Completed" turns every ladder to what was earned last, the others to what comes next.</summary>
    void ApplyFilter()
    {
        if (!builtAchievements) return;
        foreach (var block in AchievementMapping)
        {
            var ladder = AchievementCategories[block.CategoryName];
            var lastEarned = ladder.FindLastIndex(a => !ActiveAchievementsHash.Contains(a));
            var nextOpen = NextOpen(block);
            block.Block.Active = IsListed(block) && ladder.Count > 0
                && filter switch { Filter.Completed => lastEarned >= 0, Filter.Incomplete => nextOpen < ladder.Count, _ => true };
            Draw(block.Block, block.CategoryId, filter == Filter.Completed ? Math.Max(0, lastEarned) : nextOpen);
        }
    }
}
