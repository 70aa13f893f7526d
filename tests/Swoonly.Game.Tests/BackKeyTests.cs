namespace Swoonly.Game.Tests;

/// <summary>The back key closes what lies on top, and nothing else hears of it.</summary>
public sealed class BackKeyTests : IDisposable
{
    /// <summary>They want an answer: the key only asks whether to quit.</summary>
    static readonly string[] Questions = ["Save Migration Popup", "PES Offline", "Notifications Popup", "Intro Tutorial"];

    readonly TestHost host = MainScene.Open();

    public void Dispose() => host.Dispose();

    [Fact]
    public void Each_popup_closes_alone()
    {
        GameState.currentState!.Object.Get<PanelScript>()!.ClickJob();
        host.Frame();
        string[] wrong = [.. host.Get("Popups").Children.Where(static p => !p.Active && p.Find("Background Transparent") != null && p.Name != "Quit Popup").ToArray().Where(IsWrong).Select(static p => p.Name)];
        Assert.Equal([], wrong);
    }

    bool IsWrong(SceneObject popup)
    {
        popup.Active = true;
        host.Frame(2);
        host.Press(Key.Escape);
        var isQuestion = Questions.Contains(popup.Name);
        var asks = host.Get("Popups/Quit Popup").Active;
        var isWrong = popup.Active != isQuestion || asks != isQuestion || !host.Get("Jobs").Active;
        popup.Active = host.Get("Popups/Quit Popup").Active = false;
        GameState.currentState!.Object.Get<PanelScript>()!.ClickJob();
        host.Frame();
        return isWrong;
    }

    /// <summary>She has nothing to teach then.</summary>
    [Fact]
    public void A_thank_you_closes()
    {
        host.Get<IntroScreen>("Popups/Intro Tutorial").DiamondPurchase(usePesParticles: false);
        host.Frame(2);
        host.Press(Key.Escape);
        Assert.Equal((false, false), (host.Get("Popups/Intro Tutorial").Active, host.Get("Popups/Quit Popup").Active));
    }

    /// <summary>Girls go on talking while the player reads something else.</summary>
    [Theory]
    [InlineData("Popups/More")]
    [InlineData("Popups/Quit Popup")]
    public void What_appears_behind_a_popup_waits(string popup)
    {
        host.Get(popup).Active = true;
        var line = new LocalizationContext("", "Are you there?");
        host.Get<InteractionBox>("Girls/Interaction Box").Init(Girls.CurrentGirl!, line, false, 0, levelUp: false, "Close");
        host.Frame(2);
        Assert.True(host.Get("Girls/Interaction Box").Active);
        host.Press(Key.Escape);
        Assert.Equal((false, true), (host.Get(popup).Active, host.Get("Girls/Interaction Box").Active));
        host.Press(Key.Escape);
        Assert.False(host.Get("Girls/Interaction Box").Active);
    }

    /// <summary>A lesson keeps the player where he is, and not in a report that comes after it.</summary>
    [Fact]
    public void A_lock_holds_for_what_it_has_found()
    {
        var controller = GameState.currentState!.Object.Get<BackButtonController>()!;
        controller.LockView();
        var (more, quit) = (host.Get("Popups/More"), host.Get("Popups/Quit Popup"));
        more.Active = true;
        host.Frame(2);
        host.Press(Key.Escape);
        Assert.Equal((false, false), (more.Active, quit.Active));
        host.Press(Key.Escape);
        Assert.True(quit.Active);
    }

    [Fact]
    public void An_open_list_closes_before_the_settings_and_changes_stay()
    {
        host.Get("Popups/Settings Popup").Active = true;
        host.Frame(12);
        var list = host.Get("Popups/Settings Popup").GetBelow<DropDown>()!;
        var particles = host.Get<CheckBox>("Popups/Settings Popup/Dialog/Particle Checkbox");
        host.Tap(particles.Object);
        var chosen = particles.Checked;
        host.Tap(list.Object);
        Assert.True(list.IsOpen);
        host.Press(Key.Escape);
        Assert.Equal((false, true, chosen), (list.IsOpen, host.Get("Popups/Settings Popup").Active, particles.Checked));
        host.Press(Key.Escape);
        Assert.False(host.Get("Popups/Settings Popup").Active);
    }
}
