namespace Swoonly.Engine;

/// <summary>Plays the whole program without window, sound device and network, on a clock that the test moves.</summary>
public class TestHost : IDisposable
{
    public void Dispose() { GC.SuppressFinalize(this); }
}
