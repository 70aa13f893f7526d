namespace Swoonly.Game.Tests;

/// <summary>Every season from its card to its last goal, with a finger, at the pace of the clock.</summary>
public sealed class SeasonPlayTests
{
    [Theory]
    [InlineData("pes28", Balance.GirlName.Nixie)]
    [InlineData("pes57", Balance.GirlName.Dakota)]
    [InlineData("pes55", Balance.GirlName.Polly)]
    [InlineData("pes59", Balance.GirlName.Zugorra)]
    [InlineData("pes27", Balance.GirlName.RerodiVevore)]
    public void A_season_is_won_and_its_hostess_comes_home(string season, Balance.GirlName hostess)
    {
        using var game = Open(season);
        game.Screenshot($"season-{season}-card");
        if (season == SeasonPlace.Bought)
        {
            SeasonPlace.Buy(game);
            SeasonPlace.Begin(game);
        }
        SeasonPlace.Enter(game);
        var player = new SeasonPlayer(game);
        player.Read();
        var began = Time.UtcNow;
        player.Visit();
        game.Tap("Bottom UI/GirlsBTN");
        game.Frame(60);
        game.Screenshot($"season-{season}");
        player.Play(days: 13);
        var days = (Time.UtcNow - began).TotalDays;
        Assert.True(SeasonPlayer.IsOver, $"not won after {days:0.0} days: {SeasonPlayer.State}");
        // They open when somebody asks for them.
        Assert.DoesNotContain(Hobby2.ActiveHobbies, static h => h.Locked);
        player.Read();
        game.Tap("Bottom UI/GoalsBTN");
        game.Frame(30);
        game.Screenshot($"season-{season}-end");

        game.Tap("Bottom UI/ReturnBTN");
        SeasonPlace.Arrive(game);
        game.Until(() => Girls.IsUnlocked(hostess));
    }

    [Theory]
    [InlineData("pes28", Translations.Language.German)]
    [InlineData("pes57", Translations.Language.Japanese)]
    [InlineData("pes55", Translations.Language.French)]
    public void A_season_speaks_the_players_language(string season, Translations.Language language)
    {
        using var game = Open(season);
        Translations.InitLanguage(language);
        PlayerPrefs.SetInt("SettingsLanguage", (int)language, ignorePes: true);
        game.Until(() => Translations.SelectedLanguage == language);
        game.Press(Key.Escape);
        game.Frame(30);
        SeasonPlace.ShowPage(game, season);
        game.Tour = $"{language}-season";
        game.Photograph();
        SeasonPlace.Enter(game);
        var player = new SeasonPlayer(game);
        player.Play(days: 1, goals: 3);
        Assert.True(SeasonPlayer.Claimed > 0);

        PlayerResources.Diamonds = HobbyGild.JobGildCost;
        GameState.FindChild<HobbyGild>("Popups/Gild Popup")!.Init(Job2.ActiveJobs[0]);
        Assert.Contains("16", game.Get<Text>("Popups/Gild Popup/Dialog/Box 2/Text 1").Value);
        Assert.Contains("4", game.Get<Text>("Popups/Max Speed Boost/Dialog/Text").Value);
        Assert.True(game.Faults.Count == 0, string.Join('\n', game.Faults));
    }

    [Fact]
    public void Who_leaves_finds_everything_as_it_was_until_the_last_day_is_over()
    {
        using var game = Open("pes57");
        var tickets = PlayerResources.Tickets;
        SeasonPlace.Enter(game);
        var player = new SeasonPlayer(game);
        player.Play(days: 0.3);
        var (claimed, love) = (SeasonPlayer.Claimed, Girl.FindGirl(Balance.GirlName.Dakota)!.Love);
        Assert.True(claimed > 0 && love > 0);
        game.Tap("Bottom UI/ReturnBTN");
        SeasonPlace.Arrive(game);
        Assert.Equal((false, false), (Universe.PES, Girls.IsUnlocked(Balance.GirlName.Dakota)));

        game.Skip(TimeSpan.FromHours(20));
        player.Read();
        SeasonPlace.ShowPage(game, "pes57");
        SeasonPlace.Enter(game);
        Assert.Equal((claimed, love), (SeasonPlayer.Claimed, Girl.FindGirl(Balance.GirlName.Dakota)!.Love));
        player.Read();
        player.Play(days: 3, goals: 6);
        Assert.InRange(SeasonPlayer.Claimed, 6, 15);

        // Nobody has to leave by themselves, and what was won stays.
        game.Skip(TimeSpan.FromDays(16));
        game.Until(static () => !Universe.PES, TimeSpan.FromSeconds(30));
        SeasonPlace.Arrive(game);
        game.Until(() => PlayerResources.Tickets >= tickets + 10);
        player.Read();
        game.Until(static () => !PesManager.LoadedPES.Exists(static s => s.Id == "pes57" && s.IsLive(Time.UtcNow)));
    }

    [Fact]
    public void Whoever_clicks_all_the_way_home_still_reads_what_happened_there()
    {
        using var game = Open("pes28");
        Job2.ActiveJobs[0].OnJobClicked();
        game.Advance(TimeSpan.FromSeconds(20));
        SeasonPlace.Enter(game);
        var player = new SeasonPlayer(game);
        player.Read();
        game.Skip(TimeSpan.FromHours(3));
        player.Read();
        game.Tap("Bottom UI/ReturnBTN");
        ClickThrough<Portal>(game);
        Assert.True(game.Get("Popups/Offline Progress").IsShown);
    }

    /// <summary>A season whose girls one chooses has a cover of its own.</summary>
    [Fact]
    public void Whoever_clicks_all_the_way_back_to_his_party_still_reads_what_happened_there()
    {
        using var game = Open("pes59");
        var season = PesManager.LoadedPES.Single(static s => s.Id == "pes59");
        GameState.currentState!.EnablePES(season);
        SeasonPlace.PickParty(game);
        SeasonPlace.Arrive(game);
        var player = new SeasonPlayer(game);
        player.Read();
        Job2.ActiveJobs[0].OnJobClicked();
        game.Advance(TimeSpan.FromSeconds(20));
        game.Tap("Bottom UI/ReturnBTN");
        game.Until(static () => !Universe.PES);
        SeasonPlace.Arrive(game);
        game.Skip(TimeSpan.FromHours(3));
        player.Read();
        GameState.currentState!.EnablePES(season);
        ClickThrough<GirlSelectSceneController>(game);
        Assert.True(game.Get("Popups/Offline Progress").IsShown);
    }

    /// <summary>Once or twice a second, until the cover is gone and once more.</summary>
    static void ClickThrough<T>(GameHost game) where T : Component
    {
        game.Until(static () => Scenes.First<T>() != null);
        for (var isThere = false; !isThere; game.Frame(20))
        {
            isThere = Scenes.First<T>() == null;
            game.ClickAt(0.9f, 0.95f);
        }
    }

    [Fact]
    public void A_bought_season_can_be_won_again()
    {
        using var game = Open(SeasonPlace.Bought);
        SeasonPlace.Buy(game);
        for (var round = 1; round <= 2; round++)
        {
            var tickets = PlayerResources.Tickets;
            SeasonPlace.Begin(game);
            SeasonPlace.Enter(game);
            Assert.Equal(0, SeasonPlayer.Claimed);
            var player = new SeasonPlayer(game);
            player.Play(days: 3, goals: 6);
            game.Tap("Bottom UI/ReturnBTN");
            SeasonPlace.Arrive(game);
            game.Until(() => PlayerResources.Tickets == tickets + 10, what: $"no tickets in round {round}");
            game.Skip(TimeSpan.FromDays(15));
            game.Frame(60);
            player.Read();
            SeasonPlace.ShowPage(game, SeasonPlace.Bought);
        }
    }

    static GameHost Open(string season)
    {
        var game = SeasonPlace.OpenPage(season);
        game.MostFrames = 2_000_000;
        // A login lasts a day, and a computer that sleeps gets no answers.
        foreach (var usual in new[] { "*HTTP 401*", "*no answer*" }) game.Expect(usual);
        return game;
    }
}
