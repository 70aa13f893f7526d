using System.IO.Compression;
using System.Text;

namespace Swoonly.Benchmarks;

/// <summary>Preferences of 20,000 keys, bundles and shipped pictures. All figures are milliseconds unless their name says more.</summary>
static class StorageBenchmarks
{
    const int Keys = 20_000;
    static readonly string[] Names = [.. Enumerable.Range(0, Keys).Select(static i => Convert.ToBase64String(Encoding.UTF8.GetBytes($"GameStateValue{i}")))];

    /// <summary>One key, in microseconds.</summary>
    [Benchmark("storage.set", 0.1, "µs")]
    public static double SetMicroseconds()
    {
        using var game = new Game();
        return Timing.Median(50, _ => game.Fill(1)) * 1000 / Keys;
    }

    /// <summary>What the game thread waits for.</summary>
    [Benchmark("storage.save", 3, "ms")]
    public static double Save()
    {
        using var game = new Game();
        var times = new List<double>();
        for (var i = 0; i < 60; i++)
        {
            game.Fill(i);
            times.Add(Timing.Of(Preferences.Player.Save));
            game.Host.Storage.Finish();
        }
        return Timing.Middle(times);
    }

    /// <summary>Until it is on the disk.</summary>
    [Benchmark("storage.save-to-disk", 100, "ms")]
    public static double SaveWhole()
    {
        using var game = new Game();
        return Timing.Median(30, _ =>
        {
            Preferences.Player.Save();
            game.Host.Storage.Finish();
        });
    }

    [Benchmark("storage.load", 100, "ms")]
    public static double Load()
    {
        using var game = new Game();
        Preferences.Player.Save();
        game.Host.Storage.Finish();
        return Timing.Median(30, i => _ = new StorageSet(game.Folder, inline: true).Player);
    }

    /// <summary>The universe's sheets as they lie in the checkout.</summary>
    [Benchmark("bundle.open-folder", 2, "ms")]
    public static double OpenFolder()
    {
        using var host = new Host(new HostOptions { Content = Checkout.Content });
        return Timing.Median(50, static _ => Bundles.Open("sheets/universe/gamedata").Bundle!.Close(withAssets: false));
    }

    /// <summary>A single file with 1,000 entries.</summary>
    [Benchmark("bundle.open-packed", 2, "ms")]
    public static double OpenPacked()
    {
        using var game = new Game();
        game.Pack("packed", Enumerable.Range(0, 1000).Select(static i => ($"folder/asset {i}.csv", "text")));
        return Timing.Median(50, static _ => Bundles.Open("packed").Bundle!.Close(withAssets: false));
    }

    /// <summary>Opens the universe's bundle and reads every text in it.</summary>
    [Benchmark("bundle.read-sheets", 50, "ms")]
    public static double ReadSheets()
    {
        using var host = new Host(new HostOptions { Content = Checkout.Content });
        return Timing.Median(20, static _ =>
        {
            var bundle = Bundles.Open("sheets/universe/gamedata").Bundle!;
            foreach (var name in bundle.AssetNames) bundle.Load<string>(name);
            bundle.Close(withAssets: false);
        });
    }

    /// <summary>A text of 1 MB out of a folder, as shipped bundles are: the game's own sheets, as often as it takes.</summary>
    [Benchmark("bundle.large-text", 1, "ms")]
    public static double ReadLargeText() => ReadLargeText(static (game, text) =>
    {
        Directory.CreateDirectory(Path.Combine(game.Folder, "bundle"));
        File.WriteAllText(Path.Combine(game.Folder, "bundle", "text.csv"), text);
    });

    /// <summary>The same out of a single file, as downloaded bundles are: the unpacking takes nearly all of it.</summary>
    [Benchmark("bundle.large-packed-text", 5, "ms")]
    public static double ReadLargePackedText() => ReadLargeText(static (game, text) => game.Pack("bundle", [("text.csv", text)]));

    static double ReadLargeText(Action<Game, string> put)
    {
        using var game = new Game();
        var sheets = Directory.GetFiles(Path.Combine(Checkout.Content, "sheets"), "*.csv", SearchOption.AllDirectories).SelectMany(File.ReadLines);
        put(game, string.Concat(Enumerable.Repeat(string.Join('\n', sheets), 20))[..(1 << 20)]);
        // Each round gets the memory of the last one: new memory may take the system longer than all the reading.
        return Timing.Median(20, static _ =>
        {
            var bundle = Bundles.Open("bundle").Bundle!;
            if (bundle.Load<string>("text")!.Length != 1 << 20) throw new InvalidDataException();
            bundle.Close(withAssets: false);
        }, static _ => GC.Collect());
    }

    /// <summary>A scene names 1,000 pictures. Idle cores draw them ahead, which is left out here: nobody waits for it.</summary>
    [Benchmark("bundle.1000-pictures", 50, "ms")]
    public static double FindPictures()
    {
        string[] names = [.. Directory.EnumerateFiles(Path.Combine(Checkout.Content, "art"), "*.svg", SearchOption.AllDirectories)
            .Where(static p => !p.Contains("parts", StringComparison.Ordinal)).Select(static p => $"{Path.GetFileName(Path.GetDirectoryName(p))}/{Path.GetFileNameWithoutExtension(p)}")];
        return Timing.Median(10, round =>
        {
            using var host = new Host(new HostOptions { Content = Checkout.Content, Inline = true });
            for (var i = 0; i < 1000; i++) _ = Assets.Find<Sprite>(names[i % names.Length]) ?? throw new FileNotFoundException(names[i % names.Length]);
        });
    }

    /// <summary>A folder of its own for saves and content, with a full set of preferences.</summary>
    sealed class Game : IDisposable
    {
        public Game()
        {
            Host = new Host(new HostOptions { Saves = Folder, Content = Folder });
            Fill(0);
        }

        public string Folder { get; } = Directory.CreateTempSubdirectory("swoonly").FullName;
        public Host Host { get; }

        public void Fill(int value)
        {
            var player = Preferences.Player;
            foreach (var name in Names) player.Set(name, value);
        }

        public void Pack(string name, IEnumerable<(string Name, string Text)> files)
        {
            using var zip = ZipFile.Open(Path.Combine(Folder, name + ".bundle"), ZipArchiveMode.Create);
            foreach (var (file, text) in files)
            {
                using var entry = zip.CreateEntry(file).Open();
                entry.Write(Encoding.UTF8.GetBytes(text));
            }
        }

        public void Dispose()
        {
            Host.Dispose();
            Directory.Delete(Folder, recursive: true);
        }
    }
}
