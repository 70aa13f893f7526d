namespace Swoonly.Game;

/// <summary>A value that tells who follows it when it changes.</summary>
public sealed class ReactiveProperty<T>
{
    public delegate void Changed(T prop);

    T value;
    Changed? valueChanged;

    public ReactiveProperty() : this(default!) { }

    public ReactiveProperty(T initialValue) => value = initialValue;

    public T Value
    {
        get => value;
        set
        {
            if (Same.Values(this.value, value)) return;
            Force(value);
        }
    }

    /// <summary>Tells everyone, changed or not.</summary>
    public void Force(T value)
    {
        this.value = value;
        ListenerList.Living(ref valueChanged)?.Invoke(value);
    }

    /// <summary>Calls the listener at once with the present value, and again whenever it changes.</summary>
    public void Follow(Changed listener)
    {
        AddLateListener(listener);
        listener(Value);
    }

    public static ReactiveProperty<T> operator +(ReactiveProperty<T> c1, Changed c2)
    {
        c1.Follow(c2);
        return c1;
    }

    public static ReactiveProperty<T> operator -(ReactiveProperty<T> c1, Changed c2)
    {
        c1.RemoveLateListener(c2);
        return c1;
    }

    /// <summary>Hears later changes only.</summary>
    public void AddLateListener(Changed e) => ListenerList.Add(ref valueChanged, e);
    public void RemoveLateListener(Changed e) => ListenerList.Remove(ref valueChanged, e);
    public void RemoveAllListeners() => valueChanged = null;

    public ReadOnlyReactiveProperty<T> ToReadOnlyReactiveProperty() => new(this);

    public override string ToString() => value?.ToString() ?? "";
}
