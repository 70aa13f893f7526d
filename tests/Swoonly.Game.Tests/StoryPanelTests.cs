namespace Swoonly.Game.Tests;

/// <summary>Stories in panels, from their sheet to the last tap.</summary>
public sealed class StoryPanelTests : IDisposable
{
    const string Screen = "Canvas/Popups/Modern Intro";

    const string Sheet = """
        id`order`speaker`text`colour`background`one`x`two`x`voice`key
        intro`10`Dadive`The last one.`#FFD8E1`none`dadive/dadive_pinups/dadive-calm`-7`` ``
        intro`9`Quill`Before that.`#7CC6F2`dadive/dadive_pinups_mobile/Dadive1BG`quill/quill_pinups_mobile/eventCGs00_quill`7`nobody/nothing/x`0``
        intro`x`The pigeon`First of all.`#GGGGGG````` ```
        outro`1`Dadive`Another story.`#FFFFFF```````
        intro`1`too short
        """;

    readonly TestHost host = MainScene.Open();

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_story_is_told_in_its_order()
    {
        host.Expect("Skipping malformed intro CSV row 5.");
        host.Expect("[Utilities] Invalid hex string: *");
        host.Expect("[ABM] No hash existed for the bundle nobody/nothing_mobile.");
        var panels = ModernIntro.BuildPanelsFromCsv(Sheet, "intro");
        Assert.Equal(["intro_x", "intro_9", "intro_10"], panels.Select(static p => p.Id));
        List<string> told = [];
        var story = host.Get<ModernIntro>(Screen);
        story.Init(panels, () => told.Add("complete"), () => told.Add("skip"));
        host.Until(() => Read("Text") == "First of all.");
        Assert.Equal("The pigeon", Read("Name/Text"));

        host.Tap(Screen + "/Accept Button");
        Assert.Equal(("Before that.", "Quill", 8f), (Read("Text"), Read("Name/Text"), Figure(0).Position.X));
        Assert.Equal((true, true, false), (host.Get(Screen + "/Image").IsShown, Figure(0).IsShown, Figure(1).IsShown));
        host.Frame(30);
        host.Screenshot("story-panel");

        host.Tap(Screen + "/Accept Button");
        Assert.Equal((-8f, false, false), (Figure(0).Position.X, host.Get(Screen + "/Image").IsShown, host.Get(Screen + "/Background").IsShown));
        host.Tap(Screen + "/Accept Button");
        Assert.Equal(["complete", "skip"], told);
        host.Advance(TimeSpan.FromSeconds(0.5));
        // No longer seen, it is in nobody's way.
        host.Tap("Canvas/Girls/Girl List/GirlTabsButton");
        host.Advance(TimeSpan.FromSeconds(0.7));
        Assert.False(host.Get(Screen).Active);
    }

    [Theory]
    [InlineData(1920, 1000)]
    [InlineData(640, 960)]
    [InlineData(430, 960)]
    public void Nobody_loses_her_head_in_a_low_window(int width, int height)
    {
        host.Resize(width, height);
        host.Get<ModernIntro>(Screen).Init([new() { Id = "1", Text = "Mind my hat.", Character1Path = "quill/quill_pinups_mobile/eventCGs00_quill" }], null, null);
        host.Until(() => Figure(0).IsShown);
        host.Frame(2);
        Assert.InRange(Figure(0).WorldCorners[1].Y, 0, Engine.Screen.Canvas.Y / 2);
    }

    [Fact]
    public void A_story_without_panels_is_over_at_once()
    {
        host.Expect("Intro CSV is null.");
        var done = false;
        host.Get<ModernIntro>(Screen).Init(ModernIntro.BuildPanelsFromCsv(null, "intro"), () => done = true, null);
        host.Advance(TimeSpan.FromSeconds(1.5));
        Assert.Equal((true, false), (done, host.Get(Screen).Active));
    }

    string Read(string part) => host.Get<Text>($"{Screen}/Intro Text Box/{part}").Value;
    SceneObject Figure(int index) => host.Get(Screen + "/Characters").Children[index];
}
