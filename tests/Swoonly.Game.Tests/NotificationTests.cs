using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>What reaches the player outside of the window, when, and when not.</summary>
public sealed class NotificationTests : IDisposable
{
    static readonly DateTimeOffset Evening = new(2027, 3, 1, 22, 0, 0, TimeSpan.Zero);

    readonly TestClock clock = new(Evening);
    readonly TestHost host;
    readonly Board board = new();

    public NotificationTests()
    {
        host = new TestHost(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly], Time = clock });
        Run.Start();
        MobileNotificationsManager.Platform = board;
    }

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("03:15", "03-02 08:15")]
    [InlineData("08:40", "03-02 08:40")]
    [InlineData("20:59", "03-02 20:59")]
    [InlineData("21:00", "03-03 08:00")]
    public void Nobody_is_woken(string at, string shown)
    {
        MobileNotificationsManager.AddNotification(new() { NotificationType = MobileNotificationType.Sale, FireTime = new DateTime(2027, 3, 2) + TimeSpan.Parse(at) });
        Assert.Equal(shown, Assert.Single(board.Pending).Value.FireTime.ToString("MM-dd HH:mm"));
    }

    /// <summary>The event ends at midnight in London: 9 in the morning in Tokyo, 4 in the afternoon before in Los Angeles.</summary>
    [Theory]
    [InlineData(0, "03-08 08:00")]
    [InlineData(9, "03-08 09:00")]
    [InlineData(-8, "03-08 08:00")]
    public void An_event_is_announced_in_the_morning_and_not_before_it_begins(int zone, string shown)
    {
        clock.Zone = TimeZoneInfo.CreateCustomTimeZone("there", TimeSpan.FromHours(zone), "there", "there");
        MobileNotificationsManager.AddNotification(new() { NotificationType = MobileNotificationType.LteGirl, FireTime = new DateTime(2027, 3, 8, 0, 0, 0, DateTimeKind.Utc) });
        Assert.Equal(shown, Assert.Single(board.Pending).Value.FireTime.ToString("MM-dd HH:mm"));
    }

    [Fact]
    public void What_the_game_says_while_it_waits_is_taken_back_when_the_player_returns()
    {
        Announce(MobileNotificationType.Sale);
        MobileNotificationsManager.DoOnApplicationPause(true);
        for (var id = 1; id < 4; id++) MobileNotificationsManager.AddNotification(new() { NotificationType = MobileNotificationType.PhoneFlingNewText, ID = id, FireTime = Time.Now.AddDays(1) });
        Assert.Equal([0, 0x1000001, 0x1000002, 0x1000003, 0x2000000], board.Pending.Keys.Order());
        // Two days after ten in the evening is too late in the evening.
        Assert.Equal(new DateTime(2027, 3, 4, 8, 0, 0), board.Pending[0].FireTime);

        MobileNotificationsManager.DoOnApplicationPause(false);
        Assert.Equal([0x2000000], board.Pending.Keys);
    }

    /// <summary>Most players never minimise anything: they open another window.</summary>
    [Fact]
    public void A_window_behind_others_counts_as_put_away()
    {
        host.Dispose();
        using var game = GameHost.Start(clock: GameHost.BeachDays, taught: true);
        MobileNotificationsManager.Platform = board;
        PlayerResources.TotalTime = 20;
        GameState.currentState!.LaunchPromotion();
        game.Until(() => board.Pending.Count > 0);
        Assert.Equal(["The weekend sale is on!", "A new season begins!"], board.Pending.OrderBy(static p => p.Key).Select(static p => p.Value.Title));

        game.Focus(false);
        game.Advance(TimeSpan.FromMinutes(2));
        Assert.Equal(2, board.Pending.Count);
        game.Advance(TimeSpan.FromMinutes(2));
        Assert.Contains(0, board.Pending.Keys);
        game.Focus(true);
        Assert.Equal(2, board.Pending.Count);
    }

    [Fact]
    public void A_refusal_holds_from_that_moment_on()
    {
        Announce(MobileNotificationType.Sale);
        MobileNotificationsManager.SaveLocalPermissionState(false);
        Assert.Empty(board.Pending);
        Announce(MobileNotificationType.Sale);
        MobileNotificationsManager.DoOnApplicationPause(true);
        Assert.Empty(board.Pending);
        Settings.LoadState();
        Assert.True(Settings.NotificationsDisabled);
    }

    [Fact]
    public void The_backends_list_replaces_and_leaves_out()
    {
        var soon = Time.Now.Date.AddDays(3).AddHours(12).ToBinary();
        ScheduledNotification Of(MobileNotificationType type, string title) => new() { NotificationType = type, Title = title, TargetDateTime = soon };
        Announce(MobileNotificationType.NewGirl);
        var (tooNew, past) = (Of(MobileNotificationType.NewGirl, "later"), Of(MobileNotificationType.LtePinup, "never"));
        (tooNew.MinVersion, past.TargetDateTime) = (GameState.CurrentVersion + 1, 0);
        MobileNotificationsManager.HandleScheduledNotifications([Of(MobileNotificationType.Sale, "first"), Of(MobileNotificationType.Sale, "second"), tooNew, past], [MobileNotificationType.NewPhoneFlingAvailable]);
        Assert.Equal("second", Assert.Single(board.Pending).Value.Title);
    }

    [Fact]
    public void After_a_long_sleep_one_message_is_enough()
    {
        List<string> shown = [];
        using var local = new LocalNotifications(data => shown.Add(data.Title));
        for (var hour = 1; hour < 6; hour++) local.Schedule(hour, "", new() { Title = $"{hour}", FireTime = Time.Now.AddHours(hour) });
        local.Cancel(4);
        local.ShowDue();
        Assert.Empty(shown);
        clock.Advance(TimeSpan.FromHours(4.5));
        local.ShowDue();
        clock.Advance(TimeSpan.FromHours(1));
        local.ShowDue();
        local.ShowDue();
        local.Schedule(6, "", new() { Title = "a sale", FireTime = Time.Now.AddHours(1) });
        clock.Advance(TimeSpan.FromDays(4));
        local.ShowDue();
        Assert.Equal(["3", "5"], shown);
    }

    static void Announce(MobileNotificationType type) => MobileNotificationsManager.AddNotification(new() { NotificationType = type, FireTime = Time.Now.Date.AddDays(2).AddHours(12) });

    sealed class Board : ILocalNotifications
    {
        public Dictionary<int, NotificationData> Pending { get; } = [];

        public void Schedule(int id, string group, NotificationData data) => Pending[id] = data;
        public void Cancel(int id) => Pending.Remove(id);
        public void CancelAll() => Pending.Clear();
    }
}
