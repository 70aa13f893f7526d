using System.Collections;

namespace Swoonly.Game.Tests;

/// <summary>A run with the real content, without any screen.</summary>
static class Worlds
{
    public static TestHost Load(string saves = "")
    {
        var host = Start(saves);
        Wait(host, Universe.InitFirst());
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

    public static void Wait(TestHost host, IEnumerator loading)
    {
        var isDone = false;
        SceneObject.New("Loading").Add<Universe>().Run(WithEnd());
        host.Until(() => isDone);

        IEnumerator WithEnd()
        {
            yield return loading;
            isDone = true;
        }
    }
}
