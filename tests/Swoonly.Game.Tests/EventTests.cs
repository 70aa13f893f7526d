using System.Text.Json;
using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>Somebody takes part in limited-time events: through taps, on a clock that runs, jumps and crosses midnight.</summary>
public sealed class EventTests : IDisposable
{
    const string Tasks = "Task System/Dialog/Tasks/Layout/";
    const string Congratulations = "Popups/Affection Milestone";

    /// <summary>Rosa can be won from the 24th to the 27th, her outfits follow until the 30th.</summary>
    static readonly DateTimeOffset RosasFirstDay = new(2026, 12, 24, 9, 0, 0, TimeSpan.Zero);

    readonly string saves = Directory.CreateTempSubdirectory("swoonly").FullName;
    TestClock clock = new(RosasFirstDay);
    GameHost game = null!;

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(saves, recursive: true);
    }

    static TaskManager Events => GameState.GetTaskSystem()!;
    static Girl Rosa => Girl.FindGirl(Balance.GirlName.Rosa)!;

    [Fact]
    public void Four_tokens_bring_the_girl_and_nothing_is_paid_twice()
    {
        Start();
        var blocks = FreeTime.Free;
        for (var day = 0; day < 4; day++)
        {
            Open();
            game.Tap(Tasks + "Task 1/Description");
            game.Until(static () => Shown("Task 1/ProgressBar"));
            Assert.Equal(blocks - 2, FreeTime.Free);
            if (day == 0) game.Screenshot("events-running");
            ComeBackAfter(TimeSpan.FromHours(5));
            // The time is free again, though nobody has looked yet.
            game.Until(() => FreeTime.Free == blocks);
            Open();
            Assert.Equal("Claim!", Read("Task 1/Description/Start"));
            game.Tap(Tasks + "Task 1/Description");
            game.Until(() => Scenes.Find("Canvas/" + Congratulations)!.IsShown);
            game.Frame(40);
            Assert.Equal(day < 3 ? "Task Complete!" : "Event Complete!", game.Get<Text>(Congratulations + "/Top Text").Value);
            game.Screenshot($"events-token-{day + 1}");
            game.Tap(Congratulations + "/Accept Button");
            Assert.Equal(day + 1, Events.GetClaimedEventTokens());
            if (day < 3) ComeBackAfter(TimeSpan.FromHours(19));
        }
        Assert.True(Girls.IsUnlocked(Rosa.Data.Id));
        game.Frame(30);
        game.Screenshot("events-complete");
        Assert.True(game.Get("Task System/Dialog/Rewards/Image/Already Owned").Active);
        Assert.False(game.Get<Button>("Task System/Dialog/Rewards/Purchase Now").Interactable);

        ComeBackAfter(TimeSpan.FromHours(1));
        Assert.False(game.Get(Congratulations).Active);
        Assert.True(Girls.IsUnlocked(Rosa.Data.Id));
        Assert.Equal(4, Events.GetClaimedEventTokens());
    }

    /// <summary>While the events sell her outfits, they still have her for 28 diamonds. The store asks 60.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(4)]
    public void Her_row_sends_to_the_event_before_the_store(int day)
    {
        clock = new(RosasFirstDay.AddDays(day));
        Start();
        game.Until(static () => Rosa.Object.Find("Store Button")!.Active);
        Assert.Equal((true, false), (Rosa.Object.Find("Requirement")!.Active, Rosa.Object.Find("Store Requirement")!.Active));
    }

    /// <summary>Without the panel, in the panel, and while the program is closed.</summary>
    [Theory]
    [InlineData(false, false)]
    [InlineData(true, false)]
    [InlineData(false, true)]
    public void What_was_done_is_paid_when_its_day_ends(bool panelIsOpen, bool programIsClosed)
    {
        clock = new(RosasFirstDay.AddHours(14.5));
        Start();
        Open();
        foreach (var task in new[] { 1, 2, 3 })
        {
            game.Tap($"{Tasks}Task {task}/Description");
            game.Until(() => Shown($"Task {task}/ProgressBar"));
        }
        var diamonds = PlayerResources.Diamonds;
        if (!panelIsOpen) game.Tap("Bottom UI/GirlsBTN");
        // The third one takes until after midnight.
        if (programIsClosed) ComeBackAfter(TimeSpan.FromHours(5));
        else game.Skip(TimeSpan.FromHours(5));
        game.Until(static () => Events.GetClaimedEventTokens() == 1);
        game.Advance(TimeSpan.FromSeconds(3));
        Assert.Equal((diamonds + 1, 0), (PlayerResources.Diamonds, FreeTime.EventTime));
        Open();
        Assert.Equal("Start", Read("Task 1/Description/Start"));
        ComeBackAfter(TimeSpan.FromMinutes(1));
        Assert.Equal(diamonds + 1, PlayerResources.Diamonds);
        Assert.Equal(1, Events.GetClaimedEventTokens());
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_last_token_counts_when_the_event_ends_before_it_is_claimed(bool programIsClosed)
    {
        clock = new(RosasFirstDay.AddDays(3));
        Start();
        foreach (var day in new[] { 0, 1, 2 }) Events.EventTasks[3 * day].Finish();
        Events.StoreState();
        Open();
        game.Tap(Tasks + "Task 1/Description");
        game.Until(static () => Shown("Task 1/ProgressBar"));
        if (programIsClosed) ComeBackAfter(TimeSpan.FromHours(20));
        else game.Skip(TimeSpan.FromHours(20));
        game.Until(static () => Events.CurrentEvent!.EventID == 7);
        game.Until(static () => Girls.IsUnlocked(Rosa.Data.Id));
        Assert.Equal((0, 9), (Events.GetClaimedEventTokens(), Events.EventTasks.Length));
        game.Until(() => game.Get(Congratulations).IsShown);
        game.Tap(Congratulations + "/Accept Button");
        CloseReport();
        Open();
        Assert.True(game.Get("Task System/Dialog/Miss Reward/Upcoming Events").IsShown);
    }

    /// <summary>Four hours beside a clock with two: who gave up there lost the girl, or paid for the last token.</summary>
    [Fact]
    public void Whoever_comes_late_reads_that_it_is_not_too_late()
    {
        const string Heading = "Task System/Dialog/Tasks/Layout/Information/Today";
        clock = new(RosasFirstDay.AddHours(6));
        Start();
        Open();
        Assert.Equal("Today", game.Get<Text>(Heading).Value);
        StartAfter(TimeSpan.FromHours(7));
        var day = game.Get("Task System/Dialog/Rewards/Days").Children[0];
        Assert.Equal((false, true), (day.Find("Missed")!.Active, day.Find("Day")!.Active));
        game.Skip(TimeSpan.FromHours(2));
        game.Until(() => day.Find("Complete")!.Active);

        // On the last day it is won with the event's end.
        foreach (var earlier in new[] { 1, 2 }) Events.EventTasks[3 * earlier].Finish();
        StartAfter(TimeSpan.FromHours(68));
        game.Until(static () => Girls.IsUnlocked(Rosa.Data.Id));

        void StartAfter(TimeSpan time)
        {
            game.Skip(time);
            game.Frame(70);
            CloseReport();
            Assert.Equal("Started tasks still count", game.Get<Text>(Heading).Value);
            game.Tap(Tasks + "Task 1/Description");
            game.Until(static () => Shown("Task 1/ProgressBar"));
            // He would pay to finish it in time.
            game.Tap(Tasks + "Task 3/Description");
            game.Frame(70);
            Assert.Equal("Started tasks still count", game.Get<Text>(Heading).Value);
            game.Skip(TimeSpan.FromHours(2.1));
            game.Frame(70);
        }
    }

    [Fact]
    public void Diamonds_finish_a_task_buy_missing_tokens_and_bring_back_a_missed_event()
    {
        Start();
        PlayerResources.Diamonds = 500;
        Open();
        game.Tap(Tasks + "Task 1/Description");
        game.Until(static () => Shown("Task 1/ProgressBar"));
        // Four hours cost less in the store.
        PanelScript.Current!.ClickTimeSkips();
        game.Frame(20);
        game.Tap("Store Revamp/Content/Special Content/Time Skips/Parent/Layout/Selection/Small Skip/Button");
        game.Frame(20);
        Assert.Equal("Event tasks won't finish any sooner", game.Get<Text>("Popups/Confirm Purchase/Dialog/Small Print").Value);
        game.Press(Key.Escape);
        Open();
        game.Skip(TimeSpan.FromMinutes(233));
        game.Frame(90);
        Assert.Equal("2", Read("Task 1/Purchase/Cost"));
        game.Tap(Tasks + "Task 1/Purchase");
        Assert.Equal(Read("Task 1/Title"), game.Get<Text>("Popups/Confirm Purchase/Dialog/Name").Value);
        game.Tap("Popups/Confirm Purchase/Dialog/Pay Button");
        game.Tap(Tasks + "Task 1/Description");
        game.Until(() => game.Get(Congratulations).IsShown);
        game.Tap(Congratulations + "/Accept Button");
        Assert.Equal(498, PlayerResources.Diamonds);

        // An ad that was watched brings an hour.
        game.Tap(Tasks + "Task 2/Description");
        game.Until(static () => Shown("Task 2/ProgressBar"));
        Events.AdSkipTask(1, 60);
        Assert.Equal("Claim!", Read("Task 2/Description/Start"));

        // One that ends while the player still thinks about paying costs nothing.
        game.Tap(Tasks + "Task 3/Description");
        game.Until(static () => Shown("Task 3/ProgressBar"));
        game.Tap(Tasks + "Task 3/Purchase");
        game.Frame(20);
        Assert.True(Popup.IsOpen("Confirm Purchase"));
        game.Skip(Events.EventTasks[2].TaskData!.Duration);
        Events.CompleteDueTasks();
        game.Frame(2);
        Assert.Equal(("Claim!", false), (Read("Task 3/Description/Start"), Popup.IsOpen("Confirm Purchase")));

        game.Tap("Task System/Dialog/Rewards/Purchase Now");
        game.Tap("Popups/Confirm Purchase/Dialog/Pay Button");
        Assert.Equal((477, true, 4), (PlayerResources.Diamonds, Girls.IsUnlocked(Rosa.Data.Id), Events.GetClaimedEventTokens()));
        game.Until(() => game.Get(Congratulations).IsShown);
        game.Tap(Congratulations + "/Accept Button");

        var dorov = Girl.FindGirl(Balance.GirlName.Dorov)!;
        Assert.Equal("21", game.Get<Text>("Task System/Dialog/Miss Reward/Purchase Last Event/Cost").Value);
        game.Tap("Task System/Dialog/Miss Reward/Purchase Last Event");
        game.Frame(30);
        game.Screenshot("events-missed");
        Assert.Equal("For the day you meet Dorov", game.Get<Text>("Task System/Confirm Previous Purchase/Dialog/Small Print").Value);
        game.Tap("Task System/Confirm Previous Purchase/Dialog/Pay Button");
        Assert.Equal(456, PlayerResources.Diamonds);
        Assert.True(dorov.LifetimeOutfits.HasFlag(Requirement.OutfitType.LTE));
        game.Until(() => game.Get(Congratulations).IsShown);
        game.Tap(Congratulations + "/Accept Button");
        // Nobody finds them among her gifts yet.
        Assert.False(Notifications.TakeBack("outfits_are_among_gifts"));
        // Rosa has come, and hers are there.
        Events.Claim(7, displayPopup: true, sendKorvaneUpdate: false, rebuildAchievements: false);
        Assert.True(Notifications.TakeBack("outfits_are_among_gifts"));
    }

    [Fact]
    public void A_missed_girl_who_was_bought_elsewhere_is_not_offered_any_more()
    {
        clock = new(RosasFirstDay.AddDays(5));
        Start();
        PlayerResources.Diamonds = 500;
        Open();
        game.Tap("Task System/Dialog/Miss Reward/Purchase Last Event");
        game.Frame(30);
        // The bar stays in reach, and the question goes with its page.
        game.Tap("Bottom UI/JobsBTN");
        Open();
        Assert.False(game.Get("Task System/Confirm Previous Purchase").IsShown);
        game.Tap("Task System/Dialog/Miss Reward/Purchase Last Event");
        game.Frame(30);
        Assert.True(game.Get("Task System/Confirm Previous Purchase").IsShown);
        KorvaneIntegration.AwardItem(KorvaneInventory.KorvaneItem.Rosa);
        game.Advance(TimeSpan.FromSeconds(2));
        Assert.False(game.Get("Task System/Confirm Previous Purchase").Active);
        Assert.True(game.Get("Task System/Dialog/Miss Reward/Upcoming Events").IsShown);
    }

    /// <summary>Hours and time blocks would bring nothing. The other tasks pay as ever.</summary>
    [Fact]
    public void Nobody_works_for_the_girl_whom_he_has_bought()
    {
        Start();
        Open();
        Assert.Equal("Start", Read("Task 1/Description/Start"));
        KorvaneIntegration.AwardItem(KorvaneInventory.KorvaneItem.Rosa);
        game.Advance(TimeSpan.FromSeconds(2));
        Assert.Equal("Owned", Read("Task 1/Description/Start"));
        Assert.False(game.Get<Button>(Tasks + "Task 1/Description").Interactable);
        Assert.Equal("Start", Read("Task 2/Description/Start"));
        game.Screenshot("events-owned");
    }

    /// <summary>Whoever joins late gets an event that he can finish.</summary>
    [Theory]
    [InlineData(24, 6, 4, 28)]
    [InlineData(26, 10, 2, 14)]
    [InlineData(28, 6, 3, 28)]
    public void A_newcomer_has_time_enough(int day, short eventId, int tokens, int cost)
    {
        clock = new(new DateTimeOffset(2026, 12, day, 11, 0, 0, TimeSpan.Zero));
        Start(isNew: true);
        var now = Events.CurrentEvent!;
        Assert.Equal((eventId, tokens, cost, tokens * 3), (now.EventID, now.TokenRequirement, now.FinishCost, Events.EventTasks.Length));
        var end = now.EndTimeUTC;
        ComeBackAfter(TimeSpan.FromHours(2));
        Assert.Equal((eventId, end), (Events.CurrentEvent!.EventID, Events.CurrentEvent.EndTimeUTC));
        GameState.currentState!.PrepareReset();
        Portal.Open();
        game.Until(static () => GameState.UniverseReady.Value && Events is { CurrentEvent: not null });

        // When the series is over, the calendar counts again, also in a game that was never closed.
        game.Skip(TimeSpan.FromDays(14));
        Events.LoadEventInternal();
        game.Frame(10);
        Assert.Equal(TaskManager.GetGlobalEventID(), Events.CurrentEvent!.EventID);
        Assert.False(PlayerPrefs.HasKey("NewcomerEventID"));
    }

    /// <summary>Rosa is won already, and her outfits come next.</summary>
    [Fact]
    public void Whoever_starts_over_is_no_newcomer_to_what_he_has_won()
    {
        clock = new(RosasFirstDay.AddDays(3));
        Start();
        Events.Claim(6, displayPopup: false, sendKorvaneUpdate: true, rebuildAchievements: true);
        GameState.currentState!.ResetAll();
        game.Until(static () => !GameState.UniverseReady.Value);
        game.Until(static () => GameState.UniverseReady.Value && Events.CurrentEvent != null, TimeSpan.FromSeconds(60));
        Assert.Equal((6, Events.CurrentEvent!.TokenRequirement), (Events.CurrentEvent.EventID, Events.GetClaimedEventTokens()));
        game.Skip(TimeSpan.FromDays(1));
        Events.LoadEventInternal();
        game.Frame(10);
        Assert.Equal(7, Events.CurrentEvent!.EventID);
    }

    /// <summary>On whatever day somebody begins, and though he wins everything that he meets.</summary>
    [Fact]
    public void For_two_years_there_is_always_something_new_to_win()
    {
        Start(isNew: true);
        var (first, last) = (Universe.Events[1].StartTimeUTC, Universe.Events[1].StartTimeUTC.AddYears(2));
        for (var begun = first; begun < last; begun = begun.AddDays(1))
        {
            TaskManager.DeleteNewcomerKeys();
            PlayerPrefs.SetInt("EventID", 0);
            HashSet<(TaskManager.EventRewardType, long)> owned = [];
            for (var day = begun; day < last; day = Events.CurrentEvent.EndTimeUTC)
            {
                clock.Shift += day.AddHours(12) - Time.UtcNow;
                Events.CheckEventCallback(validTime: true, loadEvent: false);
                PlayerPrefs.SetInt("EventID", Events.CurrentEvent!.EventID);
                var isNew = false;
                foreach (var prize in Prizes(Events.CurrentEvent)) isNew |= owned.Add(prize);
                Assert.True(isNew, $"begun on {begun:d}, nothing to win in event {Events.CurrentEvent.EventID} on {day:d}");
            }
        }
    }

    /// <summary>The sale brings her outfits as well, for what the event asks for her alone.</summary>
    [Fact]
    public void No_girl_is_on_sale_while_an_event_sells_her()
    {
        Start(isNew: true);
        var backend = Path.Combine(Checkout.Content, "backend");
        using var calendar = JsonDocument.Parse(File.ReadAllText(Path.Combine(backend, "calendar.json")));
        var sales = calendar.RootElement.GetProperty("Sales");
        var (first, every, lasts) = (sales.GetProperty("First").GetDateTime(), sales.GetProperty("EveryDays").GetDouble(), sales.GetProperty("LastsDays").GetDouble());
        var cheaper = File.ReadLines(Path.Combine(backend, "catalog.json")).Where(static line => line.Contains(".androidweekend.", StringComparison.Ordinal))
            .Select(static line => Utilities.GirlFromString(Utilities.LastPart(line.Split('"')[3]))).Where(static girl => girl != Balance.GirlName.Unknown).Select(static girl => (short)girl.MainId()).ToArray();
        Assert.NotEmpty(cheaper);
        foreach (var e in Universe.Events.Values.Where(e => e.RewardType[0] is TaskManager.EventRewardType.NewGirl or TaskManager.EventRewardType.AllOutfits && e.RewardGirlsID.Intersect(cheaper).Any()))
        {
            var sale = first.AddDays(Math.Floor((e.EndTimeUTC - first).TotalDays / every) * every);
            Assert.True(sale.AddDays(lasts) <= e.StartTimeUTC, $"{e.Name} from {e.StartTimeUTC:d} to {e.EndTimeUTC:d}, and the sale from {sale:d}");
        }
    }

    static IEnumerable<(TaskManager.EventRewardType, long)> Prizes(EventData e) => e.RewardType[0] switch
    {
        TaskManager.EventRewardType.ExclusivePinup => [(e.RewardType[0], e.RewardAmount[0])],
        TaskManager.EventRewardType.AllOutfits => e.RewardGirlsID.SelectMany(static girl => AllOutfits.Select(outfit => (outfit, (long)girl))),
        var kind => e.RewardGirlsID.Select(girl => (kind, (long)girl)),
    };

    static readonly TaskManager.EventRewardType[] AllOutfits =
    [
        TaskManager.EventRewardType.UniqueOutfit, TaskManager.EventRewardType.HolidayOutfit, TaskManager.EventRewardType.BikiniOutfit,
        TaskManager.EventRewardType.SchoolOutfit, TaskManager.EventRewardType.WeddingOutfit,
    ];

    [Fact]
    public void A_clock_that_jumps_loses_nothing_and_earns_nothing()
    {
        Start();
        Events.EventTasks[0].Finish();
        Events.StoreState();
        Open();
        game.Tap(Tasks + "Task 2/Description");
        game.Until(static () => Shown("Task 2/ProgressBar"));
        clock.Shift = TimeSpan.FromHours(-2);
        game.Advance(TimeSpan.FromSeconds(3));
        Assert.True(Shown("Task 2/ProgressBar"));
        clock.Shift = default;
        clock.Shift = TimeSpan.FromDays(-7);
        game.Advance(TimeSpan.FromSeconds(3));
        Assert.Equal(4, Events.CurrentEvent!.EventID);
        clock.Shift = default;
        game.Skip(TimeSpan.FromSeconds(1));
        game.Advance(TimeSpan.FromSeconds(3));
        Assert.Equal((6, 1), (Events.CurrentEvent!.EventID, Events.GetClaimedEventTokens()));
        game.Until(static () => GameState.currentState!.IsOfflinePopupEnabled());
        game.Press(Key.Escape);
        game.Frame(5);
        Open();
        Assert.Equal("Start", Read("Task 2/Description/Start"));
    }

    [Fact]
    public void Without_a_server_nobody_is_sent_to_an_empty_screen()
    {
        game = GameHost.Start(saves, withBackend: false, clock: clock, taught: true);
        game.Frame(60);
        Assert.False(game.Get("Bottom UI/EventsBTN").Active);
        game.Get<PanelScript>("Canvas").ClickLTE();
        game.Frame(10);
        Assert.True(game.Get("Girls").IsShown);
    }

    [Fact]
    public void A_server_that_is_away_for_a_while_stops_nothing_for_ever()
    {
        Start();
        Open();
        game.Expect("[Korvane]*");
        game.Expect("[AnalyticsManager]*");
        LocalBackend.Current!.Fault = BackendFault.Broken;
        game.Skip(TimeSpan.FromHours(1));
        game.Advance(TimeSpan.FromSeconds(3));
        game.Tap(Tasks + "Task 2/Description");
        game.Advance(TimeSpan.FromSeconds(3));
        Assert.Equal(0, Events.EventTasks[1].DateStart);
        LocalBackend.Current.Fault = BackendFault.None;
        game.Advance(TimeSpan.FromSeconds(3));
        game.Tap(Tasks + "Task 2/Description");
        game.Until(static () => Shown("Task 2/ProgressBar"));
        Assert.True(game.Get("Bottom UI/EventsBTN/Countdown").IsShown);
    }

    void Start(bool isNew = false)
    {
        game = GameHost.Start(saves, clock: clock, taught: !isNew);
        game.Until(static () => Events.CurrentEvent != null && Events.EventTasks.Length > 0, TimeSpan.FromSeconds(20));
        game.Frame(10);
    }

    void ComeBackAfter(TimeSpan time)
    {
        game.Close();
        game.Dispose();
        clock.Advance(time);
        game = GameHost.Start(saves, clock: clock);
        game.Until(static () => Events.CurrentEvent != null && Events.EventTasks.Length > 0, TimeSpan.FromSeconds(20));
        game.Frame(10);
        if (!game.Get(Congratulations).Active) CloseReport();
    }

    void CloseReport()
    {
        if (game.Get("Popups/Offline Progress").Active) game.Tap("Popups/Offline Progress/VerticalLayoutContainer/Dialog/Buttons/Close Button");
    }

    void Open()
    {
        game.Tap("Bottom UI/EventsBTN");
        game.Frame(70);
    }

    static bool Shown(string path) => Scenes.Find("Canvas/" + Tasks + path) is { IsShown: true };
    string Read(string path) => game.Get<Text>(Tasks + path).Value;
}
