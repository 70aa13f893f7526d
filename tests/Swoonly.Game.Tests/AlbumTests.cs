namespace Swoonly.Game.Tests;

/// <summary>The memory album and its pictures, in "artifacts/screens/album*.png".</summary>
public sealed class AlbumTests : IDisposable
{
    const string Dialog = "Canvas/Popups/Memory Album/Dialog";
    const string Viewer = "Canvas/Popups/Album Popup";

    TestHost host = null!;

    public void Dispose() => host.Dispose();

    Album Book => host.Get<Album>("Canvas/Popups/Memory Album");

    void Open(int width = 540, int height = 960, Translations.Language language = Translations.Language.English) => host = MainScene.Open(width, height, language);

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

    /// <summary>
    /// The first meeting, friendship, a kiss and love: nobody has to do with a picture from the kit. "artifacts/screens/sheet-…" shows
    /// all of them side by side, in the order of the list, so that one sees who resembles her neighbour.
    /// </summary>
    [Theory]
    [InlineData(Girl.SpriteType.Intro)]
    [InlineData(Girl.SpriteType.Friendship)]
    [InlineData(Girl.SpriteType.Kiss)]
    [InlineData(Girl.SpriteType.Lover)]
    [InlineData(Girl.SpriteType.Moonlight)]
    [InlineData(Girl.SpriteType.Beach)]
    public void Everybody_leaves_her_memories(Girl.SpriteType moment)
    {
        Open(1540, 1988);
        var sheet = SceneObject.New("Sheet", host.Get("Canvas"));
        sheet.Placement = sheet.Placement with { AnchorMin = Vector2.Zero, AnchorMax = Vector2.One };
        (sheet.Layer, sheet.Add<Image>().Sprite) = (DrawLayer.Front, Sprite.Plain);
        const int columns = 11;
        var cell = new Vector2(1080f / columns, 1080f / columns * 16 / 9);
        var missing = new List<string>();
        var place = 0;
        foreach (var girl in Girl.ActiveGirls.OfType<Girl>().Where(static g => g.GirlName != Balance.GirlName.Velvora))
        {
            var request = new Girl.LoadImageAsyncRequest(girl, moment);
            var loading = GameState.currentState!.Run(request.GetSpriteAsync());
            host.Until(() => ((IWait)loading).Done);
            if (request.Sprite == null) missing.Add(girl.GirlName.ToString());
            var photo = SceneObject.New(girl.GirlName.ToString(), sheet);
            photo.Size = cell - new Vector2(4);
            photo.At = new Vector2((place % columns - (columns - 1) / 2f) * cell.X, (3.5f - place / columns) * cell.Y);
            (photo.Add<Image>().Sprite, photo.Get<Image>()!.KeepShape) = (request.Sprite, true);
            place++;
        }
        host.Frame(2);
        host.Screenshot("sheet-" + moment.ToString().ToLowerInvariant());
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

    [Fact]
    public void A_picture_counts_once_and_dates_alone_make_no_page()
    {
        Open();
        Album.Clear();
        Earn(Balance.GirlName.Iro, 1);
        Earn(Balance.GirlName.Iro, 1, Requirement.DateType.Beach);
        Earn(Balance.GirlName.Elle, 0, Requirement.DateType.Beach);
        Assert.Equal([(6 - 1) * 4, 4096 + 5 * 32 + 3, 4096 + 3 * 32 + 3], Album.AlbumPictures);
        Book.InitPage0();
        Assert.Equal("Iro", host.Get<Text>(Dialog + "/Title").Value);
        Assert.False(host.Get(Dialog + "/Next Button").Active);
    }

    [Fact]
    public void Pages_that_are_turned_quickly_keep_their_own_pictures()
    {
        Open();
        Album.Clear();
        foreach (var girl in new[] { Balance.GirlName.Dadive, Balance.GirlName.Doz, Balance.GirlName.Quill }) Earn(girl, 4);
        Book.InitPage0();
        for (var i = 0; i < 5; i++) Book.NextPage();
        host.Advance(TimeSpan.FromSeconds(2));
        Assert.Equal("Quill", host.Get<Text>(Dialog + "/Title").Value);
        var pictures = host.Get(Dialog + "/Slider Mask/Images 1").AllBelow<AlbumSlot>().Take(4).Select(static slot => slot.Picture!.Name);
        Assert.All(pictures, static name => Assert.EndsWith("quill", name));
        Book.PrevPage();
        Book.Object.Active = false;
        host.Frame(30);
        Assert.False(Book.IsLoadingBundle);
    }

    [Fact]
    public void The_first_picture_tells_again_how_she_was_met()
    {
        Open();
        Earn(Balance.GirlName.Iro, 2);
        Earn(Balance.GirlName.Claudia, 1);
        Book.InitPage((int)Balance.GirlName.Iro);
        host.Frame(30);
        host.Tap(Dialog + "/Slider Mask/Images 1/Picture 1");
        host.Frame(20);
        host.Tap(Viewer + "/Dialog/Buttons/Remember Button");
        host.Until(() => host.Get("Canvas/Popups/Girl Introduction/Accept Button").IsShown);
        host.Get<IntroProvider>("Canvas/Popups/Girl Introduction").Skip();
        host.Advance(TimeSpan.FromSeconds(2));
        Assert.True(Book.Object.IsShown);

        // Nobody wrote a scene for her: there is nothing to remember.
        Girl.FindGirl(Balance.GirlName.Claudia)!.Data.IntroDataList.Clear();
        Book.InitPage((int)Balance.GirlName.Claudia);
        host.Frame(30);
        host.Tap(Dialog + "/Slider Mask/Images 1/Picture 1");
        host.Frame(20);
        Assert.False(host.Get(Viewer + "/Dialog/Buttons/Remember Button").IsShown);
    }

    /// <summary>Whatever stood in for the album's picture would flash before it.</summary>
    [Fact]
    public void A_level_is_celebrated_with_one_photo()
    {
        const string photo = "Canvas/Popups/Affection Milestone/Moment/Photo/Cut/";
        Open();
        var girl = Girl.FindGirl(Balance.GirlName.Doz)!;
        girl.SetLove((int)Girl.LoveLevel.Girlfriend);
        girl.AdvanceRelationship();
        Assert.Equal((true, false), (host.Get("Canvas/Popups/Affection Milestone").IsShown, host.Get(photo + "Her").IsShown));
        host.Until(() => host.Get(photo + "Picture").IsShown);
        Assert.False(host.Get(photo + "Her").IsShown);
    }

    /// <summary>A date that was bought at once is shown while the album is closed.</summary>
    [Fact]
    public void A_date_is_shown_without_the_album()
    {
        Open();
        Book.InitDatePopup(Girl.FindGirl(Balance.GirlName.Honey)!, 3);
        host.Frame(40);
        host.Screenshot("picture-beach");
        Assert.Equal((true, false), (host.Get(Viewer + "/Picture/Girl Over Date").IsShown, Book.Object.IsShown));

        // The player stood in front of her there. On the next picture he has a place of his own.
        Assert.True(host.Get(Viewer + "/Picture/In Front/Beach").IsShown);
        host.Get<Kiss>(Viewer).InitAsync(Girl.FindGirl(Balance.GirlName.Honey)!, Girl.SpriteType.Lover);
        host.Frame(40);
        Assert.DoesNotContain(host.Get(Viewer + "/Picture/In Front").Children, static thing => thing.IsShown);
    }

    [Fact]
    public void A_shared_picture_is_a_file_without_buttons()
    {
        Open();
        host.Get<Kiss>(Viewer).InitAsync(Girl.FindGirl(Balance.GirlName.Luna)!, Girl.SpriteType.Kiss);
        host.Frame(40);
        host.Tap(Viewer + "/Dialog/Buttons/Share Button");
        // They stay where they are meanwhile: a frame without them is a flash.
        Assert.True(host.Get(Viewer + "/Dialog").IsShown);
        host.Frame(5);
        // It is named after its second.
        var file = Enumerable.Range(0, 2).Select(static s => Files.Read($"Screenshot_{Time.Now.AddSeconds(-s):yyyy-MM-dd-HH-mm-ss}.png")).FirstOrDefault(static f => f != null);
        Assert.Equal([0x89, (byte)'P', (byte)'N', (byte)'G'], file![..4]);
    }

    [Fact]
    public void Dodizez_clears_up_in_five_seconds_and_closing_goes_on_once()
    {
        Open();
        var viewer = host.Get<Kiss>(Viewer);
        var closed = 0;
        viewer.InitAsync(Girl.FindGirl(Balance.GirlName.Dodizez)!, Girl.SpriteType.Friendship);
        viewer.SetOnIntroductionDoneCallback(() => closed++);
        host.Until(() => viewer.Object.IsShown);
        var picture = host.Get<Image>(Viewer + "/Picture");
        host.Advance(TimeSpan.FromSeconds(4.5));
        Assert.NotNull(picture.Pixels);
        host.Advance(TimeSpan.FromSeconds(0.7));
        Assert.Null(picture.Pixels);
        host.Press(Key.Escape);
        viewer.Object.Active = true;
        viewer.Close();
        Assert.Equal((false, 1), (viewer.Object.Active, closed));
    }

    /// <summary>A few strokes clean Lydia's photo, and the rest of the soot leaves by itself.</summary>
    [Fact]
    public void Soot_is_wiped_off_a_picture()
    {
        Open();
        host.Get<Kiss>(Viewer).InitAsync(Girl.FindGirl(Balance.GirlName.Lydia)!, Girl.SpriteType.Friendship);
        host.Frame(40);
        Assert.True(host.Get(Viewer + "/Picture/Squeegee").IsShown);
        for (var stroke = 0; stroke < 12 && host.Get(Viewer + "/Picture/Squeegee/Brush").IsShown; stroke++)
            host.Drag(Viewer + "/Picture/Squeegee", new Vector2(stroke % 2 == 0 ? -420 : 420, 800 - stroke * 140));
        host.Advance(TimeSpan.FromSeconds(3));
        Assert.False(host.Get(Viewer + "/Picture/Squeegee").IsShown);
        Assert.Contains("wipe1", host.Heard);
    }

    /// <summary>A slow computer draws for half a second, and the hand wipes on: to and fro, and off the picture and on again.</summary>
    [Fact]
    public void Every_stroke_counts_however_long_a_frame_takes()
    {
        Open();
        host.Get<Kiss>(Viewer).InitAsync(Girl.FindGirl(Balance.GirlName.Lydia)!, Girl.SpriteType.Friendship);
        host.Frame(40);
        var dirt = host.Get(Viewer + "/Picture/Squeegee");
        var size = host.Host.Screen.Pixels;
        for (var stroke = 0; stroke < 12; stroke++)
        {
            host.Host.Input.PointerPressed(At(0));
            for (var part = 0; part <= 20; part++) host.Host.Input.PointerMoved(At(part / 20f));
            host.Host.Input.PointerReleased(At(1));
            if (stroke % 3 == 2) host.Skip(TimeSpan.FromSeconds(0.5));

            Vector2 At(float part) => size * new Vector2(stroke % 2 == 0 ? 0.1f + 0.8f * part : 0.9f - 0.8f * part, 0.15f + (stroke + part) * 0.06f);
        }
        Assert.False(dirt.Find("Brush")!.IsShown);
    }

    /// <summary>Each has a still picture on its page, and moves in the viewer.</summary>
    [Fact]
    public void Moving_pictures_move()
    {
        Open();
        var viewer = host.Get<Kiss>(Viewer);
        foreach (var number in Kiss.Moving)
        {
            viewer.InitAlbum(Balance.GirlName.Unknown, Assets.Find<Sprite>("album")!, number % 8, date: false, award: false, number);
            host.Until(() => host.Get(Viewer + "/Picture/Animated").IsShown);
            host.Frame(20);
            host.Screenshot($"moving-{number}");
            viewer.Close();
            host.Frame(2);
        }
    }

    [Fact]
    public void Pictures_are_won_in_events_and_come_with_what_was_bought()
    {
        Open();
        var won = Universe.Events.Values.First(static e => e.RewardType.Contains(TaskManager.EventRewardType.ExclusivePinup) && e.RewardAmount.Exists(static n => n is not (26 or 27 or 37 or 47 or 48 or 56)));
        var number = (int)won.RewardAmount[won.RewardType.IndexOf(TaskManager.EventRewardType.ExclusivePinup)];
        Assert.False(Album.IsPinupUnlocked(number));
        KorvaneInventory.AwardItem($"pinup_{number}");
        Assert.True(Album.IsPinupUnlocked(number));
        Assert.False(Album.IsPinupUnlocked(56));
        KorvaneInventory.AwardItem(KorvaneInventory.KorvaneItem.BeachBashAnimated);
        Assert.True(Album.IsPinupUnlocked(56));
        // One anniversary, still and in motion.
        KorvaneInventory.AwardItem("pinup_23");
        Assert.True(Album.IsPinupUnlocked(30));
        Book.InitPage(Universe.Girls.Count + number / 8);
        host.Frame(40);
        host.Screenshot("album-won");
        var slots = host.Get(Dialog + "/Slider Mask/Images 1").AllBelow<AlbumSlot>().ToArray();
        Assert.Contains(slots, static s => s.Picture != null);
        // Nothing brings the sixth picture: the next one lies in its place.
        Assert.DoesNotContain(slots.Zip(slots.Skip(1)), static s => !s.First.Paper.Active && !s.First.Unknown.Active && (s.Second.Paper.Active || s.Second.Unknown.Active));
    }

    [Fact]
    public void Nobody_waits_for_a_picture_whose_event_is_over()
    {
        Open();
        var next = Universe.Events.Values.First(static e => e.RewardType.Contains(TaskManager.EventRewardType.ExclusivePinup) && e.StartTimeUTC > Time.UtcNow);
        var number = (int)next.RewardAmount[0];
        Assert.Contains(Translations.DayOf(next.StartTimeUTC), Album.WayTo(number));
        // In America it begins in the evening before.
        host.Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("there", TimeSpan.FromHours(-8), "there", "there");
        Assert.Contains(Translations.DayOf(next.StartTimeUTC.AddDays(-1)), Album.WayTo(number));
        host.Clock.Shift = next.EndTimeUTC - Time.UtcNow;
        Assert.Null(Album.WayTo(number));
    }
}
