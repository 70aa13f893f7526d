using System.Numerics;
using Swoonly.Engine;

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
        SceneObject.New("Picture", above.Object).Add<Image>();
        host.Tap(above.Object);
        Assert.Equal(["Above"], clicked);
        Assert.Throws<TestFailure>(() => host.Tap(below.Object));

        above.Enabled = false;
        above.Object.Find("Picture")!.Active = false;
        host.Tap(below.Object);
        Assert.Equal(["Above", "Below"], clicked);

        below.Interactable = false;
        Assert.Contains("switched off", Assert.Throws<TestFailure>(() => host.Tap("Below")).Message);
        var group = canvas.Add<Group>();
        below.Interactable = true;
        group.Interactable = false;
        below.Press();
        Assert.Equal(2, clicked.Count);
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
    }

    [Fact]
    public void Hiding_what_is_held_ends_the_press_without_a_click()
    {
        var button = Button("Button", canvas);
        var middle = host.Host.Screen.ToPixels(Vector2.Zero);
        host.Host.Input.PointerPressed(0, middle);
        host.Frame();
        button.Object.Active = false;
        host.Frame();
        button.Object.Active = true;
        host.Host.Input.PointerReleased(0, middle);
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
}
