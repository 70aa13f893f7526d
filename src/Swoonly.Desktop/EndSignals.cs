using System.Runtime.InteropServices;

namespace Swoonly.Desktop;

/// <summary>Somebody logs out, shuts down or closes the terminal: the game must still save.</summary>
sealed class EndSignals(Action end) : IDisposable
{
    readonly PosixSignalRegistration[] registrations =
        [.. new[] { PosixSignal.SIGTERM, PosixSignal.SIGINT, PosixSignal.SIGHUP }.Select(signal => PosixSignalRegistration.Create(signal, context =>
        {
            context.Cancel = true;
            end();
        }))];

    public void Dispose()
    {
        foreach (var registration in registrations) registration.Dispose();
    }
}
