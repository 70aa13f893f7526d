namespace Swoonly.Game.Tests;

/// <summary>A run with the real content, without any screen.</summary>
static class Worlds
{
    public static TestHost Load(string saves = "")
    {
        var host = new TestHost(new HostOptions { Content = Checkout.Content, Saves = saves, Components = [typeof(Run).Assembly] });
        Run.Start();
        GameState.AssetManager = new AssetBundleManager().SetBaseUri("http://localhost/").SetPrioritizationStrategy(AssetBundleManager.PrioritizationStrategy.PrioritizeStreamingAssets);
        GameState.AssetManager.Initialize();
        var loading = SceneObject.New("Loading").Add<Universe>();
        loading.Run(Universe.InitFirst());
        host.Until(() => Universe.IsLoaded);
        return host;
    }
}
