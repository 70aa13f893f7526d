namespace Swoonly.Game.Tests;

/// <summary>The game without a mouse.</summary>
public sealed class KeyboardTests : IDisposable
{
    readonly TestHost game = MainScene.Open();

    public void Dispose() => game.Dispose();

    Keyboard Keyboard => game.Get<Keyboard>("Keys");

    void Open(string part)
    {
        if (part == "Girls/Popups/Gifting") game.Get<Gifting>(part).Init(0);
        else if (part.StartsWith("Popups", StringComparison.Ordinal)) game.Get(part).Active = true;
        else if (part != "Girls") game.Tap($"Bottom UI/{part}BTN");
        game.Frame(40);
    }

    /// <summary>Whatever lies around it.</summary>
    [Theory]
    [InlineData("Jobs", "job-row")]
    [InlineData("Girls/Popups/Gifting", "gift-slot")]
    [InlineData("Popups/More", "Memory Album Button")]
    [InlineData("Popups/Memory Album", "Picture 1")]
    public void The_first_arrow_leads_into_what_was_opened(string part, string first)
    {
        Open(part);
        foreach (var arrow in new[] { Key.Down, Key.Right, Key.Left })
        {
            Keyboard.Chosen = null;
            game.Press(arrow);
            Assert.Equal((arrow, first), (arrow, Keyboard.Chosen?.Object.Name));
        }
    }

    [Theory]
    [InlineData("Girls")]
    [InlineData("Jobs")]
    [InlineData("Store")]
    [InlineData("Girls/Popups/Gifting")]
    [InlineData("Popups/More")]
    public void Arrows_reach_whatever_the_mouse_does(string part)
    {
        Open(part);
        var wanted = game.Get("Canvas").AllBelow<Button>(hiddenToo: false).Where(static b => b.CanInteract && (b.Sink > 0 || b.Object.Name == "Touch") && Pointer.Reaches(b.Object)).ToArray();
        game.Press(Key.Down);
        var reached = new HashSet<Button> { Keyboard.Chosen! };
        var open = new Queue<Button>(reached);
        while (open.TryDequeue(out var from))
            foreach (var arrow in new[] { Key.Up, Key.Down, Key.Left, Key.Right })
            {
                Keyboard.Chosen = from;
                game.Press(arrow);
                if (reached.Add(Keyboard.Chosen!)) open.Enqueue(Keyboard.Chosen!);
            }
        Assert.Equal([], wanted.Except(reached).Select(static b => b.Object.Path));
    }

    /// <summary>Between the two, presents and dates are still locked, and her portrait below is nearer.</summary>
    [Fact]
    public void An_arrow_stays_in_its_row()
    {
        const string row = "Girls/Girl Information/Interaction Buttons/";
        foreach (var locked in new[] { "Gift Button", "Date Button" }) game.Get<Button>(row + locked).Interactable = false;
        Keyboard.Chosen = game.Get<Button>(row + "Talk Button");
        game.Press(Key.Right);
        Assert.Equal("Poke Button", Keyboard.Chosen.Object.Name);
    }

    /// <summary>Of all the girls only five have room.</summary>
    [Fact]
    public void An_arrow_goes_on_where_the_row_leaves_the_window()
    {
        foreach (var girl in Girl.ActiveGirls.OfType<Girl>().Take(9)) girl.SetLove(1);
        GameState.GetGirlScreen()!.UnlockGirls();
        game.Frame(10);
        var girls = game.Get("Girls/Girl List").AllBelow<Girl>(hiddenToo: false).Where(static g => Girls.IsUnlocked(g.GirlName)).ToArray();
        Keyboard.Chosen = girls[0].Object.GetBelow<Button>();
        foreach (var next in girls.Skip(1))
        {
            game.Press(Key.Right);
            Assert.Equal(next, Keyboard.Chosen?.Object.GetAbove<Girl>());
        }
    }

    /// <summary>Half of the sixth one shows, and its middle is below the bar.</summary>
    [Fact]
    public void An_arrow_goes_on_where_a_row_lies_below_the_bar()
    {
        game.Resize(1920, 1000);
        foreach (var hobby in game.Get("Hobbies").AllBelow<Hobby2>()) hobby.Unlock(spawnParticles: false);
        Open("Hobby");
        var rows = game.Get("Hobbies").AllBelow<Hobby2>(hiddenToo: false).ToArray();
        Keyboard.Chosen = rows[0].Object.Get<Button>();
        foreach (var next in rows.Skip(1))
        {
            game.Press(Key.Down);
            Assert.Equal(next.Object, Keyboard.Chosen?.Object);
        }
    }

    /// <summary>What is missing then comes a frame later, and where pictures are loaded that is a long one.</summary>
    [Fact]
    public void A_page_is_complete_when_a_key_brings_it()
    {
        game.Host.Input.KeyChanged(Key.D3, true);
        game.Until(() => game.Get("Hobbies").IsShown);
        Assert.DoesNotContain("", game.Get("Hobbies").AllBelow<Hobby2>().Select(static h => h.Object.Find<Text>("Hobby Title Text")!.Value));
    }

    /// <summary>Both come while a slow computer is still drawing.</summary>
    [Fact]
    public void Two_quick_Tabs_lead_two_pages_on()
    {
        for (var press = 0; press < 4; press++) game.Host.Input.KeyChanged(Key.Tab, press % 2 == 0);
        game.Frame(2);
        Assert.True(game.Get("Hobbies").IsShown);
    }

    [Fact]
    public void Enter_puts_an_explanation_away()
    {
        Open("Popups/Reset Info Popup");
        game.Press(Key.Enter);
        Assert.False(game.Get("Popups/Reset Info Popup").Active);
    }

    /// <summary>They open the window's menu, or change the way to write.</summary>
    [Theory]
    [InlineData(Key.Alt)]
    [InlineData(Key.Control)]
    public void Shortcuts_of_the_desktop_press_nothing(Key held)
    {
        Open("Popups/Reset Info Popup");
        game.Host.Input.KeyChanged(held, true);
        game.Press(Key.Space);
        Assert.True(game.Get("Popups/Reset Info Popup").Active);
    }

    [Fact]
    public void A_language_is_chosen()
    {
        Open("Popups/Settings Popup");
        foreach (var key in new[] { Key.Up, Key.Enter, Key.Up, Key.Up, Key.Enter })
        {
            game.Press(key);
            game.Frame(2);
        }
        var list = game.Get("Popups/Settings Popup").GetBelow<DropDown>()!;
        Assert.Equal((false, list.Options[^2]), (list.IsOpen, list.SelectedText));
    }

    [Fact]
    public void A_chat_is_opened_read_and_answered()
    {
        Girl.FindGirl(Balance.GirlName.Elle)!.SetLove(2);
        GameState.currentState!.CheckCellphoneUnlock();
        Open("Flings");
        game.Press(Key.Down);
        game.Press(Key.Enter);
        var reply = game.Get("Cellphone/Phone UI/Messenger/Divider/Highlight");
        game.Until(() => reply.IsShown);
        game.Frame(30);
        game.Press(Key.Enter);
        Assert.True(game.Get("Cellphone/Phone UI/Messenger/Reply").IsShown);
        game.Frame(30);
        game.Press(Key.Enter);
        Assert.False(reply.IsShown);
        game.Press(Key.Escape);
        Assert.True(game.Get("Cellphone/Phone UI/Contacts").IsShown);
    }

    [Fact]
    public void Digits_and_tab_change_the_page_unless_something_lies_over_it()
    {
        game.Press(Key.D2);
        Assert.True(game.Get("Jobs").Active);
        game.Press(Key.Tab);
        Assert.Equal((false, true), (game.Get("Jobs").Active, game.Get("Hobbies").Active));
        Open("Popups/More");
        game.Press(Key.D1);
        Assert.True(game.Get("Hobbies").Active);
        game.Press(Key.Escape);

        // The ring stays on the tab that it has opened, and on no other one: Enter would lead back there.
        var jobs = Keyboard.Chosen = game.Get<Button>("Bottom UI/JobsBTN");
        game.Press(Key.Enter);
        game.Frame(2);
        Assert.Equal((true, jobs), (game.Get("Jobs").Active, Keyboard.Chosen));
        game.Press(Key.D3);
        game.Frame(2);
        Assert.Equal((true, null), (game.Get("Hobbies").Active, Keyboard.Chosen));

        // As in a season that has only begun.
        foreach (var button in game.Get("Bottom UI").Children) button.Active = false;
        game.Press(Key.Tab);
        Assert.True(game.Get("Hobbies").Active);
    }
}
