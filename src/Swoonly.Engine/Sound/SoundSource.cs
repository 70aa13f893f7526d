namespace Swoonly.Engine;

/// <summary>Plays clips for an object, and falls silent with it.</summary>
public sealed class SoundSource : Component
{
    readonly List<Playing> once = [];
    Playing? playing;
    long pausedAt = -1;

    public Clip? Clip { get; set; }
    public float Volume { get; set { field = value; playing?.Volume = value; } } = 1;
    public bool Loops { get; set { field = value; playing?.Loops = value; } }
    public bool PlayOnShow { get; set; }
    public SoundGroup Group { get; set; } = SoundGroup.Effects;

    /// <summary>It covers a load, and must not stumble. As long as it plays, whatever else begins is heard a fifth of a second late.</summary>
    public bool WhileLoading { get; set; }

    /// <summary>True from the call of <see cref="Play"/> on, not from the first sample.</summary>
    public bool IsPlaying => playing is { IsOver: false };

    /// <summary>In seconds.</summary>
    public float Position
    {
        get => (playing?.Frame ?? Math.Max(0, pausedAt)) / (float)Clip.Rate;
        set
        {
            var frame = (long)(Math.Max(0, value) * Clip.Rate);
            if (IsPlaying) playing!.Seek(frame);
            else pausedAt = frame;
        }
    }

    /// <summary>Loudness of the last 50 ms from 0 to 1, whatever the volume.</summary>
    public float Level => IsPlaying ? playing!.Clip.LoudnessAt(playing.Frame) : 0;

    /// <summary>Goes on after <see cref="Pause"/>; starts over after <see cref="Stop"/> or while playing.</summary>
    public void Play()
    {
        if (Clip == null || !IsRunning) return;
        var from = IsPlaying ? 0 : Math.Max(0, pausedAt);
        playing?.End();
        playing = Host.Current.Mixer.Start(Clip, Group, Volume, Loops, from);
        playing.CoversLoad = WhileLoading;
        pausedAt = -1;
    }

    /// <summary>Overlaps with what the source plays and leaves its clip alone.</summary>
    public void PlayOnce(Clip clip, float volume = 1)
    {
        if (IsRunning) once.Add(Host.Current.Mixer.Start(clip, Group, Volume * volume, loops: false, from: 0));
        once.RemoveAll(static p => p.IsOver);
    }

    public void Pause()
    {
        if (!IsPlaying) return;
        pausedAt = playing!.Frame;
        playing.End();
        playing = null;
    }

    public void Stop()
    {
        playing?.End();
        playing = null;
        pausedAt = -1;
    }

    protected override void OnEnabled()
    {
        if (PlayOnShow) Play();
    }

    protected override void OnDisabled()
    {
        Stop();
        foreach (var sound in once) sound.End();
        once.Clear();
    }
}
