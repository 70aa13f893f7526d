namespace Swoonly.Pacing;

/// <summary>What was new to the player, and when. After a reset things are new once more, but only the first time is a memory.</summary>
public sealed class Diary(PlayedGame game)
{
    readonly HashSet<(string, string)> known = [];
    readonly Dictionary<(string Kind, string What), double> first = [];
    int[] jobLevels = [];

    /// <summary>When something was new, in order.</summary>
    public List<double> News { get; } = [];
    public List<(double Time, float From, float To)> Resets { get; } = [];

    /// <summary>Everything that ever happened, in order.</summary>
    public IEnumerable<(double Time, string Kind, string What)> Entries => first.OrderBy(static f => f.Value).Select(static f => (f.Value, f.Key.Kind, f.Key.What));

    public double LastNews => News.Count > 0 ? News[^1] : 0;

    public double? First(string kind, string? what = null)
    {
        if (what != null) return first.TryGetValue((kind, what), out var time) ? time : null;
        return first.Where(f => f.Key.Kind == kind).Select(static f => (double?)f.Value).Min();
    }

    public void Reset(float from)
    {
        Resets.Add((game.Now, from, GameState.TimeMultiplier.Value));
        known.Clear();
        jobLevels = [];
    }

    public void Write()
    {
        if (PlayerResources.TotalIncome > 0) Note("pay", "first");
        if (jobLevels.Length == 0) jobLevels = new int[game.Jobs.Length];
        for (var i = 0; i < jobLevels.Length; i++)
        {
            if (PlayedGame.IsOpen(game.Jobs[i])) Note("job", game.Jobs[i].Data.Name);
            while (jobLevels[i] < game.Jobs[i].Level) Note("promotion", $"{game.Jobs[i].Data.Name} {++jobLevels[i] + 1}");
        }
        foreach (var hobby in game.Hobbies)
            if (!hobby.Locked) Note("hobby", hobby.Data.Name);
        foreach (var girl in game.Met)
        {
            Note("girl", girl.Data.Name);
            if (girl.Love > 0) Note(girl.Love == (int)Girl.LoveLevel.Lover ? "lover" : "level", girl.Love == (int)Girl.LoveLevel.Lover ? girl.Data.Name : $"{girl.Data.Name} {girl.Love}");
        }
        Note("block", FreeTime.TimeSlots.ToString(CultureInfo.InvariantCulture));
    }

    public void Note(string kind, string what)
    {
        if (!known.Add((kind, what))) return;
        News.Add(game.Now);
        first.TryAdd((kind, what), game.Now);
    }
}
