namespace Swoonly.Engine;

/// <summary>Everything that sounds. A device asks it for samples; without one, time alone moves the sounds on.</summary>
sealed class Mixer : IDisposable
{
    /// <summary>In frames: what begins within a thirtieth of a second is one sound to the ear.</summary>
    const long OneMoment = Clip.Rate / 30;

    readonly Lock gate = new();
    readonly List<Playing> playing = [];
    float[] scratch = [];
    SoundDevice? device;
    bool isPaused;

    /// <summary>From 0, paused, to 1. It glides, or the wave would break off.</summary>
    float open = 1;

    public float[] Decibels { get; } = new float[SoundGroup.Count];

    /// <summary>Names of the sounds that were started, for tests.</summary>
    public List<string> Heard { get; } = [];

    public bool IsSilent
    {
        get
        {
            lock (gate) return (isPaused && open == 0) || playing.Count == 0;
        }
    }

    public bool CoversLoad
    {
        get
        {
            lock (gate) return playing.Exists(static p => p is { CoversLoad: true, IsOver: false });
        }
    }

    /// <summary>A minimised program is not heard. Everything goes on from where it was.</summary>
    public void Pause(bool paused)
    {
        lock (gate) isPaused = paused;
        device?.Wake();
    }

    public void Connect(SoundDevice to) => device = to;

    public Playing Start(Clip clip, SoundGroup group, float volume, bool loops, long from)
    {
        var started = new Playing(clip, group, volume, loops, from);
        lock (gate)
        {
            started.IsEcho = !loops && playing.Exists(p => p is { IsOver: false, IsEcho: false } && p.Clip == clip && p.Volume >= volume && p.Frame < OneMoment);
            playing.Add(started);
        }
        if (device == null) Heard.Add(clip.Name);
        device?.Wake();
        return started;
    }

    public void Frame()
    {
        if (device is { IsOpen: true }) return;
        var frames = (long)(Time.RealDelta * Clip.Rate);
        lock (gate)
        {
            foreach (var sound in playing) sound.Skip(frames);
            playing.RemoveAll(static s => s.IsOver);
        }
    }

    /// <summary>Called by the device's thread.</summary>
    public void Mix(Span<float> stereo)
    {
        stereo.Clear();
        if (scratch.Length < stereo.Length) scratch = new float[stereo.Length];
        lock (gate)
        {
            for (var i = playing.Count - 1; i >= 0; i--)
            {
                Mix(playing[i], stereo);
                if (!playing[i].IsOver) continue;
                playing[i].Close();
                playing.RemoveAt(i);
            }
        }
        for (var i = 0; i < stereo.Length; i++)
        {
            if (i % 2 == 0) open = Playing.Glide(open, isPaused ? 0 : 1);
            stereo[i] = Math.Clamp(stereo[i] * open, -1, 1);
        }
    }

    // A file that is damaged further on shows it only here, and a thread that fails ends the program.
    void Mix(Playing sound, Span<float> stereo)
    {
        try
        {
            if (sound.IsEcho) sound.Skip(stereo.Length / 2);
            else sound.MixInto(stereo, scratch, this);
        }
        catch (Exception e)
        {
            Log.Error($"[Sound] {sound.Clip.Name} at {sound.Frame / (float)Clip.Rate:0.0} s: {e.Message}");
            sound.End();
        }
    }

    /// <summary>A scene left in the middle of a fade must not silence the next one.</summary>
    public void SceneReplaced() => Array.Clear(Decibels);

    public void Dispose() => device?.Dispose();
}
