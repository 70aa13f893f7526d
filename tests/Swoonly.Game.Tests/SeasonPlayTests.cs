namespace Swoonly.Game.Tests;

/// <summary>Every season from its card to its last goal, with a finger, at the pace of the clock.</summary>
public sealed class SeasonPlayTests
{
    [Theory]
    [InlineData("pes28", Balance.GirlName.Nixie)]
    [InlineData("pes57", Balance.GirlName.Dakota)]
    public void A_season_is_won_and_its_hostess_comes_home(string season, Balance.GirlName hostess)
    {
        using var game = SeasonPlace.OpenPage(season);
        game.MostFrames = 2_000_000;
        // A login lasts a day, a computer that sleeps gets no answers, and some have only begun to talk.
        game.Expect("*HTTP 401*");
        game.Expect("*no answer*");
        game.Expect("* for * was null.");
        game.Screenshot($"season-{season}-card");
        SeasonPlace.Enter(game);
        var player = new SeasonPlayer(game);
        player.Read();
        player.Visit();
        game.Tap("Bottom UI/GirlsBTN");
        game.Frame(60);
        game.Screenshot($"season-{season}");
        var began = Time.UtcNow;
        player.Play(days: 13);
        Assert.True(SeasonPlayer.IsOver, $"not won after {(Time.UtcNow - began).TotalDays:0.0} days: {SeasonPlayer.State}");
        game.Screenshot($"season-{season}-end");
        GameState.currentState!.DisablePES();
        SeasonPlace.UntilReady(game);
        game.Until(() => Girls.IsUnlocked(hostess));
        Console.WriteLine($"{season}: {(Time.UtcNow - began).TotalDays:0.0} days");
    }
}
