namespace Swoonly.Game.Tests;

using static Translations.Language;

/// <summary>
/// Hands that know nothing play a little from every age of the game. Each seed is another player. SWOONLY_HANDS=1000-2000 ./test --filter
/// RandomPlay tries that many of them and writes into artifacts what they have found, with the few moves that it takes.
/// </summary>
public sealed class RandomPlayTests(RandomPlayTests.Players players) : IClassFixture<RandomPlayTests.Players>
{
    const int Moves = 120;

    static readonly DateTimeOffset FirstDay = new(2026, 12, 20, 12, 0, 0, TimeSpan.Zero);
    static readonly Translations.Language[] Languages = [English, German, French, Japanese];
    static readonly (int, int)[] Windows = [(450, 700), (500, 1200), (1920, 1000), (540, 960)];

    public sealed class Players : IDisposable
    {
        readonly string folder = Directory.CreateTempSubdirectory("swoonly").FullName;

        public Players()
        {
            Save("grown", static game => game.GrowUp());
            Save("old", static game =>
            {
                game.GrowOld();
                foreach (var line in File.ReadLines(Path.Combine(Checkout.Content, "backend", "catalog.json")).Where(static l => l.Contains("\"Consumable\": false", StringComparison.Ordinal)))
                    Local.LocalBackend.Current!.Book(line.Split('"')[3]);
            });
            Save("away", static game =>
            {
                game.GrowUp();
                game.Until(static () => PesManager.LoadedPES.Count > 0);
                GameState.currentState!.EnablePES(PesManager.LoadedPES[0]);
                game.Until(static () => Universe.PES && GameState.UniverseReady.Value, TimeSpan.FromSeconds(60));
            });
        }

        public string[] Saves => ["", Path.Combine(folder, "grown"), Path.Combine(folder, "old"), Path.Combine(folder, "away")];

        public void Dispose() => Directory.Delete(folder, recursive: true);

        void Save(string name, Action<GameHost> grow)
        {
            using var game = GameHost.Start(Path.Combine(folder, name), clock: new TestClock(FirstDay), taught: true);
            game.Until(static () => KorvaneIntegration.KorvaneLoaded.Value);
            grow(game);
            game.Frame(90);
            game.Close();
        }
    }

    [Fact]
    public void Many()
    {
        if (Environment.GetEnvironmentVariable("SWOONLY_HANDS")?.Split('-') is not [var from, var to]) return;
        var notes = Path.Combine(Checkout.Root, "artifacts", $"hands-{from}.txt");
        Directory.CreateDirectory(Path.GetDirectoryName(notes)!);
        File.WriteAllText(notes, "");
        var known = new Dictionary<string, int>();
        for (var seed = int.Parse(from, CultureInfo.InvariantCulture); seed < int.Parse(to, CultureInfo.InvariantCulture); seed++)
        {
            var s = seed;
            List<Move> done = [];
            List<string> n = [];
            if (Try(() => Hands(s), hands => hands.Play(new Random(s), Moves), ref done, ref n) is not { } fault)
            {
                File.AppendAllText(notes + ".diamonds", string.Concat(n.Select(static x => x + "\n")));
                if (seed % 10 == 0) File.WriteAllLines(notes + ".seen", Game.Tests.Hands.Seen);
                File.AppendAllText(notes + ".times", $"... {seed} {DateTime.Now:HH:mm:ss} {Describe(seed)}\n");
                continue;
            }
            var kind = Kind(fault);
            known[kind] = known.GetValueOrDefault(kind) + 1;
            if (known[kind] > 2)
            {
                File.AppendAllText(notes, $"{seed} again ({known[kind]}): {fault.Split('\n')[0]}\n");
                continue;
            }
            // What is not needed for it is left out.
            var needed = done;
            var tries = 60;
            var trail = n;
            var watch = System.Diagnostics.Stopwatch.StartNew();
            for (var size = needed.Count / 2; size > 0 && tries > 0 && watch.Elapsed.TotalSeconds < 30; size /= 2)
                for (var at = 0; at < needed.Count && tries > 0 && watch.Elapsed.TotalSeconds < 30;)
                {
                    tries--;
                    List<Move> rest = [.. needed[..at], .. needed[Math.Min(needed.Count, at + size)..]];
                    List<Move> ignored = [];
                    if (Try(() => Hands(s), hands => hands.Repeat(rest), ref ignored, ref n, $"hands/{seed}") is { } same && Kind(same) == kind) (needed, trail) = (ignored.Count < rest.Count ? ignored : rest, n);
                    else at += size;
                }
            File.AppendAllText(notes, $"=== {seed} {Describe(seed)} ===\n{fault}\n    after {string.Join("\n          ", trail.TakeLast(25))}\n");
        }
    }

    static string Kind(string fault) => new([.. fault.Split('\n')[0].Where(static c => !char.IsDigit(c)).Take(90)]);

    static string? Try(Func<Hands> start, Action<Hands> play, ref List<Move> done, ref List<string> notes, string picture = "")
    {
        Hands? hands = null;
        string? fault = null;
        try
        {
            hands = start();
            play(hands);
        }
        catch (Exception e)
        {
            fault = e is TestFailure ? e.Message : e.ToString();
            if (e is TestFailure && picture.Length > 0) hands?.Photograph(picture);
        }
        if (hands != null)
        {
            done = [.. hands.Done];
            notes = fault == null ? [.. hands.Notes] : [.. hands.Trail];
        }
        try
        {
            hands?.Dispose();
        }
        catch (Exception e)
        {
            fault ??= "at the end: " + e.Message;
        }
        return fault;
    }

    string Describe(int seed) => $"{Path.GetFileName(players.Saves[seed % 4])} {Languages[seed / 4 % 4]} {Windows[seed / 16 % 4]} day {DayOf(seed)}";

    /// <summary>Half of them come back soon, the others in another season of the year.</summary>
    static int DayOf(int seed) => seed % 3 == 0 ? seed / 3 % 250 : seed % 5;

    Hands Hands(int seed) => new(players.Saves[seed % 4], FirstDay.AddDays(DayOf(seed)).AddMinutes(5), Languages[seed / 4 % 4], Windows[seed / 16 % 4]);

    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    public void Nothing_breaks_and_nothing_is_lost(int seed)
    {
        using var hands = Hands(seed);
        hands.Play(new Random(seed), Moves);
    }
}
