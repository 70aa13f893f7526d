namespace Swoonly.Benchmarks;

/// <summary>What the loudspeaker's thread does.</summary>
static class SoundBenchmarks
{
    const int Seconds = 20;

    /// <summary>Music, read as it plays, and 31 short sounds over it.</summary>
    [Benchmark("sound.32-sources", 3, "% of a core", Runs = 1)]
    public static double ManySources()
    {
        using var host = new Host(new HostOptions { Content = Checkout.Content });
        string[] names = ["music1", .. Enumerable.Repeat("coins", 31)];
        foreach (var name in names)
        {
            var source = SceneObject.New(name).Add<SoundSource>();
            source.Clip = Assets.Find<Clip>(name) ?? throw new FileNotFoundException(name);
            source.Loops = true;
            source.Play();
        }
        var block = new float[Clip.Rate / 100 * 2];
        return Timing.Of(() =>
        {
            for (var i = 0; i < Seconds * 100; i++) host.Mixer.Mix(block);
        }) / Seconds / 10;
    }
}
