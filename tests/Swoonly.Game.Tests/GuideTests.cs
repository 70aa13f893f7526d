using System.Collections;

namespace Swoonly.Game.Tests;

/// <summary>The guide in the running game: what she opens and when, and that nobody gets stuck on the way.</summary>
public sealed class GuideTests : IDisposable
{
    const string Guide = "Popups/Intro Tutorial";
    const string Next = Guide + "/Speech Box/Next Button";
    const string Words = Guide + "/Speech Box/Words";

    readonly string saves = Directory.CreateTempSubdirectory("swoonly").FullName;
    GameHost game;

    public GuideTests() => game = GameHost.Start(saves);

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(saves, recursive: true);
    }

    IntroScreen Screen => game.Get<IntroScreen>(Guide);
    bool Speaks => game.Get(Guide).IsShown;
    string Line => game.Get<Text>(Words).Value;

    /// <summary>Who does what she points at never needs the button beside it.</summary>
    [Fact]
    public void Lit_buttons_and_rings_lead_through_the_first_minutes()
    {
        Assert.Equal("GirlsBTN JobsBTN", OpenButtons());
        // Still on her way, she is hurried on by somebody who taps a lot.
        Assert.False(game.Get(Next).IsShown);
        Screen.ClickBeside();
        ReadUntil("First things first");
        game.Tap(Guide + "/Intro Bottom UI/GirlsBTN");
        ReadUntil("Try clicking the 'JOBS'");
        Assert.Equal("JobsBTN", OpenButtons());
        game.Tap(Guide + "/Light");
        ReadUntil("why not give it a try");
        game.Screenshot("guide-first-job");
        game.Tap(Guide + "/Ring");
        Assert.True(game.Get<Job2>("Jobs/Scroll View/Content Panel/job-row").IsActive);
        // He looks what else there is, and she speaks of his own.
        game.Get<ScrollView>("Jobs/Scroll View").Scrolled = Vector2.Zero;
        game.Until(() => Speaks, TimeSpan.FromSeconds(10), "her word on the first pay");
        ReadUntil("When that bar fills up");
        game.Frame(40);
        game.Screenshot("guide-first-pay");
        // Whoever starts over keeps the girls that he has won.
        KorvaneInventory.AwardItems([KorvaneInventory.KorvaneItem.Nixie]);
        ReadUntil("check in on Dadive");
        game.Tap(Guide + "/Light");
        Assert.True(Girl.FindGirl(Balance.GirlName.Dadive)!.Object.IsShown, "she is sent to Dadive and finds somebody else's group");
        ReadUntil("affection' meter");
        game.Frame(40);
        game.Screenshot("guide-ways");
        ReadToEnd();
        Assert.Equal("GirlsBTN JobsBTN SkillsBTN ResetBTN StoreBTN FlingsBTN EventsBTN LeaderboardBTN", OpenButtons());

        game.Until(static () => PlayerResources.Cash >= 100, TimeSpan.FromMinutes(2));
        ReachFirstLevel();
        Assert.False(Speaks, "she talks into the celebration");
        game.Until(() => Speaks, TimeSpan.FromSeconds(10), "the first hobby");
        ReadUntil("pick up your first hobby");
        game.Tap(Guide + "/Light");
        Assert.Equal(IntroScreen.State.HobbiesActive, IntroScreen.TutorialState);
        game.Tap(game.Get("Hobbies/Scroll View/Content Panel").Children[0]);
        Assert.True(game.Get("Hobbies/Scroll View/Content Panel").Children[0].Get<Hobby2>()!.Enabled);
        Assert.Null(game.Get("Hobbies/Scroll View/Content Panel").Children[0].Find("Notification"));
    }

    [Fact]
    public void In_a_low_window_she_has_room_below_the_job_that_she_shows()
    {
        game.Resize(525, 700);
        ReadUntil("First things first");
        game.Tap(Guide + "/Intro Bottom UI/GirlsBTN");
        ReadUntil("Try clicking the 'JOBS'");
        game.Tap(Guide + "/Light");
        ReadUntil("flipping burgers");
        game.Frame(60);
        // Her head and her halo.
        const float head = 220;
        var words = game.Get(Guide + "/Speech Box").WorldCorners.Max(static corner => corner.Y);
        Assert.InRange(game.Get(Guide + "/Ring").WorldCorners.Min(static corner => corner.Y), words + head, words + 2 * head);
        Assert.True(game.Get(Next).IsInView);
    }

    /// <summary>Whoever only presses Space finds the first job, the first talk and the first hobby.</summary>
    [Fact]
    public void The_space_bar_alone_leads_to_the_first_hobby()
    {
        PressSpaceUntil(static () => Job2.ActiveJobs.Exists(static j => j.IsActive), "the first job");
        PressSpaceUntil(static () => Girl.FindGirl(Balance.GirlName.Dadive)!.Hearts > 1, "the first talk");
        PressSpaceUntil(static () => Hobby2.ActiveHobbies.Exists(static h => h.Enabled), "the first hobby");
        Assert.Equal((int)Girl.LoveLevel.Adversary + 1, Girl.FindGirl(Balance.GirlName.Dadive)!.Love);
    }

    [Fact]
    public void The_back_key_and_a_purchase_do_not_lead_astray()
    {
        PressBack();
        ReadUntil("First things first");
        PressBack();
        Screen.DiamondPurchase(usePesParticles: false);
        game.Frame(30);
        game.Tap(Next);
        Assert.StartsWith("First things first", Line);
        game.Tap(Guide + "/Intro Bottom UI/GirlsBTN");
        ReadToEnd();
        game.Tap("Bottom UI/JobsBTN");
        ReadToEnd();
        PressBack();
        Assert.True(game.Get("Jobs").IsShown);
        game.Tap(game.Get("Jobs/Scroll View/Content Panel").Children[0]);
        // The first pay comes while he looks what else there is.
        game.Tap("Canvas/Top UI/Settings Button");
        game.Until(static () => PlayerResources.Cash > 0, TimeSpan.FromSeconds(10));
        game.Frame(30);
        Assert.False(Speaks);
        game.Press(Key.Escape);
        game.Until(() => Speaks, TimeSpan.FromSeconds(1), "her word on the first pay");
    }

    /// <summary>Before the first pay everything begins anew. After it everything is open, and nobody begins to teach again.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_game_left_in_the_middle_of_a_lesson_can_be_played(bool wasPaid)
    {
        ReadUntil("First things first");
        game.Tap(Guide + "/Intro Bottom UI/GirlsBTN");
        ReadUntil("But first");
        Restart(wasPaid);
        game.Frame(5);
        if (!wasPaid)
        {
            Assert.StartsWith("Hey there", Line);
            Assert.Equal("GirlsBTN JobsBTN", OpenButtons());
            return;
        }
        Assert.False(Speaks);
        Assert.True(game.Get("Girls/Girl Information/Interaction Buttons").IsShown);
        game.Tap("Bottom UI/JobsBTN");
        game.Tap(game.Get("Jobs/Scroll View/Content Panel").Children[0]);
        game.Until(static () => PlayerResources.Cash > 0, TimeSpan.FromSeconds(10));
        Assert.Equal((false, IntroScreen.State.HobbiesActive), (Speaks, IntroScreen.TutorialState));
        game.Tap("Bottom UI/StoreBTN");
    }

    void ReachFirstLevel()
    {
        Girl.FindGirl(Balance.GirlName.Dadive)!.Hearts = 25;
        game.Tap("Girls/Girl Information/Interaction Buttons/Talk Button");
        for (var i = 0; i < 2; i++)
        {
            game.Frame(3);
            game.Tap("Girls/Interaction Box/Content/Accept Button");
        }
        game.Frame(10);
    }

    /// <summary>The first level is a good moment to close the game, and she waits until it was celebrated.</summary>
    /// <param name="told">Slow hands have heard of affection by then.</param>
    [Theory]
    [InlineData(1)]
    [InlineData(1 + 0x20)]
    public void Who_leaves_before_she_speaks_of_hobbies_hears_it_when_he_is_back(int told)
    {
        Restart();
        PlayerResources.Cash = 100;
        PlayerPrefs.SetInt("Tutorial", told);
        ReachFirstLevel();
        Restart();
        game.Until(() => Speaks);
        ReadUntil("pick up your first hobby");
        game.Tap(Guide + "/Light");
        game.Tap(game.Get("Hobbies/Scroll View/Content Panel").Children[0]);
        Restart();
        game.Advance(TimeSpan.FromSeconds(5));
        Assert.False(Speaks);
    }

    /// <summary>He may have played for a while by then, and whatever invites him elsewhere would lie over the page that she sends him to.</summary>
    [Theory]
    [InlineData("Hobbies", "pick up your first hobby")]
    [InlineData("Reset", "It's up to you")]
    public void Nobody_is_called_away_from_where_she_sent_him(string page, string lastWords)
    {
        Restart();
        PlayerResources.Cash = 100;
        Play();
        if (page == "Reset") Screen.PrestigeStart();
        else ReachFirstLevel();
        game.Until(() => Speaks);
        ReadUntil(lastWords);
        game.Tap(page == "Reset" ? Next : Guide + "/Light");
        var isInvited = false;
        GameState.currentState!.Run(Invite());
        game.Advance(TimeSpan.FromSeconds(10));
        Assert.Equal((true, false), (game.Get(page).IsShown, isInvited));
        Play();
        game.Advance(TimeSpan.FromSeconds(3));
        Assert.True(isInvited);

        void Play()
        {
            for (var i = 0; i < 14; i++)
            {
                game.Advance(TimeSpan.FromSeconds(5));
                game.Tap(i % 2 == 0 ? "Bottom UI/StoreBTN" : "Bottom UI/GirlsBTN");
            }
        }

        IEnumerator Invite()
        {
            yield return Turn.Of(Speaker.Event);
            isInvited = true;
        }
    }

    [Fact]
    public void Who_flies_off_early_is_not_taught_hobbies_again()
    {
        Restart();
        PlayerPrefs.SetInt("Tutorial", 1 + 0x20);
        GameState.AddPrestige(0.4f);
        GameState.currentState!.Prestige();
        game.Frame(5);
        game.UntilReady();
        game.Frame(60);
        game.ClosePopups();
        GameState.UnlockedHobbies = 1;
        game.Advance(TimeSpan.FromSeconds(5));
        Assert.False(Speaks);
        Assert.False(game.Get("Hobbies/Scroll View/Content Panel").Children[0].Get<Hobby2>()!.Locked);
    }

    [Fact]
    public void What_is_told_once_waits_for_a_quiet_moment()
    {
        Restart();
        // Since she wanted to say it, the girl has reached a level that asks for more than hearts.
        Screen.AffectionStart();
        game.Advance(TimeSpan.FromSeconds(6));
        Assert.False(Speaks);
        PlayerResources.Cash = 100;
        Utilities.PurchaseTimeBlocks(2);
        Screen.AffectionStart();
        Screen.PrestigeStart();
        Screen.FinalImageStart();
        game.Advance(TimeSpan.FromSeconds(5));
        Assert.False(Speaks);
        game.Tap("Popups/No Time Popup/Close Button");
        game.Frame(3);
        // A congratulation comes at once. What she explains waits until that was enjoyed.
        Assert.StartsWith("Hey sweet cheeks", ReadToEnd().Single());
        foreach (var line in new[] { "You've met all requirements", "Hey hot stuff" })
        {
            game.Advance(TimeSpan.FromSeconds(3));
            Assert.False(Speaks);
            game.Until(() => Speaks);
            Assert.StartsWith(line, ReadToEnd()[0]);
        }
        Assert.True(game.Get("Reset").IsShown);
        Assert.Equal(1 + 0x20 + 0x8 + 0x10, PlayerPrefs.GetInt("Tutorial"));
        Screen.PrestigeStart();
        game.Frame(5);
        Assert.False(Speaks);

        // Nobody counts that many one by one.
        FreeTime.SetPurchasedTime(FreeTime.MAX_SLOTS);
        game.Frame(5);
        Assert.StartsWith("Yo! You're STACKED", ReadToEnd()[0]);
    }

    [Fact]
    public void A_season_says_what_its_sheet_has_and_calls_back_once()
    {
        Restart();
        var calls = 0;
        Universe.PesTutorial.Add(new(1, "ticketboothintro", "", new("Tickets!", "1")));
        Universe.PesTutorial.Add(new(2, "Other", "", new("Nothing", "2")));
        Universe.PesTutorial.Add(new(3, "TicketBoothIntro", "", new("Prizes!", "3")));
        Screen.StartPesTutorialWithCustomFlags("Nobody");
        Assert.False(Speaks);
        for (var i = 0; i < 2; i++)
        {
            Screen.TicketBoothIntro(() => calls++);
            Assert.Equal("Tickets!", Line);
            game.Frame();
            game.Tap(Next);
            Assert.Equal(("Prizes!", "OK"), (Line, game.Get<Text>(Next + "/Next Text").Value));
            game.Tap(Next);
            Assert.Equal((false, i + 1), (Speaks, calls));
        }
    }

    [Fact]
    public void Her_small_self_waits_with_a_present_where_it_can_be_tapped()
    {
        Restart();
        var mascot = game.Get<VEzaraAnimator>("Popups/VEzara Chibi Ad");
        var taps = 0;
        mascot.VEzaraChibi.Get<Button>()!.Clicked.Add(() => taps++);
        for (var flight = 1; flight <= 4; flight++)
        {
            // First the player finishes what he has opened.
            Popup.Show("More");
            mascot.InitVEzaraChibiAnimation();
            game.Advance(TimeSpan.FromSeconds(3));
            Assert.Equal(0, mascot.Object.Get<Group>()!.Alpha);
            Popup.Show("More", shown: false);
            game.Advance(TimeSpan.FromSeconds(8));
            game.Tap(mascot.VEzaraChibi);
            Assert.Equal(flight, taps);
            // The store is full of cards: she would lie on one.
            game.Tap("Bottom UI/StoreBTN");
            game.Advance(TimeSpan.FromSeconds(2));
            Assert.False(mascot.IsSeen);
            game.Tap("Bottom UI/GirlsBTN");
            game.Advance(TimeSpan.FromSeconds(3));
            Assert.True(mascot.IsSeen && Pointer.Reaches(mascot.Object));
            game.Tap("Girls/Girl Information/Interaction Buttons/Stats Button");
            game.Frame();
            Assert.Equal(0, mascot.Object.Get<Group>()!.Alpha);
            game.Tap("Girls/Popups/Statistics/Close Button");
            game.Advance(TimeSpan.FromSeconds(2));
            Assert.Equal(1, mascot.Object.Get<Group>()!.Alpha);
            // On her way to another place she catches nothing.
            mascot.Object.Get<SpringPosition>()!.SetGoal(default, SpringPosition.Target.Local, resetVelocity: false);
            game.Frame(2);
            Assert.False(mascot.Object.Get<Group>()!.TakesPointer);
            mascot.VEzaraChibi.Active = false;
        }
    }

    /// <summary>Somebody who comes back.</summary>
    void Restart(bool wasPaid = true)
    {
        if (wasPaid) PlayerResources.TotalIncome = 0;
        game.Close();
        game.Dispose();
        game = GameHost.Start(saves);
    }

    void ReadUntil(string line)
    {
        for (var i = 0; !Line.Contains(line, StringComparison.Ordinal); i++)
        {
            Assert.True(i < 20 && Speaks, $"she never says \"{line}\"");
            game.Until(() => game.Get(Next).IsShown);
            game.Tap(Next);
            game.Frame(2);
        }
    }

    List<string> ReadToEnd()
    {
        List<string> heard = [];
        while (Speaks)
        {
            Assert.True(heard.Count < 20, "she never ends");
            heard.Add(Line);
            game.Frame(2);
            game.Tap(Next);
            game.Frame(2);
        }
        return heard;
    }

    /// <summary>It asks whether to quit, and nothing else moves.</summary>
    void PressSpaceUntil(Func<bool> reached, string what)
    {
        for (var presses = 0; !reached(); presses++)
        {
            Assert.True(presses < 120, $"Space never leads to {what}: {Line}");
            game.Press(Key.Space);
            game.Frame(30);
        }
    }

    void PressBack()
    {
        var line = Line;
        game.Press(Key.Escape);
        game.Frame(20);
        game.Tap("Popups/Quit Popup/Dialog/Stay Button");
        Assert.Equal(line, Line);
    }

    string OpenButtons() => string.Join(' ', game.Get("Bottom UI").Children.Where(static b => b.Get<Button>() is { Interactable: true }).Select(static b => b.Name));
}
