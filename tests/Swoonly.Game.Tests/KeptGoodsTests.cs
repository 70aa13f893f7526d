namespace Swoonly.Game.Tests;

using static Requirement;

/// <summary>Whatever is bought or redeemed, at home or in a season, is there afterwards, wherever the player goes, and once.</summary>
public sealed class KeptGoodsTests : IDisposable
{
    readonly string saves = Directory.CreateTempSubdirectory("swoonly").FullName;
    readonly TestClock clock = GameHost.BeachDays;
    GameHost game = null!;

    sealed record Goods(int Diamonds, int Tickets, int Blocks, string Items, string Dresses, bool IsQuiet, bool TookPart);

    /// <summary>As the main game has it, also while a season is played.</summary>
    static Goods Owned
    {
        get
        {
            var isQuiet = false;
            AdManager.IsAdRemovalActive(isActive => isQuiet = isActive);
            return new(Utilities.GetDiamonds(), PlayerResources.Tickets, PlayerPrefs.GetInt(FreeTime.PURCHASED_TIME_SAVE_KEY, ignorePes: true), string.Join(' ', KorvaneInventory.Names.Order(StringComparer.Ordinal)),
                string.Join(' ', new[] { Balance.GirlName.Dadive, Balance.GirlName.Bearverly }.Where(static her => Utilities.DoesGirlHaveOutfit(her, OutfitType.Bunny))), isQuiet, KorvaneInventory.ParticipatedIn(KorvaneInventory.EventParticipation.Summer2023));
        }
    }

    public void Dispose()
    {
        game.Dispose();
        Directory.Delete(saves, recursive: true);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void What_was_bought_is_there_once_wherever_the_player_goes(bool inSeason)
    {
        Play();
        if (inSeason) GameState.currentState!.EnablePES(PesManager.LoadedPES[0]);
        Settle();
        Assert.Equal(inSeason, Universe.PES);
        foreach (var pack in new[] { "diamond55", "ticket150", "ticket150", "ticket150", "removeadsbundle1", "specialticketbundle" }) Pay(pack);
        foreach (var code in new[] { "firstdate", "roundtrip", "bunnyhop" }) RedeemCoupon.RedeemCouponCode(code);
        game.Frame(60);
        // She plays in the season herself.
        foreach (var prize in new[] { "girl.myro", "outfit.bearverlybunny", "pinup.suzu.pinup_26" })
            TicketBooth.BuyWithTickets(Store2.TicketBoothItems!.First(i => i.Id.EndsWith(prize, StringComparison.Ordinal)), "", static _ => { });
        // A season with a trophy notes it so.
        KorvaneInventory.Participation![(int)KorvaneInventory.EventParticipation.Summer2023] = true;
        KorvaneIntegration.SendParticipation();
        game.Frame(60);

        var bought = new Goods(55 + 10 + 25 + 20, 450 + 50 + 50 - 300 - 120 - 50, 1 + 2, "myro pinup_26 removeadsbundle1 specialticketbundle", "Dadive Bearverly", IsQuiet: true, TookPart: true);
        Assert.Equal(bought, Owned);
        After(static () => GameState.currentState!.DisablePES(), bought);
        After(PlayAgain, bought);
        GameState.PendingPrestige.Value = 3;
        After(static () => GameState.currentState!.Prestige(), bought);
        // The tickets were the account's.
        After(() => PlayAgain(losesAccount: true), bought with { Tickets = 0 });
        After(static () => GameState.currentState!.ResetAll(), bought with { Diamonds = 0, Tickets = 0, Blocks = 0 });
        After(PlayAgain, bought with { Diamonds = 0, Tickets = 0, Blocks = 0 });
    }

    /// <summary>"It's here whenever you want it", says its card.</summary>
    [Fact]
    public void A_bought_week_waits_for_who_starts_over()
    {
        Play();
        PlayerPrefs.SetInt(Store2.PendingTimelord, 1);
        GameState.currentState!.ResetAll();
        Settle();
        Assert.Equal(1, PlayerPrefs.GetInt(Store2.PendingTimelord));
    }

    void After(Action change, Goods expected)
    {
        change();
        Settle();
        Assert.Equal(expected, Owned);
    }

    void PlayAgain() => PlayAgain(losesAccount: false);

    void PlayAgain(bool losesAccount)
    {
        game.Close();
        game.Dispose();
        if (losesAccount) Directory.Delete(Path.Combine(saves, "files"), recursive: true);
        clock.Advance(TimeSpan.FromMinutes(1));
        Play();
    }

    void Play()
    {
        game = GameHost.Start(saves, clock: clock, taught: true);
        Settle();
    }

    void Settle()
    {
        game.Until(static () => GameState.UniverseReady.Value && GameState.currentState != null && KorvaneIntegration.KorvaneLoaded.Value && Store2.IsTicketBoothReady && PesManager.LoadedPES.Count > 0, TimeSpan.FromSeconds(60));
        game.Frame(90);
    }

    void Pay(string pack)
    {
        Payments.Buy(Store2.GetKorvaneItemByIdSuffix("." + pack)!);
        game.Get<PaymentQuestion>("Popups/Confirm Payment").Accept();
        game.Frame(30);
    }
}
