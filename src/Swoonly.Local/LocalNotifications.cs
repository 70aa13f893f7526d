namespace Swoonly.Local;

/// <summary>
/// Keeps what the game wants to say later and says it through the desktop when the time has come. This works while the program runs,
/// also behind other windows; once it was closed nobody is there to speak.
/// </summary>
/// <param name="show">Called on any thread.</param>
public sealed class LocalNotifications(Action<NotificationData> show) : ILocalNotifications, IDisposable
{
    /// <summary>A computer that slept does not tell its timers, so the clock is looked at now and then.</summary>
    static readonly TimeSpan LongestWait = TimeSpan.FromMinutes(10);

    /// <summary>What began longer ago may be over: a sale lasts three days.</summary>
    static readonly TimeSpan StaysNews = TimeSpan.FromDays(2);

    readonly Lock gate = new();
    readonly TimeProvider clock = Time.Provider;
    readonly Dictionary<int, NotificationData> pending = [];
    Timer? timer;

    DateTime Now => clock.GetLocalNow().DateTime;

    public void Schedule(int id, string group, NotificationData data)
    {
        lock (gate)
        {
            pending[id] = data;
            Wait();
        }
    }

    public void Cancel(int id)
    {
        lock (gate)
            if (pending.Remove(id)) Wait();
    }

    public void CancelAll()
    {
        lock (gate)
        {
            pending.Clear();
            Wait();
        }
    }

    /// <summary>After a long sleep several may be due. Only the latest is shown: a heap of messages is no welcome.</summary>
    public void ShowDue()
    {
        NotificationData? latest = null;
        lock (gate)
        {
            var now = Now;
            foreach (var (id, data) in pending.Where(p => p.Value.FireTime <= now).OrderBy(static p => p.Value.FireTime).ToArray())
            {
                pending.Remove(id);
                if (now - data.FireTime < StaysNews) latest = data;
            }
            Wait();
        }
        if (latest != null) show(latest);
    }

    public void Dispose() => timer?.Dispose();

    void Wait()
    {
        if (pending.Count == 0)
        {
            timer?.Dispose();
            timer = null;
            return;
        }
        var left = pending.Values.Min(static data => data.FireTime) - Now;
        timer ??= new Timer(_ => ShowDue());
        timer.Change(left < TimeSpan.Zero ? TimeSpan.Zero : left < LongestWait ? left : LongestWait, Timeout.InfiniteTimeSpan);
    }
}
