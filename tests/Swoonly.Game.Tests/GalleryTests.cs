namespace Swoonly.Game.Tests;

/// <summary>Everything a screen can be built with, page by page.</summary>
public sealed class GalleryTests
{
    [Fact]
    public void Every_page_opens_by_its_tab()
    {
        using var host = new TestHost(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly] });
        Run.Start();
        Scenes.Load("gallery");
        host.Frame(2);
        foreach (var page in host.Get("Gallery/Pages").Children.ToArray())
        {
            host.Tap($"Gallery/Tabs/{page.Name} Tab");
            host.Frame(60);
            Assert.True(page.IsShown);
            host.Screenshot($"gallery-{page.Name.ToLowerInvariant()}");
        }
    }
}
