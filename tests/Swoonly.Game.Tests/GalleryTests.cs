namespace Swoonly.Game.Tests;

/// <summary>Everything a screen can be built with, page by page.</summary>
public sealed class GalleryTests : IDisposable
{
    readonly TestHost host = new(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly] });

    public GalleryTests()
    {
        Run.Start();
        Scenes.Load("gallery");
        host.Frame(2);
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void Every_page_opens_by_its_tab()
    {
        foreach (var page in host.Get("Gallery/Pages").Children)
        {
            Open(page.Name);
            host.Frame(60);
            Assert.True(page.IsShown);
            host.Screenshot($"gallery-{page.Name.ToLowerInvariant()}");
            var view = page.Get<ScrollView>()!;
            if (view.Content.Height <= page.Height) continue;
            view.Scrolled = Vector2.Zero;
            host.Frame(2);
            host.Screenshot($"gallery-{page.Name.ToLowerInvariant()}-end");
        }
    }

    /// <summary>The pages without people and pictures, whose art goes on being drawn.</summary>
    [Theory]
    [InlineData("Layout")]
    [InlineData("Texts")]
    public void Layout_and_texts_look_as_approved(string page)
    {
        Open(page);
        // Their letters come from fonts of the system.
        foreach (var script in new[] { "Japanese", "Chinese" })
            if (Scenes.Find(script) is { } line) line.Get<Text>()!.Alpha = 0;
        host.Frame(3);
        host.LooksApproved($"approved-{page.ToLowerInvariant()}", "tests/Swoonly.Game.Tests/Approved");
    }

    [Fact]
    public void What_can_be_tried_answers()
    {
        host.Tap("Written");
        host.Type("Her laugh");
        host.Tap("Choice");
        host.Frame(3);
        host.Screenshot("gallery-open-list");
        host.Tap("Choice/List/View/Content/Garden");
        Assert.Equal("Garden", host.Get<DropDown>("Choice").SelectedText);

        Open("Effects");
        var target = host.Get("Gallery").Get<Gallery>()!.Target!;
        host.Tap(target.Parent!.Find("Throw")!);
        host.Until(() => target.Get<Figure>()!.Skeleton!.Name.Contains("tickled", StringComparison.Ordinal));
        host.Tap(Scenes.Find("Speak")!);
        Assert.Contains("airy-happy", host.Heard);
        host.Frame(12);
        host.Screenshot("gallery-answers");

        Open("Parts");
        var open = Scenes.Find("Open")!;
        open.GetAbove<ScrollView>()!.Show(open);
        host.Tap(open);
        host.Frame(15);
        host.Screenshot("gallery-popup");
        host.Tap("Gallery/Popup/Dialog/Close Button");
        Assert.False(host.Get("Gallery/Popup").IsShown);
    }

    void Open(string page) => host.Tap($"Gallery/Tabs/{page} Tab");
}
