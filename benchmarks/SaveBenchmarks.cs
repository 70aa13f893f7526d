namespace Swoonly.Benchmarks;

/// <summary>The save store with its 3,000 keys, and the numbers that every screen shows.</summary>
static class SaveBenchmarks
{
    const int Keys = 3000;
    static readonly string[] Names = [.. Enumerable.Range(0, Keys).Select(static i => $"GameStateValue{i}")];

    /// <summary>10,000 keys are written or read.</summary>
    [Benchmark("save.10000-keys", 2, "ms")]
    public static double ReadAndWrite()
    {
        using var host = Start();
        return Timing.Median(100, i =>
        {
            for (var k = 0; k < 5000; k++)
            {
                PlayerPrefs.SetInt(Names[k % Keys], i + k);
                if (PlayerPrefs.GetInt(Names[k % Keys]) != i + k) throw new InvalidDataException();
            }
        });
    }

    /// <summary>What the game thread waits for when all keys changed; the disk is written behind it.</summary>
    [Benchmark("save.3000-changes", 10, "ms")]
    public static double Save()
    {
        var folder = Directory.CreateTempSubdirectory("swoonly").FullName;
        try
        {
            using var host = Start(folder);
            return Timing.Median(40, static _ => PlayerPrefs.Save(), static i =>
            {
                Host.Current.Storage.Finish();
                Fill(i);
            });
        }
        finally
        {
            Directory.Delete(folder, recursive: true);
        }
    }

    [Benchmark("save.export-import", 20, "ms")]
    public static double ExportAndImport()
    {
        using var host = Start();
        return Timing.Median(40, static _ =>
        {
            if (PlayerPrefs.Import(PlayerPrefs.Export()).Count < Keys) throw new InvalidDataException();
        });
    }

    [Benchmark("number.prefixed", 300, "ns")]
    public static double PrefixedNumber()
    {
        const int times = 10_000;
        using var host = Start();
        return Timing.Median(100, static i =>
        {
            for (var k = 0; k < times; k++) NumberFormatter.ToPrefixedNumber((i + 1.234) * k * k * k);
        }) * 1e6 / times;
    }

    static Host Start(string folder = "")
    {
        var host = new Host(new HostOptions { Saves = folder });
        Run.Start();
        // Zeros are left out of an export.
        Fill(1);
        return host;
    }

    static void Fill(int value)
    {
        for (var i = 0; i < Keys; i++) PlayerPrefs.SetInt(Names[i], value + i);
    }
}
