using System.Collections;
using System.Numerics;
using System.Text;
using SkiaSharp;

namespace Swoonly.Engine.Tests;

using static Painted;

public sealed class FigureTests : IDisposable
{
    const string Waving = """
        <Skeleton Canvas="400 400">
          <Layer Name="body" Art="body" Pivot="200 400">
            <Layer Name="arm" Art="arm" At="300 100" Pivot="300 150">
              <Layer Name="hand" Art="hand" At="350 100" Pivot="375 125" />
            </Layer>
          </Layer>
          <Animation Name="wave" Length="1">
            <Turn Layer="arm" Keys="0: 0; 0.5: 90; 1: 0" Ease="linear" />
            <Event At="0.5" Name="Sound" Value="3" />
          </Animation>
          <Animation Name="rise"><Move Layer="arm" Keys="0: 0 0; 1: 0 100" Ease="linear" /></Animation>
          <Animation Name="sink"><Move Layer="arm" Keys="0: 0 -50" /></Animation>
          <Animation Name="catch"><Swap Layer="hand" Keys="0.2: hand-green; 0.4: hand" /></Animation>
        </Skeleton>
        """;

    static readonly SKColor Behind = new(0x4B, 0x23, 0x46);

    readonly TestHost test = TestHost.Start(content: Checkout.Content);

    public void Dispose() => test.Dispose();

    [Fact]
    public void Everybody_can_be_put_together_in_every_mood_and_outfit()
    {
        var kit = ArtKit.Of(Path.Combine(Checkout.Content, "art"));
        string[] outfits = ["own", "unique", "fantasy", "human", .. kit.Outfits.Names.Where(o => kit.Outfits[o]["main"] != "")];
        var people = kit.Recipes.Names.SelectMany(girl => kit.Moods.Names.Select(mood => Person.Of(girl, mood)).Concat(outfits.Select(o => Person.Of(girl, null, o)))).Where(kit.Knows).ToList();
        Assert.True(kit.Recipes.Rows.Count >= 89 && people.Count > 89 * 15);
        var wrong = new List<string>();
        var colours = new SKNWayCanvas(1, 1);
        foreach (var person in people)
            try
            {
                kit.Compose(person).Draw(colours);
            }
            catch (Exception e)
            {
                wrong.Add($"{person}: {e.Message}");
            }
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
        WriteSheet(kit);
    }

    [Fact]
    public void A_living_girl_looks_the_same_drawn_by_parts_and_whole()
    {
        var girl = New("Girl", 0, 0, 1080, 1500).Add<Figure>();
        girl.Skeleton = Skeleton.Person("Dadive", "neutral");
        var still = New("Still", 0, 0, 1080, 1500).Add<Image>();
        still.Sprite = Sprite.Person("Dadive", "neutral");
        still.Enabled = false;
        test.Frame();
        test.Screenshot("figure");
        using var screen = Surface();
        var boxes = new List<int>();
        test.Host.Renderer.Draw(screen, true);
        for (var i = 0; i < 300; i++)
        {
            if (i == 100) girl.Play(1, "wave", loop: true);
            if (i == 150) girl.Stop(1, 0.5f);
            if (i == 200) girl.Play(2, "talk", loop: true);
            if (i == 250) girl.Tint = new Color(1, 0.8f, 0.8f, 0.7f);
            test.Frame();
            boxes.AddRange(test.Host.Renderer.Draw(screen, false).Select(static r => r.Width * r.Height));
            if (i % 10 != 0) continue;
            using var whole = Surface();
            test.Host.Renderer.Draw(whole, true);
            Assert.True(Different(screen, whole) < 200, $"in frame {i} {Different(screen, whole)} bytes differ");
        }
        // A blink or a word touches a small part of the screen only.
        Assert.Contains(boxes, static size => size < 120 * 60);

        // She stands where her still picture does.
        girl.Skeleton = null;
        still.Enabled = true;
        test.Frame();
        test.Host.Renderer.Draw(screen, true);
        using var living = Surface();
        still.Enabled = false;
        girl.Tint = Color.White;
        girl.Skeleton = Skeleton.Person("Dadive", "neutral");
        girl.Speed = 0;
        test.Frame();
        test.Host.Renderer.Draw(living, true);
        Assert.InRange(Different(screen, living), 0, 540 * 750 / 20);
    }

    /// <summary>A routine calls her after the figures have moved, so her first frame finds her without a pose.</summary>
    [Fact]
    public void Whoever_comes_is_cut_off_from_the_first_frame_on()
    {
        var air = New("Air", 0, 400, 1080, 800);
        var girl = SceneObject.New("Girl", air);
        (girl.Size, girl.At, girl.Active) = (new(1000, 1500), new(0, -400), false);
        girl.Add<Figure>().Skeleton = Skeleton.Person("Dadive", "neutral");
        air.Add<Mask>().Run(Call());
        test.Frame();
        using var screen = Surface();
        test.Host.Renderer.Draw(screen, true);
        var ground = At(screen, new(-500, -200));
        Assert.NotEqual(ground, At(screen, new(0, 200)));
        Assert.Equal(ground, At(screen, new(0, -200)));

        IEnumerator Call()
        {
            yield return null;
            girl.Active = true;
        }
    }

    [Fact]
    public void Tracks_take_turns_and_tell_when_a_round_ends()
    {
        var figure = New("Figure", 0, 0, 400, 400).Add<Figure>();
        figure.Skeleton = Read(Waving);
        Assert.Equal(["body", "arm", "hand"], figure.Skeleton.Layers);
        var heard = new List<string>();
        figure.Happened.Add(e => heard.Add(e.Name + e.Value));

        var wave = figure.Play(0, "wave", loop: true);
        wave.Ended.Add(() => heard.Add("round"));
        var rise = figure.Queue(0, "rise");
        test.Frame(10);
        Assert.Same(wave, figure.On(0));
        Assert.False(wave.Done);
        test.Advance(TimeSpan.FromSeconds(0.8));
        Assert.Equal(["Sound3", "round"], heard);
        Assert.Same(rise, figure.On(0));
        Assert.True(wave.Done);
        Assert.False(rise.Done);

        // It stays in its last pose.
        test.Advance(TimeSpan.FromSeconds(2));
        Assert.True(rise.Done);
        Assert.Same(rise, figure.On(0));
        var raised = figure.Place("arm")!.Value.At;
        figure.Play(3, "sink");
        Assert.Equal(raised.Y - 150, figure.Place("arm")!.Value.At.Y, 0.01f);
        figure.Stop(3);
        Assert.Equal(raised, figure.Place("arm")!.Value.At);
        figure.Stop(0, 0.5f);
        Assert.Null(figure.On(0));
        test.Advance(TimeSpan.FromSeconds(0.25));
        Assert.InRange(figure.Place("arm")!.Value.At.Y, raised.Y - 70, raised.Y - 30);
        test.Advance(TimeSpan.FromSeconds(0.5));
        Assert.Equal(raised.Y - 100, figure.Place("arm")!.Value.At.Y, 0.01f);

        // What an end plays is not overwritten.
        figure.Play(0, "rise").Ended.Add(() => figure.Play(0, "wave"));
        test.Advance(TimeSpan.FromSeconds(1.2));
        Assert.Equal("wave", figure.On(0)!.Name);

        Assert.True(figure.Play(0, "nonsense").Done);
        Assert.Equal("wave", figure.On(0)!.Name);
    }

    /// <summary>Most layers of a moving picture are as large as the whole and nearly empty.</summary>
    [Fact]
    public void What_flies_is_drawn_again_without_the_empty_sky_around_it()
    {
        var gull = Texture.FromDrawing(static canvas =>
        {
            using var white = new SKPaint { Color = SKColors.White };
            canvas.DrawRect(180, 180, 40, 40, white);
        }, 400, 400, "gull");
        var figure = New("Figure", 0, 0, 400, 400).Add<Figure>();
        figure.Start = "fly";
        figure.Skeleton = new SkeletonReader("sky", (_, _) => Sprite.Of(gull, "gull")).Read("""
            <Skeleton Canvas="400 400"><Layer Name="gull" Art="gull" /><Animation Name="fly"><Move Layer="gull" Keys="0: 0 0; 1: 100 0" Ease="linear" /></Animation></Skeleton>
            """u8.ToArray());
        test.Frame();
        using var screen = Surface();
        test.Host.Renderer.Draw(screen, true);
        test.Frame(5);
        var drawn = Assert.Single(test.Host.Renderer.Draw(screen, false));
        Assert.InRange(drawn.Width * drawn.Height, 20 * 20, 60 * 60);
        using var whole = Surface();
        test.Host.Renderer.Draw(whole, true);
        Assert.Equal(0, Different(screen, whole));
    }

    [Fact]
    public void Layers_can_be_dressed_and_exchanged()
    {
        var figure = New("Figure", 0, 0, 400, 400).Add<Figure>();
        figure.Start = "wave";
        figure.StartLoops = false;
        figure.Skeleton = Read(Waving);
        test.Frame();
        using var screen = Surface();

        SKColor Hand()
        {
            test.Host.Renderer.Draw(screen, false);
            return At(screen, figure.Object.ToWorld(figure.Place("hand")!.Value.At));
        }

        Assert.Equal(SKColors.Red, Hand());
        test.Advance(TimeSpan.FromSeconds(0.4));
        // A quarter turn to the left about the shoulder.
        var hand = figure.Place("hand")!.Value;
        Assert.InRange(hand.Turn, 80, 90);
        Assert.InRange(Vector2.Distance(new Vector2(75, 125), hand.At), 0, 12);
        Assert.Equal(SKColors.Red, Hand());

        figure.Stop(0);
        figure.Dress("hand", Plain("blue", 30, 30, SKColors.Blue));
        Assert.Equal(SKColors.Blue, Hand());
        figure.Dress("hand", null);
        Assert.Equal(SKColors.Red, Hand());
        figure.Play(1, "catch");
        test.Frame(9);
        Assert.Equal(SKColors.Lime, Hand());
        test.Frame(6);
        Assert.Equal(SKColors.Red, Hand());
    }

    [Fact]
    public void A_skeleton_can_be_somebody_from_the_art_kit_or_build_on_another()
    {
        var dancer = Read("""<Skeleton Figure="Vedova likesyou winter"><Animation Name="4-EXPRESSION/mad"><Swap Layer="eyes" Keys="0: eyes-half" /><Swap Layer="brows" Keys="0: brows-mad" /></Animation></Skeleton>""");
        Assert.Contains("breathe", dancer.Animations);
        var figure = New("Figure", 0, 0, 1080, 1500).Add<Figure>();
        figure.Skeleton = dancer;
        Assert.False(figure.Play(4, "4-EXPRESSION/mad", loop: true).Done);
        test.Frame(3);
        test.Screenshot("figure-expression");

        var basis = Read(Waving);
        var other = new SkeletonReader("other", (type, name) => type == typeof(Skeleton) ? basis : name == "hand" ? Plain(name, 50, 50, SKColors.Yellow) : null).Read("""<Skeleton Base="waving"><Animation Name="rise"><Move Layer="body" Keys="0: 0 0; 1: 0 9" /></Animation></Skeleton>"""u8.ToArray());
        Assert.Equal(basis.Layers, other.Layers);
        Assert.Equal(basis.Animations.Order(), other.Animations.Order());

        Assert.Same(Skeleton.Person("Dadive", "happy"), Skeleton.Person("Dadive", "happy", "own"));
        Assert.Same(Skeleton.Person("Dadive", "happy"), test.Host.Assets.Find<Skeleton>("Dadive happy"));
        Assert.Null(Skeleton.Person("Nobody"));
        Assert.Null(Sprite.Person("Dadive", "furious"));
    }

    [Theory]
    [InlineData("no xml")]
    [InlineData("<Skeleton/>")]
    [InlineData("""<Skeleton Canvas="100000 1"/>""")]
    [InlineData("""<Skeleton Canvas="10 10"><Layer Name="a"/><Layer Name="a"/></Skeleton>""")]
    [InlineData("""<Skeleton Canvas="10 10"><Animation Name="a"><Move Layer="b" Keys="0: 0"/></Animation></Skeleton>""")]
    [InlineData("""<Skeleton Canvas="10 10"><Layer Name="b"/><Animation Name="a"><Move Layer="b" Keys="now"/></Animation></Skeleton>""")]
    [InlineData("""<Skeleton Canvas="10 10" Base="damaged"/>""")]
    [InlineData("""<Skeleton Figure="Nobody"/>""")]
    public void A_damaged_skeleton_is_refused(string file) => Assert.Throws<FormatException>(() => new SkeletonReader("damaged", (_, _) => null).Read(Encoding.UTF8.GetBytes(file)));

    [Fact]
    public void The_last_picture_stands_until_the_next_one_is_drawn()
    {
        using var host = new Host(new HostOptions { Content = Checkout.Content });
        var figure = New("Figure", 0, 0, 1080, 1500).Add<Figure>();
        var image = New("Image", 0, 700, 540, 750).Add<Image>();
        using var screen = Surface();
        string[] girls = ["Dadive", "Iro", "Renee", "Penny"];
        foreach (var girl in girls)
        {
            figure.Skeleton = Skeleton.Person(girl, "happy");
            image.Sprite = Sprite.Person(girl, "mad", null, PersonFrame.Portrait);
            var (isShown, frames) = (girl != girls[0], 0);
            TestHost.InRealTime(() =>
            {
                host.Frame();
                host.Renderer.Draw(screen, false);
                var isSeen = At(screen, new Vector2(0, 20)) != Behind && At(screen, new Vector2(0, 700)) != Behind;
                Assert.True(isSeen || !isShown, $"before {girl} came there was nobody");
                isShown |= isSeen;
                return isShown && ++frames > 5 && figure.IsUpToDate;
            });
        }

        // It is really she.
        figure.Speed = 0;
        figure.Skeleton = Skeleton.Person("Zerad");
        Settle(screen);
        figure.Skeleton = Skeleton.Person("Luna");
        Settle(screen);
        figure.Destroy();
        figure = New("Second", 0, 0, 1080, 1500).Add<Figure>();
        figure.Speed = 0;
        figure.Object.Index = 0;
        figure.Skeleton = Skeleton.Person("Luna");
        using var fresh = Surface();
        Settle(fresh);
        Assert.InRange(Different(screen, fresh), 0, 540 * 750 / 20);

        void Settle(SKSurface on)
        {
            var frames = 0;
            TestHost.InRealTime(() =>
            {
                host.Frame();
                host.Renderer.Draw(on, whole: frames == 0);
                return ++frames >= 20 && figure.IsUpToDate;
            });
        }
    }

    [Fact]
    public void A_mouth_moves_with_the_voice()
    {
        var girl = New("Girl", 0, 0, 1080, 1500);
        var figure = girl.Add<Figure>();
        figure.Skeleton = Skeleton.Person("Dadive");
        var voice = girl.Add<SoundSource>();
        girl.Add<Mouth>();
        var samples = new float[Clip.Rate];
        for (var i = 0; i < samples.Length; i++) samples[i] = MathF.Sin(i * 0.1f) * i / samples.Length * 0.5f;
        voice.Clip = Clip.Of(samples, 1, "speech");
        test.Frame(5);
        voice.Play();
        test.Frame(29);
        using var speaking = Surface();
        test.Host.Renderer.Draw(speaking, true);
        test.Advance(TimeSpan.FromSeconds(1));
        using var silent = Surface();
        test.Host.Renderer.Draw(silent, true);
        Assert.True(Different(speaking, silent) > 200);
    }

    [Fact]
    public void The_player_wears_what_was_chosen()
    {
        var plain = Sprite.Person("PlayerLong")!.Texture.Alpha.ToArray();
        Assert.NotEqual(plain, Sprite.Person("PlayerLong+back=afro+front=curls+witch-hat")!.Texture.Alpha.ToArray());
        Assert.InRange(Assets.Find<Sprite>("PlayerLong extras/witch-hat")!.Width, 100, 700);
        Assert.Null(Assets.Find<Sprite>("PlayerLong extras/nothing"));
        Assert.Throws<FormatException>(() => Assets.Find<Sprite>("PlayerLong ../draw/x"));
    }

    /// <summary>And whoever sees the picture at that moment sees it change.</summary>
    [Fact]
    public void You_are_in_a_collage_as_you_look_today()
    {
        var folder = Directory.CreateTempSubdirectory("bundle");
        File.WriteAllText(Path.Combine(folder.FullName, "both.collage"), """<Collage Canvas="1080 1500"><Person Name="You+mirror=1 happy" At="540 420" /></Collage>""");
        using var source = BundleSource.Open(folder.FullName);
        var picture = new Bundle("both", source).Load<Sprite>("both")!;
        SceneObject.New("Picture").Add<Image>().Sprite = picture;
        using var before = Surface();
        test.Host.Renderer.Draw(before, true);
        You.Wear("PlayerLong+back=afro+front=curls+beret", "leather");
        using var after = Surface();
        test.Host.Renderer.Draw(after, true);
        Assert.True(Different(before, after) > 200);
        folder.Delete(recursive: true);
    }

    /// <summary>Hers stays: she would not wear two.</summary>
    [Fact]
    public void A_hat_only_goes_on_a_head_without_one()
    {
        Assert.Equal(Pixels("Bonnibel"), Pixels("Bonnibel+hat-straw"));
        Assert.NotEqual(Pixels("Dadive"), Pixels("Dadive+hat-straw"));
        static byte[] Pixels(string recipe) => Sprite.Person(recipe)!.Texture.Alpha.ToArray();
    }

    [Fact]
    public void Pictures_of_people_come_with_bundles()
    {
        var folder = Directory.CreateTempSubdirectory("bundle");
        File.WriteAllText(Path.Combine(folder.FullName, "figures.csv"), "asset;recipe;mood;outfit;frame\ndadive_happy;Dadive;happy;;full\ndadive_icon;Dadive;;;icon\ndadive_beach;Dadive;;;date-beach\nwrong;Nobody;;;full\n");
        using var source = BundleSource.Open(folder.FullName);
        var bundle = new Bundle("dadive", source);
        Assert.Equal((1080f, 1500f), (bundle.Load<Sprite>("dadive_happy")!.Width, bundle.Load<Sprite>("dadive_happy")!.Height));
        Assert.Equal("dadive_icon", bundle.Load<Sprite>("dadive_icon")!.Name);
        using var beach = bundle.Load<Sprite>("dadive_beach")!.Texture.Raster(108, 150);
        using var pixels = beach.PeekPixels();
        Assert.True(pixels.ComputeIsOpaque());
        test.Expect("[Texture] wrong*");
        Assert.NotNull(bundle.Load<Sprite>("wrong"));
        folder.Delete(recursive: true);
    }

    [Fact]
    public void A_skeleton_finds_its_pictures_and_its_base_in_the_same_bundle()
    {
        var folder = Directory.CreateTempSubdirectory("bundle").FullName;
        void Write(string name, string text) => File.WriteAllText(Path.Combine(folder, name), text);
        Write("hand.svg", """<svg viewBox="0 0 100 100"><rect width="100" height="100" fill="#FF0000"/></svg>""");
        Write("still.skeleton", """<Skeleton Canvas="100 100"><Layer Name="hand" Art="hand"/></Skeleton>""");
        Write("moving.skeleton", """<Skeleton Base="still"><Animation Name="go"><Fade Layer="hand" Keys="0: 0"/></Animation></Skeleton>""");
        Write("a.skeleton", """<Skeleton Base="b"/>""");
        Write("b.skeleton", """<Skeleton Base="a"/>""");
        using var source = BundleSource.Open(folder);
        var bundle = new Bundle("hands", source);
        var figure = New("Figure", 0, 0, 200, 200).Add<Figure>();
        figure.Skeleton = bundle.Load<Skeleton>("moving");
        test.Frame();
        using var screen = Surface();
        test.Host.Renderer.Draw(screen, true);
        Assert.Equal(SKColors.Red, At(screen, Vector2.Zero));
        figure.Play(0, "go");
        test.Frame();
        test.Host.Renderer.Draw(screen, false);
        Assert.Equal(Behind, At(screen, Vector2.Zero));

        test.Expect("[Bundle] hands/*");
        Assert.Null(bundle.Load<Skeleton>("a"));
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>All recipes side by side, for whoever adds a girl: "artifacts/screens/people.png".</summary>
    static void WriteSheet(ArtKit kit)
    {
        const int columns = 13, width = 150, height = 208;
        using var sheet = SKSurface.Create(new SKImageInfo(columns * width, (kit.Recipes.Rows.Count + columns - 1) / columns * height));
        for (var i = 0; i < kit.Recipes.Rows.Count; i++)
        {
            using var cell = new SKAutoCanvasRestore(sheet.Canvas);
            var row = kit.Recipes.Rows[i];
            sheet.Canvas.ClipRect(SKRect.Create(i % columns * width, i / columns * height, width, height));
            sheet.Canvas.Clear(row["backdrop"] == "" ? SKColors.White : SKColor.Parse(row["backdrop"]));
            sheet.Canvas.Translate(i % columns * width, i / columns * height);
            sheet.Canvas.Scale(width / (float)Composition.Width);
            kit.Compose(Person.Of(row.Name)).Draw(sheet.Canvas);
        }
        Directory.CreateDirectory(Path.Combine(TestHost.Artifacts, "screens"));
        using var image = sheet.Snapshot();
        using var data = image.Encode(SKEncodedImageFormat.Png, 90);
        File.WriteAllBytes(Path.Combine(TestHost.Artifacts, "screens", "people.png"), data.ToArray());
    }

    static Skeleton Read(string file) => new SkeletonReader("waving", static (_, name) => name switch
    {
        "body" => Plain(name, 200, 400, SKColors.Gray),
        "arm" => Plain(name, 100, 100, SKColors.Gray),
        "hand" => Plain(name, 50, 50, SKColors.Red),
        "hand-green" => Plain(name, 50, 50, SKColors.Lime),
        _ => null,
    }).Read(Encoding.UTF8.GetBytes(file));

    static Sprite Plain(string name, int width, int height, SKColor colour) => Sprite.Of(Texture.FromDrawing(canvas =>
    {
        using var paint = new SKPaint { Color = colour };
        canvas.DrawRect(0, 0, width, height, paint);
    }, width, height, name), name);

    static SceneObject New(string name, float x, float y, float width, float height)
    {
        var o = SceneObject.New(name);
        o.Size = new Vector2(width, height);
        o.At = new Vector2(x, y);
        return o;
    }
}
