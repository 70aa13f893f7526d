using System.Numerics;

namespace Swoonly.Engine.Tests;

public sealed class PointerTests : IDisposable
{
    readonly TestHost host = TestHost.Start();
    readonly SceneObject canvas = SceneObject.New("Canvas");

    public PointerTests() => canvas.Size = new(1080, 1920);

    public void Dispose() => host.Dispose();

    Button Button(string name, SceneObject parent, Vector2 at = default)
    {
        var o = SceneObject.New(name, parent);
        o.At = at;
        var button = o.Add<Button>();
        button.Clicked.Add(() => clicked.Add(name));
        return button;
    }

    readonly List<string> clicked = [];

    [Fact]
    public void The_topmost_object_gets_the_tap_and_passes_on_what_it_does_not_handle()
    {
        var below = Button("Below", canvas);
        var above = Button("Above", canvas);
        SceneObject.New("Picture", above.Object).Add<Image>().TakesPointer = true;
        host.Tap(above.Object);
        Assert.Equal(["Above"], clicked);
        Assert.Throws<TestFailure>(() => host.Tap(below.Object));

        above.Enabled = false;
        above.Object.Find("Picture")!.Active = false;
        host.Tap(below.Object);
        Assert.Equal(["Above", "Below"], clicked);

        below.Interactable = false;
        Assert.Contains("switched off", Assert.Throws<TestFailure>(() => host.Tap("Below")).Message);
        below.Press();
        Assert.Equal(2, clicked.Count);
    }

    [Fact]
    public void A_tap_that_was_on_its_way_leaves_alone_what_came_unasked()
    {
        Button("Offer", canvas);
        Pointer.Ignore();
        var middle = host.Host.Screen.Pixels / 2;
        host.Host.Input.PointerPressed(middle);
        host.Host.Input.PointerReleased(middle);
        // It came while a slow computer drew the first picture of the offer.
        host.Skip(TimeSpan.FromSeconds(1));
        Assert.Empty(clicked);
        // Who has read it answers.
        host.Tap("Offer");
        Assert.Equal(["Offer"], clicked);
    }

    /// <summary>Who clicks twice out of habit must not answer the question that the first click has opened.</summary>
    [Fact]
    public void The_second_half_of_a_double_click_leaves_alone_what_the_first_one_uncovered()
    {
        var below = Button("Below", canvas);
        var question = Button("Question", canvas);
        question.Object.Active = false;
        below.Clicked.Add(() => question.Object.Active = clicked.Count > 1);
        Click(isRepeated: false);
        Click(isRepeated: true);
        Assert.Equal(["Below", "Below"], clicked);
        Assert.True(question.Object.Active);
        // Nor a third one, by an impatient hand.
        Click(isRepeated: true);
        Click(isRepeated: true);
        Assert.Equal(2, clicked.Count);
        // Nobody clicks in vain for ever.
        host.Advance(TimeSpan.FromSeconds(0.5));
        Click(isRepeated: true);
        Assert.Equal("Question", clicked[^1]);
        question.IsSwitch = true;
        Click(isRepeated: false);
        Click(isRepeated: true);
        Assert.Equal(4, clicked.Count);

        void Click(bool isRepeated)
        {
            host.Host.Input.PointerPressed(host.Host.Screen.Pixels / 2, isRepeated);
            host.Host.Input.PointerReleased(host.Host.Screen.Pixels / 2);
            host.Frame();
        }
    }

    /// <summary>Four clicks a second on a price: the first one opens the question, and none of the next ones has read it.</summary>
    [Fact]
    public void An_impatient_hand_pays_for_nothing_it_has_not_seen()
    {
        var price = Button("Price", canvas);
        var pay = Button("Pay", canvas);
        (pay.IsFinal, pay.Object.Active) = (true, false);
        price.Clicked.Add(() => pay.Object.Active = true);
        for (var i = 0; i < 5; i++) Click(isRepeated: i > 0);
        Assert.Equal(["Price"], clicked);
        Click(isRepeated: false);
        Assert.Equal(["Price", "Pay"], clicked);

        void Click(bool isRepeated)
        {
            Point(0, 0, down: true, isRepeated);
            Point(0, 0, down: false);
            host.Advance(TimeSpan.FromSeconds(0.25));
        }
    }

    /// <summary>The system takes any two quick clicks for a double click that lie close to each other.</summary>
    [Fact]
    public void A_quick_hand_presses_neighbours_in_turn()
    {
        Button("Left", canvas, new(-20, 0)).Object.Size = new(40, 40);
        Button("Right", canvas, new(20, 0)).Object.Size = new(40, 40);
        foreach (var x in new[] { -5, 5, -5 })
        {
            Point(x, 0, down: true, isRepeated: true);
            Point(x, 0, down: false);
        }
        Assert.Equal(["Left", "Right", "Left"], clicked);

        // Nor is it one where the hand has gone elsewhere meanwhile, however small the window is.
        var popup = Button("Close", canvas);
        popup.Clicked.Add(() => popup.Object.Active = false);
        Button("Far", canvas, new(100, 0));
        foreach (var x in new[] { 0, 90 })
        {
            Point(x, 0, down: true, isRepeated: x > 0);
            Point(x, 0, down: false);
        }
        Assert.Equal(["Close", "Far"], clicked[3..]);
    }

    /// <summary>A slow computer draws for a second, and the player clicks again because nothing happens.</summary>
    [Fact]
    public void Clicks_count_while_a_picture_is_drawn_but_answer_nothing_that_was_not_seen()
    {
        var below = Button("Below", canvas);
        var question = Button("Question", canvas);
        question.Object.Active = false;
        host.Frame(2);
        Click(times: 3);
        Assert.Equal(3, clicked.Count);

        below.Clicked.Add(() => question.Object.Active = true);
        Click(times: 2);
        Click(times: 2);
        Assert.Equal(4, clicked.Count);

        // From now on each click brings the next question, on the same button.
        question.IsNewEachTime = true;
        Click(times: 2);
        Assert.Equal(["Question"], clicked[4..]);
        Click();
        Assert.Equal(5, clicked.Count);
        question.Clicked.Add(() => question.Object.Active = false);
        Click(times: 2);
        Assert.Equal("Question", clicked[5]);
        // What it has uncovered, too, is clicked only by who can see it.
        Click();
        Assert.Equal(6, clicked.Count);
        host.Frame(6);
        Click();
        Assert.Equal("Below", clicked[6]);

        void Click(int times = 1)
        {
            for (; times > 0; times--)
            {
                host.Host.Input.PointerPressed(host.Host.Screen.Pixels / 2, isEarly: true);
                host.Host.Input.PointerReleased(host.Host.Screen.Pixels / 2);
            }
            host.Skip(TimeSpan.FromSeconds(1));
        }
    }

    [Fact]
    public void Who_reads_on_with_one_click_after_the_other_leaves_alone_what_the_last_one_uncovered()
    {
        Button("Town", canvas).Object.Size = new(800, 800);
        var next = Button("Next line", canvas);
        next.Clicked.Add(() => next.Object.Active = clicked.Count < 3);
        for (var i = 0; i < 4; i++) Click(0);
        Assert.Equal(["Next line", "Next line", "Next line"], clicked);
        // Elsewhere he means what he sees, and after a while here, too.
        Click(200);
        host.Tap("Town");
        Assert.Equal(["Town", "Town"], clicked[3..]);

        void Click(float x)
        {
            Point(x, 0, down: true);
            Point(x, 0, down: false);
            host.Advance(TimeSpan.FromSeconds(0.7));
        }
    }

    [Fact]
    public void A_drag_is_no_click_and_goes_to_who_handles_drags()
    {
        var view = SceneObject.New("View", canvas).Add<ScrollView>();
        view.Object.Size = new(500, 500);
        var content = SceneObject.New("Content", view.Object);
        content.Placement = content.Placement with { AnchorMin = new(0.5f, 1), AnchorMax = new(0.5f, 1), Pivot = new(0.5f, 1), Size = new(500, 3000) };
        view.Content = content;
        Button("Row", content, new(0, 1300));
        host.Drag("View/Content/Row", new(0, 150));
        Assert.Empty(clicked);
        Assert.InRange(content.At.Y, 120, 160);
        host.Tap("View/Content/Row");
        Assert.Equal(["Row"], clicked);

        // Another row lies there now, and a quick hand pulls on: the system calls that a double click.
        Button("Other", content, new(0, 1150));
        var before = content.At.Y;
        Point(0, -100, down: true, isRepeated: true);
        for (var y = -100; y <= 100; y += 20) Point(0, y);
        Point(0, 100, down: false);
        Assert.InRange(content.At.Y - before, 150, 250);
        Assert.Equal(["Row"], clicked);
    }

    /// <summary>Also in a popup that takes clicks itself.</summary>
    [Fact]
    public void A_slider_goes_with_the_hand_from_the_first_pixel_on()
    {
        var popup = Button("Popup", canvas);
        popup.Object.Size = new(500, 500);
        var slider = SceneObject.New("Slider", popup.Object).Add<ValueSlider>();
        slider.Object.Size = new(400, 40);
        Point(0, 0, down: true);
        Point(4, 0);
        Assert.Equal(0.51f, slider.Value, 0.001f);
        Point(4, 0, down: false);
        Assert.Empty(clicked);
    }

    /// <summary>Whoever waits for a resting hand would wait until the next click.</summary>
    [Fact]
    public void A_mouse_that_moves_on_at_once_no_longer_touches()
    {
        Point(0, 0, down: true);
        host.Host.Input.PointerReleased(host.Host.Screen.Pixels / 2);
        Point(9, 0);
        host.Frame();
        Assert.Null(Pointer.Touch);
    }

    [Fact]
    public void Hiding_what_is_held_ends_the_press_without_a_click()
    {
        var button = Button("Button", canvas);
        var middle = host.Host.Screen.ToPixels(Vector2.Zero);
        host.Host.Input.PointerPressed(middle);
        host.Frame();
        button.Object.Active = false;
        host.Frame();
        button.Object.Active = true;
        host.Host.Input.PointerReleased(middle);
        host.Frame();
        Assert.Empty(clicked);
    }

    [Fact]
    public void A_field_takes_letters_and_leaves_escape_to_the_game()
    {
        var field = SceneObject.New("Field", canvas).Add<InputField>();
        field.MaxLength = 5;
        field.Label = SceneObject.New("Label", field.Object).Add<Text>();
        field.Label.Value = "";
        var submitted = "";
        field.Submitted.Add(s => submitted = s);
        host.Tap("Field");
        host.Type("Swoonly");
        Assert.Equal("Swoon", field.Text);
        host.Press(Key.Backspace);
        host.Press(Key.Home);
        host.Type("x");
        Assert.Equal("xSwoo", field.Text);

        host.Host.Input.KeyChanged(Key.Escape, true);
        host.Frame();
        Assert.True(Keys.Pressed(Key.Escape));
        Assert.Equal("xSwoo", submitted);
        host.Type("y");
        Assert.Equal("xSwoo", field.Text);
    }

    [Fact]
    public void A_press_tells_its_end_once_and_a_drag_also_when_its_object_is_hidden()
    {
        var panel = SceneObject.New("Panel", canvas).Add<Listener>();
        panel.Kinds = ["OnDrag"];
        panel.Object.Size = new(500, 500);
        panel.Object.Add<Image>().TakesPointer = true;
        var button = SceneObject.New("Button", panel.Object).Add<Listener>();
        button.Object.Add<Image>().TakesPointer = true;
        button.Kinds = ["OnPointerDown", "OnPointerUp", "OnPointerClick"];

        Point(0, 0, down: true);
        Assert.Equal("down", button.Heard);
        Point(20, 0);
        Assert.Equal("down up", button.Heard);
        Point(40, 0);
        Assert.Equal("begin drag drag", panel.Heard);
        panel.Object.Active = false;
        host.Frame();
        Assert.Equal("begin drag drag end", panel.Heard);
        panel.Object.Active = true;
        Point(40, 0, down: false);
        Assert.Equal(("down up", "begin drag drag end"), (button.Heard, panel.Heard));

        // A finger that slides off the button, but not far, has changed its mind.
        Point(48, 0, down: true);
        Point(55, 0);
        Point(55, 0, down: false);
        Assert.Equal("down up down up", button.Heard);
        Point(48, 0, down: true);
        Point(48, 0, down: false);
        Assert.EndsWith("down up click", button.Heard);
    }

    [Fact]
    public void Who_only_listens_for_clicks_lets_the_list_scroll()
    {
        var view = SceneObject.New("View", canvas).Add<ScrollView>();
        view.Object.Size = new(500, 500);
        var content = view.Content = SceneObject.New("Content", view.Object);
        content.Size = new(500, 3000);
        view.Scrolled = Vector2.One;
        var row = SceneObject.New("Row", content);
        row.At = new(0, 1300);
        row.Add<Image>().TakesPointer = true;
        row.Add<PointerSignals>().Click.Add(_ => clicked.Add("Row"));
        host.Drag("View/Content/Row", new(0, 150));
        Assert.InRange(content.WorldPosition.Y, -1150, -1090);
        host.Tap(row);
        Assert.Equal(["Row"], clicked);
    }

    [Fact]
    public void The_mouse_enters_and_leaves_with_every_parent()
    {
        var outer = SceneObject.New("Outer", canvas).Add<Listener>();
        var inner = SceneObject.New("Inner", outer.Object).Add<Listener>();
        inner.Object.Add<Image>().TakesPointer = true;
        host.Frame();
        Assert.Equal("", inner.Heard);
        Point(0, 0);
        inner.Object.At = new(500, 0);
        host.Frame();
        Assert.Equal(("enter leave", "enter leave"), (inner.Heard, outer.Heard));
    }

    [Fact]
    public void A_field_selects_copies_and_pastes_whole_letters()
    {
        var field = SceneObject.New("Field", canvas).Add<InputField>();
        field.Object.Size = new(200, 60);
        field.MaxLength = 30;
        field.Label = SceneObject.New("Label", field.Object).Add<Text>();
        field.Label.Object.Size = new(180, 60);
        field.Label.Align = TextAlign.Left | TextAlign.Middle;
        host.Tap("Field");
        host.Type("Luna 💋");
        host.Press(Key.Backspace);
        Assert.Equal("Luna ", field.Text);
        Hold(Key.Control, Key.A);
        Hold(Key.Control, Key.X);
        Assert.Equal("", field.Text);
        Hold(Key.Control, Key.V);
        Hold(Key.Control, Key.V);
        Assert.Equal("LunaLuna", field.Text);
        Hold(Key.Shift, Key.Left);
        Hold(Key.Shift, Key.Left);
        host.Type("<b>");
        Assert.Equal("LunaLu<b>", field.Text);
        Assert.Equal(9, field.Label.LetterCount);

        // A long text moves aside, so that its end can be seen, and back when the caret leaves.
        host.Type(" and a long letter");
        Assert.True(field.Label.Object.At.X < 0);
        field.Label.Value = "short";
        host.Press(Key.Backspace);
        Assert.Equal("shor", field.Text);
        Pointer.ClearSelection();
        Assert.Equal(0, field.Label.Object.At.X);
    }

    void Hold(Key key, Key other)
    {
        host.Host.Input.KeyChanged(key, true);
        host.Press(other);
        host.Host.Input.KeyChanged(key, false);
        host.Frame();
    }

    [Fact]
    public void An_open_list_lies_over_everything_and_closes_beside_it()
    {
        var clip = SceneObject.New("Clip", canvas);
        clip.Add<Mask>();
        var list = SceneObject.New("Choice", clip).Add<DropDown>();
        list.Options = ["Low", "High"];
        list.List = SceneObject.New("List", list.Object);
        list.List.At = new(0, -200);
        list.List.Active = false;
        list.List.Add<Column>();
        list.Row = SceneObject.New("Row", list.List);
        list.Row.Size = new(100, 40);
        list.Row.Add<Button>();
        Button("Later", canvas, new(0, -200));

        host.Tap("Choice");
        host.Tap("Clip/Choice/List/High");
        Assert.Equal((1, "High", false), (list.Selected, list.SelectedText, list.IsOpen));
        host.Tap("Choice");
        host.Host.Input.PointerPressed(new(5, 5));
        host.Host.Input.PointerReleased(new(5, 5));
        host.Frame();
        Assert.Equal((1, false), (list.Selected, list.IsOpen));
        Assert.Empty(clicked);
    }

    [Fact]
    public void A_button_sinks_comes_up_a_little_too_far_and_rests()
    {
        var button = Button("Button", canvas);
        button.Sink = 10;
        Point(0, 0, down: true);
        host.Frame(3);
        Assert.Equal(10, button.Object.Sunk);
        Point(0, 0, down: false);
        var highest = 0f;
        for (var i = 0; i < 18; i++)
        {
            host.Clock.Advance(TimeSpan.FromMilliseconds(10));
            host.Host.Frame();
            highest = Math.Min(highest, button.Object.Sunk);
        }
        // The pointer still rests on it, so it stays lifted.
        Assert.InRange(highest, -5.62f, -5.55f);
        host.Frame();
        Assert.Equal(-5, button.Object.Sunk);
    }

    void Point(float x, float y, bool? down = null, bool isRepeated = false)
    {
        var pixel = host.Host.Screen.ToPixels(new(x, y));
        if (down == true) host.Host.Input.PointerPressed(pixel, isRepeated);
        else if (down == false) host.Host.Input.PointerReleased(pixel);
        else host.Host.Input.PointerMoved(pixel);
        host.Frame();
    }

    sealed class Listener : Component
    {
        public string[] Kinds { get; set; } = [];
        public string Heard { get; private set; } = "";

        internal override bool Handles(string callback) => Kinds.Contains(callback);

        protected internal override void OnPointerEnter(PointerEvent e) => HearOfMouse("enter");
        protected internal override void OnPointerLeave(PointerEvent e) => HearOfMouse("leave");
        protected internal override void OnPointerDown(PointerEvent e) => Hear("down");
        protected internal override void OnPointerUp(PointerEvent e) => Hear("up");
        protected internal override void OnPointerClick(PointerEvent e) => Hear("click");
        protected internal override void OnDragBegin(PointerEvent e) => Hear("begin");
        protected internal override void OnDrag(PointerEvent e) => Hear("drag");
        protected internal override void OnDragEnd(PointerEvent e) => Hear("end");

        void HearOfMouse(string what)
        {
            if (Kinds.Length == 0) Hear(what);
        }

        void Hear(string what) => Heard = $"{Heard} {what}".Trim();
    }
}
