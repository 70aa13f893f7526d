namespace Swoonly.Game.Tests;

/// <summary>The first minutes with the guide.</summary>
public sealed class GuideTests : IDisposable
{
    const string Guide = "Popups/Intro Tutorial";
    readonly GameHost game = GameHost.Start();

    public void Dispose() => game.Dispose();

    int n;

    void Say()
    {
        while (game.Get(Guide).IsShown)
        {
            game.Frame(60);
            game.Screenshot($"guide-{n++:00}");
            if (game.Get(Guide + "/Speech Box/Next Button").IsShown) game.Tap(Guide + "/Speech Box/Next Button");
            else game.Tap(Guide + "/Intro Bottom UI/GirlsBTN");
        }
    }

    [Fact]
    public void Look()
    {
        game.Frame(150);
        Say();
        game.Frame(20);
        game.Screenshot($"guide-{n++:00}");
        game.Tap("Bottom UI/JobsBTN");
        Say();
        game.Frame(20);
        game.Screenshot($"guide-{n++:00}");
        game.Tap(game.Get("Jobs/Scroll View/Content Panel").Children[0]);
        game.Until(() => game.Get(Guide).IsShown);
        Say();
        game.Frame(20);
        game.Screenshot($"guide-{n++:00}");
        game.Tap("Bottom UI/GirlsBTN");
        Say();
        game.Frame(20);
        game.Screenshot($"guide-{n++:00}");
    }

    [Fact]
    public void Hobby()
    {
        Look();
        game.Until(() => PlayerResources.Cash > 120, TimeSpan.FromMinutes(2));
        Girl.FindGirl(Balance.GirlName.Dadive)!.Hearts = 24;
        game.Tap("Girls/Girl Information/Interaction Buttons/Talk Button");
        game.Frame(30);
        game.Screenshot($"guide-{n++:00}");
        Say();
        for (var i = 0; i < 2; i++)
        {
            game.Tap("Girls/Interaction Box/Content/Accept Button");
            game.Frame(10);
            game.Screenshot($"guide-{n++:00}");
        }
        game.Frame(60);
        game.Screenshot($"guide-{n++:00}");
        game.Until(() => game.Get(Guide).IsShown);
        game.Frame(60);
        game.Screenshot($"guide-{n++:00}");
        game.Tap(Guide + "/Speech Box/Next Button");
        game.Frame(60);
        game.Screenshot($"guide-{n++:00}");
        game.Tap(Guide + "/Light");
        game.Frame(60);
        game.Screenshot($"guide-{n++:00}");
        game.Get<IntroScreen>(Guide).DiamondPurchase(false);
        game.Frame(90);
        game.Screenshot($"guide-{n++:00}");
        Say();
        game.Get<IntroScreen>(Guide).PrestigeStart();
        game.Frame(2);
        Say();
    }
}
