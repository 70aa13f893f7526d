namespace Swoonly.Game.Tests;

/// <summary>The whole game in its main scene, with pictures of the screens.</summary>
public sealed class MainSceneTests : IDisposable
{
    readonly TestHost host = new(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly] });

    public MainSceneTests()
    {
        Run.Start();
        Scenes.Load("main");
        host.Until(() => GameState.UniverseReady.Value);
        host.Frame(60);
    }

    public void Dispose() => host.Dispose();

    PanelScript Panels => host.Get("Canvas").Get<PanelScript>()!;

    [Fact]
    public void Every_screen_opens()
    {
        PlayerResources.Cash = 48_200_000;
        PlayerResources.Diamonds = 126;
        foreach (var girl in Universe.GirlList.Values.Take(7)) girl.Hearts = 20;
        Panels.ClickGirl();
        Shoot("girls");
        host.Get("Canvas/Girls").Get<Girls>()!.ClickGift();
        Shoot("gifts");
        host.Get("Canvas/Girls").Get<Girls>()!.HideInteractions();
        host.Get("Canvas/Girls").Get<Girls>()!.ClickDate();
        Shoot("dates");
        host.Get("Canvas/Girls").Get<Girls>()!.HideInteractions();
        host.Get("Canvas/Girls").Get<Girls>()!.ClickStats();
        Shoot("profile");
        host.Get("Canvas/Girls").Get<Girls>()!.HideInteractions();
        Panels.ClickJob();
        Shoot("jobs");
        Panels.ClickHobby();
        Shoot("hobbies");
        Panels.ClickSkill();
        Shoot("stats");
        Panels.ClickReset();
        Shoot("reset");
        Panels.ClickMore();
        Shoot("more");
        Panels.ClickMore();
        host.Get<OfflineProgress>("Canvas/Popups/Offline Progress/VerticalLayoutContainer").Init(30000, 30000, 1.2e9, 14, 2345, OfflineProgress.ProgressReason.Offline);
        Shoot("offline");
    }

    void Shoot(string name)
    {
        host.Frame(40);
        host.Screenshot(name);
    }
}
