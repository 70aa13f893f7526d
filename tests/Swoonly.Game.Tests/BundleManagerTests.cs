namespace Swoonly.Game.Tests;

/// <summary>Names and answers from outside can neither reach a file that is not theirs nor keep the game waiting.</summary>
public sealed class BundleManagerTests : IDisposable
{
    const string Remote = "polly/polly_preview_mobile";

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

    static string Place(string site, string bundle) => $"http://{site}/{Utility.GetPlatformName()}/{bundle}";

    Bundle? Get(string name, bool withoutPrompt)
    {
        var request = GameState.AssetManager!.GetBundleAsync(name, withoutPrompt);
        host.Until(() => request.IsDone, within: TimeSpan.FromMinutes(1));
        return request.AssetBundle;
    }

    sealed class SilentWeb : HttpMessageHandler
    {
        protected override Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancellationToken) => new TaskCompletionSource<HttpResponseMessage>().Task;
    }

    void Initialize(string hash)
    {
        SceneObject.New("Loading").Add<Universe>().Run(GameState.AssetManager!.InitializeAsync(hash));
        host.Until(static () => GameState.AssetManager!.Initialized);
    }

    [Theory]
    [InlineData("../../evil")]
    [InlineData("a/b")]
    [InlineData("a?b")]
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
    // The server takes its list back; another build of the program can't use an older one's.
    [InlineData("use-built-in", false)]
    [InlineData("", true)]
    [InlineData("abc", true)]
    public void A_kept_manifest_is_forgotten(string hash, bool byNewBuild)
    {
        host.Web.Answer(Override("first", "abc"), """{ "new/bundle": [{ "Name": "12", "Size": 3, "BuiltIn": false }] }""");
        Initialize("abc");
        if (byNewBuild) Preferences.Machine.Set("__abm_manifest_game_version__", "older");
        Preferences.Machine.Save();
        host.Dispose();
        host = Start();
        Initialize(hash);
        Assert.Equal((false, -1), (GameState.AssetManager!.IsInManifest("new/bundle"), GameState.AssetManager.GetBundleSize("new/bundle")));
    }

    [Fact]
    public void A_newer_version_of_a_shipped_bundle_is_fetched_without_asking()
    {
        const string shipped = "universe/gamedata";
        host.Web.Answer(Override("first", "abc"), $$"""{ "{{shipped}}": [{ "Name": "12ab", "Size": 3, "BuiltIn": false }] }""");
        host.Web.Answer(Place("first", shipped + "_12ab"), PackedBundle.Of("text.txt", "newer"));
        Initialize("abc");
        Assert.Equal("newer", Get(shipped, withoutPrompt: false)?.Load<string>("text"));
    }

    [Fact]
    public void Who_asks_at_the_same_time_shares_one_download_until_the_last_gives_it_back()
    {
        Initialize("");
        var manager = GameState.AssetManager!;
        host.Web.Answer(Place("first", "extras/pack_1f2e"), PackedBundle.Of("text.txt", "hello"));
        // No manifest lists it: its name carries the version.
        var (one, two) = (manager.GetBundleAsync("extras/pack_1f2e", true), manager.GetBundleAsync("Extras/Pack_1f2e", true));
        host.Until(() => one.IsDone && two.IsDone);
        Assert.Single(host.Web.Asked);
        var bundle = one.AssetBundle!;
        Assert.Same(bundle, two.AssetBundle);
        manager.UnloadBundle(bundle);
        Assert.True(bundle.Exists);
        manager.UnloadBundle(bundle);
        Assert.False(bundle.Exists);

        // Kept on the disk: nobody is asked again.
        Assert.Equal("hello", Get("extras/pack_1f2e", withoutPrompt: false)?.Load<string>("text"));
        Assert.Single(host.Web.Asked);

        Assert.Null(Get("extras/pack_nsfw", withoutPrompt: true));
        host.Expect("[ABM] No hash existed for the bundle extras/pack_xyz.");
        Assert.Null(Get("extras/pack_xyz", withoutPrompt: true));
    }

    [Theory]
    // Only an overloaded host is tried again.
    [InlineData(503, 4)]
    [InlineData(404, 1)]
    public void A_host_that_fails_hands_over_to_the_next(int status, int tries)
    {
        Initialize("");
        host.Expect("*Error downloading*");
        host.Expect("*Reached maximum download retries*");
        host.Web.Answer(Place("first", "extras/pack_1f2e"), "", status);
        host.Web.Answer(Place("second", "extras/pack_1f2e"), PackedBundle.Of("text.txt", "hello"));
        Assert.NotNull(Get("extras/pack_1f2e", withoutPrompt: true));
        Assert.Equal(Enumerable.Repeat("first", tries).Append("second"), host.Web.Asked.Select(static a => new Uri(a.Split(' ')[1]).Host));
    }

    [Fact]
    public void A_host_that_never_answers_is_left()
    {
        Initialize("");
        host.Expect("*Download stalled");
        host.Expect("*Reached maximum download retries*");
        Web.Handler = new SilentWeb();
        Assert.Null(Get("extras/pack_1f2e", withoutPrompt: true));
        // The player is not bothered, but may fetch it later.
        Assert.Single(GameState.AssetManager!.PendingDownloads);
        Web.Handler = host.Web;
        host.Web.Answer(Place("first", "extras/pack_1f2e"), PackedBundle.Of("text.txt", "hello"));
        Assert.NotNull(Get("extras/pack_1f2e", withoutPrompt: true));
        Assert.Empty(GameState.AssetManager.PendingDownloads);
    }

    [Theory]
    [InlineData(null)]
    [InlineData("../saves_12")]
    [InlineData("/etc/passwd_12")]
    [InlineData("http://evil/x_12")]
    [InlineData("a\\b_12")]
    public void A_bundle_can_not_be_named_like_a_path_or_an_address(string? name)
    {
        Initialize("");
        host.Expect("*refused a bundle name");
        var request = GameState.AssetManager!.GetBundleAsync(name!, downloadWithoutPrompt: true);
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
