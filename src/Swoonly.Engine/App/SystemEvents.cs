using System.Diagnostics;
using SDL;
using static SDL.SDL3;

namespace Swoonly.Engine;

/// <summary>
/// Whoever asks SDL for events also has it look after its sound. If another thread begins or ends the sound at that moment, SDL writes into memory
/// that it has given back: the game crashes, or its sound never comes. So they take turns.
/// </summary>
static unsafe class SystemEvents
{
    /// <summary>A sound server that doesn't answer must not keep the player's clicks away for longer.</summary>
    static readonly TimeSpan LongestTurn = TimeSpan.FromSeconds(1);

    static readonly Lock Turn = new();

    /// <summary>Since when the sound has not let anybody ask; 0 when it does.</summary>
    static long refused;

    /// <summary>For the thread of the window. While the sound begins or ends there are none, and they come a moment later.</summary>
    /// <param name="e">The next one.</param>
    /// <param name="wait">How many milliseconds to wait for it.</param>
    public static bool Next(SDL_Event* e, int wait = 0)
    {
        if (!Turn.TryEnter(wait))
        {
            if (refused == 0) refused = Stopwatch.GetTimestamp();
            return Stopwatch.GetElapsedTime(refused) > LongestTurn && SDL_PollEvent(e);
        }
        try
        {
            refused = 0;
            return SDL_WaitEventTimeout(e, wait);
        }
        finally
        {
            Turn.Exit();
        }
    }

    public static bool BeginSound()
    {
        lock (Turn) return SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    public static void EndSound()
    {
        lock (Turn) SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }
}
