namespace Swoonly.Game.Tests;

/// <summary>The whole game in its main scene, with pictures of the screens in "artifacts/screens".</summary>
public sealed class MainSceneTests : IDisposable
{
    TestHost host = null!;
    string ending = "";

    /// <summary>The shapes of a window and the languages that take the most and the least room.</summary>
    public static TheoryData<string, int, int, Translations.Language> Windows => new()
    {
        { "", 540, 960, Translations.Language.English },
        { "-wide", 720, 960, Translations.Language.English },
        { "-tall", 480, 1066, Translations.Language.English },
        { "-large", 720, 1200, Translations.Language.English },
        { "-german", 540, 960, Translations.Language.German },
        { "-japanese", 540, 960, Translations.Language.Japanese },
        { "-french", 480, 1066, Translations.Language.French },
    };

    void Open(string suffix, int width, int height, Translations.Language language)
    {
        ending = suffix;
        host = MainScene.Open(width, height, language);
    }

    public void Dispose() => host.Dispose();

    PanelScript Panels => host.Get("Canvas").Get<PanelScript>()!;
    Girls Screen => host.Get<Girls>("Canvas/Girls");

    /// <summary>A new game.</summary>
    [Theory]
    [MemberData(nameof(Windows))]
    public void Every_screen_opens(string suffix, int width, int height, Translations.Language language)
    {
        Open(suffix, width, height, language);
        PlayerResources.Cash = 48_200_000;
        PlayerResources.Diamonds = 126;
        foreach (var girl in Universe.GirlList.Values.Take(7)) girl.Hearts = 20;
        Panels.ClickGirl();
        Shoot("girls");
        Screen.ClickGift();
        Shoot("gifts");
        host.Tap("Canvas/Girls/Popups/Gifting/Dialog/Gifts/gift-slot");
        Shoot("gift-buy");
        var purchase = host.Get("Canvas/Girls/Popups/Gift Buy Popup");
        Assert.NotNull(purchase.Get<GiftPurchase>()!.Her?.Sprite);
        purchase.Active = false;
        Screen.HideInteractions();
        Screen.ClickDate();
        Shoot("dates");
        Screen.HideInteractions();
        Screen.ClickStats();
        Shoot("profile");
        Screen.HideInteractions();
        Panels.ClickJob();
        Shoot("jobs");
        Panels.ClickHobby();
        Shoot("hobbies");
        Panels.ClickSkill();
        Shoot("stats");
        host.Tap("Canvas/Stats/Tabs/Achievements Tab");
        Shoot("achievements");
        Panels.ClickReset();
        Shoot("reset");
        Panels.ClickMore();
        Shoot("more");
        Panels.ClickMore();
        host.Get<OfflineProgress>("Canvas/Popups/Offline Progress/VerticalLayoutContainer").Init(30000, 30000, 1.2e9, 14, 2345, OfflineProgress.ProgressReason.Offline);
        Shoot("offline");
    }

    [Fact]
    public void The_back_key_leads_from_every_screen_to_the_girls()
    {
        Open("", 540, 960, Translations.Language.English);
        foreach (var open in new[] { Panels.ClickJob, Panels.ClickHobby, Panels.ClickSkill, Panels.ClickReset, Panels.ClickStore })
        {
            open();
            host.Frame();
            Assert.False(host.Get("Canvas/Girls").IsShown);
            host.Press(Key.Escape);
            Assert.True(host.Get("Canvas/Girls").IsShown);
        }
    }

    /// <summary>Rows in every state, a dressed player and what asks for diamonds.</summary>
    [Theory]
    [MemberData(nameof(Windows))]
    public void A_game_that_is_well_under_way(string suffix, int width, int height, Translations.Language language)
    {
        Open(suffix, width, height, language);
        PlayerResources.Cash = 48_200_000_000_000;
        PlayerResources.TotalIncome = 912_400_000_000;
        PlayerResources.Diamonds = 1126;
        FreeTime.SetPurchasedTime(60);
        // Until the congratulations are over.
        host.Advance(TimeSpan.FromSeconds(40));

        Panels.ClickJob();
        host.Frame();
        var jobs = Rows<Job2>("Jobs");
        Array.Fill(Skills.SkillLevel, 6);
        foreach (var job in jobs) job.CheckLock();
        for (var cycles = 0; cycles < 3000; cycles++) Work(jobs[1], 30);
        jobs[1].OnJobClicked();
        foreach (var job in jobs[..3]) job.OnJobClicked();
        jobs[0].AddMultiplier();
        Shoot("jobs-working");
        host.Tap("Canvas/Jobs/Job Viewer/Gilding FYI");
        Assert.True(host.Get("Canvas/Popups/Gild Popup").Active);
        host.Press(Key.Escape);

        Panels.ClickHobby();
        host.Frame();
        var hobbies = Rows<Hobby2>("Hobbies");
        foreach (var hobby in hobbies.Take(6)) hobby.Unlock(spawnParticles: false);
        hobbies[2].AddMultiplier();
        hobbies[3].EnableHobby();
        hobbies[3].PerformUpdate(float.MaxValue);
        foreach (var hobby in hobbies[..3]) hobby.ToggleHobby();
        foreach (var hobby in hobbies[..3]) hobby.PerformUpdate(100);
        Shoot("hobbies-working");

        Panels.ClickSkill();
        host.Frame();
        var wardrobe = host.Get("Canvas/Stats/Stats/Customization/Scroll Box/Content Panel").Children;
        wardrobe[3].Get<Button>()!.Press();
        wardrobe[9].Get<Button>()!.Press();
        Shoot("stats-dressed");

        GameState.FindChild<HobbyGild>("Popups/Gild Popup")!.Init(jobs[3]);
        Shoot("gild");
        host.Tap("Canvas/Popups/Gild Popup/Dialog/Pay Button");
        Assert.True(jobs[3].Gilded);
        Utilities.PurchaseCurrency(2000, Utilities.CurrencyType.Diamonds);
        Shoot("no-diamonds");
        host.Tap("Canvas/Popups/Diamonds Popup/Close Button");
        Utilities.PurchaseTimeBlocks(2);
        Shoot("no-time");
        host.Tap("Canvas/Popups/No Time Popup/Close Button");

        GameState.TimeMultiplier.Value = 2047;
        Panels.ClickJob();
        Shoot("jobs-quick");
        Panels.ClickHobby();
        Shoot("hobbies-quick");
        Panels.ClickReset();
        Shoot("reset-late");
    }

    T[] Rows<T>(string panel) where T : Component => [.. host.Get($"Canvas/{panel}/Scroll View/Content Panel").Children.Select(static row => row.Get<T>()).OfType<T>()];

    static void Work(Job2 job, float seconds)
    {
        if (!job.IsActive) job.OnJobClicked();
        job.PerformUpdate(seconds);
    }

    void Shoot(string name)
    {
        host.Frame(40);
        host.Screenshot(name + ending);
    }
}
