namespace Swoonly.Engine.Tests;

public sealed class SoundTests : IDisposable
{
    readonly TestHost host = TestHost.Start(content: Checkout.Content);
    readonly float[] block = new float[4410 * 2];

    public void Dispose() => host.Dispose();

    /// <summary>Short clips are kept decoded, long ones are read by the loudspeaker's thread.</summary>
    [Theory]
    [InlineData("check")]
    [InlineData("music1")]
    public void A_place_behind_the_end_is_the_end(string name)
    {
        var source = SceneObject.New("Music").Add<SoundSource>();
        source.Clip = Assets.Find<Clip>(name)!;
        source.Play();
        Mix();
        Assert.True(source.IsPlaying);
        source.Position = source.Clip.Length + 100;
        Mix();
        Assert.False(source.IsPlaying);

        source.Position = source.Clip.Length - 0.05f;
        source.Loops = true;
        source.Play();
        Mix();
        Assert.InRange(source.Position, 0.04f, 0.06f);
    }

    [Fact]
    public void Damage_inside_a_long_sound_leaves_the_others_alone()
    {
        var file = File.ReadAllBytes(Path.Combine(Checkout.Content, "sounds", "music1.ogg"));
        new Random(1).NextBytes(file.AsSpan(file.Length / 8, file.Length / 2));
        foreach (var clip in new[] { Clip.FromOgg(file, "damaged"), Clip.Of(Enumerable.Repeat(0.5f, Clip.Rate).ToArray(), 1, "steady") })
        {
            var source = SceneObject.New(clip.Name).Add<SoundSource>();
            source.Clip = clip;
            source.Loops = true;
            source.Play();
        }
        for (var i = 0; i < 2000; i++) Mix();
        Assert.True(host.Get<SoundSource>("steady").IsPlaying);
        Assert.Contains(block, static s => s != 0);
    }

    /// <summary>SDL would write into memory that it has given back: the process crashes, or hangs.</summary>
    [Fact]
    public void Sound_begins_and_ends_while_the_window_asks_for_events()
    {
        using var program = TestProgram.Start("sound");
        var isOver = program.WaitForExit(TimeSpan.FromMinutes(1));
        if (!isOver) program.Kill();
        Assert.True(isOver);
        Assert.Equal(0, program.ExitCode);
    }

    [Fact]
    public void The_same_sound_many_times_in_one_moment_is_as_loud_as_once()
    {
        var clip = Clip.Of(Enumerable.Repeat(0.3f, Clip.Rate).ToArray(), 1, "coin");
        var sources = Enumerable.Range(0, 6).Select(i => SceneObject.New($"Job {i}").Add<SoundSource>()).ToArray();
        foreach (var source in sources) source.PlayOnce(clip);
        Mix();
        Assert.Equal(0.3f, block[^1], 0.001f);
        sources[0].PlayOnce(clip);
        Mix();
        Assert.Equal(0.6f, block[^1], 0.001f);
    }

    [Fact]
    public void A_pause_breaks_no_wave()
    {
        var source = SceneObject.New("Music").Add<SoundSource>();
        source.Clip = Clip.Of(Enumerable.Repeat(0.5f, Clip.Rate).ToArray(), 1, "steady");
        source.Play();
        Mix();
        foreach (var (paused, first, last) in new[] { (true, 0.5f, 0f), (false, 0f, 0.5f) })
        {
            host.Host.Mixer.Pause(paused);
            Mix();
            Assert.Equal(first, block[0], 0.01f);
            Assert.Equal(last, block[^1]);
        }
        source.Pause();
        Mix();
        source.Play();
        Mix();
        Assert.Equal(0, block[0], 0.01f);
    }

    /// <summary>So that it repeats without a seam, its beginning holds the echo of its end.</summary>
    [Fact]
    public void Music_does_not_begin_with_a_click()
    {
        var source = SceneObject.New("Music").Add<SoundSource>();
        source.Clip = Assets.Find<Clip>("titlemusic")!;
        source.Loops = true;
        source.Play();
        Mix();
        Assert.InRange(Math.Abs(block[0]), 0, 0.001f);
    }

    void Mix() => host.Host.Mixer.Mix(block);
}
