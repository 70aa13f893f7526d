namespace Swoonly.Game;

/// <summary>
/// Events on their way to a service that may not have started yet. Any thread may add, the game thread takes them all. Who switched
/// analytics off leaves none.
/// </summary>
sealed class EventQueue<T>
{
    readonly Lock _queueLock = new();
    readonly List<T> _queuedEvents = [];

    public void Add(T item)
    {
        if (PrivacySettings.AnalyticsDisabled) return;
        lock (_queueLock) _queuedEvents.Add(item);
    }

    public T[] TakeAll()
    {
        lock (_queueLock)
        {
            if (_queuedEvents.Count == 0) return [];
            T[] taken = [.. _queuedEvents];
            _queuedEvents.Clear();
            return taken;
        }
    }
}
