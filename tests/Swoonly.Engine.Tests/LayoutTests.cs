using System.Numerics;
using Swoonly.Engine;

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

    static readonly IEqualityComparer<Vector2> Near = EqualityComparer<Vector2>.Create(static (a, b) => Vector2.Distance(a, b) < 0.01f);

    static SceneObject Box(SceneObject parent, float width, float height)
    {
        var o = SceneObject.New("Box", parent);
        o.Size = new(width, height);
        return o;
    }
}
