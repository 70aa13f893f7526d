namespace Swoonly.Game.Tests;

/// <summary>What a tap in a popup is answered with hides nothing of it, also where there is little room.</summary>
public sealed class ToastTests : IDisposable
{
    readonly GameHost game = GameHost.Start(taught: true, size: (450, 700));

    public void Dispose() => game.Dispose();

    [Fact]
    public void An_answer_covers_neither_words_nor_buttons_of_the_popup_in_front()
    {
        var popups = game.Get("Popups").Children.Where(static p => p.Get<BackButtonView>() != null && p.Name is not ("Debug" or "Debug Init")).ToArray();
        List<string> covered = [];
        // Behind all of them lies a picture, which has a shelf of its own.
        foreach (var popup in popups)
        {
            Popup.Show("Album Popup");
            popup.MoveToTop();
            popup.Active = true;
            game.Frame(40);
            Notifications.Answer("", "There was an error loading your game. Please try again!");
            game.Advance(TimeSpan.FromSeconds(1.5));
            var toast = Assert.Single(game.Get("Toasts/Rows").Children, static row => row.Get<Group>()!.Alpha > 0.5f);
            covered.AddRange(Seen(popup).Where(thing => Meet(thing, toast)).Select(static thing => thing.Path));
            foreach (var open in popups) open.Active = false;
        }
        Assert.Empty(covered);
    }

    /// <summary>On a small notebook four wishes reach down to what she says.</summary>
    [Fact]
    public void News_covers_neither_what_she_says_nor_what_she_wants()
    {
        game.Resize(540, 720);
        game.GrowUp();
        var girl = Girl.FindGirl(Balance.GirlName.Dadive)!;
        girl.SetLove((int)Girl.LoveLevel.Girlfriend);
        GameState.GetGirlScreen()!.SetGirl(girl);
        game.Frame(30);
        game.ClosePopups();
        Notifications.Clear();
        game.Advance(TimeSpan.FromSeconds(7));
        Notifications.AddNotification(Notifications.NotificationType.Message, "", "Meanwhile you earned $13.28M");
        game.Advance(TimeSpan.FromSeconds(1.5));
        var toast = Assert.Single(game.Get("Toasts/Rows").Children, static row => row.Get<Group>()!.Alpha > 0.5f);
        game.Screenshot("toast-wishes");
        Assert.Empty(Seen(game.Get("Girls")).Where(thing => Meet(thing, toast)).Select(static thing => thing.Path));
    }

    /// <summary>Whoever buys a girl of the phone is told what he waits for, in French with the most words. In a maximised window that is said beside the column.</summary>
    [Theory]
    [InlineData(450, 700, -1)]
    [InlineData(1366, 749, 1)]
    public void The_longest_news_can_be_read_to_its_end(int width, int height, int beginsAtEdge)
    {
        game.Resize(width, height);
        Notifications.AddNotification(Notifications.NotificationType.Message, "", "Miss Desirée viendra dès que vous vous serez parlé au téléphone !");
        game.Advance(TimeSpan.FromSeconds(1.5));
        var toast = Assert.Single(game.Get("Toasts/Rows").Children, static row => row.Get<Group>()!.Alpha > 0.5f).WorldCorners;
        Assert.InRange(toast.Min(static c => c.X), beginsAtEdge * Screen.Canvas.X / 2, Screen.Around.X / 2);
        Assert.InRange(toast.Max(static c => c.X), 0, Screen.Around.X / 2);
    }

    /// <summary>It needs some frames to sink, and stood bright on the dark screen.</summary>
    [Fact]
    public void The_risen_bar_is_as_dark_behind_a_popup_as_the_rest()
    {
        game.Tap("Bottom UI/JobsBTN");
        Notifications.AddNotification(Notifications.NotificationType.Message, "", "Something happened");
        game.Advance(TimeSpan.FromSeconds(1.5));
        Popup.Show("More");
        game.Frame(2);
        var tray = game.Get("Toast Tray");
        Assert.True(tray.IsShown);
        Assert.True(game.Host.Input.TargetAt(tray.WorldMiddle)!.IsBelow(game.Get("Popups")));
    }

    /// <summary>What fills the popup can also be tapped beside the toast.</summary>
    static IEnumerable<SceneObject> Seen(SceneObject popup) =>
    [
        .. popup.AllBelow<Text>(hiddenToo: false).Where(static text => text.Value.Length > 0).Select(static text => text.Object),
        .. popup.AllBelow<Button>(hiddenToo: false).Select(static button => button.Object).Where(static button => button.Height < Screen.Canvas.Y / 3),
    ];

    static bool Meet(SceneObject a, SceneObject b)
    {
        var (first, second) = (a.WorldCorners, b.WorldCorners);
        return first.Min(static c => c.X) < second.Max(static c => c.X) && first.Max(static c => c.X) > second.Min(static c => c.X)
            && first.Min(static c => c.Y) < second.Max(static c => c.Y) && first.Max(static c => c.Y) > second.Min(static c => c.Y);
    }
}
