namespace Swoonly.Game.Tests;

using static Translations.Language;

/// <summary>What the player has opened, and reads while money comes in, a pause ends or something is bought.</summary>
public sealed partial class FreshStartTests
{
    /// <param name="Path">What is compared.</param>
    /// <param name="Open">As a player would, again after it was closed.</param>
    /// <param name="Happens">While it is open.</param>
    sealed record Sheet(string Path, Action<GameHost> Open, Action<GameHost> Happens)
    {
        public Action Before { get; init; } = static () => { };
    }

    static readonly Dictionary<string, Sheet> Sheets = new()
    {
        ["a lover's gifts, and money comes in"] = new("Girls/Popups/Gifting", Gifts, static _ => PlayerResources.Cash = 1e9) { Before = Poor },
        ["gifts, and a job brings more"] = new("Girls/Popups/Gifting", Gifts, static _ => Job2.AvailableJobs |= Requirement.JobType.Wizard),
        ["gifts, and outfits are bought"] = new("Girls/Popups/Gifting", static game =>
        {
            Gifts(game);
            game.Get<Gifting>("Girls/Popups/Gifting").PrevPage();
        }, static _ =>
        {
            foreach (var outfit in Balance.GetOutfitTypes(Girls.CurrentGirl!.Data.Id)) Girls.CurrentGirl.OwnOutfit(outfit);
        }),
        ["a lover's dates, and money comes in"] = new("Girls/Popups/Dating", static _ => GameState.GetGirlScreen()!.ClickDate(), static _ => PlayerResources.Cash = 1e9) { Before = Poor },
        ["the question about a gift, and her heart grows"] = new("Girls/Popups/Gift Buy Popup", static game =>
        {
            GameState.GetGirlScreen()!.SetGirl(Girl.ActiveGirls[3]);
            Gifts(game);
            game.Get<GiftPurchase>("Girls/Popups/Gift Buy Popup").Init(game.Get("Girls/Popups/Gifting").AllBelow<Gift>().First());
        }, static _ => Girls.CurrentGirl!.Hearts += Girls.CurrentGirl.HeartRequirement / 2),
        ["her profile, and another language"] = new("Girls/Popups/Statistics", static _ => GameState.GetGirlScreen()!.ClickStats(), static game => Speak(game, German)),
        ["the question about a date, and another language"] = new("Girls/Popups/Date Buy Popup", static game =>
            game.Get<GiftPurchase>("Girls/Popups/Date Buy Popup").Init(game.Get("Girls/Popups/Dating").AllBelow<Date>().First()), static game => Speak(game, German)),
        ["the question about a price, and diamonds come in"] = new("Popups/Confirm Purchase", static _ => Utilities.ConfirmPurchase(10, Store2.SkippedReset, "", "", "", static () => { }), static _ => PlayerResources.Diamonds += 40),
        ["too little time, and a part of it comes"] = new("Popups/No Time Popup", static _ => Utilities.PurchaseTimeBlocks(70 - FreeTime.Free), static _ => FreeTime.SetPurchasedTime(FreeTime.PurchasedTime + 5)),
        ["a full boost, and it runs down"] = new("Popups/Adwatch", static game =>
        {
            var ad = game.Get<Adwatch>("Popups/Adwatch");
            ad.InitBoost();
            if (GameState.currentState!.Boost2EndTime > Utilities.ServerTimeWithOffset.AddMinutes(KorvaneIntegration.AdsConfig.BoostMaxInMinutes - 1)) ad.MaxBoost();
        }, static _ => GameState.currentState!.Boost2EndTime = Utilities.ServerTimeWithOffset.AddMinutes(5))
        {
            Before = static () => GameState.currentState!.Boost2EndTime = Utilities.ServerTimeWithOffset.AddMinutes(KorvaneIntegration.AdsConfig.BoostMaxInMinutes),
        },
        ["the ticket booth, and tickets come in"] = new("Popups/Ticket Booth Popups", static _ => PesEventCenterManager.Current!.ShowTicketBooth(true), static _ => PlayerResources.Tickets += 500),
        ["the ticket booth, and a prize comes from elsewhere"] = new("Popups/Ticket Booth Popups", static _ => PesEventCenterManager.Current!.ShowTicketBooth(true), static _ => KorvaneIntegration.AwardItem(KorvaneInventory.KorvaneItem.Cassia)),
        ["event tasks, and their prize comes from elsewhere"] = new("Task System", static game =>
        {
            PanelScript.Current!.ClickGirl();
            game.Frame(10);
            GameState.GetTaskSystem()!.OpenLTEPanel();
        }, static _ => KorvaneIntegration.AwardItems([KorvaneInventory.KorvaneItem.Ruri, KorvaneInventory.KorvaneItem.Rosa])),
        ["a season's page, and its girl is won"] = EventCenter("pes28", static _ => KorvaneInventory.AwardItems([.. PesManager.LoadedPES.SelectMany(static s => s.PrizeGirls)])),
        ["the page of the bought season, and it is bought"] = EventCenter(SeasonPlace.Bought, static game => Pay(game, "pes27_storebundle")),
        ["the page of the ticket booth, and its girl is won"] = EventCenter(PesEventCenterDisplay.TicketBooth, static _ => KorvaneIntegration.AwardItem(KorvaneInventory.KorvaneItem.Cassia)) with { Before = static () => PlayerResources.Tickets = 500 },
    };

    public static TheoryData<string> OpenSheets => [.. Sheets.Keys];

    [Theory, MemberData(nameof(OpenSheets))]
    public void An_open_sheet_looks_as_if_it_were_opened_again(string name)
    {
        var sheet = Sheets[name];
        GameHost.CopySaves(player.Saves, saves);
        using var game = Start(new(new(Noon, TimeSpan.Zero)), Narrow);
        GameState.GetGirlScreen()!.SetGirl(Girl.ActiveGirls[0]);
        sheet.Before();
        sheet.Open(game);
        game.Frame(60);
        var before = Sight.AtRest(game, game.Get(sheet.Path));
        sheet.Happens(game);
        game.Frame(90);
        var shown = Sight.AtRest(game, game.Get(sheet.Path));
        Assert.True(Sight.Differences(before, shown).Length > 0, "nothing has changed");
        foreach (var open in new[] { "Girls/Popups", "Popups/Ticket Booth Popups", "Popups" }.SelectMany(shelf => game.Get(shelf).Children).Where(static o => o.Get<BackButtonView>() != null || o.Parent!.Name != "Popups")) open.Active = false;
        game.Frame(30);
        sheet.Open(game);
        game.Frame(60);
        var differences = Sight.Differences(Sight.AtRest(game, game.Get(sheet.Path)), shown);
        Assert.True(differences.Length == 0, $"{name}\n{differences}");
    }

    [Fact]
    public void An_ad_for_a_wait_is_offered_as_soon_as_the_hour_of_the_last_ones_ends()
    {
        GameHost.CopySaves(player.Saves, saves);
        using var game = Start(new(new(Noon, TimeSpan.Zero)), Narrow);
        KorvaneIntegration.AdsConfig.PhoneMessageDelayToShowAd = 0;
        GameState.currentState!.PhoneFlingAdCooldownTime = Utilities.ServerTimeWithOffset.AddHours(100);
        game.Get("Cellphone").Active = true;
        game.Frame(30);
        GameState.GetCellphone()!.Open(Universe.CellphoneGirls[1]);
        game.Until(static () => GameState.GetCellphone()!.TimeLeft > 1);
        var offer = game.Get("Cellphone").Find(Cellphone.SkipWaitAd)!;
        Assert.False(offer.Active);
        GameState.currentState.PhoneFlingAdCooldownTime = default;
        game.Frame();
        Assert.True(offer.Active);
    }

    static Sheet EventCenter(string page, Action<GameHost> happens) => new("Popups/Event Center", _ =>
    {
        PesEventCenterManager.Current!.ShowEventCenter(true);
        PesEventCenterManager.Current.PesEventCenterDisplay!.ShowTabByName(page);
    }, happens);

    static void Poor() => (PlayerResources.Cash, PlayerResources.Diamonds) = (0, 0);

    static void Gifts(GameHost game) => GameState.GetGirlScreen()!.ClickGift();
}
