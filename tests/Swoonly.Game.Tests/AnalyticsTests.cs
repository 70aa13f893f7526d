using System.IO.Compression;
using System.Text;
using System.Text.Json;

namespace Swoonly.Game.Tests;

/// <summary>When the game's own reports leave, and what they say.</summary>
public sealed class AnalyticsTests : IDisposable
{
    const string Relay = "https://relay.invalid/";
    const string Address = Relay + "tracking/v1/TrackEvent";

    readonly TestHost host = new(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly] });
    readonly Relayed relay;

    public AnalyticsTests()
    {
        Run.Start();
        Web.Handler = relay = new Relayed(host.Web);
        host.Web.Answer(Address, "");
        KorvaneClient.BaseUrl = Relay;
        AnalyticsManager.Initialize("secret");
    }

    public void Dispose() => host.Dispose();

    [Fact]
    public void A_burst_leaves_after_its_last_report_and_a_stream_at_fifty()
    {
        for (var i = 0; i < 49; i++)
        {
            AnalyticsManager.OnTutorialStep(i, "jobs");
            host.Advance(TimeSpan.FromSeconds(1));
        }
        Assert.Empty(relay.Batches);
        host.Advance(TimeSpan.FromSeconds(5));
        Assert.Equal(49, Assert.Single(relay.Batches).Length);

        for (var i = 0; i < 50; i++) AnalyticsManager.OnTutorialStep(i, "jobs");
        host.Frame(3);
        Assert.Equal(Enumerable.Range(0, 99), relay.Batches.SelectMany(static b => b).Select(static e => e.GetProperty("client_event_count").GetInt32()));
    }

    [Fact]
    public void Only_large_batches_are_packed_and_every_text_survives()
    {
        AnalyticsManager.OnHardReset();
        host.Focus(false);
        host.Frame(3);
        AnalyticsManager.OnPromotionShown("\"50 %\"", "banner", "愛", "", "shown", 1200, "a\\b\nc");
        AnalyticsManager.OnGirlProgress(3, 2, "main", [new(3, 12, 50, 7)]);
        host.Advance(TimeSpan.FromSeconds(6));

        Assert.Equal([(false, "secret"), (true, "secret")], relay.Sent);
        var ((hard, promotion), girl) = ((relay.Batches[0][0], relay.Batches[1][0].GetProperty("payload")), relay.Batches[1][1].GetProperty("payload"));
        Assert.Equal(("hard_reset", JsonValueKind.Null), (hard.GetProperty("eventType").GetString(), hard.GetProperty("payload").ValueKind));
        Assert.Equal(("\"50 %\"", "愛", "a\\b\nc"), (promotion.GetProperty("placement_id").GetString(), promotion.GetProperty("offer_id").GetString(), promotion.GetProperty("source").GetString()));
        Assert.Equal("""{"Type":3,"Id":12,"Quantity":50,"Current":7}""", girl.GetProperty("requirements_status_1").GetString());
        Assert.Equal("""{"Type":0,"Id":0,"Quantity":0,"Current":0}""", girl.GetProperty("requirements_status_4").GetString());
    }

    [Fact]
    public void A_failed_batch_is_lost_and_the_next_one_goes_out()
    {
        host.Expect("[AnalyticsManager] Error sending analytics data: (500) *(No further information)");
        host.Web.Answer(Address, "", 500);
        AnalyticsManager.OnAchievementUnlocked(7);
        host.Advance(TimeSpan.FromSeconds(6));
        host.Web.Answer(Address, "");
        AnalyticsManager.OnAchievementUnlocked(8);
        host.Advance(TimeSpan.FromSeconds(6));
        Assert.Equal(["ACH7", "ACH8"], relay.Batches.Select(static b => Assert.Single(b).GetProperty("payload").GetProperty("achievement_id").GetString()!));
    }

    /// <summary>The hours of a sleep are no time in which an answer could have come: the log stays clean.</summary>
    [Fact]
    public void A_report_on_its_way_outlives_a_sleep()
    {
        relay.Answers = new TaskCompletionSource().Task;
        AnalyticsManager.OnAchievementUnlocked(7);
        host.Advance(TimeSpan.FromSeconds(6));
        Assert.Single(relay.Batches);
        host.Skip(TimeSpan.FromHours(8));
        host.Frame(3);
    }

    [Fact]
    public void Whoever_refuses_leaves_nothing_behind_and_the_count_goes_on()
    {
        AnalyticsManager.OnAchievementUnlocked(1);
        AnalyticsManager.DestroyInstance();
        AnalyticsManager.OnAchievementUnlocked(2);
        host.Advance(TimeSpan.FromSeconds(10));
        Assert.Empty(relay.Batches);

        AnalyticsManager.Initialize("");
        AnalyticsManager.OnTimeBlockUpdate(5, [], "date", 0);
        AnalyticsManager.OnAchievementUnlocked(3);
        host.Advance(TimeSpan.FromSeconds(6));
        Assert.Equal(1, Assert.Single(Assert.Single(relay.Batches)).GetProperty("client_event_count").GetInt32());
        Assert.Equal((true, null), relay.Sent[0]);
    }

    [Fact]
    public void A_whole_game_tells_how_far_it_has_come()
    {
        using var game = GameHost.Start(taught: true);
        var heard = new Relayed(Web.Handler);
        Web.Handler = heard;
        AnalyticsManager.TrackPlayerState();
        game.Advance(TimeSpan.FromSeconds(8));
        var state = heard.Batches.SelectMany(static b => b).Last(static e => e.GetProperty("eventType").GetString() == "player_state").GetProperty("payload");
        Assert.Equal("main", state.GetProperty("universe_id").GetString());
        Assert.Equal((0, -1), (state.GetProperty("girls_level")[(int)Balance.GirlName.Dadive].GetInt32(), state.GetProperty("girls_level")[(int)Balance.GirlName.Luna].GetInt32()));
        Assert.Equal(Universe.Jobs.Keys.Max(), state.GetProperty("jobs_level").GetArrayLength());
    }

    /// <summary>Cards get a new job whenever the store looks what is owned.</summary>
    [Fact]
    public void A_tap_on_a_dress_is_reported_on_every_visit()
    {
        using var game = GameHost.Start(taught: true);
        game.Until(static () => Store2.DiamondItems != null);
        var heard = new Relayed(Web.Handler);
        Web.Handler = heard;
        for (var visit = 0; visit < 2; visit++)
        {
            game.Tap("Bottom UI/StoreBTN");
            game.Get<StoreUI>("Store Revamp").SetCategoryAndTab(StoreUI.StoreCategories.Bundles, 3);
            game.Frame(5);
            game.Get<Button>("Store Revamp/Content/Bundles Content/Regular Bundles Scroll View/Content/Outfits Layout/Bikini Bundle/Button").Press();
            game.Until(() => game.Get("Popups/Diamonds Popup").IsShown);
            game.Press(Key.Escape);
            game.Tap("Bottom UI/GirlsBTN");
            game.Advance(TimeSpan.FromSeconds(8));
        }
        Assert.Equal(2, heard.Batches.SelectMany(static b => b).Count(static e => e.GetProperty("eventType").GetString() == "shop_item_click"));
    }

    /// <summary>Reads every batch on its way.</summary>
    sealed class Relayed(HttpMessageHandler others) : DelegatingHandler(others)
    {
        public List<JsonElement[]> Batches { get; } = [];
        public List<(bool Packed, string? Token)> Sent { get; } = [];
        public Task Answers { get; set; } = Task.CompletedTask;

        protected override async Task<HttpResponseMessage> SendAsync(HttpRequestMessage request, CancellationToken cancel)
        {
            if (!request.RequestUri!.AbsolutePath.EndsWith("/TrackEvent", StringComparison.Ordinal)) return await base.SendAsync(request, cancel);
            var body = await request.Content!.ReadAsByteArrayAsync(cancel);
            var packed = request.Content.Headers.ContentEncoding.Contains("gzip");
            using var text = new StreamReader(packed ? new GZipStream(new MemoryStream(body), CompressionMode.Decompress) : new MemoryStream(body), Encoding.UTF8);
            Batches.Add([.. JsonDocument.Parse(await text.ReadToEndAsync(cancel)).RootElement.EnumerateArray()]);
            Sent.Add((packed, request.Headers.TryGetValues("X-Authorization", out var token) ? token.Single() : null));
            await Answers.ConfigureAwait(false);
            return await base.SendAsync(request, cancel);
        }
    }
}
