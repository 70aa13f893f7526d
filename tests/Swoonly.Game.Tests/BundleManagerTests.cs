namespace Swoonly.Game.Tests;

/// <summary>Names and answers from outside can neither reach a file that is not theirs nor keep the game waiting.</summary>
public sealed class BundleManagerTests : IDisposable
{
    const string Remote = "lang/fr";

    readonly string saves = Directory.CreateTempSubdirectory("swoonly").FullName;
    TestHost host;

    public BundleManagerTests() => host = Start();

    public void Dispose()
    {
        host.Dispose();
        Directory.Delete(saves, recursive: true);
    }

    TestHost Start()
    {
        var started = new TestHost(new HostOptions { Content = Checkout.Content, Saves = saves, Components = [typeof(Run).Assembly] });
        Run.Start();
        GameState.AssetManager = new AssetBundleManager().SetBaseUri(["http://first/", "http://second/"]).SetPrioritizationStrategy(AssetBundleManager.PrioritizationStrategy.PrioritizeStreamingAssets);
        return started;
    }

    static string Override(string site, string hash) => $"http://{site}/{Utility.GetPlatformName()}/manifest_overrides/manifest_{hash}.json";

    void Initialize(string hash)
    {
        SceneObject.New("Loading").Add<Universe>().Run(GameState.AssetManager!.InitializeAsync(hash));
        host.Until(static () => GameState.AssetManager!.Initialized);
    }

    [Theory]
    [InlineData("../../evil")]
    [InlineData("a/b")]
    [InlineData("a?b")]
    [InlineData("use-built-in")]
    [InlineData("")]
    public void Only_a_plain_name_leads_to_another_manifest(string hash)
    {
        Initialize(hash);
        Assert.Empty(host.Web.Asked);
    }

    [Fact]
    public void A_manifest_that_can_not_be_read_is_not_kept_and_the_next_host_is_asked()
    {
        host.Web.Answer(Override("second", "abc"), "{ \"new/bundle\": [");
        Initialize("abc");
        Assert.False(GameState.AssetManager!.IsInManifest("new/bundle"));

        host.Dispose();
        host = Start();
        host.Web.Answer(Override("second", "abc"), "oops");
        host.Web.Answer(Override("first", "abc"), """{ "new/bundle": [{ "Name": "12", "Size": 3, "BuiltIn": false }] }""");
        Initialize("abc");
        Assert.Equal(3, GameState.AssetManager!.GetBundleSize("new/bundle"));

        // Kept: the next start needs no host.
        host.Dispose();
        host = Start();
        Initialize("abc");
        Assert.Equal((true, 0), (GameState.AssetManager!.IsInManifest("new/bundle"), host.Web.Asked.Count));
    }

    [Theory]
    [InlineData("../saves_12")]
    [InlineData("/etc/passwd_12")]
    [InlineData("http://evil/x_12")]
    [InlineData("a\\b_12")]
    public void A_bundle_can_not_be_named_like_a_path_or_an_address(string name)
    {
        Initialize("");
        host.Expect("*refused a bundle name");
        var request = GameState.AssetManager!.GetBundleAsync(name, downloadWithoutPrompt: true);
        Assert.True(request is { IsDone: true, Failed: true });
        Assert.Empty(host.Web.Asked);
    }

    [Fact]
    public void Where_nobody_can_be_asked_nobody_waits()
    {
        Initialize("");
        var request = GameState.AssetManager!.GetBundleAsync(Remote, downloadWithoutPrompt: false);
        host.Until(() => request.IsDone);
        Assert.Null(request.AssetBundle);
        Assert.Single(GameState.AssetManager.PendingDownloads);
    }

    [Fact]
    public void Failed_downloads_never_look_finished_and_make_room_for_the_others()
    {
        Initialize("");
        host.Expect("*Error downloading*");
        var answered = 0;
        var downloader = new AssetBundleDownloader("http://first/");
        var commands = Enumerable.Range(0, 3 * AssetBundleDownloader.MAX_SIMULTANEOUS_DOWNLOADS).Select(i => new AssetBundleDownloadCommand
        {
            BundleName = $"missing/{i}",
            // Every other one would have to ask first.
            AllowDownload = i % 2 == 0,
            OnComplete = _ => answered++,
        }).ToArray();
        foreach (var command in commands) downloader.Handle(command, GameState.AssetManager!);
        host.Until(() => answered >= commands.Length);
        Assert.All(commands, static c => Assert.True(c.Progress < 1));
    }
}
