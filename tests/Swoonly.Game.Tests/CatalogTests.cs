using System.Text.RegularExpressions;
using Swoonly.Local;

namespace Swoonly.Game.Tests;

using static KorvaneResponseError;

/// <summary>What the backend has to sell and to tell, and where the game puts it.</summary>
public sealed class CatalogTests : LoggedIn
{
    [Fact]
    public void The_login_fills_the_store()
    {
        Follow();
        Host.Until(() => Store2.DiamondItems != null && Store2.IsTicketBoothReady);
        Assert.Equal(6, Store2.DiamondItems!.Length);
        Assert.Contains(".sofia.", KorvaneInventory.Promotion);
        Assert.Equal(30, Store2.SkipResetCost);
        Assert.Equal(PurchaseType.RealMoney, Store2.GetKorvaneItemByIdSuffix(".cstarterpack")!.CurrencyType);
        Assert.NotNull(KorvaneIntegration.OnEventDataReady.Value);
        // Every word on show must be known to the game, and every prize must be one that the game can give.
        Assert.All(Store2.TicketBoothItems!, static i => Assert.Contains(i.Id.Split('.')[4], new[] { "girl", "outfit", "pinup" }));
        // Who has bought the bundle "for the booth" finds something there.
        Assert.InRange(Store2.TicketBoothItems!.Min(static i => (int)i.Price), 1, SpecialTicketOffer.Contents.CountOf("ticket", Store2.GetKorvaneItemByIdSuffix(".specialticketbundle")!));
    }

    [Fact]
    public void Title_data_that_fails_takes_no_promotion_away()
    {
        Follow();
        Host.Until(() => Store2.DiamondItems != null);
        Store2.StartRun();
        KorvaneIntegration.PromotionReady.Value = false;
        Backend.Fault = BackendFault.Maintenance;
        KorvaneIntegration.OnKorvaneLogin(KorvaneClient.OnKorvaneLogin.Value);
        Host.Until(() => KorvaneIntegration.PromotionReady.Value);
        Assert.Contains(".sofia.", KorvaneInventory.Promotion);
    }

    [Fact]
    public void A_sale_stands_in_front_of_the_regular_shelf()
    {
        const string maker = "ca.quenlow.swoonly.";
        CatalogItem[] items =
        [
            new() { ItemID = maker + "android.bundle7", Price = 500 }, new() { ItemID = maker + "sale1.bundle7", Price = 300 }, new() { ItemID = maker + "generic.jobgild", Price = 12 },
            new() { ItemID = maker + "android.diamond50", Price = 9 }, new() { ItemID = maker + "android.diamond20", Price = 5 }, new() { ItemID = maker + "sale1.diamond20", Price = 4 },
            new() { ItemID = maker + "android.bundle7", Price = 1 },
        ];
        Store2.FillMainCatalog(new() { Catalog = items }, "android", "sale1");
        Assert.Equal([("sale1.bundle7", 500u), ("generic.jobgild", 0u)], Store2.BundleItems!.Select(static i => (i.Id[maker.Length..], i.OriginalPrice)));
        Assert.Equal([5u, 9u], Store2.DiamondItems!.Select(static i => i.Price));
        Assert.Equal(12, Store2.JobGildCost);

        Store2.FillMainCatalog(new() { Error = new(KorvaneError.InMaintenance) }, "android", "");
        Assert.Equal(2, Store2.BundleItems!.Length);
    }

    /// <summary>One empty place must not cost the player the rest.</summary>
    [Fact]
    public void What_is_null_is_left_out()
    {
        var catalog = KorvaneJson.Read<GetCatalogResponse>("""{ "Catalog": [null, { "ItemID": "ca.quenlow.swoonly.android.diamond20", "Price": 199 }, null] }"""u8);
        Store2.FillMainCatalog(catalog, "android", "");
        Assert.Equal(199u, Assert.Single(Store2.DiamondItems!).Price);
        Assert.Equal(2, KorvaneJson.Read<LeaderboardGetRankingsResponse>("""{ "Users": [{ "Ranking": 1 }, null, { "Ranking": 2 }] }"""u8).Users!.Length);
        var season = Assert.Single(KorvaneJson.Read<BundleEventData>("""{ "EventData": [null, { "Id": 4, "AssetBundle": null }] }"""u8).EventData!);
        Assert.Equal((4, ""), (season.Id, season.AssetBundle));
    }

    /// <summary>One is asked for news, the other whether there is a newer game.</summary>
    [Theory]
    [InlineData("androidEventData2")]
    [InlineData("velvoraEventData")]
    public void Title_data_names_where_the_event_bundle_is(string key)
    {
        LogIn();
        var address = Ask<GetTitleDataResponse>(done => KorvaneClient.GetTitleData(new() { Keys = [key] }, done)).Data![key];
        var reply = WebRequest.Get(address).Send();
        Host.Until(() => reply.Done);
        Assert.NotEmpty(KorvaneJson.Read<BundleEventData>(reply.Bytes).Popups!);
    }

    /// <summary>A feature that waits for a word which nobody sends would never be seen.</summary>
    [Fact]
    public void Every_promotion_that_the_game_asks_for_can_arrive()
    {
        // On this day a season is new.
        Host.Clock.Shift = new DateTimeOffset(2027, 1, 16, 0, 0, 0, TimeSpan.Zero) - Host.Clock.GetUtcNow();
        Follow();
        Host.Until(() => KorvaneIntegration.PromotionReady.Value);
        var code = Directory.EnumerateFiles(Path.Combine(Checkout.Root, "src", "Swoonly.Game"), "*.cs", SearchOption.AllDirectories).Select(File.ReadAllText);
        var scenes = Directory.EnumerateFiles(Path.Combine(Checkout.Content, "scenes"), "*.xml", SearchOption.AllDirectories).Select(File.ReadAllText);
        var words = code.Concat(scenes).SelectMany(static text => Regex.Matches(text, """"(?:IsPromoted\(|SetContainerActive\(|BuildOffer\(|SellMonsters\(\w+, |Announces = |PromotionEntry=)"([\w-]+)"""")).Select(static m => m.Groups[1].Value).Distinct().ToArray();
        Assert.True(words.Length > 10);
        Assert.All(words, static word => Assert.True(KorvaneInventory.IsPromoted(word), $"\"{word}\" never arrives"));
    }

    [Theory]
    [InlineData("sofia,dadive,,lake", ".sofia.lake.")]
    [InlineData(" sofia,lake", ".lake.")]
    [InlineData("pesStoreBundle,kaiju", ".pesStoreBundlekaiju.")]
    [InlineData("sofia,pesStoreBundle", ".sofia.pesStoreBundle")]
    [InlineData("", ".")]
    public void Promotion_words_stand_between_dots(string words, string expected) => Assert.Equal(expected, KorvaneIntegration.KnownPromotions(words));

    [Theory]
    [InlineData(1, 2.5f, "02")]
    [InlineData(62, 1, "52")]
    [InlineData(63, 1, "53")]
    [InlineData(400, 1, "120")]
    public void Prices_have_steps(uint price, float scaling, string step) => Assert.Equal(step, new CatalogItem { Price = price }.GetTierName(scaling));

    [Fact]
    public void A_torn_event_bundle_is_not_kept()
    {
        const string url = "https://example.invalid/events.json";
        Get("{\"MinUpdateVersion\":3,", 200);
        Get("", 304);
        Assert.Null(KorvaneIntegration.OnEventDataReady.Value);
        Get("{\"MinUpdateVersion\":3}", 200);
        var first = KorvaneIntegration.OnEventDataReady.Value;
        Get("", 304);
        Assert.Equal(3, KorvaneIntegration.OnEventDataReady.Value!.MinUpdateVersion);
        Assert.NotSame(first, KorvaneIntegration.OnEventDataReady.Value);

        void Get(string text, int status)
        {
            Host.Web.Answer(url, text, status);
            KorvaneIntegration.DownloadBundleEventDataCached(url);
            Host.Frame(20);
        }
    }
}
