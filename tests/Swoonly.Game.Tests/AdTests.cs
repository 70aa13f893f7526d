namespace Swoonly.Game.Tests;

/// <summary>Offers to watch something, the commercials, and what they are worth.</summary>
public sealed class AdTests : IDisposable
{
    const string Panel = "Canvas/Popups/Adwatch/VerticalLayoutContainer/Dialog/";
    const string SkipButton = "Canvas/Girls/HUD Container/Skip Time Ad Button";

    readonly GameHost game = GameHost.Start(taught: true);

    public AdTests() => game.Until(static () => AdManager.AdAvailable.Value);

    public void Dispose() => game.Dispose();

    static GameState State => GameState.currentState!;
    static TimeSpan Left(DateTime end) => end - Utilities.ServerTimeWithOffset;

    [Fact]
    public void Half_an_hour_for_a_commercial()
    {
        Assert.Equal("1", Read(SkipButton + "/Notification/Text"));
        game.Tap(SkipButton);
        game.Frame(20);
        // Nobody works.
        Assert.Equal(("30 Min Time Skip", "+$0"), (Read(Panel + "Time Skip Panel/Title/Text Parent/Title"), Read(Panel + "Time Skip Panel/Reward/Bar Parent/Gain")));
        game.Screenshot("ad-skip");
        game.Tap(Panel + "Footer/Watch Button/Button");
        game.Advance(TimeSpan.FromSeconds(5));
        game.Screenshot("commercial");
        Assert.False(game.Get("Canvas/Popups/Offline Progress").Active);
        game.Advance(TimeSpan.FromSeconds(3));
        Assert.StartsWith("Thanks For Watching That Ad!", Read("Canvas/Popups/Offline Progress/VerticalLayoutContainer/Dialog/Title Background/Title"));
        Assert.Equal((1, 1), (AdManager.Diamonds.Value, PlayerPrefs.GetInt("AdViews", ignorePes: true)));

        // The thanks are the end of it.
        game.Tap("Canvas/Popups/Offline Progress/VerticalLayoutContainer/Dialog/Buttons/Close Button");
        game.Tap(SkipButton);
        game.Frame(20);
        Assert.StartsWith("Skip again in: 00:5", Read(Panel + "Time Skip Panel/Reward/Bar Parent/Bar/Text"));
        Assert.False(game.Get<Button>(Panel + "Footer/Watch Button/Button").Interactable);
        Assert.False(game.Get(SkipButton + "/Notification").Active);
        // Whoever waits there can watch as soon as it says so.
        State.TimeSkip2EndTime = Utilities.ServerTimeWithOffset.AddSeconds(2);
        game.Advance(TimeSpan.FromSeconds(3));
        Assert.Equal(("Time Skip 30 minutes!", true), (Read(Panel + "Time Skip Panel/Reward/Bar Parent/Bar/Text"), game.Get<Button>(Panel + "Footer/Watch Button/Button").Interactable));
        State.TimeSkip2EndTime = Utilities.ServerTimeWithOffset.AddHours(1);
        game.Skip(TimeSpan.FromHours(1));
        game.Advance(TimeSpan.FromSeconds(6));
        Assert.Equal((true, "1"), (game.Get(SkipButton + "/Notification").Active, Read(SkipButton + "/Notification/Text")));
    }

    [Fact]
    public void She_writes_sooner_for_a_commercial_and_its_offer_is_out_of_the_way()
    {
        game.OpenLongWait();
        game.Tap("Cellphone/" + Cellphone.SkipWaitAd);
        game.Frame(20);
        Watch();
        Assert.InRange(GameState.GetCellphone()!.TimeLeft, 0, 60);
        Assert.False(game.Get("Canvas/Popups/Adwatch").Active);
    }

    [Fact]
    public void Once_she_has_written_no_ad_is_left_to_hurry_her()
    {
        game.OpenLongWait();
        game.Tap("Cellphone/" + Cellphone.SkipWaitAd);
        game.Skip(TimeSpan.FromHours(2));
        game.Frame(2);
        Assert.Equal(("No ads available", false), (Read(Panel + "Phone Flings Skip Panel/Reward/Bar Parent/Bar/Text"), game.Get<Button>(Panel + "Footer/Watch Button/Button").Interactable));
    }

    /// <summary>A server may send anything.</summary>
    [Fact]
    public void Settings_without_sense_are_not_taken()
    {
        var sent = KorvaneJson.Read<AdsConfig>("""{ "AdsRequiredForDiamond": 0, "BoostGameSpeedInMinutes": 0, "BoostMultiplier": -1, "SkipCooldownInMin": -5, "SkipAmountInMin": 20 }"""u8);
        Assert.Equal((4, 120, 2, 0, 20), (sent.AdsRequiredForDiamond, sent.BoostGameSpeedInMinutes, sent.BoostMultiplier, sent.SkipCooldownInMin, sent.SkipAmountInMin));
    }

    [Fact]
    public void Who_leaves_a_commercial_gets_nothing()
    {
        game.Tap(SkipButton);
        game.Frame(20);
        game.Tap(Panel + "Footer/Watch Button/Button");
        game.Advance(TimeSpan.FromSeconds(3));
        // The key means the commercial, not the panel below it.
        foreach (var isAsked in new[] { true, false })
        {
            game.Press(Key.Escape);
            Assert.Equal((isAsked, true), (game.Get("Commercial/Question").Active, game.Get("Canvas/Popups/Adwatch").Active));
        }
        game.Tap("Commercial/Close Button");
        game.Advance(TimeSpan.FromSeconds(20));
        game.Screenshot("commercial-question");
        game.Tap("Commercial/Question/Dialog/Leave Button");
        game.Frame(5);
        Assert.Null(Scenes.Find("Commercial"));
        Assert.Equal((0, default), (AdManager.Diamonds.Value, State.TimeSkip2EndTime));
        Assert.True(game.Get<Button>(Panel + "Footer/Watch Button/Button").Interactable);
        game.Tap(Panel + "Footer/Watch Button/Button");
        game.Frame(5);
        Scenes.Find("Commercial")!.Destroy();
        game.Until(static () => AdManager.AdAvailable.Value);
    }

    /// <summary>Presenters end at the knees.</summary>
    [Fact]
    public void Whoever_comes_into_a_commercial_never_rises_above_its_lower_edge()
    {
        game.Tap(SkipButton);
        game.Frame(20);
        game.Tap(Panel + "Footer/Watch Button/Button");
        for (var i = 0; i < 60; i++)
        {
            game.Frame();
            Assert.InRange(game.Get("Commercial/Presenter").WorldCorners.Min(static c => c.Y), float.MinValue, -Screen.Canvas.Y / 2);
        }
    }

    /// <summary>Boosts add up to twelve hours.</summary>
    [Theory]
    [InlineData(-10, "6", 120)]
    [InlineData(60, "5", 180)]
    [InlineData(601, "1", 720)]
    [InlineData(650, "1", 720)]
    [InlineData(718, "", 718)]
    public void A_boost_fits_below_the_limit(int minutes, string seal, int after)
    {
        State.Boost2EndTime = Utilities.ServerTimeWithOffset.AddMinutes(minutes);
        var button = game.Get<AdWatchNotificationController>("Canvas/Girls/HUD Container/Speed Boost Ad Button");
        button.UpdateNotifications();
        Assert.Equal(seal, Read("Canvas/Girls/HUD Container/Speed Boost Ad Button/Notification/Text"));
        game.Tap(button.Object);
        game.Frame(20);
        Assert.Equal(seal.Length > 0, game.Get<Button>(Panel + "Footer/Watch Button/Button").Interactable);
        if (seal.Length > 0) Watch();
        Assert.InRange(Left(State.Boost2EndTime).TotalMinutes, after - 1, after);
        Assert.Equal(after == 720, game.Get(Panel + "Footer/Stuck Watch Button").Active);
        if (after == 720) Assert.Equal("Max 12 Hours", Read(Panel + "Speed Boost Panel/Reward/Speed Boost Stuck/Bar/Text"));
    }

    [Fact]
    public void Money_doubles_until_there_is_too_much_of_it()
    {
        const string button = "Canvas/Top UI/Total Income Increase Ad/Total Income Increase Ad Button";
        PlayerResources.Cash = 0;
        game.Get<AdWatchNotificationController>(button).UpdateNotifications();
        Assert.False(game.Get(button + "/Notification").Active);
        game.Tap(button);
        game.Frame(20);
        Assert.False(game.Get<Button>(Panel + "Footer/Watch Button/Button").Interactable);
        game.Screenshot("ad-money-none");
        // She waits for $100.
        PlayerResources.Cash = 60;
        game.Frame(2);
        Watch();
        Assert.Equal(120, PlayerResources.Cash);
        Assert.True(GameState.GetGirlScreen()!.Requirements[1].Find("Requirement Check")!.IsShown);
        Assert.InRange(Left(State.IncreaseIncome2EndTime).TotalHours, 5.9, 6);

        State.IncreaseIncome2EndTime = default;
        PlayerResources.Cash = 3e24;
        game.Get<Adwatch>("Canvas/Popups/Adwatch").InitTotalMoneyIncrease();
        Assert.True(game.Get(Panel + "Money Increase Panel/Capped Reward").Active);
        Watch();
        Assert.Equal(3e24, PlayerResources.Cash);
        Assert.Equal(2, AdManager.Diamonds.Value);

        // Where only the diamond counts, a full bar is collected first.
        for (var ad = 0; ad < 2; ad++)
        {
            State.IncreaseIncome2EndTime = default;
            game.Get<Adwatch>("Canvas/Popups/Adwatch").InitTotalMoneyIncrease();
            Watch();
        }
        State.IncreaseIncome2EndTime = default;
        game.Frame(2);
        Assert.False(game.Get<Button>(Panel + "Footer/Watch Button/Button").Interactable);
        game.Tap(Panel + "Diamonds/Collect");
        game.Frame(2);
        Assert.True(game.Get<Button>(Panel + "Footer/Watch Button/Button").Interactable);
    }

    [Fact]
    public void A_night_counts_twice()
    {
        const string report = "Canvas/Popups/Offline Progress/VerticalLayoutContainer";
        game.Get<OfflineProgress>(report).Init(30000, 30000, 4e6, 3, 200, OfflineProgress.ProgressReason.Offline);
        game.Frame(40);
        game.Screenshot("ad-offline");
        // What a button opens lies in front of it.
        game.Tap(report + "/RemoveAdsIsland/Buy Button");
        game.Frame(20);
        game.Tap("Canvas/Popups/RemoveAdsOffer/Close Button");
        game.Tap(report + "/Dialog/Buttons/Watch Ad");
        game.Advance(TimeSpan.FromSeconds(8));
        Assert.EndsWith("You Doubled Your Offline Progress", Read(report + "/Dialog/Title Background/Title"));
        Assert.False(game.Get(report + "/Dialog/Buttons/Watch Ad").Active);
    }

    [Fact]
    public void Whoever_refuses_ads_sees_none_from_then_on()
    {
        var privacy = game.Get("Canvas/Popups/Privacy Popup");
        privacy.Active = true;
        game.Frame(20);
        game.Tap(privacy.Find("Dialog/Ads Checkbox")!);
        game.Tap(privacy.Find("Dialog/OK Button")!);
        game.Frame(60);
        // He is asked why.
        game.ClosePopups();
        game.Get<OfflineProgress>("Canvas/Popups/Offline Progress/VerticalLayoutContainer").Init(30000, 30000, 4e6, 3, 200, OfflineProgress.ProgressReason.Offline);
        game.Until(static () => State.IsOfflinePopupEnabled());
        Assert.False(game.Get<Button>("Canvas/Popups/Offline Progress/VerticalLayoutContainer/Dialog/Buttons/Watch Ad").Interactable);
    }

    [Fact]
    public void Four_ads_are_a_diamond()
    {
        for (var ad = 0; ad < 5; ad++)
        {
            State.TimeSkip2EndTime = default;
            game.Get<Adwatch>("Canvas/Popups/Adwatch").InitSkip();
            Watch();
        }
        Assert.Equal("4 / 4", Read(Panel + "Diamonds/Bar/Text"));
        game.Tap(Panel + "Diamonds/Collect");
        Assert.Equal((0, 1), (AdManager.Diamonds.Value, PlayerResources.Diamonds));
        game.Frame(20);
        game.Screenshot("ad-diamond");
    }

    [Fact]
    public void A_loaded_game_has_its_own_way_to_a_diamond()
    {
        var save = PlayerPrefs.Import(PlayerPrefs.Export());
        save["AdDiamonds"] = 2;
        game.Get<Adwatch>("Canvas/Popups/Adwatch").InitSkip();
        Watch();
        Assert.Equal(1, AdManager.Diamonds.Value);
        KorvaneIntegration.TakeOver(save);
        game.UntilReady();
        Assert.Equal(2, AdManager.Diamonds.Value);
    }

    [Fact]
    public void Whoever_bought_silence_gets_rewards_at_once()
    {
        AdManager.SetRemoveAdsExpirationDate(Utilities.ServerTimeWithOffset.AddDays(-1));
        game.Frame(5);
        Assert.Equal(default, AdManager.RemoveAdsExpiration.Value);
        AdManager.SetRemoveAdsExpirationDate(Utilities.ServerTimeWithOffset.AddDays(1));
        game.Until(static () => AdManager.RemoveAdsExpiration.Value != default);
        game.Tap(SkipButton);
        game.Frame(20);
        Assert.True(game.Get(Panel + "Footer/RemoveAdLabel").Active);
        game.Screenshot("ad-removed");
        game.Tap(Panel + "Footer/Watch Button/Button");
        game.Frame(3);
        Assert.Null(Scenes.Find("Commercial"));
        Assert.True(Left(State.TimeSkip2EndTime) > TimeSpan.FromMinutes(59));
        // Nobody thanks him for watching.
        Assert.Equal("Bonus 30 Minutes", Read("Canvas/Popups/Offline Progress/VerticalLayoutContainer/Dialog/Title Background/Title"));
    }

    [Fact]
    public void An_offer_shows_only_what_is_of_use()
    {
        const string sheet = "Canvas/Popups/Adwatch/VerticalLayoutContainer";
        Assert.Equal((true, true), Open());
        var height = game.Get(sheet).Height;
        KorvaneIntegration.AdsConfig.AwardDiamonds = false;
        Assert.Equal((false, true), Open());
        Assert.Equal(height - game.Get(Panel + "Diamonds").Height, game.Get(sheet).Height);
        PrivacySettings.DisableAds();
        Assert.Equal((false, false), Open());
        PrivacySettings.AdsDisabled = false;
        Assert.Equal((false, true), Open());
        game.Tap(sheet + "/RemoveAdsIsland/Buy Button");
        game.Frame(20);
        game.Tap("Canvas/Popups/RemoveAdsOffer/Dialog/Buy Button");
        game.Frame(20);
        game.Tap("Canvas/Popups/Confirm Payment/Dialog/Pay Button");
        game.Until(() => !game.Get(sheet + "/RemoveAdsIsland").Active);
        Assert.True(game.Get(Panel + "Footer/RemoveAdLabel").Active);

        (bool Diamonds, bool Silence) Open()
        {
            game.Get<Adwatch>("Canvas/Popups/Adwatch").InitSkip();
            game.Frame(20);
            return (game.Get(Panel + "Diamonds").Active, game.Get(sheet + "/RemoveAdsIsland").Active);
        }
    }

    [Fact]
    public void The_fairy_helps_three_times_a_day()
    {
        var fairy = game.Get("Canvas/Popups/VEzara Chibi Ad");
        PlayerResources.Cash = 100;
        var dadive = Girl.FindGirl(Balance.GirlName.Dadive)!;
        dadive.Love = (int)Girl.LoveLevel.Nuisance;
        AdManager.HandleJobClickOff();
        Assert.False(fairy.Active, "a newcomer is left in peace");
        dadive.Love = (int)Girl.LoveLevel.Frenemy;
        for (var offer = 0; offer < 3; offer++)
        {
            PlayerResources.PlayerSubtractCash(1, "gift", "", "");
            AdManager.HandleJobClickOff();
            Assert.True(fairy.Active, $"offer {offer}");
            game.Until(() => fairy.Get<Group>()!.TakesPointer);
            if (offer == 0) game.Screenshot("ad-fairy");
            game.Tap(fairy);
            game.Frame(20);
            Assert.False(fairy.Active);
            Assert.True(game.Get(Panel + "Surprise Offer Time Skip Panel").Active);
            Assert.False(game.Get(Panel + "Diamonds").Active);
            game.Tap(Panel + "Footer/No Thanks Button");
            AdManager.HandleJobClickOff();
            Assert.False(fairy.Active, "she came twice at once");
            game.Skip(TimeSpan.FromMinutes(41));
        }
        AdManager.HandleJobClickOff();
        Assert.False(fairy.Active, "a fourth offer");
        game.Skip(TimeSpan.FromHours(24));
        AdManager.HandleJobClickOff();
        Assert.True(fairy.Active, "the next day");
    }

    [Fact]
    public void One_answer_a_day_is_worth_two_diamonds()
    {
        game.Until(static () => OfferWallManager.TapjoyOfferAvailable.Value);
        IntroScreen.TutorialState = IntroScreen.State.HobbiesActive;
        game.Get<PanelScript>("Canvas").ClickDiamonds();
        game.Frame(10);
        Answer();
        game.Tap("Bottom UI/GirlsBTN");
        game.Skip(TimeSpan.FromDays(1));
        game.Frame(10);
        game.Get<PanelScript>("Canvas").ClickDiamonds();
        game.Frame(10);
        Assert.True(IsAsked, "there is no question today");

        void Answer()
        {
            var before = PlayerResources.Diamonds;
            OfferWallManager.ShowOfferwall();
            game.Frame(20);
            if (before == 0) game.Screenshot("survey");
            game.Tap("Survey/Dialog/Left");
            game.Frame(5);
            Assert.Equal(before + 2, PlayerResources.Diamonds);
            Assert.False(OfferWallManager.TapjoyOfferAvailable.Value);
            Assert.Null(Scenes.Find("Survey"));
            game.Get("Canvas/Popups/Intro Tutorial").Active = false;
        }
    }

    /// <summary>A season takes no diamonds: they come when he is back, and he hears so instead of seeing nothing.</summary>
    [Fact]
    public void An_answer_given_in_a_season_is_paid_at_home()
    {
        game.Until(static () => OfferWallManager.TapjoyOfferAvailable.Value);
        SeasonPlace.Jump(game);
        OfferWallManager.ShowOfferwall();
        game.Frame(20);
        Assert.EndsWith("<sprite=12>", game.Get<Text>("Survey/Dialog/Pay").Value, StringComparison.Ordinal);
        game.Tap("Survey/Dialog/Left");
        game.Until(static () => Scenes.First<Notifications>()!.NotificationTexts.Any(static t => t.Value == "The diamonds wait for you at home"));
    }

    bool IsAsked => game.Get("Store Revamp/Content/Currency Content/Diamonds/Content/Offer Wall Layout").IsShown;

    void Watch()
    {
        game.Tap(Panel + "Footer/Watch Button/Button");
        game.Advance(TimeSpan.FromSeconds(8));
        if (game.Get("Canvas/Popups/Offline Progress").Active) game.Tap("Canvas/Popups/Offline Progress/VerticalLayoutContainer/Dialog/Buttons/Close Button");
        game.Frame(3);
    }

    string Read(string path) => game.Get<Text>(path).Value;
}
