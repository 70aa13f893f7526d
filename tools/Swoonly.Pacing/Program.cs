using Swoonly.Pacing;

const string Usage = """
    Plays the sheets with the rules of the game and prints how fast things come.
      pacing                    every kind of player
      pacing 5-a-day            one kind, with its diary
      pacing --seeds 4          the spread over several sets of visiting times
      pacing --days 90          for that many days (60)
      pacing --ad-hours 4       with an ad a visit that pays so many hours of income
      pacing --season pes/beachbash [--party Elle,Iro,Pamu]   an event season
    """;

var (days, seeds) = (60, 0);
var adHours = 0.0;
string? season = null;
string[]? party = null;
List<Habits> chosen = [];
for (var i = 0; i < args.Length; i++)
{
    if (args[i] is "--days" or "--seeds" && i + 1 < args.Length && int.TryParse(args[i + 1], out var number) && number > 0)
    {
        if (args[i++] == "--days") days = number;
        else seeds = number;
    }
    else if (args[i] == "--ad-hours" && i + 1 < args.Length && double.TryParse(args[i + 1], CultureInfo.InvariantCulture, out adHours)) i++;
    else if (args[i] == "--season" && i + 1 < args.Length) season = args[++i];
    else if (args[i] == "--party" && i + 1 < args.Length) party = args[++i].Split(',');
    else if (Array.Find(Habits.All, h => h.Name == args[i]) is { } habits) chosen.Add(habits);
    else
    {
        Console.Error.WriteLine(Usage);
        Console.Error.WriteLine($"Players: {string.Join(", ", Habits.All.Select(static h => h.Name))}");
        return 2;
    }
}
if (season != null)
{
    Season.Play(season, party, chosen, days, Math.Max(1, seeds));
    return 0;
}
if (chosen.Count == 0) chosen.AddRange(Habits.All);
if (adHours > 0) chosen = [.. chosen.Select(h => h with { AdHours = adHours })];

if (seeds > 0)
{
    Report.SpreadHead();
    foreach (var habits in chosen) Report.Spread([.. Enumerable.Range(1, seeds).Select(seed => Story.Of(habits, seed, days))]);
    return 0;
}
List<Story> stories = [];
Report.Head();
foreach (var habits in chosen)
{
    stories.Add(Story.Of(habits, 1, days));
    Report.Line(stories[^1]);
}
if (stories is [var only]) Report.Tell(only);
Report.Girls(stories);
return 0;
