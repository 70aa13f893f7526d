using Swoonly.Local;

namespace Swoonly.Game.Tests;

using static KorvaneInventory;
using static KorvaneResponseError;

/// <summary>What the player owns, between the game and the Backend.</summary>
public sealed class InventoryTests : LoggedIn
{
    const string Diamonds = "ca.quenlow.swoonly.generic.diamond20";

    [Fact]
    public void Diamonds_and_tickets_are_paid_once_and_durable_items_stay()
    {
        LogIn();
        Backend.Book(Diamonds.Replace("diamond20", "ticket25", StringComparison.Ordinal));
        Backend.Book("ca.quenlow.swoonly.android.vaviduvev");
        Backend.Book("ca.quenlow.swoonly.android.removeadsbundle1");
        Redeem("firstdate", KorvaneError.NoError);
        KorvaneIntegration.ConsumeKorvaneInventory();
        KorvaneIntegration.ConsumeKorvaneInventory();
        Host.Until(() => PlayerResources.Tickets == 25);
        Host.Frame(30);

        Assert.Equal((20, 25), (PlayerResources.Diamonds, PlayerResources.Tickets));
        Assert.Equal([KorvaneItem.Vaviduvev, KorvaneItem.RemoveAdsBundle1], GetAwardedItems());
        Assert.Equal(KorvaneError.InvalidInventoryQuantity, Ask<ConsumeUserItemResponse>(done => KorvaneClient.ConsumeUserItem(new() { ItemId = Diamonds, Quantity = 1 }, done)).Error!.ErrorType);
    }

    [Fact]
    public void What_was_bought_and_could_not_be_reported_stays()
    {
        LogIn();
        Backend.Fault = BackendFault.Broken;
        Host.Expect("[Korvane] Error while sending*");
        AwardItem(KorvaneItem.Sofia);
        Ask<KorvaneResponse>(done => PendingAwards.Report(Store2.PurchaseType.Sofia, done));
        Ask<KorvaneResponse>(done => PendingAwards.Report(Store2.PurchaseType.OutfitsBikini, done));

        Backend.Fault = BackendFault.None;
        KorvaneIntegration.ConsumeKorvaneInventory();
        Host.Until(() => KorvaneIntegration.KorvaneLoaded.Value);
        Assert.True(HasItem(KorvaneItem.Sofia));
        Assert.Equal(Requirement.OutfitType.BathingSuit, InventoryObjects);
        Host.Until(() => PendingAwards.Items.Length == 0);
        Assert.Equal(["sofia", "outfits_bikini", "refundd"], Ask<GetUserInventoryResponse>(KorvaneClient.GetUserInventory).Items!.Select(static i => i.ItemId!.Split('.')[^1]));
    }

    [Fact]
    public void An_inventory_that_fails_takes_nothing_away()
    {
        LogIn();
        AwardItem(KorvaneItem.Nova);
        Backend.Fault = BackendFault.Maintenance;
        KorvaneIntegration.ConsumeKorvaneInventory();
        Host.Frame(10);
        Assert.True(HasItem(KorvaneItem.Nova));
        Assert.False(KorvaneIntegration.KorvaneLoaded.Value);
    }

    [Fact]
    public void Without_a_login_a_season_pack_stays()
    {
        AwardItem(KorvaneItem.PESStarterPack);
        KorvaneIntegration.ConsumeCachedKorvaneInventory(false);
        Host.Frame(10);
        Assert.True(HasItem(KorvaneItem.PESStarterPack));
    }

    [Fact]
    public void Tickets_that_are_refused_do_not_ask_for_ever()
    {
        LogIn();
        KorvaneIntegration.ConsumeKorvaneItem(new() { ItemId = "ca.quenlow.swoonly.android.ticket25", Quantity = 1 });
        Host.Frame(30);
        Assert.False(KorvaneIntegration.KorvaneLoaded.Value);
    }

    [Fact]
    public void An_inventory_without_items_is_no_inventory()
    {
        LogIn();
        AwardItem(KorvaneItem.Nova);
        KorvaneClient.BaseUrl = "https://elsewhere.invalid/";
        Host.Web.Answer("https://elsewhere.invalid/client/GetUserInventory", "{}");
        KorvaneIntegration.ConsumeCachedKorvaneInventory(false);
        Host.Frame(30);
        Assert.True(HasItem(KorvaneItem.Nova));
        Assert.Single(Host.Web.Asked);
    }

    [Fact]
    public void What_completed_events_gave_stays()
    {
        LogIn();
        Host.Expect("* did not load correctly.");
        Universe.Events[7] = new([], [], []) { EventID = 7, AssociatedItems = [KorvaneItem.Easter2017] };
        PlayerPrefs.SetString("CompletedEvents", new AutoResizeBitArray(0) { [7] = true }.ToBase64(), ignorePes: true);
        AwardItem(KorvaneItem.Easter2017);
        var seen = new List<bool>();
        OnInventoryChanged += () => seen.Add(HasItem(KorvaneItem.Easter2017));
        KorvaneIntegration.ConsumeKorvaneInventory();
        Host.Until(() => KorvaneIntegration.KorvaneLoaded.Value);
        // Told once, and never without her.
        Assert.Equal([true], seen);
    }

    [Fact]
    public void Tickets_buy_a_prize_once()
    {
        const string prize = "ca.quenlow.swoonly.pes.outfit.dadivebunny";
        LogIn();
        Assert.Equal(KorvaneError.InsufficientVirtualCurrency, Buy(prize).Error!.ErrorType);
        for (var i = 0; i < 2; i++) Backend.Book("ca.quenlow.swoonly.android.ticket150");
        KorvaneIntegration.ConsumeKorvaneInventory();
        Host.Until(() => PlayerResources.Tickets == 300);

        Assert.Equal(prize, Buy(prize).ItemId);
        Assert.Equal(KorvaneError.DurableItemAlreadyAwarded, Buy(prize).Error!.ErrorType);
        Assert.Equal(KorvaneError.InvalidItemId, Buy("ca.quenlow.swoonly.android.sofia").Error!.ErrorType);
        KorvaneIntegration.ConsumeKorvaneInventory();
        Host.Until(() => PlayerResources.Tickets == 180);

        MorphUserItemResponse Buy(string id) => Ask<MorphUserItemResponse>(done => KorvaneClient.PurchaseWithTickets(new() { ItemID = id }, done));
    }

    [Fact]
    public void Coupons_work_once()
    {
        LogIn();
        Redeem(" RoundTrip ", KorvaneError.NoError);
        Redeem("roundtrip", KorvaneError.CouponAlreadyUsed);
        Redeem("nonsense", KorvaneError.InvalidCoupon);
    }

    [Theory]
    [InlineData("android.kaiju", "liz|mortha|sephia")]
    [InlineData("android.cstarterpack", "starterpack|vaviduvev")]
    [InlineData("pes.pinup.picnic.pinup_12", "pinup_12")]
    [InlineData("pes.girl.Vaviduvev", "vaviduvev")]
    [InlineData("android.outfits_xmas", "")]
    [InlineData("android.something", "")]
    public void Items_stand_for_what_is_owned(string id, string owned)
    {
        KorvaneIntegration.ConsumeKorvaneItem(new() { ItemId = "ca.quenlow.swoonly." + id, Quantity = 1 });
        var saved = Convert.FromBase64String(PlayerPrefs.GetString("KorvaneAwardedItems", ignorePes: true));
        Assert.Equal(owned, System.Text.Encoding.UTF8.GetString(saved));
    }

    [Fact]
    public void An_outfit_waits_for_a_girl_who_was_not_met()
    {
        KorvaneIntegration.ConsumeKorvaneItem(new() { ItemId = "ca.quenlow.swoonly.pes.outfit.dadiveanimated", Quantity = 1 });
        Assert.Equal((int)Requirement.OutfitType.Animated, PlayerPrefs.GetInt("GirlDadiveLifeOutfits", ignorePes: true));
    }

    void Redeem(string code, KorvaneError expected) =>
        Assert.Equal(expected, Ask<KorvaneResponse>(done => KorvaneClient.RedeemCoupon(new() { CouponCode = code }, done)).Error?.ErrorType ?? KorvaneError.NoError);
}
