namespace Swoonly.Engine;

/// <summary>Pausing, focus and the way out, in the order that the game relies on.</summary>
sealed class AppState
{
    public IPlatform Platform { get; set; } = new HeadlessPlatform();
    public Signal LinkReceived { get; } = new();
    public string? Link { get; set; }
    public bool IsFocused { get; private set; } = true;
    public bool IsPaused { get; private set; }
    public bool HasQuit { get; private set; }

    public void Focus(Host host, bool focused)
    {
        if (IsFocused == focused) return;
        IsFocused = focused;
        host.Tell(c => c.TellFocused(focused));
    }

    /// <summary>A paused program gets no frames. What is saved now still reaches the disk.</summary>
    public void Pause(Host host, bool paused)
    {
        if (IsPaused == paused || HasQuit) return;
        IsPaused = paused;
        host.Mixer.Pause(paused);
        host.Tell(c => c.TellPaused(paused));
    }

    public void Close(Host host)
    {
        if (HasQuit) return;
        Pause(host, true);
        HasQuit = true;
        host.Tell(static c => c.TellQuit());
        host.Storage.Finish();
    }
}
