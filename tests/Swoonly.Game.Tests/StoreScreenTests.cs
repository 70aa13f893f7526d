namespace Swoonly.Game.Tests;

/// <summary>The store as a player walks through it, with pictures in "artifacts/screens".</summary>
public sealed class StoreScreenTests : IDisposable
{
    GameHost game = null!;

    void Open(int width, int height, Translations.Language language)
    {
        game = GameHost.Start(taught: true, size: (width, height));
        if (language != Translations.Language.English)
        {
            Translations.InitLanguage(language);
            game.Until(() => Translations.SelectedLanguage == language);
        }
        game.Until(() => Store2.DiamondItems != null && KorvaneIntegration.KorvaneLoaded.Value);
        PlayerResources.Diamonds = 1000;
        game.Tap("Bottom UI/StoreBTN");
        game.Frame(30);
    }

    public void Dispose() => game.Dispose();

    [Theory]
    [InlineData("", 540, 960, Translations.Language.English)]
    [InlineData("-wide", 720, 960, Translations.Language.English)]
    [InlineData("-tall", 480, 1066, Translations.Language.German)]
    [InlineData("-japanese", 540, 960, Translations.Language.Japanese)]
    public void Every_page_opens(string suffix, int width, int height, Translations.Language language)
    {
        Open(width, height, language);
        Assert.Empty(game.Get("Store Revamp").AllBelow<StoreCard>().Where(static c => c.Object.Active && c.Object.Find<Text>("Name")?.Value is null or "").Select(static c => c.Object.Name));
        Shoot("diamonds");
        game.Tap("Store Revamp/Top/Parent/Nav Bar/Parent/Bundles Button");
        Shoot("limited");
        foreach (var (tab, name) in new[] { (1, "phone"), (2, "value"), (3, "regular") })
        {
            game.Tap($"Store Revamp/Top/Parent/Tabs/Parent/Tab {tab}");
            Shoot(name);
        }
        game.Tap("Store Revamp/Top/Parent/Nav Bar/Parent/Special Button");
        Shoot("blocks");
        foreach (var (tab, name) in new[] { (1, "reset"), (2, "boosts"), (3, "skips") })
        {
            game.Tap($"Store Revamp/Top/Parent/Tabs/Parent/Tab {tab}");
            Shoot(name);
        }

        void Shoot(string name)
        {
            game.Frame(30);
            game.Screenshot($"store-{name}{suffix}");
            if (game.Get("Store Revamp/Content").GetBelow<ScrollView>(hiddenToo: false) is not { } page) return;
            page.Scrolled = System.Numerics.Vector2.Zero;
            game.Frame(30);
            game.Screenshot($"store-{name}-end{suffix}");
        }
    }

    /// <summary>Reports name the cards that lay beside the one that was tapped, also when the page before it had none.</summary>
    [Fact]
    public void A_page_that_is_opened_from_elsewhere_knows_its_cards()
    {
        Open(540, 960, Translations.Language.English);
        game.Get<StoreUI>("Store Revamp").SetCategoryAndTab(StoreUI.StoreCategories.Special, 1);
        game.Frame(2);
        game.Tap("Top UI/Diamonds Button");
        game.Frame(2);
        // What can't be reported is an error, and an error ends the test.
        game.Get("Store Revamp").AllBelow<StoreItem>(hiddenToo: false).First().OnClicked();
        game.Frame(2);
    }

    /// <summary>What she or a job asks for by name is written on a card to which the tap leads.</summary>
    [Theory]
    [InlineData(Translations.Language.English)]
    [InlineData(Translations.Language.German)]
    [InlineData(Translations.Language.French)]
    [InlineData(Translations.Language.Japanese)]
    public void Whoever_taps_a_locked_row_finds_its_words(Translations.Language language)
    {
        Open(540, 960, language);
        IntroScreen.TutorialState = IntroScreen.State.HobbiesActive;
        game.Until(static () => PesEventCenterManager.Current is { IsInitialized: true } && Store2.IsTicketBoothReady);
        Girl.InitDeeplinking();
        game.Tap("Bottom UI/JobsBTN");
        game.Frame(10);
        var (followed, lost) = (0, new List<string>());
        foreach (var girl in Girl.ActiveGirls.OfType<Girl>())
            if (girl.Object.Children.FirstOrDefault(static c => c is { Active: true, Name: "Store Button" or "Ticketbooth Button" }) is { } way) Follow(girl.Object, way);
        foreach (var job in game.Get("Jobs").AllBelow<Job2>().Where(static j => Job2.SpecialJobs.ContainsKey(j.JobType))) Follow(job.Object, job.Object);
        Assert.True(followed > 50);
        Assert.Empty(lost);

        void Follow(SceneObject row, SceneObject way)
        {
            var asked = row.Children.Where(static c => c.Active && c.Name.Contains("Requirement", StringComparison.Ordinal)).SelectMany(static c => c.AllBelow<Text>()).Select(static t => t.Value).ToArray();
            way.Get<Button>()!.Clicked.Raise();
            game.Frame(5);
            var booth = game.Get("Popups/Ticket Booth Popups/Ticket Booth Mobile");
            var cards = booth.Active ? booth.AllBelow<TicketBoothPrizeItem>(hiddenToo: false).Select(static c => c.Object) : game.Get("Store Revamp").AllBelow<StoreCard>(hiddenToo: false).Select(static c => c.Object);
            var written = cards.Where(static c => c.IsInView).SelectMany(static c => c.AllBelow<Text>(hiddenToo: false)).Select(static t => t.Value).Where(static t => t.Any(char.IsLetter)).ToArray();
            if (!Array.Exists(written, words => Array.Exists(asked, a => a.Contains(words, StringComparison.InvariantCultureIgnoreCase)))) lost.Add(string.Join(' ', asked));
            booth.Active = false;
            followed++;
        }
    }

    /// <summary>Who brings this job is sold in the booth, and never in the store.</summary>
    [Fact]
    public void Without_a_connection_a_locked_job_leads_to_no_other_shelf()
    {
        game = GameHost.Start(taught: true, withBackend: false);
        IntroScreen.TutorialState = IntroScreen.State.HobbiesActive;
        game.Tap("Bottom UI/JobsBTN");
        game.Frame(10);
        Job2.GetJob(Requirement.JobType.Zamphoney).Object.Get<Button>()!.Clicked.Raise();
        game.Until(() => game.Get("Popups/Reward Claim Error").IsShown);
    }

    /// <summary>The store still has her outfits for who won her in an event, and must not seem to sell her once more.</summary>
    [Fact]
    public void A_girl_who_was_won_is_not_offered_again()
    {
        Open(540, 960, Translations.Language.English);
        game.Get("Canvas").Get<PanelScript>()!.ClickLTEBundles();
        var card = game.Get("Store Revamp/Content/Bundles Content/LTE Scroll View/Content/LTE Pair/Vellatrix Bundle");
        var id = Balance.GirlName.Vellatrix.MainId();
        Assert.Equal("Vellatrix", card.Find<Text>("Name")!.Value);

        Win(TaskManager.EventRewardType.NewGirl);
        Girls.Welcome();
        Assert.Equal("Outfits", card.Find<Text>("Name")!.Value);
        game.Screenshot("store-limited-won");
        game.Tap(card.Find("Button")!);
        game.Until(() => game.Get("Popups/Confirm Purchase").IsShown);
        string[] said = [.. game.Get("Popups/Confirm Purchase").AllBelow<Text>(hiddenToo: false).Select(static t => t.Value)];
        Assert.Contains("Outfits + 10 Diamonds", said);
        Assert.Contains("Outfits wearable at Lover level", said);
        game.Press(Key.Escape);

        Win(TaskManager.EventRewardType.AllOutfits);
        GameState.GetStore()!.DisableBundles();
        Assert.True(card.Get<StoreCard>()!.IsOwned);
        game.Advance(TimeSpan.FromSeconds(2));
        Assert.Equal("Vellatrix", card.Find<Text>("Name")!.Value);

        void Win(TaskManager.EventRewardType prize)
        {
            var won = Universe.Events.Values.First(e => e.RewardGirlsID.Contains(id) && e.RewardType.Contains(prize));
            GameState.GetTaskSystem()!.Claim(won.EventID, displayPopup: false, sendKorvaneUpdate: false, rebuildAchievements: false);
            game.Advance(TimeSpan.FromSeconds(2));
        }
    }

    /// <summary>Who sends a player here means one card.</summary>
    [Fact]
    public void A_girl_is_found_on_her_shelf_and_tells_about_herself()
    {
        Open(540, 960, Translations.Language.English);
        game.Get("Canvas").Get<PanelScript>()!.ClickValueBundles();
        GameState.GetStore()!.ScrollToGirl("Lydia", isMonster: false, isValueBundle: true, "Value Bundles");
        // Her price is not what a toast lies on.
        Notifications.AddNotification(Notifications.NotificationType.Message, "", "Something happened");
        game.Until(static () => Scenes.First<ToastTray>() is { IsUp: true });
        game.Frame(10);
        game.Tap("Store Revamp/Content/Bundles Content/Value Bundles Scroll View/Content/Lydia Bundle/Button");
        game.Until(() => game.Get("Popups/Confirm Purchase").IsShown);
        game.Press(Key.Escape);
        game.Frame(10);
        game.Tap("Store Revamp/Content/Bundles Content/Value Bundles Scroll View/Content/Lydia Bundle/Info");
        game.Until(() => game.Get("Popups/Store Small Bio").IsShown);
        game.Frame(30);
        game.Screenshot("store-bio");
        game.Tap("Popups/Store Small Bio/Close Button");

        game.Get("Canvas").Get<PanelScript>()!.ClickLTEBundles();
        GameState.GetStore()!.ScrollToGirl("Jelle", isMonster: true, isValueBundle: false, "LTE");
        game.Frame(20);
        game.Tap("Store Revamp/Content/Bundles Content/LTE Scroll View/Content/LTE Pair/Jelle and Quillzone/Info");
        game.Until(() => game.Get("Popups/Store Bio").IsShown);
        game.Frame(30);
        game.Screenshot("store-pair-bio");
    }

    [Fact]
    public void Who_is_invited_to_an_evening_sees_it_in_the_store()
    {
        Open(540, 960, Translations.Language.English);
        game.Tap("Bottom UI/GirlsBTN");
        Popup.Show("Vedova Date Popup");
        game.Frame(30);
        game.Tap("Popups/Vedova Date Popup/Dialog/Accept Button");
        game.Frame(20);
        game.Tap("Store Revamp/Content/Bundles Content/Value Bundles Scroll View/Content/Vedova Date Bundle/Button");
        game.Until(() => game.Get("Popups/Confirm Payment").IsShown);
    }
}
