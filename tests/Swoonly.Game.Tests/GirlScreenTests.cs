namespace Swoonly.Game.Tests;

/// <summary>What happens between the player and one girl, on the real screen.</summary>
public sealed class GirlScreenTests : IDisposable
{
    const string Overlay = "Girls/Popups/Date Overlay/";
    const string Offer = "Girls/Interaction Box/Content/Accept Button";

    readonly TestHost game = MainScene.Open();

    public GirlScreenTests() => GameState.currentState!.Object.Get<PanelScript>()!.ClickGirl();

    public void Dispose() => game.Dispose();

    static Girls Screen => GameState.GetGirlScreen()!;

    Girl Show(Balance.GirlName name, Girl.LoveLevel level, long hearts = 1)
    {
        var girl = Girl.FindGirl(name)!;
        girl.SetLove((int)level);
        girl.SetHearts(hearts, playParticles: false);
        Screen.SetGirl(girl);
        game.Frame(30);
        return girl;
    }

    Date Choose(string date)
    {
        PlayerResources.Cash = 1e9;
        game.Tap("Girls/Girl Information/Interaction Buttons/Date Button");
        game.Frame(30);
        var chosen = game.Get("Girls/Popups/Dating").AllBelow<Date>().Single(d => d.Data.Name == date);
        game.Tap(chosen.Object);
        game.Frame(30);
        return chosen;
    }

    Skeleton? Face => game.Get<Figure>(Overlay + "Dialog/Date Image/Background/Girl Overlay").Skeleton;

    void UntilOver() => game.Until(() => game.Get(Overlay + "Dialog/Progress Container/Complete Button").IsShown, TimeSpan.FromSeconds(100));

    [Theory]
    [InlineData("MoonlightStroll")]
    [InlineData("MovieTheater")]
    [InlineData("Sightseeing")]
    [InlineData("Beach")]
    public void A_date_is_paid_held_and_given_once(string name)
    {
        var girl = Show(Balance.GirlName.Dadive, Girl.LoveLevel.Girlfriend);
        FreeTime.SetPurchasedTime(10);
        var date = Choose(name);
        var (price, blocks, free) = (date.Data.Price, date.Data.TimeBlocks, FreeTime.Free);
        PlayerResources.Cash = 3 * price;
        game.Frame(2);
        game.Tap("Girls/Popups/Date Buy Popup/Dialog/Pay Money Button");
        game.Advance(TimeSpan.FromSeconds(2));
        Assert.Equal((2 * price, free - blocks), (PlayerResources.Cash, FreeTime.Free));
        Assert.Equal($"Time Remaining: {date.Data.Time - 2}s", game.Get<Text>(Overlay + "Dialog/Progress Container/Time Remaining").Value);
        game.Screenshot("date-" + name);
        var face = Face;
        Assert.True(game.Get(Overlay + "Dialog/Speech").IsShown);

        // Neither the back key nor a second purchase gets in between.
        game.Press(Key.Escape);
        game.Frame(2);
        GameState.FindChild<GiftPurchase>("Girls/Popups/Date Buy Popup")!.OnClickAccept();
        Assert.Equal(2 * price, PlayerResources.Cash);
        Assert.True(game.Get(Overlay.TrimEnd('/')).IsShown);
        game.Get("Popups/Quit Popup").Active = false;

        game.Until(() => Face != face, TimeSpan.FromSeconds(date.Data.Time * 0.6));
        face = Face;
        Assert.DoesNotContain("moodup", game.Heard);
        UntilOver();
        Assert.NotSame(face, Face);
        Assert.Contains("moodup", game.Heard);
        var hearts = girl.Hearts;
        game.Frame(20);
        game.Tap(Overlay + "Dialog/Progress Container/Again Button");
        game.Frame(2);
        Assert.Equal((1, price, free - blocks), (PlayerResources.DateCount, PlayerResources.Cash, FreeTime.Free));
        Assert.Equal(Math.Min(girl.HeartRequirement, hearts + date.Data.Hearts), girl.Hearts);

        UntilOver();
        game.Frame(20);
        var last = game.Get(Overlay + "Dialog/Speech").IsShown ? game.Get<Text>(Overlay + "Dialog/Speech/Text").Value : null;
        if (name == "Beach") game.Press(Key.Escape);
        else game.Tap(Overlay + "Dialog/Progress Container/Complete Button");
        game.Frame(2);
        Assert.Equal((2, price, free), (PlayerResources.DateCount, PlayerResources.Cash, FreeTime.Free));
        Assert.False(game.Get(Overlay.TrimEnd('/')).Active);
        Assert.Equal(date.DateType, girl.LifetimeDates);
        Assert.True(game.Get("Girls/Interaction Box").IsShown, "she says nothing about it");
        // Her last words are still in the air.
        if (last != null) Assert.Equal(last, game.Get<Text>("Girls/Interaction Box/Content/Generic/Speech").Value);
    }

    [Fact]
    public void Her_locked_card_leads_to_what_she_waits_for()
    {
        foreach (var (name, way) in new[] { (Balance.GirlName.Eva, Job2.RowOf(Universe.Jobs[16])!), (Balance.GirlName.Karma, Hobby2.RowOf(Universe.Hobbies[11])!) })
        {
            PanelScript.Current!.ClickGirl();
            var card = Girl.FindGirl(name)!.Object;
            card.GetAbove<ScrollView>()!.Show(card);
            game.Frame(2);
            game.Tap(card);
            game.Frame(2);
            Assert.True(way.IsInView, $"{name}");
        }
        // Who asks for a sum of money waits for nothing that has a page.
        Assert.False(Girl.FindGirl(Balance.GirlName.Rudi)!.Object.Get<Button>()!.Interactable);
    }

    [Fact]
    public void A_date_can_be_chosen_as_soon_as_there_is_money_for_it()
    {
        Show(Balance.GirlName.Dadive, Girl.LoveLevel.Lover);
        (PlayerResources.Cash, PlayerResources.Diamonds) = (0, 0);
        game.Tap("Girls/Girl Information/Interaction Buttons/Date Button");
        game.Frame(30);
        var dates = game.Get("Girls/Popups/Dating").AllBelow<Date>().Select(static d => d.Object.Get<Button>()!).ToArray();
        Assert.All(dates, static d => Assert.False(d.Interactable));
        PlayerResources.Cash = 1e9;
        game.Frame(2);
        Assert.All(dates, static d => Assert.True(d.Interactable));
    }

    [Fact]
    public void More_of_a_gift_is_more_while_her_heart_grows()
    {
        var girl = Show(Balance.GirlName.Dadive, Girl.LoveLevel.Girlfriend);
        Screen.ClickGift();
        var popup = GameState.FindChild<GiftPurchase>("Girls/Popups/Gift Buy Popup")!;
        popup.Init(Screen.GiftInteraction!.AllBelow<Gift>().First());
        var shown = new List<string>();
        for (var i = 0; i < 9; i++)
        {
            popup.IncreaseQuantity();
            shown.Add(game.Get<Text>("Girls/Popups/Gift Buy Popup/Dialog/Quantity Text").Value);
            girl.SetHearts(girl.Hearts + 1000, playParticles: false);
        }
        Assert.Equal(shown.Distinct(), shown);
    }

    [Theory]
    [InlineData("Pay Money Button")]
    [InlineData("Pay Diamonds Button")]
    public void Nobody_pays_for_a_gift_when_she_is_ready_for_the_next_level(string pay)
    {
        var girl = Show(Balance.GirlName.Dadive, Girl.LoveLevel.Adversary);
        Screen.ClickGift();
        GameState.FindChild<GiftPurchase>("Girls/Popups/Gift Buy Popup")!.Init(Screen.GiftInteraction!.AllBelow<Gift>().First());
        (PlayerResources.Cash, PlayerResources.Diamonds) = (1000, 10);
        game.Frame(30);
        girl.SetHearts(girl.HeartRequirement, playParticles: false);
        game.Tap("Girls/Popups/Gift Buy Popup/Dialog/" + pay);
        game.Frame(30);
        Assert.Equal((1000, 10, true), (PlayerResources.Cash, PlayerResources.Diamonds, game.Get(Offer).IsShown));
    }

    [Fact]
    public void Another_date_waits_for_the_level_that_the_last_one_has_brought()
    {
        var girl = Show(Balance.GirlName.Dadive, Girl.LoveLevel.Adversary);
        PlayerResources.Cash = 1e9;
        var date = game.Get("Girls/Popups/Dating").AllBelow<Date>().First();
        Assert.True(date.OnDate(1));
        UntilOver();
        game.Frame(20);
        girl.SetHearts(girl.HeartRequirement, playParticles: false);
        game.Frame(40);
        game.Tap(Overlay + "Dialog/Progress Container/Again Button");
        game.Frame(30);
        Assert.Equal((1e9, false, true), (PlayerResources.Cash, date.IsUnderWay, game.Get(Offer).IsShown));
    }

    [Fact]
    public void Diamonds_buy_a_date_without_time_and_come_back_when_it_can_not_start()
    {
        Show(Balance.GirlName.Dadive, Girl.LoveLevel.Girlfriend);
        var date = Choose("MovieTheater");
        var popup = GameState.FindChild<GiftPurchase>("Girls/Popups/Date Buy Popup")!;
        PlayerResources.Diamonds = 10;
        // The guide takes her blocks whether they are in use or not.
        FreeTime.SetVEzaraBlocks(FreeTime.Free + 1);
        var free = FreeTime.Free;
        popup.OnClickDiamond();
        game.Frame(2);
        Assert.Equal((8, free, true), (PlayerResources.Diamonds, FreeTime.Free, date.IsUnderWay));

        // A payment that was confirmed twice buys one evening.
        popup.OnConfirmDiamond();
        Assert.Equal(10, PlayerResources.Diamonds);
        PlayerResources.Cash = 1e9;
        UntilOver();
        Assert.False(game.Get(Overlay + "Dialog/Progress Container/Again Button").Active);
    }

    /// <summary>Whoever still read of a free block gave it to a job, and woke up with one too few.</summary>
    [Fact]
    public void The_guide_takes_her_time_at_the_level_and_not_with_the_next_achievement()
    {
        var guide = Show(Balance.GirlName.VEzara, Girl.LoveLevel.Adversary);
        var free = FreeTime.Free;
        guide.AdvanceRelationship();
        Assert.Equal(free - 1, FreeTime.Free);
    }

    [Fact]
    public void An_outfit_costs_diamonds_and_is_hers_at_once()
    {
        var girl = Show(Balance.GirlName.Dadive, Girl.LoveLevel.Lover);
        Screen.ClickGift();
        var sheet = Screen.GiftInteraction!;
        while (sheet.AllBelow<Gift>().All(static s => s.OutfitType != Requirement.OutfitType.SchoolUniform)) sheet.Get<Gifting>()!.NextPage();
        var slot = sheet.AllBelow<Gift>().First(static s => s.OutfitType == Requirement.OutfitType.SchoolUniform);
        var popup = GameState.FindChild<GiftPurchase>("Girls/Popups/Gift Buy Popup")!;
        PlayerResources.Cash = 1e12;
        popup.Init(slot);
        popup.OnClickAccept();
        Assert.Equal((Requirement.OutfitType.None, 1e12), (girl.LifetimeOutfits, PlayerResources.Cash));

        // The payment ends while the player looks at something else.
        popup.Init(slot);
        GameState.currentState!.Object.Get<PanelScript>()!.ClickJob();
        popup.OnConfirmDiamond();
        Assert.Equal((int)Requirement.OutfitType.SchoolUniform, PlayerPrefs.GetInt("GirlDadiveLifeOutfits"));
        Assert.Equal(Requirement.OutfitType.SchoolUniform, girl.Clothing);
    }

    /// <summary>A lover's heart is full for good, and nobody counts any more.</summary>
    [Theory]
    [InlineData(Girl.LoveLevel.Girlfriend, 1, "Then she needs")]
    [InlineData(Girl.LoveLevel.Girlfriend, long.MaxValue, "Her heart is full already")]
    [InlineData(Girl.LoveLevel.Lover, 1, "")]
    public void A_gift_says_what_she_still_needs(Girl.LoveLevel level, long hearts, string needs)
    {
        Show(Balance.GirlName.Dodizez, level, hearts);
        Screen.ClickGift();
        var gifts = Screen.GiftInteraction!.AllBelow<Gift>().ToArray();
        var popup = GameState.FindChild<GiftPurchase>("Girls/Popups/Gift Buy Popup")!;
        popup.Init(gifts[0]);
        Assert.StartsWith(needs, Says("Needs/Text"), StringComparison.Ordinal);
        if (level == Girl.LoveLevel.Lover) return;
        // Apples rust her.
        popup.Init(Array.Find(gifts, static s => s.GiftData?.Id == 5)!);
        Assert.Contains("Gives: -480", Says("Heart Payout Text"), StringComparison.Ordinal);
        Assert.StartsWith("Then she needs", Says("Needs/Text"), StringComparison.Ordinal);

        string Says(string name) => popup.Object.Find<Text>("Dialog/" + name)!.Value;
    }

    [Fact]
    public void The_gifts_tell_no_more_than_she_does()
    {
        // One lets the player guess, the other asks for something ridiculous first.
        var esper = Show(Balance.GirlName.Esper, Girl.LoveLevel.Frenemy);
        Screen.ClickGift();
        Assert.Empty(Marked());
        var wish = esper.Requirements.Single(static r => r.Gift != null);
        esper.GiveGift(wish.Gift!, 1);
        esper.CountGift();
        Assert.Equal([wish.Gift!], Marked());

        var desdemona = Show(Balance.GirlName.Desdemona, Girl.LoveLevel.Acquaintance);
        Screen.ClickGift();
        Assert.Equal([desdemona.Requirements[0].Gift!], Marked());
        desdemona.GiftCount[1] = int.MaxValue;
        Assert.Equal([desdemona.Requirements[^1].Gift!], Marked());

        GiftModel[] Marked()
        {
            var sheet = Screen.GiftInteraction!.Get<Gifting>()!;
            return [.. Enumerable.Range(0, 2).SelectMany(page =>
            {
                sheet.Init(page);
                return sheet.Object.AllBelow<Gift>().Where(static s => s.Object.Find("Wanted") is { IsShown: true }).Select(static s => s.GiftData!).ToArray();
            })];
        }
    }

    [Fact]
    public void A_level_takes_two_lines_and_a_refused_one_costs_nothing()
    {
        var girl = Show(Balance.GirlName.Dadive, Girl.LoveLevel.Adversary, 25);
        PlayerResources.Cash = 250;
        Screen.SetGirl();
        game.Frame(30);
        Assert.True(game.Get(Offer).IsShown);

        // What lies behind it may come later: Enter still means the offer.
        var others = game.Get("Girls/Girl Information/Interaction Buttons");
        (others.Active, others.Active) = (false, true);
        Assert.Equal(game.Get(Offer), MainButton.OnTop!.Object);

        PlayerResources.Cash = 0;
        game.Tap(Offer);
        game.Frame(30);
        Assert.Equal((0, 25L, false), (girl.Love, girl.Hearts, game.Get(Offer).IsShown));

        PlayerResources.Cash = 250;
        Screen.SetGirl();
        game.Frame(30);
        var first = Line();
        Assert.Equal("Next", game.Get<Text>(Offer + "/Accept Text").Value);
        game.Tap(Offer);
        game.Frame(30);
        Assert.Equal((0, "Level Up"), (girl.Love, game.Get<Text>(Offer + "/Accept Text").Value));
        Assert.NotEqual(first, Line());
        game.Tap(Offer);
        game.Frame(30);
        Assert.Equal((1, 0L, false), (girl.Love, girl.Hearts, game.Get(Offer).IsShown));

        // What he is to her now is not told of the next girl.
        var ribbon = game.Get("Girls/Level Celebration");
        Assert.True(ribbon.Active);
        Show(Balance.GirlName.Iro, Girl.LoveLevel.Adversary);
        Assert.False(ribbon.Active);

        string Line() => game.Get<Text>("Girls/Interaction Box/Content/Generic/Speech").Value;
    }

    /// <summary>Somebody else stands there, and every tap on her face brings another card.</summary>
    [Theory]
    [InlineData(Balance.GirlName.DarkOne)]
    [InlineData(Balance.GirlName.VEzara)]
    public void Who_has_left_writes(Balance.GirlName name)
    {
        var stays = Show(Balance.GirlName.Dadive, Girl.LoveLevel.Frenemy);
        var cards = Girl.FindGirl(name)!.Data.Text.FindAll(static t => t.MinLevel == 9);
        Assert.All(cards, static card => Assert.Equal(GirlModel.TextType.Greet, card.Type));
        HashSet<string> read = [];
        for (var tap = 0; tap < cards.Count; tap++)
        {
            Show(name, Girl.LoveLevel.Lover);
            Assert.Equal($"{Translations.TranslateGirlName(name)} writes", game.Get<Text>("Popups/Feedback Popup/Dialog/Title").Value);
            read.Add(game.Get<Text>("Popups/Feedback Popup/Dialog/Content").Value);
            if (tap == 0) game.Screenshot($"card-{name.ToString().ToLowerInvariant()}");
            game.Tap("Popups/Feedback Popup/Close Button");
            game.Frame(5);
        }
        Assert.Equal((cards.Count, stays), (read.Count, Girls.CurrentGirl));
    }

    [Fact]
    public void The_talk_that_fills_her_heart_leads_to_the_next_level_at_once()
    {
        Show(Balance.GirlName.Dadive, Girl.LoveLevel.Adversary, 10);
        PlayerResources.Cash = 250;
        game.Tap("Girls/Girl Information/Interaction Buttons/Talk Button");
        game.Frame();
        Assert.True(game.Get(Offer).IsShown);
    }

    [Fact]
    public void A_heart_that_fills_by_itself_is_offered_the_next_level()
    {
        PlayerResources.Cash = 250;
        var girl = Show(Balance.GirlName.Dadive, Girl.LoveLevel.Adversary, 20);
        Assert.False(game.Get(Offer).IsShown);
        Skills.SkillLevel[girl.FavoriteSkill] = 30;
        game.Until(() => girl.Hearts == girl.HeartRequirement, TimeSpan.FromSeconds(30));
        game.Frame(2);
        Assert.True(game.Get(Offer).IsShown);
    }

    /// <summary>"Chief Reboot Officer (Computers)" stands between a number and a place.</summary>
    [Fact]
    public void A_long_title_is_as_large_as_her_other_wishes()
    {
        Show(Balance.GirlName.Doz, Girl.LoveLevel.Girlfriend);
        var wishes = game.Get("Girls/Girl Information/Requirements").AllBelow<Text>().Where(static t => t.Object is { Name: "Requirement", IsShown: true }).ToArray();
        Assert.Contains(wishes, static w => w.LineCount == 3);
        Assert.All(wishes, static w => Assert.Equal(w.MaxSize, w.ShownSize, 0.5f));
    }

    /// <summary>Twins are met together, and the one who was tapped says hello.</summary>
    [Fact]
    public void Who_was_tapped_greets_and_is_no_news_any_more()
    {
        const string alert = "Girls/Girl List/GirlTabsButton/Alert";
        Skills.SkillLevel[(int)Requirement.Skill.Mysterious] = 60;
        Screen.UnlockGirls();
        game.Frame(5);
        Assert.True(game.Get(alert).Active);
        foreach (var girl in Girl.ActiveGirls.OfType<Girl>().Where(static g => Girls.IsUnlocked(g.Data.Id)).ToArray()) Screen.SetGirl(girl);
        Assert.False(game.Get(alert).Active);

        var (sutra, karma) = (Girl.FindGirl(Balance.GirlName.Sutra)!, Girl.FindGirl(Balance.GirlName.Karma)!);
        // Whoever skipped introductions may know her sister already.
        karma.SetHearts(40, playParticles: false);
        Assert.True(Screen.LaunchIntro(sutra, firstMeeting: true));
        Assert.Equal(40, karma.Hearts);
        game.Frame(60);
        game.Get<IntroProvider>("Popups/Girl Introduction").Skip();
        game.Until(() => !game.Get("Popups/Girl Introduction").Active);
        Assert.Same(sutra, Girls.CurrentGirl);
    }

    [Fact]
    public void The_screen_promises_as_many_hearts_as_come()
    {
        var chip = game.Get("Girls/Girl Information/Chips/Passive");
        var girl = Show(Balance.GirlName.Dadive, Girl.LoveLevel.Acquaintance);
        Skills.SkillLevel[girl.FavoriteSkill] = 30;
        Screen.UpdateHeartText(changeLanguage: true);
        Assert.Equal((true, "+1/s"), (chip.Active, chip.Find<Text>("Text")!.Value));
        Universe.PES = true;
        Screen.UpdateHeartText(changeLanguage: true);
        Universe.PES = false;
        Assert.Equal("+10/s", chip.Find<Text>("Text")!.Value);

        var end = Show(Balance.GirlName.DarkOne, Girl.LoveLevel.Acquaintance);
        Skills.SkillLevel[end.FavoriteSkill] = 30;
        Screen.UpdateHeartText(changeLanguage: true);
        Assert.False(chip.Active);
    }

    [Fact]
    public void Who_is_chosen_last_is_shown()
    {
        var (first, last) = (Show(Balance.GirlName.Dadive, Girl.LoveLevel.Lover), Girl.FindGirl(Balance.GirlName.Doz)!);
        last.SetHearts(1, playParticles: false);
        Screen.SetGirl(last);
        Screen.SetGirl(first);
        Screen.SetGirl(last);
        game.Frame(60);
        Assert.Same(last.GetSkeleton(Girl.SpriteType.Scenario), game.Get<Figure>("Girls/Girl Information/Girl Popup/Girl Popup Pose/Animated").Skeleton);
        Assert.Equal("Doz", game.Get<Text>("Girls/Interaction Box/Content/Generic/Tag/Name").Value);
    }

    /// <summary>A card rises to the pointer, and whatever lies beneath it is seen.</summary>
    [Fact]
    public void A_girl_that_was_met_has_one_card()
    {
        Show(Balance.GirlName.Dadive, Girl.LoveLevel.Nuisance);
        Skills.SkillLevel[(int)Requirement.Skill.Mysterious] = 60;
        Screen.UnlockGirls();
        game.Advance(TimeSpan.FromSeconds(2));
        var met = Girl.FindGirl(Balance.GirlName.Sutra)!.Object;
        Assert.Single(Places.Shown(), o => (o == met || o.IsBelow(met)) && o.Get<Image>() is { IsRunning: true, Sprite.Name: { } name } && name.StartsWith("frame-card", StringComparison.Ordinal));
    }

    [Fact]
    public void What_is_still_locked_says_when_it_opens()
    {
        Show(Balance.GirlName.Dadive, Girl.LoveLevel.Nuisance);
        foreach (var (way, level) in new[] { ("Gift", "Frenemy"), ("Date", "Friendzoned") })
        {
            // No player could use the button, but everybody tries.
            var middle = game.Host.Screen.ToPixels(game.Get($"Girls/Girl Information/Interaction Buttons/{way} Button").WorldMiddle);
            game.Host.Input.PointerPressed(middle);
            game.Frame();
            game.Host.Input.PointerReleased(middle);
            game.Until(() => game.Get("Toasts").AllBelow<Text>(hiddenToo: false).Any(t => t.Value == $"Unlocks at {level} Level"));
        }
    }

    [Fact]
    public void A_missing_wish_is_bought_with_the_button_beside_it()
    {
        GameState.DebugSpeedDating = true;
        var girl = Show(Balance.GirlName.Dadive, Girl.LoveLevel.Acquaintance);
        PlayerResources.Cash = 1e15;
        Screen.UpdateSpeedRequirements();
        var wish = girl.Requirements.Single(static r => r.Type == Requirement.RequirementType.Gift);
        var before = PlayerResources.GiftCount;
        game.Tap(Screen.Requirements[wish.Index + 1].Find("Speed")!);
        Assert.Equal((int)wish.TargetValue, girl.GiftCount[wish.Index]);
        Assert.Equal((int)wish.TargetValue, PlayerResources.GiftCount - before);
        Assert.Equal(1e15 - wish.TargetValue * wish.Gift!.Price, PlayerResources.Cash);
        Assert.True(wish.UpdateRequirement());
    }

    [Fact]
    public void Two_who_share_a_row_speak_even_without_a_line_for_both()
    {
        var girl = Show(Balance.GirlName.RerodiVevore, Girl.LoveLevel.Friendzoned);
        Screen.InteractionBox!.Init(girl, new("Unknown text...", "unknown_loca_id"), animateSpeechBox: false, 0, levelUp: false, "Close");
        Assert.Equal(("Unknown text...", ""), (Screen.InteractionBox.GingerSpeechText!.Value, Screen.InteractionBox.WasabiSpeechText!.Value));
    }

    /// <summary>One asks which star is theirs, and the other knows.</summary>
    [Fact]
    public void Both_of_them_talk_on_a_date_in_the_players_language()
    {
        Translations.InitLanguage(Translations.Language.German);
        game.Until(static () => Translations.SelectedLanguage == Translations.Language.German);
        var girl = Show(Balance.GirlName.RerodiVevore, Girl.LoveLevel.Friendzoned);
        Choose("MoonlightStroll");
        game.Tap("Girls/Popups/Date Buy Popup/Dialog/Pay Money Button");
        game.Frame(30);
        var said = game.Get<Text>(Overlay + "Dialog/Speech/Text").Value.Split('\n');
        Assert.Contains(girl.Data.Text, line => said is [var ginger, var wasabi] && (ginger, wasabi) == girl.BothSay(line.LocaContext));
        // German, and nothing else.
        game.Screenshot("date-of-three");
    }

    [Theory]
    [InlineData(Balance.GirlName.Dadive)]
    [InlineData(Balance.GirlName.RerodiVevore)]
    public void An_offered_level_can_only_be_taken(Balance.GirlName who)
    {
        var girl = Show(who, Girl.LoveLevel.Friendzoned);
        Screen.InteractionBox!.Init(girl, new("We know what you want.", ""), animateSpeechBox: false, 0, levelUp: true, "Level Up");
        Assert.Single(Screen.InteractionBox.Object.AllBelow<Button>(), static b => b.Object.IsShown);
        // Gifts and dates would be paid for nothing.
        game.Frame();
        foreach (var gift in new[] { "Gift", "Date" }) Assert.False(game.Get<Button>($"Girls/Girl Information/Interaction Buttons/{gift} Button").Interactable);

        var wish = game.Get<Text>("Girls/Girl Information/Requirements/Row 2/Requirement");
        var english = wish.Value;
        Translations.InitLanguage(Translations.Language.German);
        game.Frame(5);
        Assert.NotEqual(english, wish.Value);
    }

    [Fact]
    public void Whoever_wants_to_see_her_hides_what_she_says()
    {
        var girl = Show(Balance.GirlName.Dadive, Girl.LoveLevel.Friendzoned);
        void Say() => Screen.InteractionBox!.Init(girl, new("Hello", ""), animateSpeechBox: false, 0, levelUp: false, "Close");
        bool Reads() => game.Get("Girls/Interaction Box/Content").IsShown;
        Say();
        game.Frame(5);
        game.Tap("Girls/Interaction Box/Hide Button");
        Assert.False(Reads());
        Say();
        game.Frame(5);
        game.Screenshot("girl-unspoken");
        Assert.False(Reads());
        game.Tap("Girls/Interaction Box/Hide Button");
        Assert.True(Reads());
    }

    /// <summary>Two taps within a second are one change.</summary>
    [Fact]
    public void Didad_poses()
    {
        var girl = Show(Balance.GirlName.Didad, Girl.LoveLevel.Lover);
        var figure = game.Get<Figure>("Girls/Girl Information/Girl Popup/Girl Popup Pose/Animated");
        game.Frame(90);
        const string picture = "Girls/Girl Information/Girl Popup/Girl Popup Pose/Touch";
        game.Tap(picture);
        game.Tap(picture);
        game.Frame(40);
        Assert.True(girl.IsInSecondPose);
        Assert.Same(girl.GetSkeleton(girl.CurrentSpriteType), figure.Skeleton);
        Assert.NotNull(figure.Skeleton);
        game.Screenshot("girl-Didad-2");
        game.Frame(40);
        game.Tap(picture);
        Assert.False(girl.IsInSecondPose);
    }

    [Fact]
    public void Some_bring_something_along()
    {
        foreach (var girl in new[] { Balance.GirlName.Esper, Balance.GirlName.Moonbeam, Balance.GirlName.Mortha, Balance.GirlName.Didad, Balance.GirlName.Dodizez })
        {
            Show(girl, Girl.LoveLevel.Lover);
            game.Frame(90);
            game.Screenshot("girl-" + girl);
        }
        Screen.InteractionBox!.Init(Girls.CurrentGirl!, new("ROFLCOPTER!", ""), animateSpeechBox: false, 0, levelUp: false, "Close");
        game.Frame(40);
        game.Screenshot("girl-rofl");

        Show(Balance.GirlName.Lydia, Girl.LoveLevel.Dozod);
        for (var i = 0; i < 12; i++) Screen.ClickGirl();
        Assert.Empty(Rats());
        game.Advance(TimeSpan.FromSeconds(120));
        Screen.ClickGirl();
        game.Frame(25);
        Assert.InRange(Rats().Count, 1, 3);
        game.Screenshot("girl-Lydia");

        static IReadOnlyList<RatMover> Rats() => GameState.currentState!.Object.AllBelow<RatMover>();
    }
}
