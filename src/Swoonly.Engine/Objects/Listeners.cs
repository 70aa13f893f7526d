namespace Swoonly.Engine;

/// <summary>The listeners of one signal: those of the scene file, then those of code in the order they were added.</summary>
sealed class Listeners<TAction> where TAction : Delegate
{
    // Replaced, never changed: a signal that is being raised goes on with the array it began with.
    SceneListener[] fromScene = [];
    TAction[] fromCode = [];

    public IReadOnlyList<SceneListener> FromScene => fromScene;

    public bool HasSceneListener => fromScene.Any(l => l.IsAlive);

    public bool Any => fromCode.Length > 0 || HasSceneListener;

    public void AddFromScene(SceneListener listener) => fromScene = [.. fromScene, listener];

    public void Add(TAction listener) => fromCode = [.. fromCode, listener];

    public void Remove(TAction listener)
    {
        var at = Array.IndexOf(fromCode, listener);
        if (at >= 0) fromCode = [.. fromCode[..at], .. fromCode[(at + 1)..]];
    }

    public void Clear() => fromCode = [];

    public void Raise<T>(T value, Action<TAction, T> call)
    {
        foreach (var listener in fromScene)
            if (listener.IsAlive) Guard(() => listener.Call(value));

        foreach (var listener in fromCode)
        {
            if (Array.IndexOf(fromCode, listener) < 0) continue;
            if (listener.Target is Component { Exists: false }) Remove(listener);
            else Guard(() => call(listener, value));
        }
    }

    static void Guard(Action action)
    {
        try
        {
            action();
        }
        catch (Exception e)
        {
            Log.Exception(e, "listener");
        }
    }
}
