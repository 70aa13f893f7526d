namespace Swoonly.Engine;

/// <summary>Something that happened. Listeners set in a scene file run first and stay when code clears its own.</summary>
public sealed class Signal : ISignal
{
    readonly Listeners<Action> listeners = new();

    public bool HasSceneListener => listeners.HasSceneListener;

    public void Add(Action listener) => listeners.Add(listener);
    public void Remove(Action listener) => listeners.Remove(listener);

    /// <summary>Removes what code added; the scene's own listeners stay.</summary>
    public void Clear() => listeners.Clear();

    public void Raise() => listeners.Raise(default(NoValue), static (listener, _) => listener());

    IReadOnlyList<SceneListener> ISignal.FromScene => listeners.FromScene;
    void ISignal.AddFromScene(SceneListener listener) => listeners.AddFromScene(listener);

    readonly struct NoValue;
}

/// <summary>A signal that hands a value to its listeners.</summary>
public sealed class Signal<T> : ISignal
{
    readonly Listeners<Action<T>> listeners = new();

    internal bool HasListener => listeners.Any;

    public void Add(Action<T> listener) => listeners.Add(listener);
    public void Remove(Action<T> listener) => listeners.Remove(listener);
    public void Clear() => listeners.Clear();
    public void Raise(T value) => listeners.Raise(value, static (listener, v) => listener(v));

    IReadOnlyList<SceneListener> ISignal.FromScene => listeners.FromScene;
    void ISignal.AddFromScene(SceneListener listener) => listeners.AddFromScene(listener);
}

/// <summary>A signal whose kind of value is not known where a scene file binds or copies its listeners.</summary>
interface ISignal
{
    IReadOnlyList<SceneListener> FromScene { get; }
    void AddFromScene(SceneListener listener);
}
