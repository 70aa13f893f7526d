namespace Swoonly.Game.Tests;

public sealed class MainSceneTests
{
    [Fact]
    public void The_main_scene_starts()
    {
        using var host = new TestHost(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly] });
        Run.Start();
        Scenes.Load("main");
        host.Until(() => GameState.UniverseReady.Value);
        host.Frame(10);
        host.Get("Canvas").Get<PanelScript>()!.ClickJob();
        host.Frame(5);
        host.Screenshot("jobs");
        host.Get("Canvas").Get<PanelScript>()!.ClickHobby();
        host.Frame(5);
        host.Screenshot("hobbies");
    }
}
