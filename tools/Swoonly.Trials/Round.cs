namespace Swoonly.Trials;

/// <summary>One treasure and everything that happens to it.</summary>
sealed class Round
{
    readonly string folder;
    readonly string treasure;
    readonly Belongings owned;

    public Round(string folder)
    {
        this.folder = folder;
        treasure = Path.Combine(folder, "treasure");
        owned = Treasure.Bury(treasure);
        Console.WriteLine($"A game with {owned.Things.Count} things and {owned.Amounts["diamonds"]} diamonds.");
    }

    public int Losses { get; private set; }

    /// <summary>Every program goes on with what the last kill left.</summary>
    public void Kill(int times, int atOnce)
    {
        var games = Enumerable.Range(0, Math.Min(times, atOnce)).Select(i => Copy($"killed-{i}")).ToArray();
        var halfWritten = 0;
        for (var done = 0; done < times; done += games.Length)
        {
            var now = games[..Math.Min(games.Length, times - done)];
            var first = done;
            Parallel.For(0, now.Length, new ParallelOptions { MaxDegreeOfParallelism = now.Length }, i => RealProgram.KillWhileSaving(now[i], new Random(first + i), buys: (first + i) % 2 == 1));
            for (var i = 0; i < now.Length; i++)
            {
                // What was being written still has its first name.
                var unfinished = Directory.GetFiles(now[i], "*~", SearchOption.AllDirectories);
                if (unfinished.Length > 0) halfWritten++;
                Check($"kill {first + i}", now[i], mayBeTold: false);
                foreach (var file in unfinished) File.Delete(file);
            }
        }
        Console.WriteLine($"Killed {times} times, {halfWritten} of them in the middle of writing a file.");
    }

    public void StartTwice(int atOnce)
    {
        var games = Enumerable.Range(0, atOnce).Select(i => Copy($"twice-{i}")).ToArray();
        foreach (var hasEnded in games.AsParallel().WithDegreeOfParallelism(atOnce).Select(static g => RealProgram.StartTwice(g, seconds: 1)).ToArray())
            if (!hasEnded) Lost("two starts at once", "the game does not end, and no other can start");
        Console.WriteLine($"Started {atOnce} games twice at once.");
    }

    public void Damage(int ways)
    {
        var told = 0;
        foreach (var file in Files())
            for (var way = 0; way < ways; way++)
            {
                // A short round should not only know the first few ways.
                var harm = ways < 10 ? way * 5 + file.Length % 5 : way;
                var game = Copy("damaged");
                Harm.Do(Path.Combine(game, file), harm);
                if (Check($"{file}, damaged in way {harm}", game, mayBeTold: true)) told++;
            }
        Console.WriteLine($"Damaged {Files().Length} files in {ways} ways each; {told} times the player was told what is missing.");
    }

    /// <summary>A backup reads a file and lets nobody else: the program ends or goes on without it, and later everything is there.</summary>
    public void Hold()
    {
        foreach (var file in Files())
        {
            var game = Copy("held");
            using (new FileStream(Path.Combine(game, file), FileMode.Open, FileAccess.ReadWrite, FileShare.None))
                try
                {
                    using var visit = new Visit(game);
                }
                catch (SaveLockedException)
                {
                    // The program says so and ends.
                }
            Check($"{file}, held by another program", game, mayBeTold: false);
        }
        Console.WriteLine($"Held {Files().Length} files.");
    }

    public void FillDisk()
    {
        using var disk = SmallDisk.TryMount(Path.Combine(folder, "full"));
        if (disk == null)
        {
            Console.WriteLine("NOT TRIED: a full and a read-only disk. Only root can mount a small one, and only on Linux.");
            return;
        }
        Treasure.Copy(treasure, disk.Folder);
        using (var visit = new Visit(disk.Folder))
        {
            disk.Fill();
            PlayerResources.Diamonds = 9999;
            GameState.currentState!.SaveNow();
            visit.Pass(TimeSpan.FromSeconds(1));
            if (!visit.SaysThatTheDiskIsFull) Lost("full disk", "the player does not hear of it");
            disk.MakeRoom();
            visit.Pass(TimeSpan.FromSeconds(12));
            if (visit.SaysThatTheDiskIsFull) Lost("full disk", "there is room again, and the game does not save");
        }
        using (new Visit(disk.Folder))
            if (PlayerResources.Diamonds < 9999) Lost("full disk", "what was earned meanwhile is gone");

        disk.Fill();
        var (code, said) = RealProgram.Run(disk.Folder, seconds: 12);
        if (code != 0) Lost("full disk", $"the program ended with {code}: {said}");
        disk.MakeRoom();
        Check("full disk", disk.Folder, mayBeTold: false);
        Console.WriteLine("Filled the disk.");
    }

    public void LockDisk()
    {
        using var disk = SmallDisk.TryMount(Path.Combine(folder, "locked"));
        if (disk == null) return;
        Treasure.Copy(treasure, disk.Folder);
        disk.SetReadOnly(true);
        var (code, said) = RealProgram.Run(disk.Folder, seconds: 5);
        if (code == 0 || !said.Contains("can't save", StringComparison.Ordinal)) Lost("read-only disk", $"the program ended with {code}: {said}");
        disk.SetReadOnly(false);
        Check("read-only disk", disk.Folder, mayBeTold: false);
        Console.WriteLine("Locked the disk.");
    }

    /// <returns>Whether the player was told of a loss.</returns>
    bool Check(string what, string game, bool mayBeTold)
    {
        try
        {
            using var visit = new Visit(game);
            var missing = owned.MissingFrom(Belongings.Of(visit));
            if (missing.Length > 0 && (visit.Told == null || !mayBeTold)) Lost(what, $"{string.Join(", ", missing)}. The player was told: {visit.Told ?? "nothing"}");
            return visit.Told != null;
        }
        catch (Exception e) when (e is TestFailure or IOException)
        {
            Lost(what, $"the game does not start: {e.Message}");
            return false;
        }
    }

    void Lost(string what, string loss)
    {
        Losses++;
        Console.WriteLine($"LOST after {what}: {loss}");
    }

    string Copy(string name)
    {
        var copy = Path.Combine(folder, name);
        if (Directory.Exists(copy)) Directory.Delete(copy, recursive: true);
        Treasure.Copy(treasure, copy);
        return copy;
    }

    string[] Files() => [.. Directory.EnumerateFiles(treasure, "*", SearchOption.AllDirectories).Select(f => Path.GetRelativePath(treasure, f)).Order(StringComparer.Ordinal)];
}
