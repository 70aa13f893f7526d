namespace Swoonly.Pacing;

/// <summary>How long a season lasts for those it is made for.</summary>
static class Season
{
    static readonly Habits[] Usual = [Habits.FiveVisits with { Resets = null }, .. Habits.All.Where(static h => h.Name is "2-a-day" or "careless" or "attentive")];

    public static void Play(string season, string[]? party, List<Habits> chosen, int days, int seeds)
    {
        Console.WriteLine($"{season}: days until each goal was reached; behind the bar the eras of a time warp");
        foreach (var habits in chosen.Count > 0 ? chosen : [.. Usual])
            for (var seed = 1; seed <= seeds; seed++)
            {
                using var game = new PlayedGame(season, party);
                new Player(habits with { Resets = null }, seed).Play(game, days);
                Console.WriteLine($"{habits.Name,-10} {string.Join(' ', game.Claimed.Select(Days))} | {string.Join(' ', game.Jumps.Select(Days))}  {(game.Ended is { } end ? $"done after {Days(end)}" : $"NOT done, {string.Join(' ', game.Girls.Select(static g => $"{g.GirlName} {g.Love}"))}")}");
            }
    }

    static string Days(double seconds) => (seconds / Day).ToString("0.0", CultureInfo.InvariantCulture);
}
