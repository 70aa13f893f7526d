using Swoonly.Local;

namespace Swoonly.Game.Tests;

using static Translations.Language;

/// <summary>
/// Hands that know nothing play a little with every age of the game. Each seed is another player, and whatever he breaks is told with the
/// few moves that it takes. SWOONLY_HANDS=1000,2000 ./test --filter RandomPlay tries all seeds between these, which takes an hour, and a third
/// number lets each of them play that many moves. More than half of these end with a new start, after which every page must look as before.
/// </summary>
public sealed class RandomPlayTests(RandomPlayTests.Players players) : IClassFixture<RandomPlayTests.Players>
{
    const int Moves = 100;

    /// <summary>To find out which moves can be left out.</summary>
    const int MostTries = 50;

    static readonly string? Asked = Environment.GetEnvironmentVariable("SWOONLY_HANDS");
    static readonly DateTimeOffset FirstDay = new(2026, 12, 20, 12, 0, 0, TimeSpan.Zero);
    static readonly Translations.Language[] Languages = [English, German, French, Japanese];
    static readonly (int, int)[] Windows = [(450, 700), (500, 1200), (1920, 1000), (540, 960)];

    public sealed class Players : IDisposable
    {
        readonly string folder = Directory.CreateTempSubdirectory("swoonly").FullName;

        /// <summary>Somebody new, one who has met a few, one who has everything, and one who has begun a season.</summary>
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
            Grown("guest", static game =>
            {
                game.Until(static () => PesManager.LoadedPES.Count > 0);
                game.GrowUp();
                SeasonPlace.Jump(game);
                game.Frame(60);
                new SeasonPlayer(game).Play(days: 1);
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

    /// <param name="Fault">What broke; nothing in most lives.</param>
    sealed record Life(string Fault, List<Move> Moves, List<string> Trail)
    {
        public bool IsWhole => Fault.Length == 0;

        /// <summary>Numbers vary with the moves before.</summary>
        public string Kind => new([.. Fault.Split('\n')[0].Where(static c => !char.IsDigit(c))]);

        public override string ToString() => $"{Fault}\nafter {string.Join("\n      ", Trail)}";
    }

    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, 8)];

    [Theory, MemberData(nameof(Seeds))]
    public void Nothing_breaks_and_nothing_is_lost(int seed)
    {
        var life = Play(seed, Moves);
        if (!life.IsWhole) throw new TestFailure(WithFewestMoves(seed, life).ToString());
    }

    [Fact]
    public void Nor_by_many_hands()
    {
        if (Asked?.Split(',').Select(int.Parse).ToArray() is not [var first, var last, .. var more]) return;
        // Whoever ends it early has what was found so far.
        var notes = Path.Combine(Checkout.Root, "artifacts", $"hands-{first}.txt");
        Directory.CreateDirectory(Path.GetDirectoryName(notes)!);
        File.Delete(notes);
        var known = new HashSet<string>();
        for (var seed = first; seed <= last; seed++)
        {
            var life = Play(seed, more.Append(Moves).First());
            File.AppendAllText(notes, $"{seed}: {life.Moves.Count} moves, {(life.IsWhole ? "whole" : life.Fault)}\n");
            if (!life.IsWhole && known.Add(life.Kind)) File.AppendAllText(notes, $"{WithFewestMoves(seed, life)}\n");
        }
        Assert.Empty(known);
    }

    Life Play(int seed, int moves)
    {
        using var hands = Begin(seed);
        var life = Live(hands, () => hands.Play(new Random(seed), moves));
        if (!life.IsWhole) Photograph(hands, seed);
        return life;
    }

    Hands Begin(int seed)
    {
        // Most come back soon, the others at another time of the year.
        var day = seed % 3 == 0 ? seed % 250 : seed % 5;
        return new Hands(players.Saves[seed % 4], FirstDay.AddDays(day).AddMinutes(5), Languages[seed / 4 % 4], Windows[seed / 16 % 4]) { IsThorough = Asked != null && seed % 5 < 3 };
    }

    static Life Live(Hands hands, Action play)
    {
        try
        {
            play();
            return new("", hands.Done, hands.Trail);
        }
        catch (Exception e)
        {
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
    Life WithFewestMoves(int seed, Life broken)
    {
        var tries = 0;
        for (var size = broken.Moves.Count / 2; size > 0; size /= 2)
            for (var at = 0; at < broken.Moves.Count && tries < MostTries; tries++)
            {
                List<Move> rest = [.. broken.Moves.Take(at), .. broken.Moves.Skip(at + size)];
                using var hands = Begin(seed);
                if (Live(hands, () => hands.Repeat(rest)) is var same && same.Kind == broken.Kind && same.Moves.Count < broken.Moves.Count) broken = same;
                else at += size;
            }
        return broken;
    }
}
