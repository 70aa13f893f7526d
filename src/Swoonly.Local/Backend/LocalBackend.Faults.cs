namespace Swoonly.Local;

public enum BackendFault { None, Offline, Unauthorized, Broken, Maintenance }

/// <summary>What can go wrong with a backend, for tests and for trying out.</summary>
public sealed partial class LocalBackend
{
    public BackendFault Fault { get; set; }

    /// <summary>How long every answer takes.</summary>
    public TimeSpan Delay { get; set; }

    /// <summary>Marks the devices that log in from now on.</summary>
    public bool IsTestDevice { get; set; }

    /// <summary>The player goes on playing on another device: what this one uploads is refused from now on.</summary>
    public void PlayElsewhere(ulong account, string? save = null)
    {
        lock (gate)
        {
            if (book.Find(account) is not { } found) return;
            found.SessionId = AccountBook.NewId();
            found.Session = save ?? found.Session;
            book.Save();
        }
    }
}
