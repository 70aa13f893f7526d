using System.Numerics;

namespace Swoonly.Engine.Tests;

public sealed class LayoutTests : IDisposable
{
    readonly TestHost test = TestHost.Start(size: (540, 960));

    Host host => test.Host;

    public void Dispose() => test.Dispose();

    static SceneObject Fill(SceneObject o)
    {
        o.Placement = o.Placement with { AnchorMin = Vector2.Zero, AnchorMax = Vector2.One, Size = Vector2.Zero };
        return o;
    }

    [Fact]
    public void Anchors_offsets_and_scale_lead_to_the_same_place_both_ways()
    {
        var canvas = Fill(SceneObject.New("Canvas"));
        Assert.Equal((1080, 1920), (canvas.Width, canvas.Height));

        var panel = SceneObject.New("Panel", canvas);
        panel.AnchorMin = new(0, 1);
        panel.AnchorMax = new(1, 1);
        panel.Pivot = new(0.5f, 1);
        panel.OffsetMin = new(20, -300);
        panel.OffsetMax = new(-40, -100);
        Assert.Equal((1020, 200), (panel.Width, panel.Height));
        Assert.Equal(new Vector2(-10, 860), panel.WorldPosition);

        var child = SceneObject.New("Child", panel);
        child.Scale = new(2);
        child.Rotation = 90;
        var corner = child.ToWorld(new Vector2(50, 0));
        Assert.Equal(child.WorldPosition + new Vector2(0, 100), corner, Near);
        Assert.Equal(new Vector2(50, 0), child.ToLocal(corner), Near);
        child.WorldPosition = new(3, 4);
        Assert.Equal(new Vector2(3, 4), child.WorldPosition, Near);

        host.Screen.Resize(540, 1200);
        Assert.Equal((2400, 1100), (canvas.Height, panel.WorldPosition.Y));

        // A pivot moves the whole rectangle; what lies in it keeps its place there.
        var inside = child.WorldPosition;
        panel.Pivot = new(0.5f, 0);
        Assert.Equal(inside + new Vector2(0, 200), child.WorldPosition, Near);

        panel.Destroy();
        Assert.Equal((1020, 200, 1100), (panel.Width, panel.Height, panel.WorldPosition.Y));
        panel.Width = 5;
        Assert.Equal(1020, panel.Width);
    }

    [Fact]
    public void Rows_columns_and_grids_share_out_their_room()
    {
        var column = SceneObject.New("Column", Fill(SceneObject.New("Canvas")));
        column.Size = new(400, 100);
        column.Pivot = new(0.5f, 1);
        var layout = column.Add<Column>();
        layout.Spacing = 10;
        layout.Padding = new(5, 5, 5, 5);
        layout.SizeWidths = true;
        column.Add<FitContent>().Height = true;
        var first = Box(column, 50, 60);
        var second = Box(column, 50, 40);
        Assert.Equal(120, column.Height);
        Assert.Equal(390, first.Width);
        second.Active = false;
        Assert.Equal(70, column.Height);
        second.Active = true;
        second.Height = 80;
        Assert.Equal(160, column.Height);
        Assert.Equal(-75 - 40, second.Position.Y);

        var row = Box(column, 0, 50).Add<Row>();
        row.SizeWidths = row.SizeHeights = row.Stretch = true;
        var parts = new[] { Box(row.Object, 10, 10), Box(row.Object, 30, 10), Box(row.Object, 20, 10) };
        Assert.All(parts, p => Assert.Equal((130, 50), (p.Width, p.Height)));
        parts[1].Destroy();
        Assert.Equal(195, parts[0].Width);

        var grid = Box(column, 0, 300).Add<Grid>();
        grid.Cell = new(100, 50);
        grid.Columns = 3;
        grid.CentreLastRow = true;
        var cells = Enumerable.Range(0, 5).Select(_ => Box(grid.Object, 1, 1)).ToArray();
        Assert.Equal(50, cells[3].Position.X - cells[0].Position.X);
        Assert.Equal(-50, cells[3].Position.Y - cells[0].Position.Y);
        // What fills the room below the others has all of it when it is alone.
        grid.LastFills = true;
        Assert.Equal((390, 200), (cells[^1].Width, cells[^1].Height));
        foreach (var other in cells[..^1]) other.Destroy();
        Assert.Equal((390, 300), (cells[^1].Width, cells[^1].Height));
    }

    [Fact]
    public void What_code_shifts_stays_until_the_next_pass_and_a_quiet_frame_changes_nothing()
    {
        var row = Box(Fill(SceneObject.New("Canvas")), 300, 100).Add<Row>();
        var child = Box(row.Object, 50, 50);
        host.Frame();
        var place = child.Position;
        child.At += new Vector2(0, 7);
        host.Frame();
        Assert.Equal(place + new Vector2(0, 7), child.Position);

        var changes = Changes.All;
        host.Frame();
        Assert.Equal(changes, Changes.All);
        Box(row.Object, 50, 50);
        Assert.Equal(place.Y, child.Position.Y);
    }

    [Fact]
    public void A_view_scrolls_by_finger_wheel_and_code_and_stops_at_its_ends()
    {
        var canvas = Fill(SceneObject.New("Canvas"));
        var view = Box(canvas, 400, 500).Add<ScrollView>();
        view.Object.Add<Mask>();
        var content = Box(view.Object, 400, 2000);
        content.Placement = content.Placement with { AnchorMin = new(0.5f, 1), AnchorMax = new(0.5f, 1), Pivot = new(0.5f, 1) };
        view.Content = content;
        var last = Box(content, 100, 100);
        last.At = new(0, -950);
        host.Frame();
        Assert.Equal(1, view.Scrolled.Y);
        Assert.False(last.IsInView);

        view.Show(last, margin: 20);
        Assert.True(last.IsInView);
        Assert.InRange(view.Scrolled.Y, 0, 0.05f);
        view.Scrolled = Vector2.One;
        Assert.Equal(0, content.At.Y);

        host.Input.Wheel(host.Screen.ToPixels(Vector2.Zero), new(0, -1));
        test.Frame(100);
        Assert.InRange(content.At.Y, 100, 200);
    }

    [Theory]
    [InlineData("Anchors=fill", 0, 0, 600, 400)]
    [InlineData("Anchors=fill; Margin=20 10 40 30", -10, 10, 540, 360)]
    [InlineData("Anchors=top; Size=200 50", 0, 175, 200, 50)]
    [InlineData("At=5 -7; Size=200 50; Anchors=bottom left", -195, -182, 200, 50)]
    [InlineData("Anchors=fill top; Height=50; At=0 -8", 0, 167, 600, 50)]
    [InlineData("Height=50; Anchors=fill right; Width=80; Margin=0", 260, 0, 80, 400)]
    [InlineData("Anchors=right; Pivot=0.5 0.5; Size=60 60; At=-52 0", 248, 0, 60, 60)]
    [InlineData("AnchorMin=0 0; AnchorMax=0.5 1; OffsetMin=10 10; OffsetMax=-10 -10", -150, 0, 280, 380)]
    [InlineData("Rotation=0", 0, 0, 600, 400)]
    [InlineData("At=30 40", 30, 40, 100, 100)]
    public void A_scene_file_places_an_object_in_few_words(string settings, float x, float y, float width, float height)
    {
        var parent = Box(Fill(SceneObject.New("Canvas")), 600, 400);
        var o = SceneObject.New("Object", parent);
        ObjectSettings.Apply(o, [.. settings.Split("; ").Select(static s => s.Split('=') is [var name, var text] ? new Setting(default, name, text) : default!)]);
        Assert.Equal(new Vector2(x, y), o.WorldMiddle, Near);
        Assert.Equal((width, height), (o.Width, o.Height));
    }

    [Fact]
    public void What_a_group_gives_is_not_what_its_child_asks_for()
    {
        var row = Box(Fill(SceneObject.New("Canvas")), 300, 50).Add<Row>();
        row.SizeWidths = true;
        var label = Box(row.Object, 60, 50);
        var bar = Box(row.Object, 40, 50);
        bar.Add<LayoutItem>().Flexible = 1;
        Assert.Equal((60, 240), (label.Width, bar.Width));
        row.Object.Width = 200;
        Assert.Equal((60, 140), (label.Width, bar.Width));
        row.Object.Width = 80;
        Assert.Equal((60, 20), (label.Width, bar.Width));
        label.Add<LayoutItem>().MinWidth = 45;
        row.Object.Width = 50;
        Assert.Equal(50, label.Width + bar.Width, 0.01f);
        Assert.InRange(label.Width, 45, 55);
        Assert.Equal(100, row.Object.PreferredSize.X);

        row.Enabled = false;
        label.Width = 33;
        row.Object.Width = 500;
        Assert.Equal(33, label.Width);
    }

    [Fact]
    public void Nested_groups_grow_with_a_text_deep_inside()
    {
        var popup = Box(Fill(SceneObject.New("Canvas")), 400, 10);
        var column = popup.Add<Column>();
        column.SizeWidths = column.SizeHeights = true;
        column.Padding = new(20, 20, 20, 20);
        popup.Add<FitContent>().Height = true;
        var card = Box(popup, 0, 0).Add<Row>();
        card.SizeWidths = card.SizeHeights = true;
        Box(card.Object, 60, 60);
        var text = Box(card.Object, 0, 0).Add<Text>();
        text.Object.Add<LayoutItem>().Flexible = 1;
        text.Value = "Hi";
        var button = Box(popup, 100, 90);
        Assert.Equal(60 + 90 + 40, popup.Height);
        Assert.Equal(300, text.Object.Width);

        text.Value = string.Join(" ", Enumerable.Repeat("kiss", 60));
        Assert.True(text.LineCount > 5);
        Assert.Equal(text.Object.Height + 90 + 40, popup.Height, 0.01f);
        Assert.Equal(text.TextSize.Y, text.Object.Height, 1f);
        Assert.Equal(-popup.Height / 2 + 20 + 45, button.Position.Y, 0.01f);
        button.Active = false;
        Assert.Equal(text.Object.Height + 40, popup.Height, 0.01f);
    }

    [Fact]
    public void Moving_turning_and_fading_lay_nothing_out_and_a_quiet_frame_leaves_no_garbage()
    {
        var canvas = Fill(SceneObject.New("Canvas"));
        var column = Box(canvas, 400, 1000);
        column.Add<Column>();
        var row = Box(column, 400, 50);
        var counted = Box(row, 50, 50).Add<Counted>();
        row.Add<Row>().SizeWidths = true;
        host.Frame();
        var asked = counted.Asked;
        column.At = new(0, 300);
        column.Rotation = 20;
        column.Scale = new(0.5f);
        column.Add<Group>().Alpha = 0.5f;
        host.Frame();
        Assert.Equal(asked, counted.Asked);

        for (var i = 0; i < 50; i++) host.Frame();
        var before = GC.GetAllocatedBytesForCurrentThread();
        for (var i = 0; i < 50; i++) host.Frame();
        Assert.Equal(0, GC.GetAllocatedBytesForCurrentThread() - before);
    }

    sealed class Counted : Component, IMeasured
    {
        public int Asked { get; private set; }
        float IMeasured.PreferredWidth => ++Asked * 0 + 40;
        float IMeasured.PreferredHeight(float width) => 40;
    }

    [Fact]
    public void A_thrown_list_runs_on_to_its_soft_end_and_comes_back_when_rows_go_away()
    {
        var view = Box(Fill(SceneObject.New("Canvas")), 400, 500).Add<ScrollView>();
        var content = Box(view.Object, 400, 2000);
        content.Placement = content.Placement with { AnchorMin = new(0.5f, 1), AnchorMax = new(0.5f, 1), Pivot = new(0.5f, 1) };
        view.Content = content;

        Throw(from: -200, by: 300);
        var released = content.At.Y;
        Assert.InRange(released, 300, 400);
        test.Frame(60);
        Assert.InRange(content.At.Y, released + 100, 1500);

        content.Height = 600;
        test.Frame(60);
        Assert.Equal(100, content.At.Y, 0.1f);
        Assert.Equal(0, view.Scrolled.Y, 0.01f);

        Throw(from: -200, by: 300);
        Assert.InRange(content.At.Y, 200, 300);
        test.Frame(60);
        Assert.Equal(100, content.At.Y, 0.1f);

        view.Scrolled = new(0, 1);
        Assert.Equal(0, content.At.Y, 0.1f);

        // As a mouse does, with many small moves in each frame.
        void Throw(float from, float by)
        {
            const int frames = 6, moves = 10;
            host.Input.PointerPressed(host.Screen.ToPixels(new(0, from)));
            for (var i = 1; i <= frames * moves; i++)
            {
                host.Input.PointerMoved(host.Screen.ToPixels(new(0, from + by * i / (frames * moves))));
                if (i % moves == 0) test.Frame();
            }
            host.Input.PointerReleased(host.Screen.ToPixels(new(0, from + by)));
            test.Frame();
        }
    }

    static readonly IEqualityComparer<Vector2> Near = EqualityComparer<Vector2>.Create(static (a, b) => Vector2.Distance(a, b) < 0.01f);

    static SceneObject Box(SceneObject parent, float width, float height)
    {
        var o = SceneObject.New("Box", parent);
        o.Size = new(width, height);
        return o;
    }
}
