using Swoonly.Local;

namespace Swoonly.Game.Tests;

/// <summary>A run without any screen, with the backend that the game really plays with.</summary>
public abstract class LoggedIn : IDisposable
{
    protected LoggedIn()
    {
        Host = new TestHost(new HostOptions { Content = Checkout.Content, Components = [typeof(Run).Assembly] });
        StartAgain();
    }

    protected TestHost Host { get; }
    protected LocalBackend Backend { get; private set; } = null!;

    public void Dispose()
    {
        Host.Dispose();
        GC.SuppressFinalize(this);
    }

    /// <summary>Closes the program and opens it again.</summary>
    protected void StartAgain()
    {
        Run.Start();
        Backend = LocalBackend.Start();
        // There is no screen to wait for.
        GameState.UniverseReady.Value = true;
    }

    protected ulong LogIn()
    {
        KorvaneClient.SetupKorvane(true);
        Assert.Null(KorvaneClient.OnKorvaneLogin.Value);
        Host.Until(() => KorvaneClient.OnKorvaneLogin.Value != null);
        Assert.NotEqual(0ul, KorvaneClient.KorvaneId);
        return KorvaneClient.KorvaneId;
    }

    /// <summary>Logs in, and lets the game take in what the backend has to say.</summary>
    protected void Follow()
    {
        KorvaneClient.OnKorvaneLogin.Follow(KorvaneIntegration.OnKorvaneLogin);
        LogIn();
    }

    /// <summary>Asks and waits for the answer, which takes two frames at least.</summary>
    protected T Ask<T>(Action<Action<T>> question) where T : class
    {
        T? answer = null;
        question(a => answer = a);
        Host.Frame();
        Assert.Null(answer);
        Host.Until(() => answer != null);
        return answer!;
    }
}
