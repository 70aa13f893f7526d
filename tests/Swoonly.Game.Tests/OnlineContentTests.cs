using System.Text.Json;
using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>The moving pictures of one season don't ship with the program: they come from the content host when somebody looks at its page.</summary>
public sealed class OnlineContentTests : IDisposable
{
    const string Dialog = "Popups/Download Content Popup";
    const string Pack = "polly/polly_preview_mobile";
    const string Preview = "Popups/Event Center/Dialog/Pages/PesPreviewPopup_Time Warp Tuesday_pes55/Frame/Figure";

    static TestClock TimeWarpDays => new(new(2027, 2, 14, 12, 0, 0, TimeSpan.Zero));

    readonly string saves = Directory.CreateTempSubdirectory("swoonly").FullName;

    public void Dispose() => Directory.Delete(saves, recursive: true);

    [Fact]
    public void The_list_names_what_the_host_has()
    {
        var listed = JsonSerializer.Deserialize<Dictionary<string, AssetBundleManager.AssetBundleObject[]>>(File.ReadAllText(Path.Combine(Checkout.Content, "bundles.json")))!;
        var packed = ContentHost.Pack(Path.Combine(Checkout.Content, "online")).ToArray();
        Assert.NotEmpty(packed);
        Assert.Equal(packed.Select(static b => $"{b.Name} {b.Version} {b.File.Length}"), listed.OrderBy(static l => l.Key, StringComparer.Ordinal).Select(static l => $"{l.Key} {l.Value[0].Name} {l.Value[0].Size}"));
    }

    [Fact]
    public void A_seasons_pictures_are_fetched_once_and_can_be_asked_for_again()
    {
        using (var game = OpenEventCenter(isHostAway: true))
        {
            game.Expect("*[ABM] Error downloading*");
            game.Until(() => game.Get(Preview).GetBelow<LoadFailure>() is { Object.IsShown: true });
            game.Frame(30);
            game.Screenshot("download-failed");
            ContentHost.Current!.IsAway = false;
            game.Tap($"{Preview}/load-failure/Again Button");
            game.Until(() => game.Get($"{Preview}/Spine").IsShown);
            // A few pictures are smaller than the question would be.
            Assert.False(game.Get(Dialog).Active);
            game.Frame(60);
            game.Screenshot("download-done");
            game.Close();
        }
        using var again = OpenEventCenter(isHostAway: true);
        again.Until(() => again.Get($"{Preview}/Spine").IsShown);
        Assert.False(again.Get(Dialog).Active);
    }

    GameHost OpenEventCenter(bool isHostAway)
    {
        var game = GameHost.Start(saves, clock: TimeWarpDays, taught: true);
        ContentHost.Current!.IsAway = isHostAway;
        game.Until(static () => PesEventCenterManager.Current is { IsInitialized: true } && PesManager.LoadedPES.Count > 0);
        game.Advance(TimeSpan.FromSeconds(1));
        game.Tap("Girls/HUD Container/Event Center Button");
        return game;
    }

    [Fact]
    public void The_game_goes_on_when_the_player_declines_or_the_host_is_away()
    {
        using var game = GameHost.Start(saves);
        var declined = GameState.AssetManager!.GetBundleAsync(Pack, downloadWithoutPrompt: false);
        game.Until(() => game.Get(Dialog).Active);
        game.Frame(12);
        game.Screenshot("download-question");
        Assert.False(declined.IsDone);
        game.Tap($"{Dialog}/Dialog/Bottom/Later Button");
        game.Until(() => declined.IsDone);
        Assert.Null(declined.AssetBundle);

        ContentHost.Current!.IsAway = true;
        game.Expect("*[ABM] Error downloading*");
        var failed = GameState.AssetManager.GetBundleAsync(Pack, downloadWithoutPrompt: true);
        game.Until(() => failed.IsDone);
        Assert.Null(failed.AssetBundle);

        ContentHost.Current.IsAway = false;
        var fetched = GameState.AssetManager.GetBundleAsync(Pack, downloadWithoutPrompt: true);
        game.Until(() => fetched.IsDone);
        Assert.NotNull(fetched.AssetBundle);
    }

    [Fact]
    public void A_download_goes_on_when_its_popup_is_closed()
    {
        using var game = GameHost.Start(saves);
        var network = new SlowNetwork { InnerHandler = Web.Handler };
        Web.Handler = network;
        var wanted = GameState.AssetManager!.GetBundleAsync(Pack, downloadWithoutPrompt: false);
        game.Until(() => game.Get(Dialog).Active);
        game.Frame(12);
        game.Tap($"{Dialog}/Dialog/Bottom/Accept Button");
        game.Press(Key.Escape);
        Assert.False(game.Get(Dialog).Active || wanted.IsDone);
        network.Answers.SetResult();
        game.Frame(3);
        Assert.NotNull(wanted.AssetBundle);
    }

    /// <summary>Answers when the test wants it.</summary>
    sealed class SlowNetwork : DelegatingHandler
    {
        public TaskCompletionSource Answers { get; } = new();

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
        {
            await Answers.Task;
            return await base.SendAsync(request, cancel);
        }
    }
}
