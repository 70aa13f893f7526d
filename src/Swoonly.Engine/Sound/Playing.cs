namespace Swoonly.Engine;

/// <summary>One run of a clip. The mixing thread moves it on; the game thread starts, ends and asks.</summary>
sealed class Playing(Clip clip, SoundGroup group, float volume, bool loops, long from)
{
    IClipReader? reader;
    long frame = from;
    long seekTo = from > 0 ? from : -1;
    float gain = -1;

    public Clip Clip => clip;
    public float Volume { get; set; } = volume;
    public bool Loops { get; set; } = loops;
    public bool IsOver { get; private set; }

    /// <summary>The same sound began a moment ago, and this one only lasts as long: six coins at once would be six times as loud.</summary>
    public bool IsEcho { get; set; }

    public bool CoversLoad { get; set; }

    public long Frame => Interlocked.Read(ref frame);

    public void End() => IsOver = true;

    public void Seek(long to)
    {
        Interlocked.Exchange(ref seekTo, to);
        Interlocked.Exchange(ref frame, to);
    }

    /// <summary>What nobody hears lasts just as long as it would.</summary>
    public void Skip(long frames)
    {
        if (IsOver) return;
        var next = frame + frames;
        if (next >= clip.Frames && !Loops) IsOver = true;
        Interlocked.Exchange(ref frame, clip.Frames == 0 ? 0 : Loops ? next % clip.Frames : Math.Min(next, clip.Frames));
    }

    /// <summary>Adds this sound to a stereo buffer.</summary>
    public void MixInto(Span<float> stereo, Span<float> scratch, Mixer mixer)
    {
        var target = IsOver ? 0 : Volume * group.GainIn(mixer);
        reader ??= clip.Open();
        var seek = Interlocked.Exchange(ref seekTo, -1);
        // What goes on from its middle would begin with a step, and so would a loop: the echo of its end lies over its beginning.
        if (gain < 0) gain = seek > 0 || Loops ? 0 : target;
        if (seek >= clip.Frames)
        {
            IsOver = !Loops;
            if (IsOver) return;
            seek = 0;
            Interlocked.Exchange(ref frame, 0);
        }
        if (seek >= 0) reader.Seek(seek);

        var frames = stereo.Length / 2;
        var done = 0;
        while (done < frames)
        {
            var read = reader.Read(scratch[..((frames - done) * clip.Channels)]) / clip.Channels;
            if (read == 0)
            {
                // A damaged file may promise frames and hold none; looking for them would stop the game, which waits for the mixer.
                if (!Loops || Frame == 0)
                {
                    IsOver = true;
                    break;
                }
                reader.Seek(0);
                Interlocked.Exchange(ref frame, 0);
                continue;
            }
            Add(scratch[..(read * clip.Channels)], stereo[(done * 2)..], target);
            done += read;
            Interlocked.Add(ref frame, read);
        }
    }

    /// <summary>The volume glides over 10 ms: a step would click.</summary>
    public static float Glide(float gain, float target)
    {
        const float step = 1 / (0.01f * Clip.Rate);
        return gain < target ? Math.Min(target, gain + step) : Math.Max(target, gain - step);
    }

    void Add(Span<float> samples, Span<float> stereo, float target)
    {
        var step = clip.Channels;
        for (int i = 0, o = 0; i < samples.Length; i += step, o += 2)
        {
            if (gain != target) gain = Glide(gain, target);
            stereo[o] += samples[i] * gain;
            stereo[o + 1] += samples[i + step - 1] * gain;
        }
    }

    public void Close() => reader?.Dispose();
}
