using System.IO.Compression;
using System.Text;

namespace Swoonly.Engine.Tests;

public sealed class BundleTests : IDisposable
{
    const string Heart = """<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 40 30" width="40" height="30"><rect width="40" height="30" fill="#FF0000" /></svg>""";

    readonly string folder = Directory.CreateTempSubdirectory("swoonly").FullName;
    readonly TestHost host;

    public BundleTests()
    {
        Directory.CreateDirectory(Path.Combine(folder, "content"));
        host = TestHost.Start(content: Path.Combine(folder, "content"), saves: Path.Combine(folder, "saves"));
    }

    public void Dispose()
    {
        host.Dispose();
        Directory.Delete(folder, recursive: true);
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Names_are_found_without_case_by_path_file_and_stem(bool packed)
    {
        var bundle = Open(packed, ("Sheets/Donut.csv", "sheet"), ("art/donut.svg", Heart), ("later/Donut.csv", "other"), ("Mobile LTE_Events.csv", "events"),
            ("art/ final cg.svg", Heart), ("1.5.csv", "a"), ("1.5", "b"));
        Assert.Equal(["1.5", "1.5.csv", "art/ final cg.svg", "art/donut.svg", "later/Donut.csv", "Mobile LTE_Events.csv", "Sheets/Donut.csv"], bundle.AssetNames);
        foreach (var (name, text) in new[]
                 {
                     ("DONUT", "other"), ("donut.csv", "other"), ("sheets/donut.csv", "sheet"), ("sheets/donut", "sheet"), ("mobile lte_events", "events"),
                     ("1.5", "b"), ("1.5.csv", "a"), ("donut.svg", null), ("csv", null), ("Donut.csv ", null), ("../Sheets/Donut.csv", null),
                 })
            Assert.Equal((name, text), (name, bundle.Load<string>(name)));

        var picture = bundle.Load<Sprite>("Donut")!;
        Assert.Equal(("donut", 40f), (picture.Name, picture.Width));
        Assert.Same(picture, bundle.Load<Sprite>("ART/DONUT.SVG"));
        Assert.Same(picture.Texture, bundle.Load<Texture>("donut"));
        Assert.Same(picture, bundle.Load<object>("donut.svg"));
        Assert.NotNull(bundle.Load<Sprite>(" final cg"));
        Assert.Null(bundle.Load<Clip>("donut"));
        Assert.Equal("sheet"u8.ToArray(), bundle.Load<byte[]>("sheets/donut.csv"));
        Assert.Equal((7, 2), (bundle.LoadAllAsync<object>().Asset!.Count, bundle.LoadAllAsync<Sprite>().Asset!.Count));
        Assert.True(bundle.Contains("donut") && !bundle.Contains("cake"));
    }

    [Fact]
    public void Tables_list_pictures_that_are_no_files()
    {
        Write("art/cake.svg", Heart);
        var bundle = Open(packed: true, ("pictures.csv", "asset;picture\nDonut;cake\nlost;nothing"), ("Donut.csv", "sheet"), ("figures.csv", "asset;recipe;mood;outfit;frame\nshort;row"));
        Assert.Equal(["Donut.csv", "Donut.png", "figures.csv", "lost.png", "pictures.csv"], bundle.AssetNames);
        var shipped = Assets.Find<Sprite>("cake");
        var image = SceneObject.New("Image").Add<Image>();
        image.Sprite = bundle.LoadAsync<Sprite>("donut").Asset;
        Assert.Same(shipped, image.Sprite);
        Assert.Equal(("sheet", null), (bundle.Load<string>("donut"), bundle.Load<Sprite>("lost")));
        bundle.Close(withAssets: true);
        Assert.Same(shipped, image.Sprite);
    }

    [Fact]
    public void A_collage_puts_the_programs_own_pictures_together()
    {
        Write("art/red.svg", """<svg xmlns="http://www.w3.org/2000/svg" width="10" height="10" viewBox="0 0 10 10"><path d="M0 0H10V10H0z" fill="#FF0000"/></svg>""");
        var bundle = Open(packed: true, ("beside.svg", Heart),
            ("all.collage", """<Collage Canvas="40 20"><Picture Name="red" /><Light Tint="#0000FF" /><Picture Name="red" At="30 10" Scale="0.8" Turn="45" /></Collage>"""),
            ("foreign.collage", """<Collage Canvas="40 20"><Picture Name="beside" /></Collage>"""), ("nobody.collage", """<Collage Canvas="40 20"><Person Name="Nobody happy" /></Collage>"""),
            ("huge.collage", """<Collage Canvas="40000 20" />"""), ("odd.collage", """<Collage Canvas="40 20"><Button /></Collage>"""));
        using var pixels = SkiaSharp.SKBitmap.Decode(bundle.Load<Sprite>("all")!.Texture.ToPng());
        string At(int x, int y) => pixels.GetPixel(x, y).ToString();
        Assert.Equal((40, 20, "#ff0000ff", "#ffff0000", "#ff0000ff", "#ffff0000"), (pixels.Width, pixels.Height, At(5, 5), At(30, 10), At(34, 5), At(30, 6)));
        foreach (var name in new[] { "foreign", "nobody", "huge", "odd" })
        {
            Assert.Equal(64, bundle.Load<Sprite>(name)!.Width);
            host.Expect($"*{name}.collage: *");
        }
    }

    [Fact]
    public void A_closed_bundle_takes_its_pictures_along_when_asked()
    {
        foreach (var withAssets in new[] { false, true })
        {
            var bundle = Open(packed: true, ("a.svg", Heart));
            var image = SceneObject.New("Image").Add<Image>();
            image.Sprite = bundle.Load<Sprite>("a");
            bundle.Close(withAssets);
            bundle.Close(withAssets: true);
            Assert.Equal(withAssets, image.Sprite == null);
            Assert.Equal((false, null, true), (bundle.Exists, bundle.Load<Sprite>("a"), bundle.LoadAsync<Sprite>("a").Done));
        }
    }

    [Theory]
    [InlineData("""<Object Name="Popup"><Image Sprite="heart" /></Object>""", "")]
    [InlineData("""<Object><BundleGuest /></Object>""", "no component \"BundleGuest\"")]
    [InlineData("""<Object><Button Click="App.Quit" /></Object>""", "binds no listeners")]
    [InlineData("""<!DOCTYPE a [<!ENTITY b SYSTEM "file:///etc/hostname">]><Object Name="&b;" />""", "DTD")]
    [InlineData("<Object", "")]
    [InlineData("deep", "inside each other")]
    public void Object_trees_show_pictures_beside_them_and_run_nothing(string tree, string refusal)
    {
        if (tree == "deep") tree = string.Concat(Enumerable.Repeat("<Object>", 100_000));
        var bundle = Open(packed: true, ("popup.tree", tree), ("heart.svg", Heart));
        var popup = bundle.Load<SceneObject>("popup");
        if (popup != null)
        {
            Assert.Same(bundle.Load<Sprite>("heart"), popup.Get<Image>()!.Sprite);
            return;
        }
        host.Expect($"[Bundle] test/popup.tree: *{refusal}*");
    }

    [Fact]
    public void Damaged_assets_are_one_line_and_a_placeholder()
    {
        var bundle = Open(packed: true, ("a.png", "no picture"), ("b.ogg", "no sound"), ("c.ttf", "no font"), ("d.skeleton", "<Skeleton"), ("e.skeleton", """<Skeleton Base="f" />"""), ("f.skeleton", """<Skeleton Base="e" />"""));
        Assert.NotNull(bundle.Load<Sprite>("a"));
        Assert.Null(bundle.Load<Clip>("b"));
        Assert.Null(bundle.Load<Font>("c"));
        Assert.Null(bundle.Load<Skeleton>("d"));
        Assert.Null(bundle.Load<Skeleton>("e"));
        Assert.Null(bundle.Load<Clip>("b"));
        Assert.Equal(["a.png", "b.ogg", "c.ttf", "d.skeleton", "e.skeleton", "f.skeleton"],
            Log.Recent.Select(static l => l.Text.Split(": ")[0].Split([']', '/'])[^1].Trim()).Order());
        host.Expect("*");
    }

    [Fact]
    public void A_broken_or_bloated_bundle_is_refused_with_one_line()
    {
        var good = Pack(("a.csv", "text"), ("b.csv", "more"));
        var random = new Random(1);
        for (var i = 0; i < 300; i++)
        {
            var bad = (byte[])good.Clone();
            for (var k = 0; k < 3; k++) bad[random.Next(bad.Length)] = (byte)random.Next(256);
            Ship("bad", i % 3 == 0 ? bad[..random.Next(bad.Length)] : bad);
            var request = Bundles.Open("bad");
            Assert.True(request.Done);
            Assert.Equal(request.Bundle == null, request.Error != null);
            foreach (var name in request.Bundle?.AssetNames ?? []) request.Bundle!.Load<string>(name);
            request.Bundle?.Close(withAssets: true);
        }
        host.Expect("[Bundles] *");
        host.Expect("[Bundle] *");

        var changed = (byte[])good.Clone();
        changed[changed.AsSpan().IndexOf("text"u8)] ^= 1;
        Ship("changed", changed);
        Assert.Equal((null, "more"), (Bundles.Open("changed").Bundle!.Load<string>("a"), Bundles.Open("changed").Bundle!.Load<string>("b")));

        var before = Log.Recent.Count;
        Ship("bomb", Pack(("large", new string(' ', (64 << 20) + 1))));
        Assert.Null(Bundles.Open("bomb").Bundle);
        Assert.Equal("[Bundles] bomb: large is too large", Log.Recent[^1].Text);
        Assert.Equal(before + 1, Log.Recent.Count);
    }

    [Fact]
    public void Only_bundles_inside_the_content_folder_are_opened()
    {
        File.WriteAllBytes(Path.Combine(folder, "outside.bundle"), Pack(("a", "b")));
        Assert.Null(Bundles.Open("missing").Bundle);
        Assert.Empty(Log.Recent);
        foreach (var file in new[] { "../outside", Path.Combine(folder, "outside.bundle"), "..", "" }) Assert.Null(Bundles.Open(file).Bundle);
        host.Expect("[Bundles] *");
    }

    [Fact]
    public void Downloads_are_kept_by_address_and_version()
    {
        const string url = "https://content.test/a/../b?x=1";
        host.Web.Answer(url, Pack(("a.csv", "first")));
        Assert.Equal("first", Fetch(url, 7).Bundle!.Load<string>("a"));
        Assert.Equal((true, false, false), (Bundles.IsCached(url, 7), Bundles.IsCached(url, 8), Bundles.IsCached(url, 0)));
        host.Web.Answer(url, Pack(("a.csv", "second")));
        Assert.Equal("first", Kept());
        Assert.Equal("second", Fetch(url, 0).Bundle!.Load<string>("a"));
        Assert.Equal(2, host.Web.Asked.Count);

        // A file that was damaged on the disk is fetched again.
        File.WriteAllText(Assert.Single(Directory.GetFiles(Path.Combine(folder, "saves", "bundles"))), "damaged");
        Assert.Equal("second", Fetch(url, 7).Bundle!.Load<string>("a"));
        // One wrong bit inside is found when somebody wants to see the asset.
        var kept = Assert.Single(Directory.GetFiles(Path.Combine(folder, "saves", "bundles")));
        var file = File.ReadAllBytes(kept);
        file[file.AsSpan().IndexOf("second"u8)] ^= 1;
        File.WriteAllBytes(kept, file);
        host.Expect("[Bundle] *the checksum is wrong*");
        Assert.Null(Kept());
        Assert.Equal("second", Fetch(url, 7).Bundle!.Load<string>("a"));
        Bundles.ClearCache();
        Assert.False(Bundles.IsCached(url, 7));

        host.Expect("[Bundles] https://content.test/a/../b: *");
        host.Web.Answer(url, "no bundle");
        var request = Fetch(url, 7);
        Assert.Equal((null, 200, false), (request.Bundle, request.Status, Bundles.IsCached(url, 7)));
        host.Web.Answer(url, "", 503);
        request = Fetch(url, 7);
        Assert.Equal((null, 503, true), (request.Bundle, request.Status, request.HttpError));

        // Closed at once: Windows lets nobody damage a file that is open.
        string? Kept()
        {
            var bundle = Bundles.Fetch(url, 7).Bundle!;
            var text = bundle.Load<string>("a");
            bundle.Close(withAssets: false);
            return text;
        }
    }

    [Fact]
    public void Scene_files_name_shipped_pictures_and_sounds()
    {
        foreach (var (name, text) in new[] { ("art/jobs/cook.svg", Heart), ("art/gifts/cook.svg", Heart), ("art/parts/ear.svg", Heart), ("art/bad.svg", "?"), ("sounds/bad.ogg", "?") }) Write(name, text);
        var assets = host.Host.Assets;
        Assert.Same(assets.Find<Sprite>("cook")!.Texture, assets.Find<Texture>("cook"));
        Assert.NotSame(assets.Find<Sprite>("jobs/cook"), assets.Find<Sprite>("gifts/cook"));
        Assert.Null(assets.Find<Sprite>("ear"));
        Assert.Null(assets.Find<Clip>("cook"));
        Assert.NotNull(assets.Find<Sprite>("bad"));
        Assert.Equal(0, assets.Find<Clip>("sounds/bad")!.Length);
        host.Expect("*bad*");
    }

    BundleRequest Fetch(string url, UInt128 version)
    {
        var request = Bundles.Fetch(url, version);
        Assert.False(request.Done);
        host.Until(() => request.Done);
        return request;
    }

    Bundle Open(bool packed, params (string Name, string Text)[] files)
    {
        if (packed) Ship("test", Pack(files));
        else foreach (var (name, text) in files) Write("test/" + name, text);
        return Bundles.Open("test").Bundle!;
    }

    void Write(string name, string text)
    {
        var path = Path.Combine(folder, "content", name);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        File.WriteAllText(path, text);
    }

    void Ship(string name, byte[] bundle) => File.WriteAllBytes(Path.Combine(folder, "content", name + ".bundle"), bundle);

    static byte[] Pack(params (string Name, string Text)[] files)
    {
        using var packed = new MemoryStream();
        using (var zip = new ZipArchive(packed, ZipArchiveMode.Create, leaveOpen: true))
            foreach (var (name, text) in files)
            {
                using var entry = zip.CreateEntry(name, text.Length < 1000 ? CompressionLevel.NoCompression : CompressionLevel.Fastest).Open();
                entry.Write(Encoding.UTF8.GetBytes(text));
            }
        return packed.ToArray();
    }
}

public sealed class BundleGuest : Component;
