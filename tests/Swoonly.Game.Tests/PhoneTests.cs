namespace Swoonly.Game.Tests;

/// <summary>The phone in the whole game, through taps.</summary>
public sealed class PhoneTests : IDisposable
{
    const string Screen = "Cellphone/Phone UI/";
    const string Messenger = Screen + "Messenger/";
    const string TapToReply = Messenger + "Divider/Highlight";

    TestHost game;

    public PhoneTests() => game = Start("");

    public void Dispose() => game.Dispose();

    static TestHost Start(string saves, TestClock? clock = null, (int, int)? size = null)
    {
        var (width, height) = size ?? (540, 960);
        var game = MainScene.Open(width, height, saves: saves, clock: clock);
        // Some conversations take hours.
        game.MostFrames = 400_000;
        return game;
    }

    static Cellphone Phone => GameState.GetCellphone()!;
    static PhoneModel Contact(short id) => Universe.CellphoneGirls[id];

    void OpenPhone()
    {
        GameState.currentState!.CheckCellphoneUnlock();
        game.Tap("Bottom UI/FlingsBTN");
        game.Frame(30);
    }

    void OpenChat(short id)
    {
        var list = game.Get(Screen + "Contacts/List");
        var row = game.Get($"{Screen}Contacts/List/Content/{Contact(id).Name}");
        list.Get<ScrollView>()!.Show(row);
        game.Frame();
        game.Tap(row);
        game.Frame(5);
    }

    /// <summary>Reads on until nothing more comes, and waits as long as it takes.</summary>
    void Read(int reply)
    {
        for (var step = 0; step < 500; step++)
        {
            if (game.Get(Messenger + "Incoming Call").IsShown) game.Tap(Messenger + "Incoming Call/Accept Button");
            else if (game.Get(TapToReply).IsShown)
            {
                game.Tap(TapToReply);
                game.Frame(15);
                game.Tap($"{Messenger}Reply/Reply {reply}");
            }
            else if (Phone.TimeLeft == 0) return;
            else if (Phone.TimeLeft > 20) game.Skip(TimeSpan.FromSeconds(Phone.TimeLeft - 3));
            game.Frame(10);
        }
        Assert.Fail("the chat has no end");
    }

    void Back()
    {
        game.Tap(Messenger + "Top/Arrow");
        game.Frame(5);
    }

    string Order() => string.Join(' ', game.Get(Messenger + "Messages/Content").Children.Select(static part => part.Name));

    IReadOnlyList<string> Said() => [.. game.Get(Messenger + "Messages/Content").Children.Select(static b => b.Find<Text>("Background/Text")?.Value).OfType<string>()];

    [Fact]
    public void What_comes_into_a_short_chat_stands_where_it_stays()
    {
        Girl.FindGirl(Balance.GirlName.Elle)!.SetLove(2);
        OpenPhone();
        OpenChat(1);
        game.Until(() => game.Get(TapToReply).IsShown);
        game.Tap(TapToReply);
        game.Frame(15);
        game.Tap(Messenger + "Reply/Reply 1");
        float Typing() => game.Get(Messenger + "Messages/Content/PendingMessage").WorldCorners[0].Y;
        var first = Typing();
        game.Frame(15);
        Assert.Equal(first, Typing());
    }

    [Fact]
    public void Each_chat_opens_at_its_end_whether_it_is_the_first_or_another_was_read_back()
    {
        Girl.FindGirl(Balance.GirlName.Elle)!.SetLove(2);
        OpenPhone();
        OpenChat(1);
        Assert.Equal(0, game.Get(Messenger + "Messages/Content").At.Y);
        Read(reply: 2);
        var view = game.Get<ScrollView>(Messenger + "Messages");
        view.Scrolled = new(0, 1);
        Back();
        OpenChat(1);
        game.Frame(30);
        Assert.Equal(0, view.Scrolled.Y);
    }

    [Fact]
    public void Whoever_wrote_is_in_sight_however_far_down_the_contacts_were_left()
    {
        Girl.FindGirl(Balance.GirlName.Elle)!.SetLove(2);
        OpenPhone();
        game.Get<ScrollView>(Screen + "Contacts/List").Scrolled = Vector2.Zero;
        game.Tap("Bottom UI/JobsBTN");
        game.Frame(5);
        OpenPhone();
        var row = game.Get(Screen + "Contacts/List/Content/" + Contact(1).Name);
        Assert.True(row.IsInView);
        // The phone is open already, and its badge still says that somebody wrote.
        game.Get<ScrollView>(Screen + "Contacts/List").Scrolled = Vector2.Zero;
        game.Frame();
        Assert.False(row.IsInView);
        OpenPhone();
        Assert.True(row.IsInView);
    }

    [Fact]
    public void A_chat_that_is_left_open_overnight_names_the_day()
    {
        // The time marks are told by the computer's own zone.
        game.Clock.Zone = TimeZoneInfo.Local;
        Girl.FindGirl(Balance.GirlName.Elle)!.SetLove(2);
        OpenPhone();
        OpenChat(1);
        Read(reply: 2);
        var time = game.Get<Text>(Messenger + "Messages/Content/time-mark");
        var day = Translations.DateOf(Time.Now);
        game.Skip(TimeSpan.FromDays(1));
        game.Advance(TimeSpan.FromSeconds(2));
        Assert.Equal(day, time.Value);
    }

    [Fact]
    public void What_comes_moves_nothing_for_whoever_has_read_back()
    {
        Girl.FindGirl(Balance.GirlName.Elle)!.SetLove(2);
        OpenPhone();
        OpenChat(1);
        Read(reply: 2);
        game.Get<ScrollView>(Messenger + "Messages").Scrolled = new(0, 1);
        game.Frame();
        var chat = game.Get(Messenger + "Messages/Content");
        var first = chat.Children[0].WorldCorners[0];
        chat.Children.Last(static part => part.Name == "GirlMessage").CopyTo(chat);
        game.Frame(5);
        Assert.Equal(first, chat.Children[0].WorldCorners[0]);
    }

    [Fact]
    public void A_chat_waits_for_what_another_one_tells()
    {
        Girl.FindGirl(Balance.GirlName.Elle)!.SetLove(2);
        OpenPhone();
        game.Screenshot("phone-contacts");
        OpenChat(1);
        Read(reply: 2);
        game.Screenshot("phone-waiting");
        // An ad that ends only now has nothing left to skip.
        Phone.CacheCurrentGirl();
        Assert.Equal(0, Phone.TimeSkipAd());
        Assert.Equal(long.MaxValue, Contact(1).DatePref.GetLong(0));

        Back();
        OpenChat(8);
        Read(reply: 1);
        Back();
        Assert.True(game.Get(Screen + "Contacts/List/Content/Vedova/Notification").IsShown);
        // What she is about to write takes a minute from the opening on.
        Assert.Equal("New conversation", game.Get<Text>(Screen + "Contacts/List/Content/Vedova/Line").Value);
        OpenChat(1);
        Read(reply: 1);
        game.Screenshot("phone-end");
        Assert.True(Universe.IsPhoneFlingCompleted(1));
        Assert.True(Girls.IsUnlocked(Balance.GirlName.Vedova));
        Back();
        Assert.Equal("There is tea. There is also me.", game.Get<Text>(Screen + "Contacts/List/Content/Vedova/Line").Value);
    }

    [Fact]
    public void A_chat_whose_sheet_is_gone_takes_nobody_along()
    {
        var dorov = Contact(2);
        dorov.DatePref.SetLong(Time.UtcNow.ToBinary());
        dorov.PathPref.SetString("0`0`60");
        dorov.Messages.Clear();
        OpenPhone();
        Assert.Equal(Universe.CellphoneGirls.Count, game.Get(Screen + "Contacts/List/Content").Children.Count);
        OpenChat(2);
        Back();
    }

    /// <summary>When nothing follows for now, the row below the messages goes together with her words: the chat would jump up for a frame.</summary>
    [Fact]
    public void A_chat_rests_as_soon_as_she_has_written()
    {
        Girl.FindGirl(Balance.GirlName.Iro)!.SetLove(2);
        OpenPhone();
        OpenChat(2);
        var messages = game.Get(Messenger + "Messages");
        while (game.Get(TapToReply).IsShown || Phone.TimeLeft > 0)
        {
            if (game.Get(TapToReply).IsShown) Step(reply: 1);
            Phone.Debug_SkipMessage();
            game.Frame();
            var height = messages.Height;
            game.Frame();
            Assert.Equal(height, messages.Height);
        }
    }

    /// <summary>Iro falls for the player while he reads that this is what her rival waits for.</summary>
    [Fact]
    public void An_open_chat_goes_on_as_soon_as_it_can()
    {
        var iro = Girl.FindGirl(Balance.GirlName.Iro)!;
        iro.SetLove(2);
        OpenPhone();
        OpenChat(2);
        Read(reply: 1);
        var before = Said();
        iro.SetLove(7);
        game.Frame(2);
        Assert.True(Phone.TimeLeft > 0);
        Assert.Equal(before, Said());
        game.Advance(TimeSpan.FromSeconds(Phone.TimeLeft + 1));
        Assert.Equal(before.Count + 1, Said().Count);
        Assert.DoesNotContain("Requires", string.Join(' ', game.Get(Messenger + "Messages/Content").AllBelow<Text>().Select(static t => t.Value)));
    }

    /// <summary>Iro has forgotten the player in a reset, and her rival was just about to write of that love.</summary>
    [Fact]
    public void No_message_is_announced_that_can_not_come()
    {
        var iro = Girl.FindGirl(Balance.GirlName.Iro)!;
        iro.SetLove(2);
        OpenPhone();
        OpenChat(2);
        Read(reply: 1);
        iro.SetLove(7);
        game.Frame(2);
        Back();
        iro.SetLove(0);
        game.Skip(TimeSpan.FromHours(1));
        game.Frame(30);
        var row = game.Get(Screen + "Contacts/List/Content/Dorov");
        Assert.False(row.Find("Notification")!.IsShown);
        Assert.Contains("Requires", row.Find<Text>("Name")!.Value, StringComparison.Ordinal);
    }

    [Fact]
    public void A_wait_is_bought_told_and_counted_in_every_chat()
    {
        Girl.FindGirl(Balance.GirlName.Iro)!.SetLove(9);
        PlayerResources.Diamonds = 20;
        OpenPhone();
        OpenChat(2);
        // She wrote while an ad ran: it doesn't count.
        while (!game.Get(TapToReply).IsShown) Step(reply: 1);
        Phone.CacheCurrentGirl();
        Assert.Equal((0, 0), (Phone.TimeSkipAd(), Phone.AdSkipsSeen()));
        while (Phone.TimeLeft < 7200) Step(reply: 1, longest: 7000);
        game.Frame(5);
        var arrival = Time.UtcNow.AddSeconds(Phone.TimeLeft);
        // Most people leave the window as it is, with her chat open.
        game.Pause();
        game.Resume();
        Back();
        game.Skip(TimeSpan.FromMinutes(10));
        var news = Assert.Single(Phone.GetPhoneFlingNotifications());
        Assert.Equal(("Dorov", "Practice is over. Iro's sock has a hole. Left."), (news.Title, news.Text));
        Assert.Equal(arrival, news.FireTime.ToUniversalTime(), TimeSpan.FromSeconds(2));
        Cellphone.TimeSkip(7200);
        // The click on it leads to her, from wherever the player was.
        game.Tap("Bottom UI/JobsBTN");
        MobileNotificationsManager.Open(news);
        game.Frame(5);
        Assert.Equal("Dorov", Phone.CurrentGirl?.Name);
        Assert.InRange(Phone.TimeLeft, 2900, 3000);
        Assert.Equal(1, Phone.AdsAvailable());

        game.Tap(Messenger + "Status Bar/Buy");
        game.Frame(20);
        game.Tap("Popups/Confirm Purchase/Dialog/Pay Button");
        game.Frame(5);
        Assert.Equal("Practice is over. Iro's sock has a hole. Left.", Said()[^1]);
    }

    [Theory]
    [InlineData(1, 5)]
    [InlineData(21600, 5)]
    [InlineData(21601, 10)]
    [InlineData(54 * 3600, 45)]
    [InlineData(1e6, 50)]
    public void A_wait_costs_five_diamonds_for_six_hours(double seconds, int price) => Assert.Equal(price, Cellphone.PriceOf(seconds));

    /// <summary>Nova would rather talk: her call is heard, every line to its end.</summary>
    [Fact]
    public void Somebody_calls()
    {
        Skills.SkillLevel[(int)Requirement.Skill.Angst] = 30;
        OpenPhone();
        OpenChat(13);
        while (Cellphone.NextQueuedMessage?.NextMessage is not { Time: -3 } || Phone.TimeLeft == 0) Step(reply: 1);
        game.Skip(TimeSpan.FromSeconds(Phone.TimeLeft - 3));
        // Whoever looks at a picture meanwhile sees who it is.
        game.Tap(Messenger + "Top/Contact Icon");
        while (!game.Get(Messenger + "Incoming Call").IsShown) Step(reply: 1);
        game.Frame(20);
        game.Screenshot("phone-ringing");
        Assert.Contains("phonering", game.Heard);
        var bell = game.Get<SoundSource>(Messenger + "Incoming Call");
        Assert.True(bell.IsPlaying);

        // Whoever does not pick up is called again.
        game.Tap(Messenger + "Incoming Call/Later Button");
        game.Frame(5);
        OpenChat(13);
        Assert.True(game.Get(Messenger + "Incoming Call").IsShown);
        game.Tap(Messenger + "Incoming Call/Accept Button");
        Assert.False(bell.IsPlaying);
        game.Advance(TimeSpan.FromSeconds(2.5));
        Assert.True(game.Get(Messenger + "Call").IsShown);
        Assert.InRange(Voiceover.GetClipDuration(), 2, 12);
        Assert.Contains(game.Heard, static clip => clip.StartsWith("deep-", StringComparison.Ordinal));
        game.Screenshot("phone-call");
        game.Skip(TimeSpan.FromHours(8));
        game.Frame(2);
        Assert.StartsWith("0:0", game.Get<Text>(Messenger + "Call/Counter").Value, StringComparison.Ordinal);
        // Nor does she go on talking meanwhile.
        game.Until(() => game.Get(TapToReply).IsShown);
        Step(reply: 2);
        var lines = Lines();
        game.Until(() => Lines() > lines);
        game.Skip(TimeSpan.FromHours(8));
        game.Frame(2);
        Assert.Equal(lines + 1, Lines());
        while (game.Get(Messenger + "Call").IsShown) Step(reply: 2);
        Assert.InRange(Phone.TimeLeft, 590, 600);
        Read(reply: 2);
        Assert.False(game.Get(Messenger + "Call").IsShown);
        game.Screenshot("phone-event-girl");
        Assert.True(Universe.IsPhoneFlingCompleted(13));

        int Lines() => game.Heard.Count(static clip => clip.StartsWith("deep-", StringComparison.Ordinal));
    }

    [Fact]
    public void A_lovers_number_is_bought_and_her_chat_read_twice()
    {
        var dadive = Girl.FindGirl(Balance.GirlName.Dadive)!;
        dadive.SetLove(9);
        PlayerResources.Diamonds = 12;
        KorvaneIntegration.PromotionReady.Value = true;
        GameState.currentState!.Object.Get<PanelScript>()!.ClickGirl();
        GameState.GetGirlScreen()!.SetGirl(dadive);
        game.Frame(30);
        // Her screen offers the number and leads to it, however far down it stands.
        game.Tap("Girls/Girl Information/Requirements/Phone Fling Offer");
        game.Frame(30);
        game.Screenshot("phone-for-sale");
        game.Tap(Screen + "Contacts/List/Content/Dadive/Purchase");
        game.Frame(20);
        game.Tap("Popups/Confirm Purchase/Dialog/Pay Button");
        game.Frame(20);
        Assert.Equal((2, KorvaneInventory.PhoneFlingPurchases.Dadive), (PlayerResources.Diamonds, KorvaneInventory.FlingPurchases));

        OpenChat(23);
        Read(reply: 1);
        var first = Said();
        game.Screenshot("phone-reset");
        // Whoever looks in again finds all of it in the same order, and the time below her last line.
        var order = Order();
        Back();
        OpenChat(23);
        Assert.Equal(order, Order());

        game.Tap(Messenger + "Top/Gallery Icon");
        game.Frame(5);
        game.Screenshot("phone-gallery");
        var pictures = game.Get(Messenger + "Gallery/Content").Children;
        Assert.Equal(Contact(23).SpriteCount, pictures.Count(static slot => slot.Find("Image")!.Active));
        game.Tap(pictures[1]);
        game.Frame(5);
        game.Screenshot("phone-picture");
        // Out of the picture, out of the gallery, and only then out of the chat.
        game.Press(Key.Escape);
        Assert.True(game.Get(Messenger + "Gallery").IsShown && !game.Get(Screen + "Full Image").IsShown);
        game.Press(Key.Escape);
        game.Tap(Messenger + "Top/Contact Icon");
        game.Frame(5);
        game.Screenshot("phone-portrait");
        game.Press(Key.Escape);
        Assert.True(game.Get(Messenger + "Messages").IsShown);

        game.Tap(Messenger + "Messages/Content/reset-block/Reset Button");
        game.Frame(20);
        game.Screenshot("phone-reset-question");
        game.Tap(Messenger + "Reset Fling/Dialog/Buttons/Confirm Button");
        game.Frame(5);
        Assert.Empty(Said());
        Read(reply: 2);
        Assert.Equal(first.Count, Said().Count);
        // Replies are answered: more than the player's own lines differ.
        Assert.True(first.Zip(Said()).Count(static lines => lines.First != lines.Second) > Contact(23).Messages.OfType<PhoneModel.PhoneResponse>().Count());
    }

    [Fact]
    public void A_chat_goes_on_while_the_game_is_closed()
    {
        var saves = Directory.CreateTempSubdirectory().FullName;
        game.Dispose();
        game = Start(saves);
        Girl.FindGirl(Balance.GirlName.Elle)!.SetLove(2);
        OpenPhone();
        OpenChat(1);
        while (Phone.TimeLeft < 100) Step(reply: 2);
        game.Frame(10);
        game.Screenshot("phone-long-wait");
        Assert.Empty(Phone.GetPhoneFlingNotifications());
        var (said, left) = (Said(), Phone.TimeLeft);
        var clock = game.Clock;
        game.Close();
        game.Dispose();

        clock.Advance(TimeSpan.FromSeconds(left / 2));
        game = Start(saves, clock);
        game.Press(Key.Escape);
        game.Frame(20);
        OpenPhone();
        OpenChat(1);
        Assert.Equal(said, Said());
        Assert.InRange(Phone.TimeLeft, left / 2 - 20, left / 2);

        // Half an hour is worth as much as half an hour, also for a computer that slept.
        game.Skip(TimeSpan.FromSeconds(Phone.TimeLeft - 3));
        Assert.Equal(said, Said());
        game.Advance(TimeSpan.FromSeconds(4));
        Assert.Equal(said.Count + 1, Said().Count);
    }

    [Fact]
    public void A_wait_that_was_paid_for_is_over_even_if_the_game_dies()
    {
        var saves = Directory.CreateTempSubdirectory().FullName;
        game.Dispose();
        game = Start(saves);
        Girl.FindGirl(Balance.GirlName.Iro)!.SetLove(9);
        PlayerResources.Diamonds = 20;
        OpenPhone();
        OpenChat(2);
        while (Phone.TimeLeft < 7200) Step(reply: 1, longest: 7000);
        GameState.currentState!.SaveNow();
        game.Frame(5);
        game.Tap(Messenger + "Status Bar/Buy");
        game.Frame(20);
        game.Tap("Popups/Confirm Purchase/Dialog/Pay Button");
        GameHost.CopySaves(saves, saves + "-left");
        var clock = game.Clock;
        game.Dispose();

        game = Start(saves + "-left", clock);
        for (game.Frame(20); Popup.IsAnyOpen; game.Frame(20)) game.Press(Key.Escape);
        OpenPhone();
        OpenChat(2);
        game.Advance(TimeSpan.FromSeconds(2));
        Assert.Equal("Practice is over. Iro's sock has a hole. Left.", Said()[^1]);
    }

    [Theory]
    [InlineData("-wide", 720, 960, Translations.Language.English)]
    [InlineData("-tall", 480, 1066, Translations.Language.Japanese)]
    [InlineData("-german", 540, 960, Translations.Language.German)]
    [InlineData("-french", 540, 960, Translations.Language.French)]
    public void It_fits_into_every_window(string suffix, int width, int height, Translations.Language language)
    {
        game.Dispose();
        game = Start("", null, (width, height));
        Translations.InitLanguage(language);
        game.Until(() => Translations.SelectedLanguage == language);
        foreach (var girl in new[] { Balance.GirlName.Elle, Balance.GirlName.Iro, Balance.GirlName.Doz }) Girl.FindGirl(girl)!.SetLove(9);
        OpenPhone();
        game.Screenshot("phone-contacts" + suffix);
        OpenChat(2);
        while (!game.Get(TapToReply).IsShown) Step(reply: 1);
        game.Tap(TapToReply);
        game.Frame(20);
        game.Screenshot("phone-replies" + suffix);
        game.Tap(Messenger + "Reply/Reply 2");
        game.Frame(3);
        game.Screenshot("phone-flying" + suffix);
        while (Phone.TimeLeft is 0 or > 2) game.Frame(5);
        game.Screenshot("phone-typing" + suffix);
        while (Phone.TimeLeft < 100) Step(reply: 2);
        game.Frame(10);
        game.Screenshot("phone-wait" + suffix);
        game.Tap(Messenger + "Top/Gallery Icon");
        game.Frame(10);
        game.Screenshot("phone-gallery" + suffix);
        game.Press(Key.Escape);
        Read(reply: 1);
        game.Screenshot("phone-last" + suffix);
    }

    void Step(int reply, int longest = 100)
    {
        if (game.Get(TapToReply).IsShown)
        {
            game.Tap(TapToReply);
            game.Frame(15);
            game.Tap($"{Messenger}Reply/Reply {reply}");
        }
        else if (Phone.TimeLeft is > 20 and var left && left < longest) game.Skip(TimeSpan.FromSeconds(Phone.TimeLeft - 3));
        game.Frame(10);
    }
}
