using NVorbis;

namespace Swoonly.Engine;

/// <summary>A recorded sound at 44.1 kHz. Short ones are kept decoded, long ones are read as they play.</summary>
public sealed class Clip
{
    public const int Rate = 44100;
    const float LongestDecoded = 10;

    readonly float[]? samples;
    readonly byte[]? file;

    Clip(string name, int channels, long frames, float[]? samples, byte[]? file)
    {
        Name = name;
        Channels = channels;
        Frames = frames;
        this.samples = samples;
        this.file = file;
    }

    public string Name { get; }
    public float Length => Frames / (float)Rate;

    /// <summary>What the clip is made of; empty for long ones, which are never in memory as a whole.</summary>
    public ReadOnlySpan<float> Samples => samples;

    internal int Channels { get; }
    internal long Frames { get; }

    /// <summary>A clip of samples from −1 to 1; two channels take turns.</summary>
    public static Clip Of(float[] samples, int channels, string name) => new(name, channels, samples.Length / channels, samples, null);

    internal static Clip FromOgg(byte[] data, string name)
    {
        using var reader = new VorbisReader(new MemoryStream(data), closeOnDispose: true);
        if (reader.SampleRate != Rate || reader.Channels is not (1 or 2)) throw new InvalidDataException($"{name} is not mono or stereo at 44.1 kHz");
        if (reader.TotalTime.TotalSeconds > LongestDecoded) return new Clip(name, reader.Channels, reader.TotalSamples, null, data);
        var samples = new float[reader.TotalSamples * reader.Channels];
        var read = 0;
        while (read < samples.Length && reader.ReadSamples(samples.AsSpan(read)) is > 0 and var count) read += count;
        return new Clip(name, reader.Channels, reader.TotalSamples, samples, null);
    }

    internal IClipReader Open() => samples != null ? new MemoryReader(samples, Channels) : new FileReader(file!, (int)Frames * Channels, Channels);

    /// <summary>Loudness from 0 to 1 around a place, for mouths. Only decoded clips are ever spoken.</summary>
    internal float LoudnessAt(long frame)
    {
        const int window = Rate / 20;
        if (samples == null) return 0;
        var from = (int)Math.Clamp(frame - window, 0, Frames) * Channels;
        var to = (int)Math.Clamp(frame, 0, Frames) * Channels;
        if (to <= from) return 0;
        double sum = 0;
        foreach (var sample in samples.AsSpan(from, to - from)) sum += sample * sample;
        // Speech rarely reaches a third of full scale on average; that is a mouth wide open.
        return Math.Min(1, (float)Math.Sqrt(sum / (to - from)) * 3);
    }

    sealed class MemoryReader(float[] samples, int channels) : IClipReader
    {
        int at;

        public int Read(Span<float> into)
        {
            var count = Math.Min(into.Length, samples.Length - at);
            samples.AsSpan(at, count).CopyTo(into);
            at += count;
            return count;
        }

        public void Seek(long frame) => at = (int)frame * channels;
        public void Dispose() { }
    }

    /// <summary>Reads as it plays and keeps what it read: music that goes on all day is decoded once. A minute of it takes 10 MB.</summary>
    sealed class FileReader(byte[] file, int samples, int channels) : IClipReader
    {
        readonly short[] kept = new short[samples];
        readonly VorbisReader reader = new(new MemoryStream(file), closeOnDispose: true);
        int known;
        int at;

        /// <summary>Where the decoder stands.</summary>
        int decoded;

        public int Read(Span<float> into)
        {
            var read = at < known ? Recall(into) : Decode(into);
            at += read;
            return read;
        }

        public void Seek(long frame) => at = (int)frame * channels;
        public void Dispose() => reader.Dispose();

        int Recall(Span<float> into)
        {
            var part = kept.AsSpan(at, Math.Min(into.Length, known - at));
            for (var i = 0; i < part.Length; i++) into[i] = part[i] / (float)short.MaxValue;
            return part.Length;
        }

        int Decode(Span<float> into)
        {
            if (at >= samples) return 0;
            if (decoded != at) reader.SeekTo(at / channels);
            var read = reader.ReadSamples(into[..Math.Min(into.Length, samples - at)]);
            decoded = at + read;
            if (known != at) return read;
            for (var i = 0; i < read; i++) kept[at + i] = (short)(Math.Clamp(into[i], -1, 1) * short.MaxValue);
            known = decoded;
            return read;
        }
    }
}

interface IClipReader : IDisposable
{
    /// <returns>The samples read, all channels counted; 0 at the end.</returns>
    int Read(Span<float> into);
    void Seek(long frame);
}
