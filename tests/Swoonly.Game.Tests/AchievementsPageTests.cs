namespace Swoonly.Game.Tests;

/// <summary>The ladders as the player sees them.</summary>
public sealed class AchievementsPageTests : IDisposable
{
    const string Page = "Canvas/Stats/Achievements";

    readonly TestHost host = MainScene.Open();

    public void Dispose() => host.Dispose();

    string Shown(string path) => host.Get<Text>($"{Page}/{path}").Value;

    [Fact]
    public void Ladders_show_what_comes_next_and_can_be_looked_through()
    {
        PlayerResources.DateCount = 41;
        PlayerResources.TotalIncome = 912_400_000;
        host.Get("Canvas").Get<PanelScript>()!.ClickSkill();
        host.Frame(10);
        host.Tap("Canvas/Stats/Tabs/Achievements Tab");
        host.Frame(40);
        host.Screenshot("achievements-ladders");

        var dates = Universe.Achievements.Values.Where(static a => a.Category == "Dates").OrderBy(static a => a.Id).ToArray();
        var next = dates.First(static a => a.Value > 41);
        Assert.Equal(next.Description, Shown("Scroll View/Content Panel/Dates/Text"));
        Assert.Equal($"{Array.IndexOf(dates, next) + 1}/{dates.Length}", Shown("Scroll View/Content Panel/Dates/Index Text"));
        Assert.Equal($"{Math.Floor(41 / next.Value * 100).ToString("0", CultureInfo.InvariantCulture)}%", Shown("Scroll View/Content Panel/Dates/Progress Background/Progress Text"));

        host.Tap($"{Page}/Achievement Sorting/Completed Button");
        host.Frame(40);
        host.Screenshot("achievements-completed");
        Assert.False(host.Get($"{Page}/Scroll View/Content Panel/Dadive").Active);
        Assert.Equal(dates[Array.IndexOf(dates, next) - 1].Description, Shown("Scroll View/Content Panel/Dates/Text"));
        host.Tap($"{Page}/Scroll View/Content Panel/Dates/Right Arrow");
        Assert.Equal(next.Description, Shown("Scroll View/Content Panel/Dates/Text"));
    }

    [Fact]
    public void An_open_page_follows_what_is_earned()
    {
        host.Get("Canvas").Get<PanelScript>()!.ClickAchievement();
        host.Frame(10);
        var before = Achievements.AchievementCount;
        PlayerResources.GiftCount = int.MaxValue;
        host.Frame(2);
        Assert.True(Achievements.AchievementCount > before);
        Assert.StartsWith($"{Achievements.AchievementCount} of ", Shown("Time Block/Unlocked"));
        Assert.False(host.Get($"{Page}/Scroll View/Content Panel/Gifts/Progress Background").Active);
        Translations.CurrentLanguage.Force(Translations.CurrentLanguage.Value);
        host.Frame(2);
        Assert.NotEqual("", Shown("Scroll View/Content Panel/Gifts/Title"));
    }

    /// <summary>Evenings, endings and the credits bring achievements, and nothing else is told there.</summary>
    [Fact]
    public void A_time_block_does_not_ring_into_a_story()
    {
        var achievements = GameState.GetAchievements()!;
        achievements.UpdateFreeTime();
        var blocks = FreeTime.TimeSlots;
        for (var i = 0; i < 4; i++) achievements.ForceAchievement(achievements.ActiveAchievements[^1]);
        Assert.Equal(blocks, FreeTime.TimeSlots);
        achievements.UpdateFreeTime();
        Assert.Equal(blocks + 1, FreeTime.TimeSlots);
    }

    [Fact]
    public void A_page_that_is_opened_again_keeps_its_filter_and_knows_who_came()
    {
        var panels = host.Get("Canvas").Get<PanelScript>()!;
        PlayerResources.DateCount = 41;
        panels.ClickAchievement();
        host.Frame(40);
        host.Tap($"{Page}/Achievement Sorting/Completed Button");
        var last = Shown("Scroll View/Content Panel/Dates/Text");
        panels.ClickGirl();
        host.Frame(10);
        PlayerResources.GiftCount = 10;
        KorvaneInventory.AwardItems([KorvaneInventory.KorvaneItem.Yuki]);
        GameState.GetGirlScreen()!.UnlockGirls();
        panels.ClickAchievement();
        host.Frame(10);
        Assert.Equal(last, Shown("Scroll View/Content Panel/Dates/Text"));
        Assert.True(host.Get($"{Page}/Scroll View/Content Panel/Gifts").Active);
        host.Tap($"{Page}/Achievement Sorting/All Button");
        Assert.True(host.Get($"{Page}/Scroll View/Content Panel/Yuki").IsShown);
        Assert.True(host.Get($"{Page}/Scroll View/Content Panel/Zamphoney Driver").IsShown);
    }
}
