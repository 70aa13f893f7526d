namespace Swoonly.Pacing;

/// <summary>What became of a player.</summary>
public sealed record Story(Habits Habits, Diary Diary, double? Ending, float Boost, int Achievements, int Blocks, double Until)
{
    public double? FirstLover => Diary.First("lover");
    public double? FirstReset => Diary.Resets is [var first, ..] ? first.Time : null;

    public static Story Of(Habits habits, int seed, int days)
    {
        using var game = new PlayedGame();
        var player = new Player(habits, seed);
        player.Play(game, days);
        return new(habits, player.Diary, game.Ended, GameState.TimeMultiplier.Value, Game.Achievements.AchievementCount, FreeTime.TimeSlots, game.Now);
    }

    /// <summary>The longest time in which nothing was new.</summary>
    public double LongestGap(double until)
    {
        double[] times = [0, .. Diary.News.Where(t => t <= until), until];
        return times.Zip(times.Skip(1), static (a, b) => b - a).Max();
    }
}
