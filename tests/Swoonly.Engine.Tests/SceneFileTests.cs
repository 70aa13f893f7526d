namespace Swoonly.Engine.Tests;

public sealed class SceneFileTests : IDisposable
{
    readonly string content = Directory.CreateTempSubdirectory("schön%20").FullName;
    readonly Host host;

    public SceneFileTests()
    {
        Directory.CreateDirectory(Path.Combine(content, "scenes", "templates"));
        host = new Host(new HostOptions { Inline = true, Content = content, Components = [typeof(SceneFileTests).Assembly] });
        Write("frames-templates", """
            <Templates>
              <Template Name="frame" Title="Untitled" Sound="">
                <Object Size="900 600">
                  <Object Name="Title"><Note Words="{Title}" Sound="{Sound}" /></Object>
                  <Object Name="Close"><Note Click="Target.Hide" /></Object>
                </Object>
              </Template>
              <Template Name="large-frame">
                <Use Template="frame" Size="1000 900" />
              </Template>
            </Templates>
            """);
    }

    public void Dispose()
    {
        host.Dispose();
        Directory.Delete(content, recursive: true);
    }

    [Fact]
    public void Templates_are_filled_in_changed_by_name_and_extended()
    {
        Write("main", """
            <Scene>
              <Object Name="Canvas">
                <Use Template="large-frame" Name="Popup" Title="Hello" Active="false">
                  <Target />
                  <Object Name="Title"><Note Number="7" /></Object>
                  <Object Name="Body" />
                </Use>
              </Object>
            </Scene>
            """);
        var popup = Load("main")!.Roots[0].Find("Popup")!;
        Assert.Equal(["Title", "Close", "Body"], popup.Children.Select(c => c.Name));
        Assert.False(popup.Active);
        Assert.Equal((1000, 900), (popup.Size.X, popup.Size.Y));

        var note = popup.Find<Note>("Title")!;
        Assert.Equal(("Hello", 7, "default"), (note.Words, note.Number, note.Sound));
        popup.Find<Note>("Close")!.Clicked.Raise();
        Assert.Equal(1, popup.Get<Target>()!.Hidden);
    }

    [Fact]
    public void Objects_listeners_and_records_find_each_other()
    {
        Write("main", """
            <Scene>
              <Object Name="Canvas"><Target Label="Deep" />
                <Object Name="Panel">
                  <Object Name="Deep"><Note /></Object>
                  <Object Name="A" As="Target.Rows"><Note Click="Target.Pick(3)" /></Object>
                  <Object Name="B" As="Target.Rows"><Note Click="Target.Show(@../Deep)"><Price Amount="5" /><Price Amount="8" /></Note></Object>
                </Object>
              </Object>
            </Scene>
            """);
        var canvas = Load("main")!.Roots[0];
        var target = canvas.Get<Target>()!;
        Assert.Same(canvas.Find<Note>("Panel/Deep"), target.Label);
        Assert.Equal(["A", "B"], target.Rows.Select(r => r.Name));
        canvas.Find<Note>("Panel/A")!.Clicked.Raise();
        canvas.Find<Note>("Panel/B")!.Clicked.Raise();
        Assert.Equal((3, "Deep"), (target.Picked, target.Shown?.Name));
        Assert.Equal([5, 8], canvas.Find<Note>("Panel/B")!.Prices.Select(p => p.Amount));
    }

    [Theory]
    [InlineData("<Missing />", "there is no component \"Missing\"")]
    [InlineData("<Note Wrong=\"1\" />", "Note has no \"Wrong\"")]
    [InlineData("<Note Number=\"many\" />", "Number=\"many\" is no Int32")]
    [InlineData("<Note Click=\"Target.Fly\" />", "has no method \"Fly\"")]
    [InlineData("<Use Template=\"none\" />", "there is no template \"none\"")]
    [InlineData("<Use Template=\"button\" Press=\"Target.Fly\" />", "has no method \"Fly\"")]
    [InlineData("<Note", "")]
    public void A_mistake_is_one_line_with_file_and_line_and_leaves_the_scene(string mistake, string says)
    {
        Write("button-templates", """
            <Templates>
              <Template Name="plain" Click=""><Object><Note Click="{Click}" /></Object></Template>
              <Template Name="button" Press=""><Use Template="plain" Click="{Press}" /></Template>
            </Templates>
            """);
        Write("main", "<Scene>\n<Object Name=\"Canvas\"><Target />\n" + mistake + "</Object></Scene>");
        var before = SceneObject.New("Before");
        Assert.Null(Load("main"));
        Assert.True(before.Exists);
        Assert.Contains(Log.Recent, l => l.Text.Contains("scenes/main.xml:3", StringComparison.Ordinal) && l.Text.Contains(says, StringComparison.Ordinal));
    }

    [Fact]
    public void A_picture_or_a_sound_that_is_missing_costs_no_scene()
    {
        Write("main", "<Scene><Object Name=\"Canvas\">\n<Image Sprite=\"gone\" /><SoundSource Clip=\"gone\" PlayOnShow=\"true\" /></Object></Scene>");
        var canvas = Load("main")!.Roots[0];
        Assert.Equal(("gone", true), (canvas.Get<Image>()!.Sprite!.Name, canvas.Get<SoundSource>()!.Clip != null));
        Assert.Equal(["Sprite", "Clip"], Log.Recent.Where(static l => l.Text.Contains("scenes/main.xml:2", StringComparison.Ordinal)).Select(static l => l.Text.Split("is no ")[1].Split(':')[0]));
    }

    [Theory]
    [InlineData("panel", "<Objects>\n<Object Name=\"Panel\">\n<Missing /></Object></Objects>", "scenes/panel.xml:3: there is no component")]
    [InlineData("panel", "<Objects>\n<Include File=\"panel\" /></Objects>", "scenes/panel.xml:2: scenes/panel.xml includes itself")]
    [InlineData("other", "", "scenes/panel.xml:0: no such file")]
    public void A_mistake_in_an_included_file_is_found_there(string file, string text, string says)
    {
        Write("main", "<Scene><Object Name=\"Canvas\"><Include File=\"panel\" /></Object></Scene>");
        if (text.Length > 0) Write(file, text);
        Assert.Null(Load("main"));
        Assert.Contains(Log.Recent, l => l.Text.Contains(says, StringComparison.Ordinal));
    }

    [Fact]
    public void Damaged_templates_are_one_line_each_and_the_others_still_work()
    {
        Write("torn-templates", "<Templates>\n<Template Name=\"torn\"><Object");
        Write("wrong-templates", "<Templates>\n<Style Outline=\"red\" />\n<Template Name=\"wrong\">\n<Object><Missing /></Object></Template>\n<Colour Name=\"dust\" Value=\"none\" /></Templates>");
        Write("whole-templates", "<Templates><Template Name=\"whole\"><Object /></Template></Templates>");
        Assert.NotNull(Scenes.Template("whole"));
        Assert.Null(Scenes.Template("torn"));
        Assert.Null(Scenes.Template("wrong"));
        Assert.Null(Scenes.Template("wrong"));
        Assert.Equal(["torn-templates.xml:2", "wrong-templates.xml:2", "wrong-templates.xml:4", "wrong-templates.xml:5"], Log.Recent.Select(static l => l.Text.Split('/')[^1]).Select(static t => string.Join(':', t.Split(':')[..2])).Order());
    }

    [Fact]
    public void A_held_scene_waits_at_nine_tenths_and_then_lies_below()
    {
        Write("title", "<Scene><Object Name=\"Title\" /></Scene>");
        Write("main", "<Scene><Object Name=\"Canvas\"><Target /></Object></Scene>");
        var title = Load("title")!;
        var load = Scenes.Add("main", hold: true);
        for (var i = 0; i < 5; i++) host.Frame();
        Assert.Equal((false, 0.9f), (load.Done, load.Progress));
        load.Hold = false;
        host.Frame();
        Assert.Equal((true, 1f), (load.Done, load.Progress));
        Assert.Equal([title, load.Scene!], Scenes.All);
        Assert.Same(load.Scene, Scenes.Current);
        Assert.NotNull(Scenes.Find("Canvas"));
    }

    [Fact]
    public void A_scene_that_is_about_to_be_replaced_can_not_be_operated()
    {
        Write("main", "<Scene><Object Name=\"Button\" Size=\"100 100\"><Button /></Object></Scene>");
        Load("main");
        host.Frame();
        Assert.True(CanTap());
        Scenes.Load("main");
        Assert.False(CanTap());
        for (var i = 0; i < 10; i++) host.Frame();
        Assert.True(CanTap());

        // One that can't be loaded leaves this one as it was.
        Scenes.Load("missing");
        for (var i = 0; i < 10; i++) host.Frame();
        Assert.True(CanTap());

        bool CanTap() => host.Input.TargetAt(host.Screen.ToCanvas(host.Screen.Pixels / 2)) != null;
    }

    Scene? Load(string name)
    {
        var load = Scenes.Load(name);
        for (var i = 0; i < 10 && !load.Done; i++) host.Frame();
        Assert.True(load.Done);
        return load.Scene;
    }

    void Write(string name, string text) => File.WriteAllText(Path.Combine(content, "scenes", name + ".xml"), text);
}

public sealed class Note : Component
{
    public string Words { get; set; } = "";
    public string Sound { get; set; } = "default";
    public int Number { get; set; }
    public Signal Clicked { get; } = new();
    public List<Price> Prices { get; set; } = [];
}

public sealed class Price : ISceneRecord
{
    public int Amount { get; set; }
}

public sealed class Target : Component
{
    public Note? Label { get; set; }
    public List<SceneObject> Rows { get; set; } = [];
    internal int Hidden, Picked;
    internal SceneObject? Shown;

    public void Hide() => Hidden++;
    public void Pick(int number) => Picked = number;
    public void Show(SceneObject o) => Shown = o;
}
