namespace Swoonly.Game.Tests;

/// <summary>What the people of the seasons say, read as the game reads it: a missing line would be shown as "Unknown text...".</summary>
public sealed class SeasonLinesTests : IDisposable
{
    static readonly (GirlModel.TextType Type, int First, int Last)[] Situations =
    [
        (GirlModel.TextType.Greet, 0, 9), (GirlModel.TextType.Poke, 0, 9), (GirlModel.TextType.Talk, 0, 9), (GirlModel.TextType.Gift, 0, 9),
        (GirlModel.TextType.MoonlightStroll, 4, 9), (GirlModel.TextType.MovieTheater, 4, 9), (GirlModel.TextType.Sightseeing, 4, 9), (GirlModel.TextType.Beach, 4, 9),
        (GirlModel.TextType.LevelText1, 0, 8), (GirlModel.TextType.LevelText2, 0, 8),
    ];

    readonly TestHost host = Worlds.Load();

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData("pes/beachbash", "Nixie", 6)]
    [InlineData("universe/pes/wildwest_dakota", "Dakota", 5)]
    [InlineData("universe/pes/timewarp_polly", "Polly", 5)]
    [InlineData("universe/pes/highfantasy_zugorra", "Zugorra", 7)]
    [InlineData("universe/pes/fuzzy_rerodivevore", "RerodiVevore", 5)]
    public void Everybody_answers_at_every_level_and_in_every_age(string season, string hostess, int people)
    {
        var cast = Cast(season);
        Assert.Equal(people, cast.Count);
        var wrong = new List<string>();
        foreach (var girl in cast)
        {
            for (var age = 0; age < girl.TimelineCount; age++)
                foreach (var (type, first, last) in Situations)
                    for (var love = first; love <= last; love++)
                    {
                        var lines = girl.Text.Count(t => t.IsMatch(type) && t.Timeline == age && (t.MinLevel == -1 || (t.MinLevel <= love && love <= t.MaxLevel)));
                        // A single one would be heard at every visit.
                        if (lines < (type is GirlModel.TextType.Greet or GirlModel.TextType.Talk ? 2 : 1)) wrong.Add($"{girl.Name} has {lines} {type} at {love} in age {age}");
                    }
            foreach (var line in girl.Text)
            {
                var longest = line.AltLocaContext != null ? 60 : line.Type is GirlModel.TextType.LevelText1 or GirlModel.TextType.LevelText2 ? 110 : 90;
                if (Math.Max(line.LocaContext.English.Length, line.AltLocaContext?.English.Length ?? 0) is var length && (length == 0 || length > longest)) wrong.Add($"{girl.Name} {line.ID} has {length} characters");
            }
            wrong.AddRange(girl.Text.GroupBy(static t => (t.ID, t.Timeline)).Where(static g => g.Count() > 1).Select(g => $"{girl.Name} has {g.Key.ID} twice"));
        }
        Assert.True(wrong.Count == 0, string.Join(", ", wrong.Take(40)));
        Assert.Equal(4, cast.Single(g => g.Name == hostess).SexyDataList.Count);
    }

    /// <summary>Everybody who has lines of her own in a season's sheets.</summary>
    internal static List<GirlModel> Cast(string season)
    {
        Bundle? sheets = null;
        GameState.AssetManager!.GetBundle(season, downloadWithoutPrompt: true, bundle => sheets = bundle);
        return [.. Directory.GetFiles(Path.Combine(Checkout.Root, "content", "sheets", season), "*.csv")
            .Where(static file => File.ReadLines(file).First().StartsWith("Target`", StringComparison.Ordinal))
            .Select(file => new GirlModel(sheets, new Universe.UniverseData("test"), [[Path.GetFileNameWithoutExtension(file), "1", "", "", "1", "Heart", "1", "", "", "", "", "", ""]]))];
    }
}
