using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>The board of the quickest players, and the names on it.</summary>
public sealed class LeaderboardTests
{
    static readonly TimeSpan Patience = TimeSpan.FromSeconds(20);

    static GameHost Open((int, int)? size = null)
    {
        var game = GameHost.Start(taught: true, size: size);
        game.Until(static () => KorvaneClient.LoggedIn);
        game.Tap("Bottom UI/LeaderboardBTN");
        return game;
    }

    static void WaitForBoard(GameHost game) => game.Until(() => game.Get("Leaderboard/Table/Rows/Rank 1").IsShown, Patience);

    [Fact]
    public void Somebody_without_a_name_chooses_one_and_sees_the_board()
    {
        using var game = Open();
        const string picker = "Leaderboard/Name Picker";
        game.Until(() => game.Get(picker).IsShown, Patience);
        game.Frame(10);
        game.Screenshot("leaderboard-name");
        var names = game.Get<LeaderboardUsernamePicker>(picker);
        names.SetFirstNameIndex(0);
        names.SetLastNameIndex(1);
        // Nothing stands before the first word.
        game.Tap(picker + "/First Name/Button Up");
        game.Tap(picker + "/First Name/Button Down");
        game.Tap(picker + "/First Name/Button Down");
        // Let go between two words, it comes to rest on the nearer one.
        game.Drag(picker + "/First Name/Container", new(0, -90));
        game.Tap(picker + "/First Name/Button Down");
        // A word that is clicked comes to the middle, and the wheel turns them, also bit by bit.
        game.Tap(game.Get(picker + "/First Name/Container/Content").Children[3]);
        foreach (var turns in new[] { -3, 0.6f, 0.6f }) game.Wheel(picker + "/First Name/Container", turns);
        for (var i = 0; i < 3; i++) game.Tap(picker + "/First Name/Button Up");
        game.Tap(picker + "/Last Name/Button Up");
        // Neither a second tap on the page's button nor another page takes the choice away.
        foreach (var button in new[] { "LeaderboardBTN", "GirlsBTN", "LeaderboardBTN" }) game.Tap("Bottom UI/" + button);
        ushort chosen = 0;
        names.OnUsernameSelected.Add(name => chosen = name);
        game.Tap(picker + "/Confirm Button");
        Assert.Equal(0x0301, chosen);
        Assert.Equal("Lucky Thunder", Leaderboard.Username);
        WaitForBoard(game);
        // Nobody's bar holds more than this.
        game.Get("Bottom UI/FlingsBTN").Active = true;
        game.Frame(30);
        game.Screenshot("leaderboard");
        Assert.Equal("Tiny Thunder", game.Get<Text>("Leaderboard/Table/Rows/Rank 1/Name").Value);
        Assert.DoesNotContain(game.Get("Leaderboard/Table/Rows").AllBelow<LeaderboardEntry>(), static r => r.Bold || r.Highlight);

        // The name stays, although the login is older than it.
        game.Tap("Bottom UI/GirlsBTN");
        game.Tap("Bottom UI/LeaderboardBTN");
        WaitForBoard(game);
        Assert.False(game.Get(picker).IsShown);
    }

    [Fact]
    public void A_board_that_does_not_come_says_so()
    {
        using var game = Open((720, 960));
        game.Until(() => game.Get("Leaderboard/Name Picker").IsShown, Patience);
        LocalBackend.Current!.Fault = BackendFault.Maintenance;
        game.Expect("*Error setting username*");
        game.Expect("*Error getting leaderboard data*");
        game.Tap("Leaderboard/Name Picker/Confirm Button");
        game.Until(() => game.Get("Leaderboard/Table/Error").IsShown, Patience);
        game.Screenshot("leaderboard-error");

        // Nor when the login of the next day brings no account.
        game.Tap("Bottom UI/GirlsBTN");
        game.Skip(TimeSpan.FromMinutes(6));
        KorvaneClient.LogInAgain();
        game.Until(static () => !KorvaneClient.LoggedIn);
        game.Tap("Bottom UI/LeaderboardBTN");
        game.Until(() => game.Get("Leaderboard/Table/Error").IsShown, Patience);
        LocalBackend.Current!.Fault = BackendFault.None;
    }

    [Theory]
    [InlineData(65.43, "00:01:05.43")]
    [InlineData(59.999, "00:01:00.00")]
    [InlineData(616320, "7d 03:12:00.00")]
    public void Scores_are_times(double seconds, string text)
    {
        using var host = Worlds.Start();
        Assert.Equal(text, LeaderboardUI.FormatScore(seconds));
    }

    [Fact]
    public void A_name_is_two_places_in_the_lists()
    {
        using var host = Worlds.Load();
        host.Finish(Leaderboard.LoadUsernames());
        Assert.Equal("Tiny Waffle", Leaderboard.DecodeUsername(0x0102));
        Assert.Equal(0x0102, Leaderboard.EncodeUsername("Tiny", "Waffle"));
        Assert.Equal(0, Leaderboard.EncodeUsername("Tiny", "Nobody"));
        // Half a name, none, and one beyond the lists.
        Assert.All(new ushort[] { 0x00ff, 0x0100, 0x01ff }, static name => Assert.Null(Leaderboard.DecodeUsername(name)));
    }
}
