using System.Numerics;
using System.Text;
using System.Xml.Linq;
using SkiaSharp;

namespace Swoonly.Engine.Tests;

using static Painted;

public sealed class DrawingTests : IDisposable
{
    readonly TestHost test = TestHost.Start(content: Checkout.Content, size: (540, 960));

    public void Dispose() => test.Dispose();

    [Theory]
    [InlineData(540, 960, 60)]
    [InlineData(700, 720, 20)]
    [InlineData(1080, 1920, 20)]
    public void Drawing_only_what_changed_looks_like_drawing_everything(int width, int height, int steps)
    {
        test.Resize(width, height);
        var canvas = Canvas();
        string[] names = ["frame-card", "heart", "bar-teal", "camera", "plain", "frame-popup", "awning"];
        var dice = new Random(7);
        var things = new List<SceneObject>();
        for (var i = 0; i < 60; i++)
        {
            var parent = i % 4 == 3 ? things[dice.Next(things.Count)] : canvas;
            things.Add(Picture(parent, names[i % names.Length], dice.Next(-500, 500), dice.Next(-900, 900), dice.Next(30, 500), dice.Next(30, 300)).Object);
        }
        // Most of them stand behind one of these, partly or wholly.
        foreach (var (y, high) in new[] { (-700, 500), (200, 300) })
        {
            var counter = Picture(canvas, "plain", 0, y, 1080, high).Object;
            counter.Index = 40;
            things.Add(counter);
        }
        things[5].Add<Mask>();
        things[8].Add<Mask>().ByPicture = true;
        for (var i = 0; i < 10; i++) Text(things[i * 3], "Hello 123");

        using var byParts = Surface(width, height);
        using var whole = Surface(width, height);
        test.Host.Renderer.Draw(byParts, true);
        for (var step = 0; step < steps; step++)
        {
            for (var i = dice.Next(1, 4); i > 0; i--) Change(things[dice.Next(things.Count)], dice);
            test.Frame();
            test.Host.Renderer.Draw(byParts, false);
            test.Host.Renderer.Draw(whole, true);
            var different = Different(byParts, whole);
            Assert.True(different < 20, $"step {step}: {different} pixels were not drawn again");
        }
    }

    /// <summary>Both end in the middle of a pixel, which shows some of each.</summary>
    [Fact]
    public void What_lies_behind_something_of_its_size_is_drawn_at_the_soft_edge()
    {
        var canvas = Canvas();
        var behind = Picture(canvas, "plain", 0, 0, 401, 401);
        Picture(canvas, "plain", 0, 0, 401, 401);
        using var byParts = Surface();
        using var whole = Surface();
        test.Host.Renderer.Draw(byParts, true);
        Tinted(behind, new Color(0, 0, 0));
        test.Host.Renderer.Draw(byParts, false);
        test.Host.Renderer.Draw(whole, true);
        Assert.Equal(0, Different(byParts, whole));
    }

    static void Change(SceneObject o, Random dice)
    {
        var image = o.Get<Image>()!;
        switch (dice.Next(14))
        {
            case 0: o.At += new Vector2(dice.Next(-40, 40), dice.Next(-40, 40)); break;
            case 1: o.Active = !o.Active; break;
            case 2: o.Rotation += 10; break;
            case 3: o.Size *= 0.9f; break;
            case 4: image.Fill = dice.NextSingle(); break;
            case 5: image.Tint = new Color(dice.NextSingle(), 1, dice.NextSingle(), dice.NextSingle()); break;
            case 6: o.MoveToTop(); break;
            case 7: image.Wipe = dice.NextSingle(); break;
            case 8: image.Stripes = dice.NextSingle(); break;
            case 9: if (o.Get<Text>() is { } text) text.Value = new string('x', dice.Next(20)); break;
            case 10: (o.Get<Group>() ?? o.Add<Group>()).Alpha = dice.Next(3) / 2f; break;
            case 11: image.From = (FillFrom)dice.Next(6); break;
            case 13: o.Scale = new Vector2(dice.NextSingle() + 0.5f, 1); break;
            case 12: o.Sunk = dice.Next(2) * 6; break;
        }
    }

    [Fact]
    public void Nothing_is_drawn_when_nothing_can_be_seen_to_change()
    {
        var canvas = Canvas();
        var bar = Picture(canvas, "bar-teal", 0, 0, 400, 28);
        bar.Fill = 0.5f;
        using var surface = Surface(540, 960);
        Assert.NotEmpty(test.Host.Renderer.Draw(surface, true));
        Assert.Empty(test.Host.Renderer.Draw(surface, false));
        bar.Fill += 0.0004f;
        Assert.Empty(test.Host.Renderer.Draw(surface, false));
        bar.Fill += 0.01f;
        var changed = Assert.Single(test.Host.Renderer.Draw(surface, false));
        Assert.InRange(changed.Width * changed.Height, 1, 210 * 20);
        Picture(canvas, "heart", 5000, 0, 50, 50);
        Assert.Empty(test.Host.Renderer.Draw(surface, false));
        bar.Beat = 0.001f;
        Assert.Empty(test.Host.Renderer.Draw(surface, false));
        Picture(canvas, "plain", 0, 0, 1080, 400);
        Assert.NotEmpty(test.Host.Renderer.Draw(surface, false));
        bar.Fill = 0.2f;
        Assert.Empty(test.Host.Renderer.Draw(surface, false));
    }

    [Fact]
    public void Effects_show_where_they_should()
    {
        var canvas = Canvas();
        Image Red(float y) => Tinted(Picture(canvas, "plain", 0, y, 400, 100), new Color(1, 0, 0));

        Red(800).Fill = 0.5f;
        var right = Red(650);
        right.Fill = 0.25f;
        right.From = FillFrom.Right;
        var clock = Red(500);
        clock.From = FillFrom.Clock;
        clock.Fill = 0.5f;
        Red(350).Wipe = 0.5f;
        var mask = Texture.OfAlpha(4, 1);
        byte[] opacity = [255, 255, 0, 0];
        opacity.CopyTo(mask.Alpha);
        Red(200).MaskedBy = Sprite.Of(mask, "mask");
        var fitted = Picture(canvas, "heart", 0, 50, 400, 100);
        fitted.KeepShape = true;
        Red(-100).Object.Add<Group>().Alpha = 0.5f;
        // A picture that is larger than its rectangle is masked where it is seen.
        var top = Texture.OfAlpha(1, 4);
        top.Alpha[0] = 255;
        var covering = Red(-250);
        (covering.MaskedBy, covering.Covers) = (Sprite.Of(top, "top"), true);

        using var surface = Surface(540, 960);
        test.Host.Renderer.Draw(surface, true);
        var empty = At(surface, new(500, 950));
        (float X, float Y, bool Shown)[] probes =
        [
            (-100, 800, true), (100, 800, false),
            (150, 650, true), (50, 650, false),
            (100, 500, true), (-100, 500, false),
            (-180, 350, true), (180, 350, false),
            (-150, 200, true), (150, 200, false),
            (0, -210, true), (0, -290, false),
            (0, 50, true), (-150, 50, false), (150, 50, false),
        ];
        foreach (var (x, y, shown) in probes) Assert.True(At(surface, new(x, y)) != empty == shown, $"at {x} {y}");
        Assert.Equal(Color.Mix(Engine.Color.Black, new Color(1, 0, 0), 0.5f).R * 255 + empty.Red * 0.5f, At(surface, new(0, -100)).Red, 2f);

        // Painted on in place.
        mask.Alpha.Fill(255);
        test.Host.Renderer.Draw(surface, false);
        Assert.Equal(empty, At(surface, new(150, 200)));
        mask.Update();
        test.Host.Renderer.Draw(surface, false);
        Assert.Equal(SKColors.Red, At(surface, new(150, 200)));
    }

    /// <summary>One was painted on before, the other never: together, both changes once looked like none.</summary>
    [Fact]
    public void Another_picture_in_the_same_place_is_drawn()
    {
        var (full, empty) = (Texture.OfAlpha(1, 1), Texture.OfAlpha(1, 1));
        full.Alpha.Fill(255);
        full.Update();
        var image = Picture(Canvas(), "plain", 0, 0, 400, 100);
        image.Sprite = Sprite.Of(full, "full");
        using var surface = Surface(540, 960);
        test.Host.Renderer.Draw(surface, true);
        image.Sprite = Sprite.Of(empty, "empty");
        Assert.NotEmpty(test.Host.Renderer.Draw(surface, false));
    }

    [Fact]
    public void Blocks_fade_from_one_size_to_the_other()
    {
        var stripes = Texture.OfAlpha(160, 160);
        for (var i = 0; i < stripes.Alpha.Length; i++) stripes.Alpha[i] = (byte)(i % 160 / 8 % 2 * 255);
        var image = Picture(Canvas(), "plain", 0, 0, 1080, 1080);
        image.Sprite = Sprite.Of(Texture.FromPng(stripes.ToPng(), "stripes"), "stripes");
        using var surface = Surface(540, 960);

        int Contrast(Pixelation? pixels)
        {
            image.Pixels = pixels;
            test.Host.Renderer.Draw(surface, true);
            return Math.Abs(At(surface, new(27, 0)).Green - At(surface, new(81, 0)).Green);
        }

        var sharp = Contrast(null);
        Assert.InRange(sharp, 150, 255);
        Assert.InRange(Contrast(new Pixelation(8, 8, 0, 160)), sharp - 10, sharp + 10);
        Assert.InRange(Contrast(new Pixelation(16, 8, 0, 160)), 0, 10);
        Assert.InRange(Contrast(new Pixelation(16, 8, 0.5f, 160)), sharp / 2 - 15, sharp / 2 + 15);
        Assert.InRange(Contrast(new Pixelation(16, 8, 1, 160)), sharp - 10, sharp + 10);
    }

    public static TheoryData<string, byte[]> Damaged()
    {
        var cut = Texture.OfAlpha(300, 300).ToPng();
        var loop = """<svg viewBox="0 0 64 64"><g id="a"><use href="#a"/></g></svg>""";
        return new()
        {
            { "garbage.png", [1, 2, 3, 4] },
            { "cut.png", cut[..(cut.Length / 2)] },
            { "empty.svg", [] },
            { "unknown.svg", """<svg viewBox="0 0 64 64"><text>Hi</text></svg>"""u8.ToArray() },
            { "loop.svg", Encoding.UTF8.GetBytes(loop) },
            { "number.svg", """<svg viewBox="0 0 64 64"><circle r="wide" fill="#FFFFFF"/></svg>"""u8.ToArray() },
            { "transform.svg", """<svg viewBox="0 0 64 64"><g transform="rotate()"><circle r="5"/></g></svg>"""u8.ToArray() },
            { "huge.svg", """<svg viewBox="0 0 1000000 1000000"/>"""u8.ToArray() },
            { "entity.svg", """<!DOCTYPE svg [<!ENTITY a "b">]><svg viewBox="0 0 64 64"><g id="&a;"/></svg>"""u8.ToArray() },
        };
    }

    [Theory]
    [MemberData(nameof(Damaged))]
    public void A_damaged_picture_is_a_visible_placeholder_and_one_line_in_the_log(string file, byte[] data)
    {
        test.Expect("[Texture] *");
        var image = Picture(Canvas(), "plain", 0, 0, 400, 400);
        image.Sprite = Sprite.Of(file.EndsWith("svg", StringComparison.Ordinal) ? Texture.FromSvg(data, file) : Texture.FromPng(data, file), file);
        using var surface = Surface(540, 960);
        for (var i = 0; i < 3; i++) test.Host.Renderer.Draw(surface, true);
        Assert.Equal(SKColors.Magenta, At(surface, new(100, 100)));
        Assert.Equal(SKColors.Black, At(surface, new(100, -100)));
        Assert.Contains(file, Assert.Single(Log.Recent, static l => l.Level == LogLevel.Error).Text);
    }

    [Fact]
    public void Every_drawing_of_the_game_can_be_read()
    {
        string[] attributes =
        [
            "id", "class", "d", "cx", "cy", "r", "rx", "ry", "x", "y", "x1", "y1", "x2", "y2", "width", "height", "viewBox", "fill", "fill-opacity", "fill-rule", "stroke", "stroke-width", "stroke-opacity",
            "stroke-linecap", "stroke-linejoin", "opacity", "transform", "clip-path", "gradientUnits", "offset", "stop-color", "stop-opacity", "href", "xmlns", "xlink",
        ];
        var files = Directory.GetFiles(Path.Combine(Checkout.Content, "art"), "*.svg", SearchOption.AllDirectories);
        Assert.NotEmpty(files);
        var wrong = new List<string>();
        foreach (var file in files)
        {
            var data = File.ReadAllBytes(file);
            try
            {
                using var picture = VectorFile.Read(data).Record(new AnyColour());
                var unknown = XDocument.Load(file).Descendants().Attributes().Select(static a => a.Name.LocalName).Except(attributes).ToArray();
                if (unknown.Length > 0) wrong.Add($"{file}: {string.Join(", ", unknown)} would be ignored");
                if (VectorSize.Of(data) == null) wrong.Add($"{file}: no size");
            }
            catch (Exception e)
            {
                wrong.Add($"{file}: {e.Message}");
            }
        }
        Assert.True(wrong.Count == 0, string.Join("\n", wrong));
    }

    [Fact]
    public void Pictures_that_are_drawn_on_other_threads_end_up_the_same()
    {
        using var expected = Surface(540, 960);
        using var real = Surface(540, 960);
        Fill(Canvas());
        test.Host.Renderer.Draw(expected, true);

        using var host = new Host(new HostOptions { Content = Checkout.Content, Size = (540, 960) });
        var canvas = Canvas();
        Fill(canvas);
        host.Renderer.Draw(real, true);
        TestHost.InRealTime(() => host.Renderer.Draw(real, false).Count == 0);
        Assert.Equal(0, Different(expected, real));

        // It grows, and rests: only then it gets its own picture.
        canvas.Scale = new Vector2(0.9f);
        host.Renderer.Draw(real, false);
        canvas.Scale = Vector2.One;
        TestHost.InRealTime(() => host.Renderer.Draw(real, false).Count == 0);
        Assert.Equal(0, Different(expected, real));

        static void Fill(SceneObject canvas)
        {
            Picture(canvas, "backdrop-park", 0, 0, 1080, 1900);
            for (var i = 0; i < 8; i++) Tinted(Picture(canvas, i % 2 == 0 ? "heart" : "frame-card", i * 100 - 400, 0, 90, 90), new Color(1, 1, i / 8f));
        }
    }

    [Fact]
    public void A_captured_picture_holds_its_object_and_nothing_over_it_and_comes_in_a_later_frame()
    {
        var canvas = Canvas();
        var card = Tinted(Picture(canvas, "plain", 100, 200, 300, 160), new Color(0, 1, 0)).Object;
        Tinted(Picture(canvas, "plain", 100, 200, 400, 400), new Color(1, 0, 0));
        var capture = Screen.Capture(card);
        Assert.False(capture.Done);
        test.Frame();
        Assert.True(capture.Done);
        Assert.Equal((150, 80), (capture.Picture.Width, capture.Picture.Height));
        for (var i = 0; i < 2; i++)
        {
            using var image = SKBitmap.Decode(capture.Picture.ToPng());
            Assert.Equal((new SKColor(0, 255, 0), new SKColor(0, 255, 0)), (image.GetPixel(0, 0), image.GetPixel(149, 79)));
        }
        Screen.Capture();
        test.Frame();
    }

    [Fact]
    public void Pictures_leave_the_memory_when_it_is_full_and_come_back()
    {
        using var cache = new PictureCache(1 << 20);
        var heart = test.Host.Assets.Find<Sprite>("heart")!.Texture;
        var photo = Texture.FromPng(heart.ToPng(), "photo");
        for (var size = 100; size < 300; size++)
        {
            Assert.Equal(size, cache.Get(new PictureKey(heart, size, size))!.Width);
            Assert.Equal(64, cache.Get(new PictureKey(photo, 64, 64))!.Width);
            cache.Frame();
            Assert.InRange(cache.Used, 1, 2 << 20);
        }
        Assert.Equal(100, cache.Get(new PictureKey(heart, 100, 100))!.Width);

        // A mask that is painted on and tinted keeps one picture, not one for every stroke.
        cache.Forget([heart]);
        var before = cache.Used;
        var mask = Texture.OfAlpha(100, 100);
        for (var stroke = 0; stroke < 20; stroke++)
        {
            mask.Update();
            cache.Get(new PictureKey(mask, 100, 100) { Tint = SKColors.Red });
        }
        Assert.Equal(before + 100 * 100 * 4, cache.Used);
    }

    sealed class AnyColour : IPalette
    {
        public SKColor Find(string name) => name.StartsWith('$') ? SKColors.Plum : PlainPalette.Instance.Find(name);
    }

    static SceneObject Canvas()
    {
        var canvas = SceneObject.New("Canvas");
        canvas.Size = new Vector2(1080, 1920);
        return canvas;
    }

    static Image Picture(SceneObject parent, string name, float x, float y, float width, float height)
    {
        var o = SceneObject.New(name, parent);
        o.Size = new Vector2(width, height);
        o.At = new Vector2(x, y);
        var image = o.Add<Image>();
        image.Sprite = Host.Current.Assets.Find<Sprite>(name);
        return image;
    }

    static Image Tinted(Image image, Color tint)
    {
        image.Tint = tint;
        return image;
    }

    static void Text(SceneObject o, string value) => o.Add<Text>().Value = value;
}
