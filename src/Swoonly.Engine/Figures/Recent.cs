namespace Swoonly.Engine;

/// <summary>
/// What was made once is found again: for as long as somebody holds it, and beyond that as far as there is room. What was asked
/// for longest ago goes first. May be used from any thread.
/// </summary>
sealed class Recent<TKey, TValue>(int room) where TKey : notnull where TValue : class
{
    readonly Lock gate = new();
    readonly Dictionary<TKey, Entry> known = [];
    long clock;

    public TValue? GetOrAdd(TKey key, Func<TKey, TValue?> make)
    {
        if (Find(key) is { } found) return found;
        // Outside the lock, as it takes time. Of two who make the same at once, the first one's counts.
        if (make(key) is not { } made) return null;
        lock (gate)
        {
            if (Find(key) is { } other) return other;
            known[key] = new Entry(made) { LastAsked = ++clock };
            Forget();
            return made;
        }
    }

    TValue? Find(TKey key)
    {
        lock (gate)
        {
            if (!known.TryGetValue(key, out var entry) || !entry.Value.TryGetTarget(out var value)) return null;
            (entry.Kept, entry.LastAsked) = (value, ++clock);
            return value;
        }
    }

    void Forget()
    {
        var kept = known.Values.Count(static entry => entry.Kept != null);
        if (kept <= room) return;
        foreach (var (key, entry) in known.OrderBy(static e => e.Value.LastAsked).ToArray())
        {
            if (entry.Kept != null && kept > room * 3 / 4) (entry.Kept, kept) = (null, kept - 1);
            else if (!entry.Value.TryGetTarget(out _)) known.Remove(key);
        }
    }

    sealed class Entry(TValue value)
    {
        public WeakReference<TValue> Value { get; } = new(value);
        public TValue? Kept { get; set; } = value;
        public long LastAsked { get; set; }
    }
}
