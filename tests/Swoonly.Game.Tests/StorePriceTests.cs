namespace Swoonly.Game.Tests;

/// <summary>What the labels of the store say, and what its bundles bring.</summary>
public sealed class StorePriceTests : IDisposable
{
    const string Maker = "ca.quenlow.swoonly.android.";

    readonly GameHost game = GameHost.Start(taught: true);

    public StorePriceTests()
    {
        game.Until(() => Store2.DiamondItems != null && KorvaneIntegration.KorvaneLoaded.Value);
        game.Tap("Bottom UI/StoreBTN");
        game.Frame(5);
    }

    static Store2 Store => GameState.GetStore()!;

    public void Dispose() => game.Dispose();

    static Store2.KorvaneItem Item(string name, uint price = 499, uint quantity = 1, CatalogMetadata? with = null) => new(Maker + name, PurchaseType.RealMoney, price, quantity, with);

    [Theory]
    [InlineData(100, 499, 220, 999, 10)]
    [InlineData(100, 499, 1400, 4999, 40)]
    [InlineData(100, 500, 100, 500, 0)]
    public void Larger_packs_say_how_much_more_a_dollar_buys(int least, uint leastPrice, int more, uint price, int percent) =>
        Assert.Equal(percent, Store2.BonusOf(Item("diamond" + more, price), Item("diamond" + least, leastPrice)));

    [Theory]
    [InlineData(1.5f, 50)]
    [InlineData(1.9999f, 100)]
    [InlineData(1.15f, 15)]
    [InlineData(1.259f, 25)]
    public void A_gift_of_diamonds_is_not_exaggerated(float times, int percent) => Assert.Equal(percent, Store2.MorePercent(times));

    [Theory]
    [InlineData(5, "$0.05")]
    [InlineData(1234, "$12.34")]
    [InlineData(200_000, "$2,000")]
    public void Prices_are_read_in_dollars(uint cents, string text) => Assert.Equal(text, Store2.PriceToString(Item("diamond5", cents)));

    [Theory]
    [InlineData(Translations.Language.German, "1,49 $")]
    [InlineData(Translations.Language.French, "1,49 $")]
    [InlineData(Translations.Language.Japanese, "$1.49")]
    public void Another_language_writes_them_in_its_own_way(Translations.Language language, string text)
    {
        var price = game.Get("Store Revamp/Content/Currency Content/Diamonds").AllBelow<Text>().Single(static t => t.Value == "$1.49");
        Translations.InitLanguage(language);
        game.Until(() => Translations.SelectedLanguage == language);
        game.Advance(TimeSpan.FromSeconds(2));
        Assert.Equal(text, price.Value.Replace('\u00A0', ' ').Replace('\u202F', ' '));
    }

    [Fact]
    public void Whoever_pays_with_money_reads_a_name()
    {
        var catalog = File.ReadLines(Path.Combine(Checkout.Content, "backend", "catalog.json")).Where(static line => line.Contains("\"CurrencyType\": 1", StringComparison.Ordinal));
        foreach (var id in catalog.Select(static line => line.Split('"')[3]))
            Assert.Matches("^[A-Z0-9][^_]+$", Store2.GoodsOf(new(id, PurchaseType.RealMoney, 99, 1, null)).Name);
    }

    /// <summary>A store without its catalog still sells what it knew, and nothing for free.</summary>
    [Fact]
    public void Prices_are_remembered()
    {
        Store.GetCurrentItemPriceAndQuantity(".timeskip.small", out var price, out var quantity);
        Store2.StartRun();
        Store.GetCurrentItemPriceAndQuantity(".timeskip.small", out var later, out var laterQuantity);
        Assert.Equal((price, quantity, true), (later, laterQuantity, Store.IsPriceDataOk));
        Store.GetCurrentItemPriceAndQuantity(".timeskip.tiny", out price, out quantity);
        Assert.Equal((0u, 0u, false), (price, quantity, Store.IsPriceDataOk));
    }

    [Fact]
    public void Speed_doubles_and_sizes_without_room_rest()
    {
        foreach (var (before, times, after, open) in new[] { (1, 8, 8, "True True True"), (16, 8, 128, "True True True"), (128, 8, 1024, "True True False"), (256, 8, 2048, "True False False"), (4096, 2, 8192, "False False False") })
        {
            GameState.PurchasedMultiplier = before;
            Store.OnConfirmDiamond(Store2.PurchaseType.SpeedBoostLarge, 0, times);
            var boosts = game.Get("Store Revamp/Content/Special Content/Speed Boosts/Parent/Layout/Selection").Children;
            Assert.Equal((after, open), (GameState.PurchasedMultiplier, string.Join(' ', boosts.Select(static b => b.Find<Button>("Button")!.Interactable))));
        }
        GameState.TimeMultiplier.Value = 2000;
        GameState.PendingPrestige.Value = 100;
        Store.OnConfirmDiamond(Store2.PurchaseType.SkipReset, 30, 1);
        Assert.Equal(2048, GameState.TimeMultiplier.Value);
    }

    /// <summary>Or its buyer hurries for nothing.</summary>
    [Fact]
    public void What_counts_down_to_the_end_of_the_sale_is_cheaper_until_then()
    {
        var card = game.Get("Store Revamp/Content/Bundles Content/Value Bundles Scroll View/Content/Special Ticket Bundle");
        Assert.Equal((true, true), (card.Find("Countdown")!.Active, card.Find("Discount")!.Active));
        // The newcomers' pack has days of its own, and would become dearer in the middle of them.
        game.Until(() => game.Get("Store Revamp/Content/Bundles Content/Regular Bundles Scroll View/Content/Starter Pack/Expiration").Active);
        Assert.False(game.Get("Store Revamp/Content/Bundles Content/Regular Bundles Scroll View/Content/Starter Pack/Discount").Active);
        // Whoever has it would think that his tickets end.
        KorvaneInventory.AwardItem(KorvaneInventory.KorvaneItem.SpecialTicketBundle);
        Store.DisableBundles();
        Assert.Equal((0f, true), (card.Find<Group>("Countdown")!.Alpha, card.Find("Owned")!.Active));
    }

    /// <summary>Whichever shelf was looked at last.</summary>
    [Fact]
    public void The_sign_of_a_sale_leads_to_the_cheaper_diamonds()
    {
        KorvaneInventory.AwardItem(KorvaneInventory.KorvaneItem.StarterPack);
        game.Get("Canvas").Get<PanelScript>()!.ClickBundles();
        game.Frame(5);
        game.Get("Canvas").Get<PanelScript>()!.ClickGirl();
        game.Until(() => game.Get("Canvas/Girls/Sale/Button").IsShown);
        game.Frame(30);
        game.Tap("Canvas/Girls/Sale/Button");
        game.Frame(5);
        Assert.True(game.Get("Store Revamp/Content/Currency Content/Sale").IsShown);

        // So does the badge of the store, when the sale begins in an open game.
        game.Get("Canvas").Get<PanelScript>()!.ClickBundles();
        game.Tap("Bottom UI/GirlsBTN");
        PlayerPrefs.DeleteKey("GameStateLastCatalog", ignorePes: true);
        Store2.AnnounceSale();
        game.Frame(5);
        game.Tap("Bottom UI/StoreBTN");
        game.Frame(5);
        Assert.True(game.Get("Store Revamp/Content/Currency Content/Sale").IsShown);
        Assert.False(game.Get("Bottom UI/StoreBTN/Notification").IsShown);

        // And the desktop's message, which may be clicked before the news of the sale is here.
        var panels = game.Get("Canvas").Get<PanelScript>()!;
        panels.ClickBundles();
        MobileNotificationsManager.Open(new() { NotificationType = MobileNotificationType.Sale });
        game.Frame(5);
        Assert.True(game.Get("Store Revamp/Content/Currency Content/Sale").IsShown);

        // Whatever else opens the store keeps the shelf.
        panels.ClickBundles();
        panels.ClickGirl();
        GameState.ShowStoreNotification();
        panels.ClickStore();
        Assert.Equal((true, false), (game.Get("Store Revamp/Content/Bundles Content").IsShown, game.Get("Bottom UI/StoreBTN/Notification").IsShown));
    }

    [Fact]
    public void A_week_waits_until_it_is_used()
    {
        GameState.PurchasedMultiplier = 2048;
        game.Get("Canvas").Get<PanelScript>()!.ClickBundles();
        Store.ScrollToGirl("Time Lord", isMonster: false, isValueBundle: true, "Regular Bundles");
        PlayerResources.Diamonds = 600;
        game.Frame(10);
        const string card = "Store Revamp/Content/Bundles Content/Regular Bundles Scroll View/Content/Time Lord Bundle/";
        game.Tap(card + "Button");
        game.Frame(20);
        game.Tap("Popups/Confirm Timelord/Dialog/Yes Button");
        game.Until(() => game.Get("Popups/Confirm Purchase").IsShown);
        game.Frame(20);
        game.Tap("Popups/Confirm Purchase/Dialog/Pay Button");
        game.Frame(5);
        Assert.Equal((8192, 15, 0), (GameState.PurchasedMultiplier, FreeTime.PurchasedTime, PlayerResources.Diamonds));
        while (game.Get("Popups/Intro Tutorial").IsShown)
        {
            game.Frame(5);
            if (game.Get("Popups/Intro Tutorial/Speech Box/Next Button").IsShown) game.Tap("Popups/Intro Tutorial/Speech Box/Next Button");
        }
        Assert.Equal("+$0", game.Get<Text>(card + "Use/Gain").Value);
        game.Get("Jobs").AllBelow<Job2>().First().OnJobClicked();
        game.Advance(TimeSpan.FromSeconds(2));
        game.Screenshot("time-lord-waits");
        Assert.NotEqual("+$0", game.Get<Text>(card + "Use/Gain").Value);
        game.Tap(card + "Use/Use/Button");
        game.Frame(10);
        Assert.True(game.Get("Popups/Offline Progress").IsShown);
        Assert.False(game.Get(card + "Use").Active);
    }

    [Fact]
    public void Bundles_bring_what_they_promise_and_packs_come_once()
    {
        GameState.PurchasedMultiplier = 8;
        Grant(Item("starterpack"));
        Grant(Item("starterpack"));
        Assert.Equal((16, 5, 130), (GameState.PurchasedMultiplier, FreeTime.PurchasedTime, PlayerResources.Diamonds));

        Grant(Item("removeadsbundle1", with: new() { AlternatePrice = [new() { Promotion = "TimeBlock", Quantity = 3 }, new() { Promotion = "Diamonds", Quantity = 50 }] }));
        Grant(Item("specialticketbundle", with: new() { AlternatePrice = [] }));
        Grant(Item("specialticketbundle", with: new() { AlternatePrice = [new() { Promotion = "timeblock", Quantity = 1 }] }));
        Assert.Equal((11, 230), (FreeTime.PurchasedTime, PlayerResources.Diamonds));

        Grant(Item("ticket10", quantity: 3));
        Assert.Equal(30, PlayerResources.Tickets);

        static void Grant(Store2.KorvaneItem item) => Store.GrantPurchasedBundle(item, 0, "USD");
    }

    [Fact]
    public void A_card_without_its_item_says_why()
    {
        var (button, bio) = (new Button(), game.Get<SmallBio>("Popups/Store Small Bio"));
        Assert.Equal("Item is null for nobody", Assert.Throws<BundleBuilderException>(() => BundleBuilder.GetBuilder(Store, "nobody", button, bio)).Message);
        Assert.Throws<ArgumentException>(() => BundleBuilder.GetBuilder(Store, "a.b", button, bio));
        Assert.Equal("Unknown currency type Tickets", Assert.Throws<BundleBuilderException>(() => For(PurchaseType.Tickets)).Message);
        Assert.Equal("Item ID gadget is missing purchase type!", Assert.Throws<BundleBuilderException>(() => For(PurchaseType.Diamond)).Message);
        Assert.Equal(("€", "", null), (CurrencySymbols.GetSymbolFromIsoCode("EUR"), CurrencySymbols.GetSymbolFromIsoCode(""), CurrencySymbols.GetSymbolFromIsoCode("QQQ")));

        void For(PurchaseType currency)
        {
            Store2.FillMainCatalog(new() { Catalog = [new() { ItemID = Maker + "gadget", CurrencyType = currency, Price = 5 }] }, "android", "");
            BundleBuilder.GetBuilder(Store, "gadget", button, bio).MakePurchasable();
        }
    }
}
