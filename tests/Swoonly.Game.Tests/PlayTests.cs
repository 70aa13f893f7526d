namespace Swoonly.Game.Tests;

/// <summary>Somebody who plays: sees the screen, taps, waits, comes back. What can't be pressed here can't be pressed by anybody.</summary>
public sealed class PlayTests : IDisposable
{
    const string Buttons = "Girls/Girl Information/Interaction Buttons/";

    /// <summary>Rows of the hobbies that Dadive and the job she admires ask for, and the levels.</summary>
    static readonly (int Row, int Level)[] Lessons = [(0, 17), (3, 1), (5, 6), (4, 4)];

    readonly string saves = Directory.CreateTempSubdirectory("swoonly").FullName;
    readonly TestClock clock = new(new DateTimeOffset(2027, 3, 1, 10, 0, 0, TimeSpan.Zero));
    GameHost game;

    public PlayTests()
    {
        game = GameHost.Start(saves, clock: clock);
        TakeFirstLessons();
    }

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(saves, recursive: true);
    }

    static Girl Dadive => Girl.FindGirl(Balance.GirlName.Dadive)!;

    [Fact]
    public void First_money_a_promotion_and_the_report_of_a_night()
    {
        Open("Jobs");
        Assert.True(PlayerResources.Cash > 0, "the first lessons brought no money");

        game.Advance(TimeSpan.FromSeconds(150));
        var job = Row("Jobs", 0).Get<Job2>()!;
        Assert.True(job.Level > 0, "nobody was promoted after 35 cycles");
        Assert.StartsWith("Lv 2 Fast Food", Read("Title Text", Row("Jobs", 0)));

        var before = PlayerResources.Cash;
        game.Close();
        game.Dispose();
        clock.Advance(TimeSpan.FromHours(8));
        game = GameHost.Start(saves, clock: clock);
        game.Frame(30);
        Assert.Equal("Offline Earnings", Read("Popups/Offline Progress/VerticalLayoutContainer/Dialog/Title Background/Title"));
        Assert.Equal("8 Hrs   0 Mins", Read("Popups/Offline Progress/VerticalLayoutContainer/Dialog/Offline Time/Text 2"));
        var earned = PlayerResources.Cash - before;
        Assert.True(earned > 0);
        // Work goes on behind the report, so one more pay may have come in.
        var work = Row("Jobs", 0).Get<Job2>()!;
        Assert.Contains(Read("Popups/Offline Progress/VerticalLayoutContainer/Dialog/Money Text/Text"), new[] { earned, earned - work.States[work.Level].Income }.Select(static money => NumberFormatter.ToPrefixedNumber(money)));
        game.Tap("Popups/Offline Progress/VerticalLayoutContainer/Dialog/Buttons/Close Button");
        game.Frame(2);
        Assert.True(PlayerResources.Cash - before < earned * 1.01, "the night was paid twice");
    }

    [Theory]
    [InlineData(Translations.Language.German, 720)]
    [InlineData(Translations.Language.Japanese, 480)]
    [InlineData(Translations.Language.French, 540)]
    public void The_first_hour_speaks_one_language(Translations.Language language, int width)
    {
        game.Dispose();
        game = GameHost.Open(size: (width, 960), before: () => PlayerPrefs.SetInt("SettingsLanguage", (int)language, ignorePes: true));
        game.Tour = $"{language}";
        // Nobody agrees to what he can't read.
        game.Until(() => game.Get("Terms").Active);
        game.Frame(15);
        game.Tap("Terms/Dialog/Terms Button");
        Assert.EndsWith($"/termsofuse.{Translations.GetLanguageId(language)}.html", game.OpenedLinks.Single());
        game.AcceptTerms();
        game.UntilReady();
        Assert.Equal(language, Translations.SelectedLanguage);
        game.ReadIntroduction();
        TakeFirstLessons();
        for (var minutes = 0; minutes < 60; minutes += 6)
        {
            Work();
            Woo();
            game.Skip(TimeSpan.FromMinutes(6));
            game.Frame(5);
        }
        Assert.True(game.Faults.Count == 0, string.Join('\n', game.Faults));
    }

    [Fact]
    public void The_first_girl_falls_in_love()
    {
        // A login lasts a day; the client renews it and asks again.
        game.Expect("[Korvane] Error while sending Korvane data: * HTTP 401*");
        for (var visit = 0; !Dadive.IsLover; visit++)
        {
            if (visit == 400)
            {
                game.Screenshot("play-stuck");
                Assert.Fail($"stuck at level {Dadive.Love} with {Dadive.Hearts}/{Dadive.HeartRequirement} hearts, {PlayerResources.Cash} money, wishes: {string.Join(", ", Dadive.Requirements.Select(static r => $"{r.Text} {r.UpdateRequirement()}"))}");
            }
            Work();
            Woo();
            game.Skip(TimeSpan.FromMinutes(20));
            game.Frame(5);
        }
        game.Screenshot("play-lover");
        Open("Girls");
        Assert.Equal("Lover", Read("Girls/Girl Information/Affection Bar/Level"));
        Assert.Equal("100% complete", Read("Girls/Girl Information/Chips/Hearts/Text"));
    }

    /// <summary>From the first word of the guide to the moment when everything but the hobbies is open.</summary>
    void TakeFirstLessons()
    {
        FollowGuide();
        game.Tap("Bottom UI/JobsBTN");
        FollowGuide();
        TapRow("Jobs", 0);
        game.Until(() => Guide is { IsShown: true }, TimeSpan.FromSeconds(10), "the first pay");
        FollowGuide();
        game.Tap("Bottom UI/GirlsBTN");
        FollowGuide();
        Assert.Equal(IntroScreen.State.AllActive, IntroScreen.TutorialState);
    }

    /// <summary>Reads all she has to say.</summary>
    void FollowGuide()
    {
        for (var words = 0; Guide is { IsShown: true } guide; words++)
        {
            Assert.True(words < 300, "the guide never ends");
            game.Frame(3);
            game.Photograph();
            if (guide.Find("Speech Box/Next Button") is { IsShown: true } next) game.Tap(next);
            else if (guide.Find("Intro Bottom UI/GirlsBTN") is { IsShown: true } girls) game.Tap(girls);
        }
    }

    SceneObject? Guide => Find("Popups/Intro Tutorial");

    /// <summary>Everything that is open and for which there is time.</summary>
    void Work()
    {
        var hasHobbies = IntroScreen.TutorialState == IntroScreen.State.HobbiesActive;
        if (hasHobbies) Open("Hobbies");
        foreach (var (i, enough) in hasHobbies ? Lessons : [])
            if (Row("Hobbies", i).Get<Hobby2>() is { Locked: false } hobby && (hobby.Enabled ? hobby.Level.Value >= enough : hobby.Level.Value < enough && FreeTime.Free > 1)) TapRow("Hobbies", i);
        Open("Jobs");
        if (Row("Jobs", 4).Get<Job2>() is { IsActive: false } art && art.IsUnlocked()) StopJobs(art.States[art.Level].TimeBlocks);
        foreach (var i in new[] { 4, 1, 0 })
            if (Row("Jobs", i).Get<Job2>() is { IsActive: false } job && job.IsUnlocked() && FreeTime.Free >= job.States[job.Level].TimeBlocks) TapRow("Jobs", i);
    }

    void StopJobs(int blocks)
    {
        foreach (var i in new[] { 0, 1, 4 })
            if (FreeTime.Free < blocks && Row("Jobs", i).Get<Job2>() is { IsActive: true }) TapRow("Jobs", i);
    }

    void Woo()
    {
        Open("Girls");
        TakeLevel();
        if (Dadive.IsLover) return;
        ReadPopups();
        game.Tap(Buttons + "Talk Button");
        TakeLevel();
        foreach (var wish in Dadive.Requirements.Where(static w => !w.UpdateRequirement()).ToArray())
        {
            if (Universe.Gifts.Values.FirstOrDefault(g => wish.Type == Requirement.RequirementType.Gift && wish.Text.Contains(g.Name, StringComparison.OrdinalIgnoreCase)) is { } gift) Give(gift);
            if (Universe.Dates.Values.FirstOrDefault(d => wish.Type == Requirement.RequirementType.Date && wish.Date == d.DateType) is { } date) GoOut(date);
        }
        if (Dadive.Hearts < Dadive.HeartRequirement && Universe.Gifts.Values.Where(static g => g.Price > 0 && g.Price < PlayerResources.Cash / 4).MaxBy(static g => g.Price) is { } best) Give(best);
        TakeLevel();
    }

    void TakeLevel()
    {
        while (Find("Girls/Interaction Box/Content/Accept Button") is { IsShown: true } accept)
        {
            game.Frame(3);
            game.Tap(accept);
            game.Frame(3);
        }
    }

    void Give(GiftModel gift)
    {
        if (Dadive.GiftCooldown > 0 || Find(Buttons + "Gift Button")!.Get<Button>() is not { Interactable: true } || gift.Price > PlayerResources.Cash) return;
        game.Tap(Buttons + "Gift Button");
        game.Frame(20);
        var slot = game.Get("Girls/Popups/Gifting").AllBelow<Gift>().FirstOrDefault(g => g.GiftData == gift && g.Object.IsShown);
        if (slot == null)
        {
            game.Tap("Girls/Popups/Gifting/Close Button");
            return;
        }
        game.Tap(slot.Object);
        game.Frame(20);
        game.Tap("Girls/Popups/Gift Buy Popup/Dialog/Pay Money Button");
        game.Frame(3);
    }

    void GoOut(DateModel date)
    {
        if (date.Price > PlayerResources.Cash || Find(Buttons + "Date Button")!.Get<Button>() is not { Interactable: true }) return;
        // An evening with her needs time that work has taken.
        if (FreeTime.Free < date.TimeBlocks)
        {
            Open("Jobs");
            StopJobs(date.TimeBlocks);
            Open("Girls");
        }
        if (FreeTime.Free < date.TimeBlocks) return;
        game.Tap(Buttons + "Date Button");
        game.Frame(20);
        game.Tap(game.Get("Girls/Popups/Dating").AllBelow<Date>().Single(d => d.Data == date).Object);
        game.Frame(20);
        game.Tap("Girls/Popups/Date Buy Popup/Dialog/Pay Money Button");
        game.Until(() => Find("Girls/Popups/Date Overlay/Dialog/Progress Container/Complete Button") is { IsShown: true }, TimeSpan.FromMinutes(3));
        game.Tap("Girls/Popups/Date Overlay/Dialog/Progress Container/Complete Button");
        game.Frame(20);
    }

    /// <summary>Congratulations and reports want to be read first, and questions answered.</summary>
    void ReadPopups()
    {
        FollowGuide();
        foreach (var answer in new[] { "Popups/Offline Progress/VerticalLayoutContainer/Dialog/Buttons/Close Button", "Popups/Affection Milestone/Accept Button", "Popups/Album Popup/Dialog/Close Button", "Popups/Review Popup/Dialog/Bottom/No Button", "Popups/RemoveAdsOffer/Close Button", "Popups/Special Ticket Offer/Close Button", "Popups/newcomer2023-sale/Parent/Dialog/Close Button", "Popups/Vedova Date Popup/Close Button" })
            while (Find(answer) is { IsShown: true } button)
            {
                game.Frame(20);
                game.Photograph();
                game.Tap(button);
                game.Frame(20);
            }
        FollowGuide();
    }

    void Open(string screen)
    {
        var button = screen switch { "Girls" => "GirlsBTN", "Jobs" => "JobsBTN", _ => "HobbyBTN" };
        // Something may come in between.
        for (var taps = 0; taps < 3; taps++)
        {
            ReadPopups();
            if (game.Get(screen).IsShown) break;
            game.Tap("Bottom UI/" + button);
            game.Frame(3);
        }
        Assert.True(game.Get(screen).IsShown, $"{screen} does not open");
        game.Photograph();
    }

    SceneObject Row(string panel, int index) => game.Get($"{panel}/Scroll View/Content Panel").Children[index];

    void TapRow(string panel, int index)
    {
        ReadPopups();
        game.Wheel($"{panel}/Scroll View", 30);
        game.Frame(20);
        ReadPopups();
        if (index > 2) game.Wheel($"{panel}/Scroll View", -1.3f * (index - 1));
        game.Frame(20);
        ReadPopups();
        game.Tap(Row(panel, index));
        game.Frame(2);
    }

    SceneObject? Find(string path) => Scenes.Find("Canvas/" + path);
    string Read(string path, SceneObject? under = null) => (under?.Find<Text>(path) ?? game.Get<Text>(path)).Value;
}
