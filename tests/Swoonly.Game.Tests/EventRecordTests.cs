namespace Swoonly.Game.Tests;

/// <summary>Which events were won: on this computer, on another one, and in versions long ago.</summary>
public sealed class EventRecordTests : IDisposable
{
    const string Record = "CompletedEvents";

    readonly GameHost game;

    public EventRecordTests()
    {
        game = GameHost.Start(taught: true, clock: new TestClock(new DateTimeOffset(2026, 12, 25, 12, 0, 0, TimeSpan.Zero)));
        game.Until(static () => Events.CurrentEvent != null);
    }

    public void Dispose() => game.Dispose();

    static TaskManager Events => GameState.GetTaskSystem()!;

    /// <summary>Also while she is still on the phone, and dresses that came with a pack.</summary>
    [Fact]
    public void Nobody_pays_for_what_the_store_has_sold_him()
    {
        Assert.Equal((false, false), (TaskManager.HasEquivalent(10), TaskManager.HasEquivalent(11)));
        KorvaneInventory.InventoryObjects = Requirement.OutfitType.SchoolUniform;
        KorvaneInventory.AwardItem(KorvaneInventory.KorvaneItem.Generica);
        Assert.Equal((true, true), (TaskManager.HasEquivalent(10), TaskManager.HasEquivalent(11)));
    }

    [Fact]
    public void Both_sides_are_added_up_and_what_was_won_is_given_again()
    {
        TaskManager.ClearCompletedEvents();
        PlayerPrefs.SetString(Record, Bits(4), ignorePes: true);
        KorvaneIntegration.CompletedEventsKorvane = Bits(10);
        Events.CompareAgainstServer();
        Assert.Equal(Bits(4, 10), PlayerPrefs.GetString(Record, ignorePes: true));
        game.Until(static () => KorvaneIntegration.CompletedEventsKorvane == Bits(4, 10));
        Assert.Equal((true, true, false), (TaskManager.GirlOwnedThroughLte(37), TaskManager.HasEquivalent(10), TaskManager.GirlAndItemsOwnedThroughLte(37)));
        var quill = Girl.FindGirl(Balance.GirlName.Quill)!;
        Assert.True(quill.LifetimeOutfits.HasFlag(Requirement.OutfitType.SchoolUniform));

        // What is claimed here reaches the server.
        Events.Claim(5, displayPopup: false, sendKorvaneUpdate: true, rebuildAchievements: true);
        game.Until(static () => KorvaneIntegration.CompletedEventsKorvane == Bits(4, 5, 10));
        Assert.True(TaskManager.GirlAndItemsOwnedThroughLte(37));
        game.Expect("Universe was missing event 4000");
        Events.Claim(4000, displayPopup: true, sendKorvaneUpdate: true, rebuildAchievements: true);
        Assert.False(TaskManager.IsCompletedEventSet(4000));
    }

    /// <summary>Its record comes when the page was filled already.</summary>
    [Fact]
    public void An_event_that_was_won_on_another_computer_offers_no_token()
    {
        game.Tap("Bottom UI/EventsBTN");
        game.Frame(70);
        var task = game.Get<Text>("Task System/Dialog/Tasks/Layout/Task 1/Description/Start");
        Assert.Equal("Start", task.Value);
        KorvaneIntegration.CompletedEventsKorvane = Bits(6);
        KorvaneIntegration.CheckLTE();
        Assert.Equal(("Completed!", 4), (task.Value, Events.GetClaimedEventTokens()));
    }

    [Fact]
    public void Older_records_are_taken_over_once()
    {
        PlayerPrefs.DeleteKey(Record, ignorePes: true);
        PlayerPrefs.SetInt("Completed2017Events", 1 | 1 << 12);
        PlayerPrefs.SetLong("Completed2018Events", 1 | 1L << 48);
        PlayerPrefs.SetLong("Completed2020Events", 1L << 31);
        TaskManager.LoadCompletedEvents();
        Assert.Equal([1, 13, 133], Enumerable.Range(0, 200).Where(TaskManager.IsCompletedEventSet));
        Assert.False(PlayerPrefs.HasKey("Completed2018Events"));

        game.Expect("[AutoResizeBitArray]*");
        PlayerPrefs.SetString(Record, "no record", ignorePes: true);
        TaskManager.LoadCompletedEvents();
        Assert.False(TaskManager.IsCompletedEventSet(13));
    }

    [Fact]
    public void Refunded_tokens_are_spent_and_the_next_event_is_announced()
    {
        KorvaneIntegration.EventTokenRefund = 2;
        Events.RefundTokens();
        Assert.Equal((2, 0), (Events.GetClaimedEventTokens(), KorvaneIntegration.EventTokenRefund));
        KorvaneInventory.Promotion = "";
        Assert.Null(Events.GetNextLteNotification());
        KorvaneInventory.Promotion = "notifylte.";
        var news = Events.GetNextLteNotification()!;
        Assert.Equal((MobileNotificationType.LteOutfits, 7, new DateTime(2026, 12, 28)), (news.NotificationType, news.ID, news.FireTime));
    }

    /// <summary>Every event has a picture and an icon, and what it brings is the player's.</summary>
    [Fact]
    public void A_picture_that_was_won_lies_in_the_album()
    {
        var pictures = new Dictionary<string, Bundle>();
        foreach (var name in Universe.Events.Values.Select(static e => e.AssetBundleName).Distinct()) GameState.AssetManager!.GetBundle("universe/" + name, downloadWithoutPrompt: true, bundle => pictures[name] = bundle!);
        game.Until(() => pictures.Count == 2);
        Assert.Empty(Universe.Events.Values.Where(e => !pictures[e.AssetBundleName].Contains(e.RewardSpriteName) || !pictures[e.AssetBundleName].Contains(e.IconName)).Select(static e => e.EventID));

        var won = Universe.Events.Values.First(static e => e.RewardType.Contains(TaskManager.EventRewardType.ExclusivePinup));
        Assert.False(Album.IsPinupUnlocked((int)won.RewardAmount[0]));
        Events.Claim(won.EventID, displayPopup: true, sendKorvaneUpdate: true, rebuildAchievements: true);
        Assert.True(Album.IsPinupUnlocked((int)won.RewardAmount[0]));
        game.Until(() => game.Get("Popups/Affection Milestone").IsShown);
        game.Frame(40);
        game.Screenshot("events-picture");
    }

    /// <summary>What a day brings, in the player's purse.</summary>
    [Theory]
    [InlineData(TaskManager.TaskRewardType.Cash, 3, "You earned $7.50k")]
    [InlineData(TaskManager.TaskRewardType.Cash, 2, "You earned $500")]
    [InlineData(TaskManager.TaskRewardType.Reset, 10, "You earned a +10 reset boost!")]
    [InlineData(TaskManager.TaskRewardType.Diamond, 2, "You earned 2 diamonds!")]
    [InlineData(TaskManager.TaskRewardType.TimeBlock, 1, "You earned a time block!")]
    [InlineData(TaskManager.TaskRewardType.Job, 90, "You earned a 1h job skip!")]
    [InlineData(TaskManager.TaskRewardType.Hobby, 30, "You earned a 30m hobby skip!")]
    public void A_task_pays_what_it_says(TaskManager.TaskRewardType kind, int amount, string said)
    {
        const string row = "Task System/Dialog/Tasks/Layout/Task 2/";
        var data = Events.EventTasks[4].TaskData!;
        (data.RewardType, data.RewardAmount, data.Duration) = (kind, amount, TimeSpan.FromSeconds(10));
        GameState.TimeMultiplier.Value = 2040;
        var (cash, diamonds, blocks) = (PlayerResources.Cash, PlayerResources.Diamonds, FreeTime.PurchasedTime);
        game.Tap("Bottom UI/EventsBTN");
        game.Frame(70);
        game.Tap(row + "Description");
        game.Until(() => game.Get<Text>(row + "Description/Start").Value == "Claim!");
        // Nobody works or practises, and he reads it before he takes the hour.
        Assert.Equal(kind switch { TaskManager.TaskRewardType.Job => "+$0", TaskManager.TaskRewardType.Hobby => "Pick a hobby", _ => null }, game.Get(row + "Gain") is { IsShown: true } gain ? gain.Get<Text>()!.Value : null);
        game.Tap(row + "Description");
        game.Until(() => game.Get("Popups/Affection Milestone").IsShown);
        Assert.Equal(said, game.Get<Text>("Popups/Affection Milestone/Bottom Text").Value);
        Assert.Equal(kind == TaskManager.TaskRewardType.Cash ? (amount == 3 ? 7500 : 500) : 0, PlayerResources.Cash - cash);
        Assert.Equal((kind == TaskManager.TaskRewardType.Diamond ? 2 : 0, kind == TaskManager.TaskRewardType.TimeBlock ? 1 : 0), (PlayerResources.Diamonds - diamonds, FreeTime.PurchasedTime - blocks));
        Assert.Equal(kind == TaskManager.TaskRewardType.Reset ? 2048 : 2040, GameState.TimeMultiplier.Value);
    }

    static string Bits(params int[] events)
    {
        var bits = new AutoResizeBitArray(0);
        foreach (var number in events) bits[number] = true;
        return bits.ToBase64();
    }
}
