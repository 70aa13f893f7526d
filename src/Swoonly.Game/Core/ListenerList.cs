namespace Swoonly.Game;

/// <summary>
/// Replaces a list of listeners as a whole, so that a delivery under way keeps the list it began with and registrations from any
/// thread lose no entry. A listener ends with its scene: the methods of a destroyed component are dropped when the list is called or grows.
/// </summary>
static class ListenerList
{
    public static void Add<TListener>(ref TListener? list, TListener listener) where TListener : Delegate
    {
        Living(ref list);
        Swap(ref list, listener, Delegate.Combine);
    }

    public static void Remove<TListener>(ref TListener? list, TListener listener) where TListener : Delegate => Swap(ref list, listener, Delegate.Remove);

    /// <summary>Who is to be called now.</summary>
    public static TListener? Living<TListener>(ref TListener? list) where TListener : Delegate
    {
        foreach (var listener in Delegate.EnumerateInvocationList(Volatile.Read(ref list)))
            if (listener.Target is Component { Exists: false }) Remove(ref list, listener);
        return Volatile.Read(ref list);
    }

    static void Swap<TListener>(ref TListener? list, TListener listener, Func<Delegate?, Delegate?, Delegate?> change) where TListener : Delegate
    {
        TListener? before;
        do before = Volatile.Read(ref list);
        while (Interlocked.CompareExchange(ref list, (TListener?)change(before, listener), before) != before);
    }
}

static class Same
{
    /// <summary>Whether a value counts as unchanged: by its own equality test, so that a new login with the same token is no news.</summary>
    public static bool Values<T>(T before, T now) => EqualityComparer<T>.Default.Equals(before, now);
}
