using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>What is paid arrives, once.</summary>
public sealed class StorePurchaseTests : IDisposable
{
    const string Packs = "Store Revamp/Content/Currency Content/Diamonds/Content/Diamonds Tab/";
    const string Question = "Popups/Confirm Payment/Dialog/";

    static readonly string[] Asked = ["Popups/Confirm Payment", "Popups/Confirm Purchase"];

    readonly string saves = Directory.CreateTempSubdirectory("swoonly").FullName;
    readonly TestClock clock = new(new DateTimeOffset(2027, 3, 1, 10, 0, 0, TimeSpan.Zero));
    GameHost game = null!;

    public StorePurchaseTests() => Play();

    static Store2 Store => GameState.GetStore()!;

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(saves, recursive: true);
    }

    void Play()
    {
        game = GameHost.Start(saves, clock: clock, taught: true);
        game.Until(() => Store2.DiamondItems != null && KorvaneIntegration.KorvaneLoaded.Value);
        game.Frame(30);
        ReadThanks();
        game.Tap("Bottom UI/StoreBTN");
        game.Frame(30);
    }

    void PlayAgain(bool crashed = false)
    {
        if (!crashed) game.Close();
        game.Dispose();
        clock.Advance(TimeSpan.FromMinutes(1));
        Play();
    }

    void Buy(Store2.KorvaneItem item)
    {
        Store.PurchaseItem(item);
        game.Frame(20);
        game.Tap(Question + "Pay Button");
        game.Frame(30);
    }

    static Store2.KorvaneItem Item(string name) => Store2.GetKorvaneItemByIdSuffix("." + name)!;

    [Fact]
    public void Diamonds_are_asked_for_once_and_come_at_once()
    {
        game.Tap(Packs + "Row 1/Large Diamond Purchase 1/Button");
        game.Frame(20);
        Assert.Equal("120 Diamonds", game.Get<Text>(Question + "Item").Value);
        game.Screenshot("store-question");
        game.Tap("Popups/Confirm Payment/Close Button");
        game.Frame(20);
        Assert.Equal(0, PlayerResources.Diamonds);

        game.Tap(Packs + "Row 1/Large Diamond Purchase 1/Button");
        game.Frame(20);
        game.Tap(Question + "Pay Button");
        // Nothing flashes between the question and the thanks.
        for (var i = 0; i < 30; i++)
        {
            game.Frame();
            Assert.True(game.Get("Popups/Confirm Payment").IsShown || game.Get<Image>("Popups/Intro Tutorial/Dark") is { Object.IsShown: true, Alpha: > 0.6f });
        }
        Assert.Equal(120, PlayerResources.Diamonds);
        game.Screenshot("store-thanks");
        PlayAgain(crashed: true);
        Assert.Equal(120, PlayerResources.Diamonds);
    }

    /// <summary>Also for whoever spends the first one at once.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_next_pack_can_be_bought_right_after_the_thanks(bool spends)
    {
        for (var packs = 1; packs < 3; packs++)
        {
            game.Tap(Packs + "Row 1/Large Diamond Purchase 1/Button");
            game.Frame(20);
            game.Tap(Question + "Pay Button");
            game.Frame(20);
            Assert.Equal(120 * packs - (spends ? 10 * (packs - 1) : 0), PlayerResources.Diamonds);
            ReadThanks();
            if (!spends) continue;
            Store.PurchaseItem(Store2.PurchaseType.TimeblockSmall, 10, 1, new("Time", null));
            game.Frame(20);
            game.Tap("Popups/Confirm Purchase/Dialog/Pay Button");
            game.Frame(20);
        }
    }

    /// <summary>The button clicks, and so does the purchase. The same sound in one moment is heard once; two would be louder than any other click.</summary>
    [Fact]
    public void A_price_clicks_once()
    {
        PlayerResources.Diamonds = 9999;
        game.Tap("Store Revamp/Top/Parent/Nav Bar/Parent/Special Button");
        game.Frame(30);
        Assert.Equal(["click2"], Heard(game.Get("Store Revamp/Content/Special Content").AllBelow<Button>().First(static b => b.Object is { Name: "Button", IsShown: true, IsInView: true }).Object));
        game.Press(Key.Escape);
        game.Tap("Bottom UI/ResetBTN");
        game.Frame(30);
        Assert.Equal(["click2"], Heard(game.Get("Reset/Bottom Box/Buttons/Skip Button")));

        IEnumerable<string> Heard(SceneObject price)
        {
            var before = game.Heard.Count;
            game.Tap(price);
            return game.Heard.Skip(before).Distinct();
        }
    }

    /// <summary>A program that ends in that very moment has neither or both.</summary>
    [Fact]
    public void A_price_is_saved_together_with_what_it_bought()
    {
        PlayerResources.Diamonds = 100;
        Store.PurchaseItem(Store2.PurchaseType.TimeblockSmall, 10, 1, new("Time", null));
        game.Frame(20);
        var saved = (0, 0);
        PlayerPrefs.SaveCallbacks.Add(() => saved = (PlayerPrefs.GetInt("GameStateDiamonds"), PlayerPrefs.GetInt(FreeTime.PURCHASED_TIME_SAVE_KEY)));
        game.Tap("Popups/Confirm Purchase/Dialog/Pay Button");
        Assert.Equal((90, 1), saved);
    }

    /// <summary>The card on the shelf may be older than the inventory.</summary>
    [Fact]
    public void Nobody_pays_for_what_is_owned()
    {
        PlayerResources.Diamonds = 500;
        KorvaneInventory.AwardItems([KorvaneInventory.KorvaneItem.StarterPack, KorvaneInventory.KorvaneItem.FullVoices, KorvaneInventory.KorvaneItem.Odango]);
        Utilities.MaybeGetGirlAndAssignOutfits(Balance.GirlName.Odango, Requirement.OutfitType.Core);
        Store.PurchaseItem(Item("cstarterpack"));
        Store.PurchaseItem(Store2.PurchaseType.FullVoices, 80, 1, new("Voices", null));
        Store.PurchaseItem(Store2.PurchaseType.Odango, 60, 1, new("Her", null));
        game.Frame(30);
        Assert.DoesNotContain(Asked, static question => GameState.FindChild(question)!.IsShown);
        Store.PurchaseItem(Store2.PurchaseType.Shibuki, 60, 1, new("Her", null));
        game.Frame(30);
        // She costs 60 and brings 10.
        Assert.Equal("Her + 10 Diamonds", game.Get<Text>("Popups/Confirm Purchase/Dialog/Name").Value);
        Assert.Equal("You keep 450 Diamonds", game.Get<Text>("Popups/Confirm Purchase/Dialog/Left").Value);
        game.Tap("Popups/Confirm Purchase/Dialog/Pay Button");
        game.Until(static () => KorvaneInventory.HasItem("shibuki"));
        Assert.Equal(450, PlayerResources.Diamonds);
        Assert.Equal(Requirement.OutfitType.Core, Girl.FindGirl(Balance.GirlName.Shibuki)!.LifetimeOutfits);

        // Nor does the question stay when she has come from elsewhere meanwhile.
        Store.PurchaseItem(Store2.PurchaseType.JelleQuillzone, 60, 1, new("Them", null));
        game.Until(() => game.Get("Popups/Confirm Purchase").IsShown);
        KorvaneIntegration.AwardItem(KorvaneInventory.KorvaneItem.JelleQuillzone);
        game.Frame(3);
        Assert.False(game.Get("Popups/Confirm Purchase").Active);
    }

    /// <summary>The question darkens it, and so do the thanks, some frames later.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void The_screen_does_not_light_up_for_a_moment_before_she_says_thanks(bool forAnAnswer)
    {
        PlayerResources.Diamonds = 500;
        game.Until(static () => OfferWallManager.TapjoyOfferAvailable.Value);
        if (forAnAnswer) OfferWallManager.ShowOfferwall();
        else Store.PurchaseItem(Store2.PurchaseType.Shibuki, 60, 1, new("Her", null));
        game.Frame(30);
        game.Tap(forAnAnswer ? "Survey/Dialog/Left" : "Popups/Confirm Purchase/Dialog/Pay Button");
        game.Until(() =>
        {
            Assert.True(Popup.IsAnyOpen || game.Get<Group>("Popups/Dusk") is { Object.IsShown: true, Alpha: > 0.9f });
            return game.Get("Popups/Intro Tutorial").IsShown;
        });
        Assert.False(game.Get("Popups/Dusk").IsShown);
    }

    [Fact]
    public void Whoever_buys_a_phone_fling_reads_why_she_is_not_there_yet_and_finds_her_on_the_phone()
    {
        PlayerResources.Diamonds = 500;
        Assert.False(game.Get("Bottom UI/FlingsBTN").Active);
        Store.PurchaseItem(Store2.PurchaseType.Ruri, 60, 1, new("Her", null));
        game.Frame(30);
        Assert.StartsWith("<b>Requires:</b> ", game.Get<Text>("Popups/Confirm Purchase/Dialog/Small Print").Value);
        game.Tap("Popups/Confirm Purchase/Dialog/Pay Button");
        game.Frame(20);
        ReadThanks();
        game.Tap("Bottom UI/FlingsBTN");
        game.Frame(30);
        Assert.StartsWith("<b>Ruri Requires:</b>\n", game.Get("Cellphone/Phone UI/Contacts/List/Content").Children[0].Find<Text>("Name")!.Value);
    }

    [Fact]
    public void Whoever_puts_off_a_download_is_thanked_all_the_same()
    {
        GameState.AssetManager!.GetBundle("polly/polly_preview_mobile", downloadWithoutPrompt: false, static _ => { });
        game.Get<DownloadContent>("Popups/Download Content Popup").Cancel();
        PlayerResources.Diamonds = 60;
        Store.PurchaseItem(Store2.PurchaseType.Shibuki, 60, 1, new("Her", null));
        game.Frame(20);
        game.Tap("Popups/Confirm Purchase/Dialog/Pay Button");
        game.Until(() => game.Get("Popups/Intro Tutorial").IsShown);
    }

    [Fact]
    public void A_card_rests_only_while_its_question_stands_there()
    {
        const string question = "Popups/Confirm Purchase";
        PlayerResources.Diamonds = 500;
        var card = game.Get("Store Revamp").AllBelow<StoreCard>().Single(static c => c.Object.Name == "Odango Bundle").Object.Find<Button>("Button")!;
        Ask();
        game.Press(Key.Escape);
        Assert.True(card.Interactable);
        Ask();
        game.Tap(question + "/Dialog/Pay Button");
        Assert.False(card.Interactable);

        // What is paid and on its way is not sold a second time, however long that takes.
        LocalBackend.Current!.Delay = TimeSpan.FromSeconds(9);
        var left = PlayerResources.Diamonds;
        for (var i = 0; i < 2; i++)
        {
            Store.PurchaseItem(Store2.PurchaseType.FullVoices, 80, 1, new("Voices", null));
            game.Advance(TimeSpan.FromSeconds(i == 0 ? 10 : 1));
            Assert.Equal(i == 0, game.Get(question).IsShown);
            if (i == 0) game.Tap(question + "/Dialog/Pay Button");
            game.Advance(TimeSpan.FromSeconds(6));
        }
        game.Until(static () => KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.FullVoices), TimeSpan.FromSeconds(30));
        Assert.Equal(left - 80, PlayerResources.Diamonds);

        void Ask()
        {
            card.Press();
            game.Until(() => game.Get(question).IsShown);
            game.Frame(20);
        }
    }

    /// <summary>A slow backend answers when the player has gone on, or when a second tap has brought what he wanted.</summary>
    [Fact]
    public void A_question_that_comes_too_late_is_not_asked()
    {
        var question = game.Get("Popups/Confirm Purchase");
        PlayerResources.Diamonds = 500;
        LocalBackend.Current!.Delay = TimeSpan.FromSeconds(8);
        Ask();
        game.Tap("Bottom UI/GirlsBTN");
        game.Advance(TimeSpan.FromSeconds(10));
        Assert.False(question.IsShown);

        game.Tap("Bottom UI/StoreBTN");
        Ask();
        game.Advance(TimeSpan.FromSeconds(6));
        Ask();
        game.Until(() => question.IsShown);
        game.Frame(20);
        game.Tap("Popups/Confirm Purchase/Dialog/Pay Button");
        Assert.True(KorvaneInventory.HasItem("shibuki"));
        game.Advance(TimeSpan.FromSeconds(10));
        Assert.False(question.IsShown);

        static void Ask() => Store.PurchaseItem(Store2.PurchaseType.Shibuki, 60, 1, new("Her", null));
    }

    [Fact]
    public void What_was_paid_before_the_program_ended_comes_with_the_next_start()
    {
        Payments.Platform!.Pay(Item("zovir").Id, 499, static _ => { });
        Payments.Platform!.Pay(Item("diamond55").Id, 499, static _ => { });
        Payments.Platform!.Pay(Item("pes28_starterpack").Id, 499, static _ => { });
        PlayAgain(crashed: true);
        // Zovir brings ten.
        Assert.Equal((true, 65), (KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.Zovir), PlayerResources.Diamonds));
        Assert.Empty(Payments.Platform!.Open);
        PlayAgain();
        Assert.Equal((true, 65), (KorvaneInventory.HasItem(KorvaneInventory.KorvaneItem.Zovir), PlayerResources.Diamonds));
    }

    /// <summary>Whoever is killed before the save is on the disk has only his receipts, and the word of those who pay for answers.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_receipt_lasts_until_the_save_has_what_it_brought(bool crashed)
    {
        var inTheWay = Path.Combine(saves, "player.save~");
        game.Expect("[Writer] player could not be written*");
        Directory.CreateDirectory(inTheWay);
        Buy(Item("diamond55"));
        Buy(Item("diamond120"));
        ReadThanks();
        game.Until(static () => OfferWallManager.TapjoyOfferAvailable.Value);
        OfferWallManager.ShowOfferwall();
        game.Frame(20);
        game.Tap("Survey/Dialog/Left");
        game.Frame(5);
        Assert.Equal(177, PlayerResources.Diamonds);
        if (crashed) game.Dispose();
        Directory.Delete(inTheWay);
        if (!crashed) game.Close();
        PlayAgain(crashed: true);
        Assert.Equal(177, PlayerResources.Diamonds);
        Assert.Empty(Payments.Platform!.Open);
    }

    /// <summary>The item is gone from the account, and the answer that says so is still on its way.</summary>
    [Fact]
    public void A_coupon_taken_before_the_program_ended_pays_with_the_next_start()
    {
        bool IsWaiting() => File.ReadAllText(Path.Combine(saves, "files", "backend.json")).Contains("diamond20", StringComparison.Ordinal);
        RedeemCoupon.RedeemCouponCode("firstdate");
        game.Until(IsWaiting);
        game.Until(() => !IsWaiting());
        Assert.Equal(0, PlayerResources.Diamonds);
        PlayAgain(crashed: true);
        Assert.Equal(20, PlayerResources.Diamonds);
        PlayAgain();
        Assert.Equal(20, PlayerResources.Diamonds);
    }

    [Fact]
    public void A_till_that_is_stuck_takes_nothing()
    {
        LocalBackend.Current!.Fault = BackendFault.Maintenance;
        Buy(Item("diamond55"));
        Assert.Equal((0, true), (PlayerResources.Diamonds, game.Get("Popups/Purchase Error Popup").IsShown));
        game.Tap("Popups/Purchase Error Popup/Dialog/Close Button");

        LocalBackend.Current!.Fault = BackendFault.None;
        PlayerResources.Diamonds = 100;
        Store.PurchaseItem(Store2.PurchaseType.OutfitsBikini, 60, 1, new("Swimwear", null));
        game.Until(() => game.Get("Popups/Confirm Purchase").IsShown);
        game.Frame(20);
        LocalBackend.Current!.Fault = BackendFault.Maintenance;
        game.Tap("Popups/Confirm Purchase/Dialog/Pay Button");
        game.Until(() => game.Get("Popups/Purchase Error Popup").IsShown);
        Assert.Equal((100, Requirement.OutfitType.None), (PlayerResources.Diamonds, KorvaneInventory.InventoryObjects));
    }

    /// <summary>The price is gone, and nobody has answered yet.</summary>
    [Fact]
    public void Outfits_paid_before_the_program_ended_come_with_the_next_start()
    {
        PlayerResources.Diamonds = 100;
        LocalBackend.Current!.Delay = TimeSpan.FromHours(1);
        Store.OnConfirmDiamond(Store2.PurchaseType.OutfitsBikini, 60, 1);
        PlayAgain(crashed: true);
        game.Until(() => KorvaneInventory.InventoryObjects.HasFlag(Requirement.OutfitType.BathingSuit));
        Assert.Equal(100, PlayerResources.Diamonds);
    }

    /// <summary>Every fourth achievement is a time block, and "Lover" was among them.</summary>
    [Fact]
    public void Who_buys_outfits_keeps_what_he_reached_with_her()
    {
        var rosa = Girl.FindGirl(Balance.GirlName.Rosa)!;
        Store.AwardGirlStore(rosa.Data);
        rosa.SetLove(9);
        GameState.GetAchievements()!.HandleAchievement(nameof(Balance.GirlName.Rosa));
        var earned = Achievements.AchievementCount;
        Assert.True(earned > 0);
        Store.AwardGirlStore(rosa.Data);
        game.Frame(30);
        Assert.Equal(earned, Achievements.AchievementCount);
    }

    [Fact]
    public void Nobody_buys_the_outfits_that_events_have_brought_one_by_one()
    {
        GameState.GetTaskSystem()!.Claim(6, displayPopup: false, sendKorvaneUpdate: true, rebuildAchievements: true);
        var rosa = Girl.FindGirl(Balance.GirlName.Rosa)!;
        rosa.OwnOutfit(Requirement.OutfitType.Christmas | Requirement.OutfitType.BathingSuit | Requirement.OutfitType.SchoolUniform);
        Assert.True(Store.IsPurchasable("Rosa"));
        rosa.OwnOutfit(Requirement.OutfitType.DiamondRing);
        Assert.False(Store.IsPurchasable("Rosa"));
    }

    /// <summary>What can be owned for good. A season's pack waits for its season.</summary>
    IEnumerable<StoreCard> Cards => game.Get("Store Revamp").AllBelow<StoreCard>().Where(static c =>
        c.Object.Active && c.Object.Name is not ("Time Lord Bundle" or "RemoveAdsSample") && c.Object.Get<PesStarterPackStoreItem>() == null);

    /// <summary>Every card that has a price, and what its buyer has after the next start.</summary>
    [Fact]
    public void Everything_on_the_shelves_arrives_and_stays()
    {
        PlayerResources.Diamonds = 100_000;
        var cards = Cards.ToArray();
        Assert.True(cards.Length > 45, $"only {cards.Length} cards");
        foreach (var card in cards)
        {
            (card.Object.Find<Button>("Button") ?? card.Object.Find<Button>("Purchase Button"))!.Press();
            game.Until(() => Asked.Any(path => game.Get(path).IsShown), TimeSpan.FromSeconds(10), card.Object.Name);
            game.Frame(20);
            game.Tap(Asked.Single(path => game.Get(path).IsShown) + "/Dialog/Pay Button");
            game.Frame(20);
            ReadThanks();
        }
        PlayAgain();
        ReadThanks();
        Store.DisableBundles();
        Assert.Empty(Cards.Where(static c => !c.IsOwned).Select(static c => c.Object.Name));
        game.Tap("Store Revamp/Top/Parent/Nav Bar/Parent/Bundles Button");
        game.Frame(30);
        game.Screenshot("store-owned");
    }

    void ReadThanks()
    {
        foreach (var button in new[] { "Popups/Intro Tutorial/Speech Box/Next Button", "Popups/Offline Progress/VerticalLayoutContainer/Dialog/Buttons/Close Button" })
            while (Scenes.Find("Canvas/" + button) is { IsShown: true } next)
            {
                game.Frame(3);
                game.Tap(next);
                game.Frame(3);
            }
    }
}
