namespace Swoonly.Game;

/// <summary>A view of a reactive property: it can be followed, not written.</summary>
public sealed class ReadOnlyReactiveProperty<T> : IDisposable
{
    public delegate void Changed(T prop);

    readonly ReactiveProperty<T> parent;
    Changed? valueChanged;

    public ReadOnlyReactiveProperty(ReactiveProperty<T> parent)
    {
        this.parent = parent;
        parent.Follow(OnParentChanged);
    }

    public T Value => parent.Value;

    /// <summary>Calls the listener at once with the present value, and again whenever it changes.</summary>
    public void Follow(Changed listener)
    {
        AddLateListener(listener);
        listener(Value);
    }

    public static ReadOnlyReactiveProperty<T> operator +(ReadOnlyReactiveProperty<T> c1, Changed c2)
    {
        c1.Follow(c2);
        return c1;
    }

    public static ReadOnlyReactiveProperty<T> operator -(ReadOnlyReactiveProperty<T> c1, Changed c2)
    {
        c1.RemoveLateListener(c2);
        return c1;
    }

    public void AddLateListener(Changed e) => ListenerList.Add(ref valueChanged, e);
    public void RemoveLateListener(Changed e) => ListenerList.Remove(ref valueChanged, e);
    public void RemoveAllListeners() => valueChanged = null;

    void OnParentChanged(T value) => ListenerList.Living(ref valueChanged)?.Invoke(value);

    public void Dispose() => parent.RemoveLateListener(OnParentChanged);

    public override string ToString() => parent.ToString();
}
