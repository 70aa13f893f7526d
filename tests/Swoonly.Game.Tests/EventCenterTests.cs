using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>How a player hears of seasons.</summary>
public sealed class EventCenterTests : IDisposable
{
    const string Popup = "Canvas/Popups/Event Center";
    const string Pages = Popup + "/Dialog/Pages";
    const string Button = "Canvas/Girls/HUD Container/Event Center Button";

    readonly GameHost game = GameHost.Start(clock: GameHost.BeachDays, taught: true);

    public EventCenterTests()
    {
        game.Until(static () => Center.IsInitialized && Store2.IsTicketBoothReady);
        game.Frame(5);
    }

    public void Dispose() => game.Dispose();

    static PesEventCenterManager Center => GameState.currentState!.Object.Get<PesEventCenterManager>()!;
    static PesEventCenterDisplay Display => Center.PesEventCenterDisplay!;

    [Fact]
    public void The_season_that_runs_comes_first_and_is_announced_once()
    {
        Announce(Season(3, "Winter Cabin", startsIn: 2, endsIn: 16), Season(4, "Beach Bash", startsIn: -1, endsIn: 2.5));
        Assert.Equal(["pes4", "pes3", "pes27", PesEventCenterDisplay.TicketBooth], game.Get(Popup + "/Dialog/Tabs").Children.Select(static t => t.Name));
        Assert.True(game.Get(Button + "/Notification").Active);
        game.Screenshot("event-portal");
        game.Tap(Button);
        game.Frame(30);
        game.Screenshot("event-center-season");
        Assert.Equal("pes4", Display.CurrentTab);
        Assert.True(Page("Beach Bash_pes4").Find("Footer/Enter Button")!.IsShown);
        Assert.False(game.Get(Popup + "/Dialog/Tabs/pes4/Notification").Active, "who looks at a season has heard of it");

        game.Tap(Popup + "/Dialog/Arrows/Next Page");
        game.Frame(30);
        game.Screenshot("event-center-soon");
        Assert.True(Page("Winter Cabin_pes3").Find("Footer/Coming Soon")!.IsShown);
        game.Tap(Popup + "/Dialog/Arrows/Next Page");
        game.Frame(30);
        game.Screenshot("event-center-ginger-wasabi");
        game.Tap(Popup + "/Dialog/Arrows/Next Page");
        Assert.Equal(PesEventCenterDisplay.TicketBooth, Display.CurrentTab);
        game.Tap(Popup + "/Dialog/Arrows/Next Page");
        Assert.Equal("pes4", Display.CurrentTab);
        game.Tap(Popup + "/Dialog/Arrows/Previous Page");
        Assert.Equal(PesEventCenterDisplay.TicketBooth, Display.CurrentTab);

        game.Tap(Popup + "/Close Button");
        game.Advance(TimeSpan.FromSeconds(12));
        Assert.False(game.Get(Button + "/Notification").Active, "it was announced again");
    }

    [Fact]
    public void A_page_follows_its_season_from_the_first_day_to_the_last()
    {
        Announce(Season(4, "Beach Bash", startsIn: 1 / 24f, endsIn: 2));
        // The backend has never heard of this season.
        Scenes.First<TitleDataUpdater>()!.Enabled = false;
        game.Tap(Button);
        game.Frame(5);
        string Shown() => string.Join(", ", Page("Beach Bash_pes4").Find("Footer")!.Children.Where(static o => o.Active).Select(static o => o.Name));
        Assert.Equal("Coming Soon, PES Rewards", Shown());
        game.Skip(TimeSpan.FromHours(1.1));
        game.Frame(90);
        Assert.Equal("Enter Button", Shown());
        game.Advance(TimeSpan.FromSeconds(6));
        game.Tap(Popup + "/Dialog/Arrows/Next Page");
        Assert.False(game.Get(Popup + "/Dialog/Tabs/pes4/Notification").Active, "whoever saw it begin needs no news of it");
        PlayerPrefs.SetInt("pes4Goals", 1 << 1, ignorePes: true);
        game.Tap(Popup + "/Close Button");
        // What the hour has brought waited behind the event center.
        game.Until(static () => GameState.currentState!.IsOfflinePopupEnabled());
        game.Press(Key.Escape);
        game.Frame(5);
        game.Tap(Button);
        game.Frame(30);
        Assert.Equal("Enter Button, PES Rewards", Shown());
        game.Screenshot("event-center-prizes");
        game.Skip(TimeSpan.FromDays(2));
        game.Frame(90);
        Assert.Equal("PES Rewards", Shown());
        Assert.Equal("Beach Bash is over", Page("Beach Bash_pes4").Find<Text>("About/Text")!.Value);
    }

    [Fact]
    public void A_season_may_close_the_booth_and_need_a_newer_game()
    {
        var entry = Entry(5, -1, 2);
        (entry.DisableTicketBooth, entry.MinClientVersion) = (true, 9999);
        Announce(new PesManager(entry, Definition("Beach Bash")));
        Assert.Equal(["pes5", "pes27"], game.Get(Popup + "/Dialog/Tabs").Children.Select(static t => t.Name));
        game.Tap(Button);
        game.Frame(5);
        Assert.True(Page("Beach Bash_pes5").Find("Footer/Update Button")!.IsShown);
        Assert.False(Page("Beach Bash_pes5").Find("Footer/Enter Button")!.Active);
    }

    [Fact]
    public void Its_page_leads_into_a_season_and_the_way_out_is_never_far()
    {
        game.Tap(Button);
        game.Frame(30);
        game.Screenshot("event-center-beach");
        game.Tap(Popup + "/Close Button");
        // So does the desktop's news of it.
        game.Tap("Bottom UI/JobsBTN");
        MobileNotificationsManager.Open(new() { NotificationType = MobileNotificationType.NewGirl });
        game.Frame(30);
        game.Tap(Page("Beach Bash_pes28").Find("Footer/Enter Button")!);
        game.Until(static () => Universe.PES && GameState.UniverseReady.Value, TimeSpan.FromSeconds(60));
        game.Until(static () => Center.IsInitialized, TimeSpan.FromSeconds(60));
        game.Frame(60);
        game.Screenshot("season-first");
    }

    [Fact]
    public void A_bought_season_begins_when_the_player_says_so()
    {
        game.Tap("Bottom UI/StoreBTN");
        Assert.True(game.Get("Store Revamp/Content/Bundles Content/Value Bundles Scroll View/Content/PES Storebundle").Active);
        game.Tap("Bottom UI/GirlsBTN");
        game.Tap(Button);
        game.Tap(Popup + "/Dialog/Tabs/pes27");
        var card = game.Get<PesStoreBundleUi>(Pages + "/pes27");
        game.Frame(30);
        game.Screenshot("event-center-bought");
        game.Tap(card._purchaseButton!.Object);
        game.Frame(20);
        game.Tap("Popups/Confirm Payment/Dialog/Pay Button");
        game.Until(() => card.State == PesStoreBundleUi.PurchasablePesState.Idle);
        game.Frame(60);
        game.Get("Popups/Intro Tutorial").Active = false;
        game.Tap(card._startPesButton!.Object);
        game.Frame(30);
        game.Screenshot("event-center-start");

        // Without the server's time it can't begin yet, but the button stays of use.
        LocalBackend.Current!.Fault = BackendFault.Maintenance;
        Utilities.StartServerTime();
        game.Tap("Popups/PES Start Confirmation/Dialog/Accept Button");
        game.Until(() => card._startPesButton!.Interactable);
        Assert.Equal(0, PlayerPrefs.GetLong("Pes27Start", ignorePes: true));
        LocalBackend.Current.Fault = BackendFault.None;
        Utilities.ForceCheckCachedServerTime();
        game.Frame(5);
        game.Tap(card._startPesButton!.Object);
        game.Frame(30);
        game.Tap("Popups/PES Start Confirmation/Dialog/Accept Button");
        game.Until(static () => PlayerPrefs.GetLong("Pes27Start", ignorePes: true) != 0);
        // The list of seasons is read again, and with it the page.
        game.Until(static () => PesManager.LoadedPES.Exists(static s => s.IdNumber == 27) && Center.IsInitialized);
        game.Frame(30);
        card = game.Get<PesStoreBundleUi>(Pages + "/pes27");
        Assert.Equal((PesStoreBundleUi.PurchasablePesState.Running, true), (card.State, card._enterPesButton!.Object.IsShown));
        game.Tap(card.Object.Find("Info")!);
        game.Frame(30);
        game.Screenshot("event-center-bought-prize");
    }

    [Theory]
    [InlineData("-wide", 720, 960, Translations.Language.German)]
    [InlineData("-tall", 480, 1066, Translations.Language.Japanese)]
    public void It_fits_other_windows_and_languages(string suffix, int width, int height, Translations.Language language)
    {
        game.Resize(width, height);
        Translations.InitLanguage(language);
        game.Until(() => Translations.SelectedLanguage == language);
        game.Tap(Button);
        game.Frame(30);
        game.Screenshot("event-center" + suffix);
        game.Tap(Popup + "/Dialog/Tabs/TicketBooth");
        game.Frame(30);
        game.Screenshot("event-center-booth" + suffix);
        game.Tap(Pages + "/TicketBooth/Info");
        game.Frame(30);
        game.Screenshot("ticket-booth-info" + suffix);
    }

    /// <summary>It may come by itself just when the player turns to another window, and no picture keeps a computer as busy.</summary>
    [Fact]
    public void Its_picture_rests_until_somebody_comes_back()
    {
        game.Tap(Button);
        var picture = Display.Object.AllBelow<LazySpineLoader>().First(static l => l.Object.IsShown).Object.Find<Figure>("Spine")!;
        game.Until(() => picture is { Skeleton: not null, Speed: > 0 });
        game.Advance(TimeSpan.FromSeconds(25));
        Assert.Equal(0, picture.Speed);
        game.Wheel(Popup, 1);
        Assert.Equal(1, picture.Speed);
    }

    /// <summary>Only a season brings them home: one that runs, one that is bought, and one that is yet to come.</summary>
    [Fact]
    public void The_row_of_a_seasons_prize_leads_to_her_season()
    {
        Press(Balance.GirlName.Nixie);
        Assert.Equal((true, "pes28"), (Display.Object.IsShown, Display.CurrentTab));
        game.Tap(Popup + "/Close Button");
        Press(Balance.GirlName.RerodiVevore);
        Assert.Equal((true, "pes27"), (Display.Object.IsShown, Display.CurrentTab));
        game.Tap(Popup + "/Close Button");
        Press(Balance.GirlName.Polly);
        Assert.False(Display.Object.IsShown);
        game.Until(static () => Scenes.First<Notifications>()!.NotificationTexts.Any(static t => t.Value == "Her season begins on February 12."));
        game.Screenshot("girls-season-to-come");

        void Press(Balance.GirlName who)
        {
            var row = Girl.FindGirl(who)!.Object;
            GameState.GetGirlScreen()!.SetEventGirlsVisible();
            game.Frame(5);
            row.GetAbove<ScrollView>()!.Show(row);
            game.Frame(5);
            game.Tap(row.Find("Season Button")!);
            game.Frame(30);
        }
    }

    SceneObject Page(string season) => game.Get($"{Pages}/PesPreviewPopup_{season}");

    void Announce(params PesManager[] seasons)
    {
        PesManager.LoadedPES.Clear();
        PesManager.LoadedPES.AddRange(seasons);
        Center.Initialize();
        game.Frame(5);
    }

    static PesManager Season(int id, string name, double startsIn, double endsIn) => new(Entry(id, startsIn, endsIn), Definition(name));

    static PESData Entry(int id, double startsIn, double endsIn) => new()
    {
        Id = id, AssetBundle = "universe/pes/" + id, StartOfPES = Utilities.ServerTimeWithOffset.AddDays(startsIn).ToBinary(), EndOfPES = Utilities.ServerTimeWithOffset.AddDays(endsIn).ToBinary(),
    };

    static PesData Definition(string name) => new()
    {
        name = name,
        previewText = new() { ["pes_name"] = name, ["description"] = "Three girls, one towel and a beach that pays in shells." },
        previewColors = new() { ["bgColor"] = "#CFF3EC", ["bannerBgColor"] = "#E5426E", ["infoBgColor"] = "#FFF7F1", ["footerBgColor"] = "#FFF7F1", ["haveThisBgColor"] = "#FFFFFF" },
    };
}
