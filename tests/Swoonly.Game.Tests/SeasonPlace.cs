namespace Swoonly.Game.Tests;

/// <summary>The way into a season, as a player takes it.</summary>
static class SeasonPlace
{
    public const string Bought = "pes27";

    /// <summary>The sheets of each.</summary>
    public static TheoryData<string> Bundles =>
        ["pes/beachbash", "universe/pes/wildwest_dakota", "universe/pes/timewarp_polly", "universe/pes/highfantasy_zugorra", "universe/pes/fuzzy_rerodivevore"];

    /// <summary>On the third day of a season, with its page open.</summary>
    public static GameHost OpenPage(string season, string saves = "", TestClock? clock = null)
    {
        var game = GameHost.Start(saves, clock: clock ?? DayOf(season), taught: true);
        PlayerPrefs.SetInt("DO-NOT-BACKUPMNM_SEEN_PP", 1, ignorePes: true);
        game.Until(() => (season == Bought || PesManager.LoadedPES.Exists(s => s.Id == season)) && PesEventCenterManager.Current is { IsInitialized: true });
        game.Frame(30);
        ShowPage(game, season);
        return game;
    }

    public static void ShowPage(GameHost game, string season)
    {
        game.Tap("Girls/HUD Container/Event Center Button");
        game.Frame(20);
        // One season's preview does not come with the game.
        if (game.Get("Popups/Download Content Popup") is { IsShown: true } question)
        {
            game.Tap(question.AllBelow<Button>().First(static b => b.Object is { Name: "Accept Button", IsShown: true }).Object);
            game.Until(() => !question.Active);
            game.Frame(20);
        }
        game.Tap("Popups/Event Center/Dialog/Tabs/" + season);
        game.Frame(30);
    }

    static SceneObject Page => Scenes.Find("Canvas/Popups/Event Center/Dialog/Pages")!.Children.Single(static p => p.Active);

    /// <summary>By the button of its page. Whoever is asked for a party takes the first ones.</summary>
    public static void Enter(GameHost game)
    {
        game.Tap(Page.Find("Footer/Enter Button") ?? Page.Find("Buttons/Enter PES Button")!);
        game.Until(static () => Universe.PES);
        if (PesManager.ActivePES is { PesSystemMode: PesManager.PesSystem.PlayerChoice }) PickParty(game, game.Screenshot);
        Arrive(game);
    }

    /// <summary>At once, for tests of what happens there.</summary>
    /// <param name="game">The whole game, at home.</param>
    /// <param name="season">The first one that runs, when nobody says another.</param>
    public static void Jump(GameHost game, PesManager? season = null)
    {
        GameState.currentState!.EnablePES(season ?? PesManager.LoadedPES[0]);
        game.Until(static () => Universe.PES);
        game.UntilReady();
    }

    /// <summary>Buys the season that begins when the player says so.</summary>
    public static void Buy(GameHost game)
    {
        game.Tap(Page.Find("Buttons/Purchase Button")!);
        game.Frame(20);
        game.Tap("Popups/Confirm Payment/Dialog/Pay Button");
        game.Until(static () => KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.pes27_storebundle));
        game.Frame(60);
        game.Get("Popups/Intro Tutorial").Active = false;
    }

    public static void Begin(GameHost game)
    {
        game.Tap(Page.Find("Buttons/Start PES Button")!);
        game.Frame(20);
        game.Tap("Popups/PES Start Confirmation/Dialog/Accept Button");
        game.Until(static () => PesManager.LoadedPES.Exists(static s => s.Id == Bought) && Page.Find("Buttons/Enter PES Button") is { IsShown: true });
        game.Frame(10);
    }

    /// <summary>Whoever picked one before is not asked again.</summary>
    public static void PickParty(GameHost game, Action<string>? photograph = null)
    {
        const string scene = "Party Selection/", panel = scene + "Selection/Panel/", story = scene + "Season Intro";
        game.Until(static () => GameState.UniverseReady.Value || Scenes.Find(panel + "Cards/Card Row") is { IsShown: true, Children.Count: > 0 });
        if (Scenes.Find(panel + "Cards/Card Row") is not { IsShown: true } cards) return;
        for (var line = 0; Scenes.Find(story) is { IsShown: true }; line++)
        {
            if (line == 1) photograph?.Invoke("season-pes59-story");
            game.Until(static () => Scenes.Find(story) is not { IsShown: true } || Scenes.Find(story + "/Accept Button") is { IsShown: true });
            if (Scenes.Find(story + "/Accept Button") is { IsShown: true } next) game.Tap(next);
            game.Frame(20);
        }
        photograph?.Invoke("season-pes59-party");
        foreach (var card in cards.Children)
        {
            if (game.Get<Button>(panel + "Confirm Button").Interactable) break;
            game.Get<ScrollView>(panel + "Cards").Show(card);
            game.Frame(2);
            game.Tap(card);
        }
        game.Tap(panel + "Confirm Button");
        game.Frame(20);
        game.Tap(panel + "Sure Popup/Dialog/Yes Button");
        game.Until(static () => !GameState.UniverseReady.Value);
    }

    /// <summary>There, or at home again.</summary>
    public static void Arrive(GameHost game)
    {
        game.UntilReady();
        game.Frame(60);
    }

    static TestClock DayOf(string season) => new(new DateTimeOffset(season switch
    {
        "pes57" => new(2027, 1, 17, 12, 0, 0),
        "pes55" => new(2027, 2, 14, 12, 0, 0),
        "pes59" => new(2027, 3, 14, 12, 0, 0),
        _ => new DateTime(2026, 12, 20, 12, 0, 0),
    }, TimeSpan.Zero));
}
