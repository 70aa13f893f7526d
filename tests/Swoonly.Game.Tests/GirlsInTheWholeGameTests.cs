namespace Swoonly.Game.Tests;

/// <summary>What of the girls depends on saves and on the server.</summary>
public sealed class GirlsInTheWholeGameTests : IDisposable
{
    readonly string saves = Directory.CreateTempSubdirectory("swoonly").FullName;
    GameHost game;

    public GirlsInTheWholeGameTests() => game = GameHost.Start(saves);

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(saves, recursive: true);
    }

    /// <summary>Somebody who is sold, somebody who waits for the end of her chat, and somebody who was met.</summary>
    [Fact]
    public void The_list_says_where_to_find_her()
    {
        game.Until(static () => KorvaneClient.LoggedIn && KorvaneIntegration.PromotionReady.Value);
        IntroScreen.TutorialState = IntroScreen.State.AllActive;
        KorvaneInventory.Promotion = ".cassia..kaiju..caitlin.";
        KorvaneInventory.AwardItems([KorvaneInventory.KorvaneItem.Ruri, KorvaneInventory.KorvaneItem.Caitlin]);
        Translations.UpdateGirlNames();
        game.Until(static () => Row(Balance.GirlName.Cassia).Find("Store Button")!.Active);
        Assert.True(Row(Balance.GirlName.Sephia).Find("Store Button")!.Active);
        Assert.Equal((false, true), (Row(Balance.GirlName.Cassia).Find("Requirement")!.Active, Row(Balance.GirlName.Cassia).Find("Store Requirement")!.Active));
        foreach (var bought in new[] { Balance.GirlName.Ruri, Balance.GirlName.Caitlin })
        {
            Assert.DoesNotContain("+", Row(bought).Find<Text>("Requirement")!.Value, StringComparison.Ordinal);
            Assert.False(Row(bought).Find("Store Button")!.Active);
        }
        Assert.False(Row(Balance.GirlName.Dadive).Find("Requirement")!.Active);

        static SceneObject Row(Balance.GirlName name) => Girl.FindGirl(name)!.Object;
    }

    [Fact]
    public void Who_came_yesterday_is_still_new_today()
    {
        const string alert = "Girls/Girl List/GirlTabsButton/Alert", groups = "Popups/Girl Tabs Popup/Dialog/";
        Skills.SkillLevel[(int)Requirement.Skill.Mysterious] = 60;
        GameState.GetGirlScreen()!.UnlockGirls();
        // Somebody else was won in a season, and is there when the game opens.
        KorvaneInventory.AwardItems([KorvaneInventory.KorvaneItem.Nixie]);
        game.Close();
        game.Dispose();
        game = GameHost.Start(saves);
        Assert.True(game.Get(alert).Active);
        Assert.Equal((true, true), (game.Get(groups + "CoreGirls/Alert").Active, game.Get(groups + "EventGirls/Alert").Active));
        foreach (var girl in Girl.ActiveGirls.OfType<Girl>().Where(static g => Girls.IsUnlocked(g.Data.Id)).ToArray()) GameState.GetGirlScreen()!.SetGirl(girl);
        game.Close();
        game.Dispose();
        game = GameHost.Start(saves);
        Assert.False(game.Get(alert).Active);
    }

    /// <summary>The groups are many times as wide as the window.</summary>
    [Fact]
    public void The_mark_for_a_new_girl_leads_to_her()
    {
        const string menu = "Popups/Girl Tabs Popup";
        game.Dispose();
        game = GameHost.Start(saves, taught: true);
        KorvaneInventory.AwardItems([KorvaneInventory.KorvaneItem.Dakota]);
        Skills.SkillLevel[(int)Requirement.Skill.Mysterious] = 60;
        GameState.GetGirlScreen()!.UnlockGirls();
        game.Frame(60);
        game.ClosePopups();
        game.Tap("Bottom UI/GirlsBTN");
        game.Frame(5);
        Assert.True(IsInView(Balance.GirlName.Dakota));
        GameState.GetGirlScreen()!.SetGirl(Girl.FindGirl(Balance.GirlName.Dadive));
        GameState.GetGirlScreen()!.SetCoreGirlsVisible();
        game.Frame(5);
        game.Get<ScrollView>("Girls/Girl List/Scroll View").Scrolled = Vector2.Zero;
        game.Frame();
        // The group that is open already.
        Assert.False(IsInView(Balance.GirlName.Karma));
        game.Tap("Girls/Girl List/GirlTabsButton");
        game.Frame(3);
        Assert.True(IsInView(Balance.GirlName.Karma));
        game.Tap(menu + "/Dialog/CoreGirls/Chosen");
        Assert.False(game.Get(menu).Active);

        game.Tap("Girls/Girl List/GirlTabsButton");
        game.Frame(3);
        game.Tap(menu + "/Dialog/EventGirls");
        game.Frame(5);
        Assert.True(IsInView(Balance.GirlName.Dakota));

        // Her card has the mark, too.
        static bool IsInView(Balance.GirlName girl) => Girl.FindGirl(girl)!.Object is { IsInView: true } card && card.Find("Notification")!.Active;
    }

    /// <summary>Each start is a greeting, and whoever looks in five times a day wants to hear another one each time.</summary>
    [Fact]
    public void Her_greetings_take_turns_from_one_start_to_the_next()
    {
        game.Dispose();
        game = GameHost.Start(saves, taught: true);
        Girl.FindGirl(Balance.GirlName.Dadive)!.SetLove((int)Girl.LoveLevel.Lover);
        GameState.GetGirlScreen()!.SetGirl(Girl.FindGirl(Balance.GirlName.Dadive));
        List<string> heard = [Line()];
        while (heard.Count < 6)
        {
            GameState.currentState!.SaveNow();
            game.Dispose();
            game = GameHost.Start(saves);
            heard.Add(Line());
        }
        // She has four for a lover.
        Assert.Equal(4, heard[..4].Distinct().Count());
        Assert.Equal(heard[..2], heard[4..]);

        string Line() => game.Get<Text>("Canvas/Girls/Interaction Box/Content/Generic/Speech").Value;
    }

    /// <summary>The list is longer than the window.</summary>
    [Fact]
    public void Who_was_shown_last_is_in_sight_at_the_next_start()
    {
        var folder = Path.Combine(saves, "next");
        game.Dispose();
        game = GameHost.Start(folder, taught: true);
        Skills.SkillLevel[(int)Requirement.Skill.Mysterious] = 60;
        GameState.GetGirlScreen()!.SetGirl(Girl.FindGirl(Balance.GirlName.Sutra));
        GameState.currentState!.SaveNow();
        game.Dispose();
        game = GameHost.Start(folder);
        game.Frame(5);
        Assert.Equal((Balance.GirlName.Sutra, true), (Girls.CurrentGirl!.GirlName, Girls.CurrentGirl.Object.IsInView));
    }

    /// <summary>The guide comes also to who didn't want to wait for the first scene.</summary>
    [Fact]
    public void The_first_run_goes_on_after_a_scene_that_was_skipped()
    {
        game.Dispose();
        Directory.Delete(saves, recursive: true);
        game = GameHost.Open(saves);
        game.AcceptTerms();
        game.UntilReady();
        var stage = game.Get<IntroProvider>("Popups/Girl Introduction");
        game.Until(() => stage.Object.Active);
        stage.SkipButton.Object.Active = true;
        stage.SkipButton.Clicked.Raise();
        game.Until(() => game.Get("Popups/Intro Tutorial/Speech Box/Next Button").IsShown);
        game.Until(() => !stage.Object.Active);
        while (IntroScreen.TutorialState == IntroScreen.State.GirlsActive)
        {
            if (game.Get("Popups/Intro Tutorial/Speech Box/Next Button") is { IsShown: true } next) game.Tap(next);
            else game.Get<IntroScreen>("Popups/Intro Tutorial").IntroBottomUI!.AllBelow<Button>().First(static b => b.Object.IsShown).Clicked.Raise();
            game.Frame(20);
        }
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void An_evening_that_the_end_of_the_game_interrupts_has_happened(bool isOver)
    {
        var girl = Girl.FindGirl(Balance.GirlName.Dadive)!;
        girl.SetLove((int)Girl.LoveLevel.Friendzoned);
        GameState.GetGirlScreen()!.SetGirl(girl);
        var free = FreeTime.Free;
        var date = game.Get("Girls/Popups/Dating").AllBelow<Date>().First(static d => d.Data.TimeBlocks > 1);
        Assert.True(date.OnDate(date.Data.TimeBlocks));
        game.Advance(TimeSpan.FromSeconds(isOver ? date.Data.Time + 2 : 2));
        Assert.True(FreeTime.Free < free);

        game.Close();
        game.Dispose();
        game = GameHost.Start(saves);
        game.Frame(10);
        Assert.Equal((free, 1), (FreeTime.Free, PlayerResources.DateCount));
        Assert.Equal((Girl.LoveLevel.Friendzoned, date.DateType), ((Girl.LoveLevel)Girl.GetLove(Balance.GirlName.Dadive), Girl.FindGirl(Balance.GirlName.Dadive)!.LifetimeDates));
        Assert.False(game.Get("Girls/Popups/Date Overlay").Active);
    }
}
