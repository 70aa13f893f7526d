namespace Swoonly.Game.Tests;

/// <summary>The main scene at once, for somebody who knows the game: without the title before it and without a backend.</summary>
static class MainScene
{
    public static TestHost Open(int width = 540, int height = 960, Translations.Language language = Translations.Language.English, string saves = "", TestClock? clock = null)
    {
        var options = new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly], Size = (width, height), Saves = saves };
        var host = new PlayerHost(clock == null ? options : options with { Time = clock });
        Run.Start();
        GameHost.SkipFirstLessons();
        Scenes.Load("main");
        host.Until(static () => GameState.UniverseReady.Value);
        if (language != Translations.Language.English)
        {
            Translations.InitLanguage(language);
            host.Until(() => Translations.SelectedLanguage == language);
        }
        host.Frame(60);
        return host;
    }
}
