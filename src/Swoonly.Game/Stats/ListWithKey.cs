namespace Swoonly.Game;

/// <summary>Values in order, and a set of the keys they were added under.</summary>
public sealed class ListWithKey<TKey, TValue> : IEnumerable<TValue>
{
    readonly HashSet<TKey> _hash = [];
    readonly List<TValue> _list = [];

    public int Count => _list.Count;
    public TValue this[int index] => _list[index];

    /// <summary>Appends in any case: who wants one value per key asks <see cref="Contains"/> first.</summary>
    public void Add(TKey key, TValue value)
    {
        _hash.Add(key);
        _list.Add(value);
    }

    public bool Contains(TKey key) => _hash.Contains(key);
    public void Sort() => _list.Sort();
    public IEnumerator<TValue> GetEnumerator() => _list.GetEnumerator();
    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();
}
