namespace Swoonly.Game.Tests;

using static Store2.PurchaseType;

/// <summary>What stands under a price, for whoever would be sorry to have paid.</summary>
public sealed class SmallPrintTests
{
    const string Lovers = "Outfits wearable at Lover level";
    const string Cheaper = "Cheaper in the event";

    [Fact]
    public void Whoever_pays_reads_why_he_has_nothing_of_it_yet()
    {
        // Juliet's event begins, and three days later that for her outfits.
        var clock = new TestClock(new(2027, 3, 1, 10, 0, 0, TimeSpan.Zero));
        using var game = GameHost.Start(clock: clock, taught: true);
        game.Expect("[Korvane] Error while sending Korvane data: * HTTP 401*");
        var events = GameState.GetTaskSystem()!;
        game.Until(() => events.CurrentEvent?.EventID == 26);
        Reads(
            (Juliet, Cheaper), (Shibuki, ""), (TimeSkipSmall, ""), (OutfitsBikini, Lovers),
            // Her chat waits for nothing but the purchase.
            (Brie, "She only comes at the end of your phone chat"),
            // She writes at x25, and asks for the rest when he has paid.
            (Honey, "<b>Requires:</b> 1024x Reset Boost"));
        Assert.Equal(["", Lovers, ""], new short[] { 26, 16, 14 }.Select(static id => SmallPrint.Of(Universe.Events[id])));

        events.Claim(26, displayPopup: false, sendKorvaneUpdate: true, rebuildAchievements: true);
        Girl.FindGirl(Balance.GirlName.Dadive)!.SetLove((int)Girl.LoveLevel.Lover);
        Reads((Juliet, Lovers), (OutfitsBikini, ""));
        // One of two is enough.
        Assert.Equal("", SmallPrint.Of(Universe.Events[16]));
        clock.Advance(TimeSpan.FromDays(3));
        game.Until(() => events.CurrentEvent?.EventID == 27);
        Reads((Juliet, Cheaper));

        static void Reads(params (Store2.PurchaseType Goods, string Line)[] lines) => Assert.Equal(lines, lines.Select(static l => (l.Goods, SmallPrint.Of(l.Goods))));
    }
}
