namespace Swoonly.Game.Tests;

/// <summary>A run with the real content, without any screen.</summary>
static class Worlds
{
    public static TestHost Load(string saves = "")
    {
        var host = Start(saves);
        host.Finish(Universe.InitFirst());
        Assert.True(Universe.IsLoaded);
        return host;
    }

    /// <summary>Before anything was read.</summary>
    public static TestHost Start(string saves = "")
    {
        var host = new TestHost(new HostOptions { Content = Checkout.Content, Saves = saves, Components = [typeof(Run).Assembly] });
        Run.Start();
        GameState.AssetManager = new AssetBundleManager().SetBaseUri("http://localhost/").SetPrioritizationStrategy(AssetBundleManager.PrioritizationStrategy.PrioritizeStreamingAssets);
        GameState.AssetManager.Initialize();
        return host;
    }
}
