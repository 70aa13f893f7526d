namespace Swoonly.Game.Tests;

/// <summary>The memory album and its pictures, in "artifacts/screens/album*.png".</summary>
public sealed class AlbumTests : IDisposable
{
    const string Dialog = "Canvas/Popups/Memory Album/Dialog";
    const string Viewer = "Canvas/Popups/Album Popup";

    TestHost host = null!;

    public void Dispose() => host.Dispose();

    Album Book => host.Get<Album>("Canvas/Popups/Memory Album");

    void Open(int width = 540, int height = 960, Translations.Language language = Translations.Language.English)
    {
        host = new TestHost(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly], Size = (width, height) });
        Run.Start();
        GameHost.SkipFirstLessons();
        Scenes.Load("main");
        host.Until(() => GameState.UniverseReady.Value);
        if (language != Translations.Language.English)
        {
            Translations.InitLanguage(language);
            host.Until(() => Translations.SelectedLanguage == language);
        }
        host.Frame(30);
    }

    void Earn(Balance.GirlName name, int pinups, params Requirement.DateType[] dates)
    {
        for (var i = 0; i < pinups; i++) Album.Add(Girl.FindGirl(name)!.Data, i);
        foreach (var date in dates) Album.Add(date, Girl.FindGirl(name)!);
    }

    [Theory]
    [InlineData("", 540, 960, Translations.Language.English)]
    [InlineData("-wide", 720, 960, Translations.Language.English)]
    [InlineData("-tall", 480, 1066, Translations.Language.English)]
    [InlineData("-german", 540, 960, Translations.Language.German)]
    public void The_menu_opens_the_album_and_a_picture_fills_the_screen(string suffix, int width, int height, Translations.Language language)
    {
        Open(width, height, language);
        Earn(Balance.GirlName.Dadive, 3, Requirement.DateType.MoonlightStroll, Requirement.DateType.MovieTheater, Requirement.DateType.Sightseeing);
        Earn(Balance.GirlName.Quill, 4, Requirement.DateType.Beach);
        host.Get("Canvas").Get<PanelScript>()!.ClickMore();
        host.Frame(20);
        host.Tap("Canvas/Popups/More/Memory Album Panel/Memory Album Button");
        host.Frame(40);
        host.Screenshot("album" + suffix);
        host.Tap(Dialog + "/Slider Mask/Images 1/Picture 3");
        host.Frame(40);
        host.Screenshot("picture" + suffix);
        host.Tap(Viewer + "/Dialog/Close Button");
        host.Tap(Dialog + "/Slider Mask/Images 1/Picture 5");
        host.Frame(40);
        host.Screenshot("picture-date" + suffix);
        host.Tap(Viewer + "/Dialog/Close Button");
        host.Tap(Dialog + "/Next Button");
        host.Frame(6);
        host.Screenshot("album-turns" + suffix);
        host.Frame(30);
        Assert.Equal(Translations.TranslateGirlName(Balance.GirlName.Quill), host.Get<Text>(Dialog + "/Title").Value);
    }

    /// <summary>The first meeting, friendship, a kiss and love: nobody has to do with a picture from the kit.</summary>
    [Fact]
    public void Everybody_leaves_four_memories()
    {
        Open();
        Girl.SpriteType[] moments = [Girl.SpriteType.Intro, Girl.SpriteType.Friendship, Girl.SpriteType.Kiss, Girl.SpriteType.Lover];
        var missing = new List<string>();
        foreach (var girl in Girl.ActiveGirls.OfType<Girl>().Where(static g => g.GirlName != Balance.GirlName.Velvora))
            foreach (var moment in moments)
            {
                var request = new Girl.LoadImageAsyncRequest(girl, moment);
                var loading = GameState.currentState!.Run(request.GetSpriteAsync());
                host.Until(() => ((IWait)loading).Done);
                if (request.Bundle == null || request.Sprite == null) missing.Add($"{girl.GirlName} {moment}");
                GameState.AssetManager!.UnloadBundle(request.Bundle, unloadAllLoadedObjects: true);
            }
        Assert.Empty(missing);
    }

    [Theory]
    [InlineData(Balance.GirlName.Dadive, 0)]
    [InlineData(Balance.GirlName.Didad, 0)]
    [InlineData(Balance.GirlName.Didad, 3)]
    [InlineData(Balance.GirlName.Lydia, 0)]
    public void Some_pictures_live(Balance.GirlName girl, int pinup)
    {
        Open();
        Earn(girl, 4);
        Book.InitPage((int)girl);
        host.Frame(30);
        host.Tap($"{Dialog}/Slider Mask/Images 1/Picture {pinup + 1}");
        host.Frame(60);
        host.Screenshot($"picture-{girl.ToString().ToLowerInvariant()}-{pinup}");
        Assert.Equal(girl != Balance.GirlName.Lydia, host.Get(Viewer + "/Picture/Animated").IsShown);
    }
}
