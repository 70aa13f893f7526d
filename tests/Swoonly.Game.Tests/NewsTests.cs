using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>What the backend tells while the game is played.</summary>
public sealed class NewsTests : IDisposable
{
    readonly GameHost game = GameHost.Start(taught: true);

    public NewsTests()
    {
        game.Until(static () => Store2.DiamondItems != null);
        PlayerPrefs.SetInt("Tutorial", 1);
        PlayerResources.TotalTime = 20;
    }

    public void Dispose() => game.Dispose();

    [Fact]
    public void A_late_catalog_still_sets_the_prices()
    {
        Store2.FillMainCatalog(new() { Catalog = [new() { ItemID = "ca.quenlow.swoonly.android.hobbygild", Price = 17 }] }, "android", "");
        Assert.Equal(17, Store2.HobbyGildCost);
    }

    /// <summary>A bundle may name popups, seasons and messages that this version knows nothing about.</summary>
    [Fact]
    public void News_that_nobody_understands_leave_the_game_alone()
    {
        GameState.currentState!.LaunchPromotion();
        game.Frame(30);
        game.Expect("[ABM] No hash existed for the bundle universe/pes/nowhere.");
        KorvaneIntegration.OnEventDataReady.Value = KorvaneJson.Read<BundleEventData>("""
            {
              "Popups": [{ "asset": "events/removeads-offer", "ids": [3.0], "displayDelayMinutes": 1e1 }, { "asset": null }, { "asset": "events/nothing", "hideEventRequirement": 511.0, "itemId": 4294967298 }],
              "Notifications": [{}], "NotificationsToCancel": [1, 99],
              "SaleData": { "CatalogId": "nowhere" }, "EventData": [{ "Id": 99, "AssetBundle": "universe/pes/nowhere", "StartOfPES": 1, "EndOfPES": 3155378975999999999 }],
              "DatesData": {}, "UpdateSetting": 0.0, "NextChange": 3155378975999999999, "AnythingElse": [1, 2]
            }
            """u8);
        foreach (var word in new[] { "vedovadlc-popup", "pespopup", "pesbundle" }) KorvaneInventory.Promotion += word + ".";
        GameState.ResetShownPromo();
        GameState.currentState.LaunchPromotion();
        Assert.NotNull(game.PlayOn());
        game.Press(Key.Escape);
        game.Frame(20);
        game.Tap("Bottom UI/JobsBTN");
        Assert.True(game.Get("Canvas/Jobs").IsShown);
    }

    /// <summary>A weekend sale begins at one in the morning in Tokyo, and a second later the backend has news of the next one.</summary>
    [Fact]
    public void What_begins_at_night_is_told_in_the_morning()
    {
        List<string> told = [];
        using var local = new LocalNotifications(data => told.Add($"{data.Title} {data.FireTime:MM-dd HH:mm}"));
        MobileNotificationsManager.Platform = local;
        MobileNotificationsManager.SaveLocalPermissionState(true);
        game.Clock.Zone = TimeZoneInfo.CreateCustomTimeZone("there", TimeSpan.FromHours(9), "there", "there");
        GameState.currentState!.LaunchPromotion();
        game.Skip(new DateTimeOffset(2027, 3, 26, 15, 59, 55, TimeSpan.Zero) - game.Clock.GetUtcNow());
        game.Advance(TimeSpan.FromSeconds(10));
        Assert.Empty(told);
        game.Clock.Advance(TimeSpan.FromHours(7));
        local.ShowDue();
        Assert.Equal(["The weekend sale is on! 03-27 08:00"], told);
    }
}
