using System.Runtime.InteropServices;
using Microsoft.Win32;

namespace Swoonly.Desktop;

/// <summary>Somebody logs out, shuts down or closes the terminal: the game must still save.</summary>
sealed class EndSignals : IDisposable
{
    readonly Action end;
    readonly ManualResetEventSlim hasEnded = new();
    readonly PosixSignalRegistration[] registrations;

    public EndSignals(Action end)
    {
        this.end = end;
        registrations = [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP }.Select(signal => PosixSignalRegistration.Create(signal, context =>
        {
            context.Cancel = true;
            End();
        }))];
        // A program with a window gets no signal when the computer is shut down there.
        if (OperatingSystem.IsWindows()) SystemEvents.SessionEnded += SessionEnded;
    }

    void SessionEnded(object sender, SessionEndedEventArgs e) => End();

    void End()
    {
        end();
        // Windows kills whoever has answered.
        if (OperatingSystem.IsWindows()) hasEnded.Wait();
    }

    public void Dispose()
    {
        hasEnded.Set();
        if (OperatingSystem.IsWindows()) SystemEvents.SessionEnded -= SessionEnded;
        foreach (var registration in registrations) registration.Dispose();
    }
}
