using Swoonly.Local;

namespace Swoonly.Game.Tests;

using static Translations.Language;

/// <summary>
/// Hands that know nothing play a little with every age of the game. Each seed is another player, and whatever he breaks is told with the
/// few moves that it takes. SWOONLY_HANDS=1000,2000 ./test --filter RandomPlay tries all seeds between these, which takes an hour.
/// </summary>
public sealed class RandomPlayTests(RandomPlayTests.Players players) : IClassFixture<RandomPlayTests.Players>
{
    const int Moves = 100;

    /// <summary>To find out which moves can be left out.</summary>
    const int MostTries = 50;

    static readonly DateTimeOffset FirstDay = new(2026, 12, 20, 12, 0, 0, TimeSpan.Zero);
    static readonly Translations.Language[] Languages = [English, German, French, Japanese];
    static readonly (int, int)[] Windows = [(450, 700), (500, 1200), (1920, 1000), (540, 960)];

    public sealed class Players : IDisposable
    {
        readonly string folder = Directory.CreateTempSubdirectory("swoonly").FullName;

        /// <summary>Somebody new, one who has met a few, and one who has everything.</summary>
        public string[] Saves { get; }

        public Players() => Saves =
        [
            "", Grown("young", static game => game.GrowUp()), Grown("old", static game =>
            {
                game.GrowOld();
                // What the shop doesn't know of it takes back.
                foreach (var item in File.ReadLines(Path.Combine(Checkout.Content, "backend", "catalog.json")).Where(static line => line.Contains("\"Consumable\": false", StringComparison.Ordinal)))
                    LocalBackend.Current!.Book(item.Split('"')[3]);
                KorvaneIntegration.ConsumeKorvaneInventory();
            }),
        ];

        public void Dispose() => Directory.Delete(folder, recursive: true);

        string Grown(string name, Action<GameHost> grow)
        {
            var saves = Path.Combine(folder, name);
            using var game = GameHost.Start(saves, clock: new TestClock(FirstDay), taught: true);
            game.Until(static () => KorvaneIntegration.KorvaneLoaded.Value);
            grow(game);
            game.Frame(90);
            return saves;
        }
    }

    sealed record Breakage(string Fault, List<Move> Moves, List<string> Trail)
    {
        /// <summary>Numbers vary with the moves before.</summary>
        public string Kind => new([.. Fault.Split('\n')[0].Where(static c => !char.IsDigit(c))]);

        public override string ToString() => $"{Fault}\nafter {string.Join("\n      ", Trail)}";
    }

    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, 8)];

    [Theory, MemberData(nameof(Seeds))]
    public void Nothing_breaks_and_nothing_is_lost(int seed)
    {
        if (Play(seed) is { } broken) throw new TestFailure(WithFewestMoves(seed, broken).ToString());
    }

    [Fact]
    public void Nor_by_many_hands()
    {
        if (Environment.GetEnvironmentVariable("SWOONLY_HANDS")?.Split(',') is not [var first, var last]) return;
        // Whoever ends it early has what was found so far.
        var notes = Path.Combine(Checkout.Root, "artifacts", $"hands-{first}.txt");
        Directory.CreateDirectory(Path.GetDirectoryName(notes)!);
        File.Delete(notes);
        var known = new HashSet<string>();
        for (var seed = int.Parse(first, CultureInfo.InvariantCulture); seed <= int.Parse(last, CultureInfo.InvariantCulture); seed++)
        {
            var broken = Play(seed);
            File.AppendAllText(notes, $"{seed}: {(broken == null ? "whole" : known.Add(broken.Kind) ? WithFewestMoves(seed, broken) : broken.Fault)}\n");
        }
        Assert.Empty(known);
    }

    Breakage? Play(int seed, List<Move>? moves = null)
    {
        // Half of them come back soon, the others at another time of the year.
        var day = seed % 2 == 0 ? seed / 2 % 250 : seed % 5;
        using var hands = new Hands(players.Saves[seed % 3], FirstDay.AddDays(day).AddMinutes(5), Languages[seed / 4 % 4], Windows[seed / 16 % 4]);
        try
        {
            if (moves == null) hands.Play(new Random(seed), Moves);
            else hands.Repeat(moves);
            return null;
        }
        catch (Exception e)
        {
            if (moves == null) Photograph(hands, seed);
            return new(e is TestFailure ? e.Message : e.ToString(), hands.Done, hands.Trail);
        }
    }

    static void Photograph(Hands hands, int seed)
    {
        try
        {
            hands.Photograph($"hands-{seed}");
        }
        catch (TestFailure)
        {
            // It shows what was found.
        }
    }

    /// <summary>Leaves out half of them, then quarters, and so on, as long as the same thing breaks.</summary>
    Breakage WithFewestMoves(int seed, Breakage broken)
    {
        var tries = 0;
        for (var size = broken.Moves.Count / 2; size > 0; size /= 2)
            for (var at = 0; at < broken.Moves.Count && tries < MostTries; tries++)
            {
                List<Move> rest = [.. broken.Moves.Take(at), .. broken.Moves.Skip(at + size)];
                if (Play(seed, rest) is { } same && same.Kind == broken.Kind && same.Moves.Count < broken.Moves.Count) broken = same;
                else at += size;
            }
        return broken;
    }
}
