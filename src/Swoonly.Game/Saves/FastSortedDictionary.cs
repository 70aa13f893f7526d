using System.Diagnostics.CodeAnalysis;

namespace Swoonly.Game;

/// <summary>
/// A dictionary that is fast to look up and can be walked in order. Values are read through the hash map only; the ordered map
/// is touched when a key comes or goes.
/// </summary>
public sealed class FastSortedDictionary<TKey, TValue>(IComparer<TKey> comparer) : IDictionary<TKey, TValue> where TKey : notnull
{
    readonly Dictionary<TKey, TValue> keys = [];
    readonly SortedDictionary<TKey, TValue> list = new(comparer);

    public int Count => keys.Count;
    public bool IsReadOnly => false;
    public ICollection<TKey> Keys => list.Keys;
    public ICollection<TValue> Values => [.. list.Keys.Select(k => keys[k])];

    public TValue this[TKey key]
    {
        get => keys[key];
        set
        {
            if (!keys.ContainsKey(key)) list.Add(key, value);
            keys[key] = value;
        }
    }

    public void Add(TKey key, TValue value)
    {
        keys.Add(key, value);
        list.Add(key, value);
    }

    public void Add(KeyValuePair<TKey, TValue> item) => Add(item.Key, item.Value);

    public bool Remove(TKey key)
    {
        keys.Remove(key);
        return list.Remove(key);
    }

    public bool Remove(KeyValuePair<TKey, TValue> item) => Remove(item.Key);
    public bool ContainsKey(TKey key) => keys.ContainsKey(key);
    public bool Contains(KeyValuePair<TKey, TValue> item) => keys.ContainsKey(item.Key);
    public bool TryGetValue(TKey key, [MaybeNullWhen(false)] out TValue value) => keys.TryGetValue(key, out value);

    public void Clear()
    {
        keys.Clear();
        list.Clear();
    }

    public IEnumerator<KeyValuePair<TKey, TValue>> GetEnumerator()
    {
        foreach (var key in list.Keys) yield return new(key, keys[key]);
    }

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    public void CopyTo(KeyValuePair<TKey, TValue>[] array, int arrayIndex)
    {
        foreach (var entry in this) array[arrayIndex++] = entry;
    }
}
