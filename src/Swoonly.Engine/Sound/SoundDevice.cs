using SDL;
using static SDL.SDL3;

namespace Swoonly.Engine;

/// <summary>
/// Feeds the loudspeaker from a thread of its own, a few hundredths of a second ahead. SDL follows when the default device changes;
/// where there is none the game runs on, unheard.
/// </summary>
sealed unsafe class SoundDevice : IDisposable
{
    const int BlockFrames = 441;

    const int BlockBytes = BlockFrames * sizeof(float) * 2;

    /// <summary>70 ms. Every click is as late.</summary>
    const int Ahead = 7 * BlockBytes;

    /// <summary>200 ms. While a scene loads, the garbage collector stops this thread for 50, and on a slow computer for 150.</summary>
    const int AheadOfLoad = 20 * BlockBytes;

    /// <summary>Waking up costs more than the music itself, and a device takes its share every 10 or 20 ms.</summary>
    static readonly TimeSpan BetweenLooks = TimeSpan.FromMilliseconds(20);

    /// <summary>An open device wakes fifty times a second, also for silence, and as long as there is one Windows doesn't go to sleep.</summary>
    static readonly TimeSpan OpenForSilence = TimeSpan.FromMinutes(1);

    static readonly TimeSpan FirstRest = TimeSpan.FromSeconds(5);
    static readonly TimeSpan LongestRest = TimeSpan.FromMinutes(5);

    readonly Mixer mixer;
    readonly AutoResetEvent wake = new(false);
    readonly Thread thread;
    SDL_AudioStream* stream;
    volatile bool closing;

    public SoundDevice(Mixer mixer)
    {
        this.mixer = mixer;
        mixer.Connect(this);
        thread = new Thread(Feed) { IsBackground = true, Name = "sound", Priority = ThreadPriority.AboveNormal };
        thread.Start();
    }

    /// <summary>There is one. It may be closed until something sounds again.</summary>
    public bool IsOpen { get; private set; }

    public void Wake() => wake.Set();

    void Feed()
    {
        var block = new float[BlockFrames * 2];
        var rest = FirstRest;
        while (!closing)
        {
            if (IsOpen && mixer.IsSilent)
            {
                if (!wake.WaitOne(OpenForSilence)) LetGo();
                continue;
            }
            if (stream == null && !Open())
            {
                IsOpen = false;
                rest = Rest(rest) ? FirstRest : rest * 2 < LongestRest ? rest * 2 : LongestRest;
                continue;
            }
            rest = FirstRest;
            if (SDL_GetAudioStreamQueued(stream) >= (mixer.CoversLoad ? AheadOfLoad : Ahead))
            {
                Thread.Sleep(BetweenLooks);
                continue;
            }
            if (!Put(block)) Close();
        }
        PlayOut(block);
        Close();
        SystemEvents.EndSound();
    }

    bool Put(float[] block)
    {
        mixer.Mix(block);
        fixed (float* samples = block) return SDL_PutAudioStreamData(stream, (IntPtr)samples, block.Length * sizeof(float));
    }

    /// <summary>A game that is closed fades like one that is minimised, and what was mixed ahead comes before that.</summary>
    void PlayOut(float[] block)
    {
        if (stream == null || (!mixer.IsSilent && !Put(block))) return;
        for (var left = 20; left > 0 && SDL_GetAudioStreamQueued(stream) > 0; left--) Thread.Sleep(10);
    }

    /// <summary>Looking for a loudspeaker costs time and fills the console: sounds that nobody hears don't hurry it.</summary>
    /// <returns>Whether somebody has plugged in a headset meanwhile.</returns>
    bool Rest(TimeSpan time)
    {
        var known = Devices;
        for (var end = Environment.TickCount64 + (long)time.TotalMilliseconds; !closing && end - Environment.TickCount64 is var left and > 0;)
        {
            wake.WaitOne((int)Math.Min(left, FirstRest.TotalMilliseconds));
            if (Devices == known) continue;
            // SDL that began without any may not notice which one the system prefers now.
            SystemEvents.EndSound();
            return true;
        }
        return false;
    }

    static int Devices
    {
        get
        {
            using var all = SDL_GetAudioPlaybackDevices();
            return all?.Count ?? 0;
        }
    }

    bool Open()
    {
        if (SDL_WasInit(SDL_InitFlags.SDL_INIT_AUDIO) == 0 && !Begin()) return false;
        var format = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = Clip.Rate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &format, null, 0);
        if (stream == null) return false;
        SDL_ResumeAudioStreamDevice(stream);
        return IsOpen = true;
    }

    /// <summary>On this thread, so that the window need not wait for it.</summary>
    static bool Begin()
    {
        // Without a sound card there may still be a sound server somewhere else. Asking for the card itself fills the console.
        if (OperatingSystem.IsLinux() && !Directory.Exists("/dev/snd")) SDL_SetHint(SDL_HINT_AUDIO_DRIVER, "pipewire,pulseaudio"u8);
        else SDL_ResetHint(SDL_HINT_AUDIO_DRIVER);
        return SystemEvents.BeginSound();
    }

    void Close()
    {
        IsOpen = false;
        LetGo();
    }

    void LetGo()
    {
        if (stream != null) SDL_DestroyAudioStream(stream);
        stream = null;
    }

    public void Dispose()
    {
        closing = true;
        wake.Set();
        thread.Join(500);
    }
}
