namespace Swoonly.Game.Tests;

/// <summary>The first minutes with the guide.</summary>
public sealed class GuideTests : IDisposable
{
    readonly GameHost game = GameHost.Start();

    public void Dispose() => game.Dispose();

    [Fact]
    public void Look()
    {
        game.Frame(150);
        game.Screenshot("guide-0");
        game.Tap("Popups/Intro Tutorial/Speech Box/Next Button");
        game.Frame(30);
        game.Screenshot("guide-1");
        game.Tap("Popups/Intro Tutorial/Speech Box/Next Button");
        game.Frame(30);
        game.Screenshot("guide-2");
        game.Tap("Popups/Intro Tutorial/Intro Bottom UI/GirlsBTN");
        game.Frame(30);
        game.Screenshot("guide-10");
        for (var i = 11; i < 14; i++)
        {
            game.Tap("Popups/Intro Tutorial/Speech Box/Next Button");
            game.Frame(30);
            game.Screenshot("guide-" + i);
        }
        game.Tap("Popups/Intro Tutorial/Light");
        game.Frame(30);
        game.Screenshot("guide-20");
    }
}
