namespace Swoonly.Game.Tests;

/// <summary>A season keeps some things for itself and sends others home. Whoever pays, wins or redeems something there reads which it is.</summary>
public sealed class SeasonGoodsTests
{
    [Fact]
    public void What_stays_and_what_waits_at_home_is_said_at_once()
    {
        using var game = SeasonPlace.OpenPage("pes28", clock: new(new(2027, 1, 2, 20, 20, 0, TimeSpan.Zero)));
        // All goals wait to be claimed.
        PlayerPrefs.SetInt("pes28GoalsReached", int.MaxValue - 1, ignorePes: true);
        SeasonPlace.Enter(game);
        var player = new SeasonPlayer(game);
        player.Read();

        RedeemCoupon.RedeemCouponCode("firstdate");
        Reads("The diamonds wait for you at home");
        player.Read();

        game.Tap("Bottom UI/GoalsBTN");
        while (!Goals.HasOutfitInMainGame("Bearverly", (int)Requirement.OutfitType.Valentine))
        {
            player.Read();
            var before = SeasonPlayer.Claimed;
            game.Tap("Goals/Claim/Claim Button");
            game.Until(() => SeasonPlayer.Claimed > before);
        }
        player.Read();
        Reads("Waiting for you at home");

        void Reads(string news) => game.Until(() => Scenes.First<Notifications>()!.NotificationTexts.Any(t => t.Value == news));
    }
}
