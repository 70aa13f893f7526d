namespace Swoonly.Game;

/// <summary>A reactive value whose listeners run once, at the end of the frame.</summary>
public class QueuedReactiveProperty
{
    static List<QueuedReactiveProperty> queuedReactiveProperties = [];

    protected bool Dirty { get; set; }

    internal static void StartRun() => queuedReactiveProperties = [];

    /// <summary>The end-of-frame delivery, in the order of construction.</summary>
    public static void ProcessQueue()
    {
        for (var i = 0; i < queuedReactiveProperties.Count; i++)
            if (queuedReactiveProperties[i].Dirty) queuedReactiveProperties[i].Invoke();
    }

    public virtual void Invoke() { }

    protected void Enqueue() => queuedReactiveProperties.Add(this);
    protected void Dequeue() => queuedReactiveProperties.Remove(this);
}

public sealed class QueuedReactiveProperty<T> : QueuedReactiveProperty, IDisposable
{
    bool disposed;
    T value;
    ReactiveProperty<T>.Changed? valueChanged;

    public QueuedReactiveProperty() : this(default!) { }

    public QueuedReactiveProperty(T initialValue)
    {
        value = initialValue;
        Enqueue();
    }

    public T Value
    {
        get => value;
        set
        {
            if (Same.Values(this.value, value)) return;
            this.value = value;
            Dirty = true;
        }
    }

    public static QueuedReactiveProperty<T> operator +(QueuedReactiveProperty<T> c1, ReactiveProperty<T>.Changed c2)
    {
        c1.AddLateListener(c2);
        c2(c1.value);
        return c1;
    }

    public static QueuedReactiveProperty<T> operator -(QueuedReactiveProperty<T> c1, ReactiveProperty<T>.Changed c2)
    {
        c1.RemoveLateListener(c2);
        return c1;
    }

    public void AddLateListener(ReactiveProperty<T>.Changed e) => ListenerList.Add(ref valueChanged, e);
    public void RemoveLateListener(ReactiveProperty<T>.Changed e) => ListenerList.Remove(ref valueChanged, e);
    public void RemoveAllListeners() => valueChanged = null;

    public override void Invoke()
    {
        ListenerList.Living(ref valueChanged)?.Invoke(value);
        Dirty = false;
    }

    public void Dispose()
    {
        if (disposed) return;
        Dequeue();
        disposed = true;
    }

    public override string ToString() => value?.ToString() ?? "";
}
