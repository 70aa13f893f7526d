namespace Swoonly.Game.Tests;

using static Translations.Language;

/// <summary>What is never open beside anything else: an offer, a commercial, a story, a chat.</summary>
public sealed partial class FreshStartTests
{
    /// <param name="Root">What is compared.</param>
    /// <param name="Open">Up to a moment at which it waits for the player.</param>
    sealed record Moment(string Root, Action<GameHost> Open);

    static readonly Dictionary<string, Moment> Alone = new()
    {
        ["an offer to skip time"] = Offer(static ad => ad.InitSkip()),
        ["an offer of speed"] = Offer(static ad => ad.InitBoost()),
        ["an offer of money"] = Offer(static ad => ad.InitTotalMoneyIncrease()),
        ["an offer to hurry a chat"] = Offer(static ad => ad.InitPhoneSkip(), static game => game.OpenLongWait()),
        ["an offer for a task"] = Offer(static ad =>
        {
            GameState.GetTaskSystem()!.EventTasks[1].DateStart = Time.UtcNow.Ticks;
            ad.InitLTESkip1();
        }),
        ["a surprise of money"] = Offer(static ad => ad.InitSurpriseOfferMoney()),
        ["a surprise of time"] = Offer(static ad => ad.InitSurpriseOfferTime()),
        ["a commercial"] = new("Commercial", static game =>
        {
            game.Until(static () => AdManager.AdAvailable.Value);
            Chance.Seed(7);
            AdManager.ShowAd(AdManager.AdType.Skip30Minutes);
            game.Advance(TimeSpan.FromSeconds(5));
            game.Tap("Commercial/Close Button");
        }),
        ["an introduction"] = new("Canvas/Popups/Girl Introduction", static game =>
        {
            GameState.GetCutSceneProvider()!.Initialize(new GenericIntroduction(Girl.FindGirl(Balance.GirlName.Iro)!));
            game.Until(() => game.Get("Popups/Girl Introduction/Accept Button").IsShown);
            game.Frame(30);
        }),
        ["a season's story"] = new("Canvas/Popups/Modern Intro", static game =>
        {
            GameState.FindChild<ModernIntro>("Popups/Modern Intro")!.Init(Girl.FindGirl(Balance.GirlName.Dadive)!, useSexyData: true);
            game.Advance(TimeSpan.FromSeconds(4));
        }),
        ["a lesson"] = new("Canvas/Popups/Intro Tutorial", static game =>
        {
            GameState.GetIntroScreen()!.JobIntro();
            game.Advance(TimeSpan.FromSeconds(4));
        }),
        ["the credits"] = new("Canvas/Popups/Credits", static game =>
        {
            GameState.FindChild<CreditsMobile>("Popups/Credits")!.Init(prestigeOnSkip: false);
            game.Frame(30);
        }),
        ["an open chat"] = new("Canvas/Cellphone", static game =>
        {
            game.Get("Cellphone").Active = true;
            game.Frame(30);
            GameState.GetCellphone()!.Open(Universe.CellphoneGirls[1]);
            game.Advance(TimeSpan.FromSeconds(60));
        }),
    };

    static Moment Offer(Action<Adwatch> open, Action<GameHost>? before = null) => new("Canvas/Popups/Adwatch", game =>
    {
        game.Until(static () => AdManager.AdAvailable.Value);
        before?.Invoke(game);
        open(game.Get<Adwatch>("Popups/Adwatch"));
        game.Frame(60);
    });

    public static TheoryData<string> Moments => [.. Alone.Keys];

    [Theory, MemberData(nameof(Moments))]
    public void So_does_what_is_open_alone(string name)
    {
        var moment = Alone[name];
        var clock = new TestClock(new(Noon, TimeSpan.Zero));
        GameHost.CopySaves(player.Saves, saves);
        Dictionary<string, string> shown;
        using (var game = Start(clock, Narrow))
        {
            moment.Open(game);
            Resize(game, Wide);
            Speak(game, Japanese, German);
            game.Frame(60);
            shown = Sight.AtRest(game, game.Get(moment.Root));
            GameState.currentState!.SaveNow();
        }
        using var fresh = Start(clock, Wide);
        moment.Open(fresh);
        fresh.Frame(60);
        var differences = Sight.Differences(Sight.AtRest(fresh, fresh.Get(moment.Root)), shown);
        Assert.True(differences.Length == 0, $"in {name}\n{differences}");
    }
}
