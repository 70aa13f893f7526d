namespace Swoonly.Game;

/// <summary>A component that is looked for when it is first needed, and again when it has gone.</summary>
public sealed class CachedObject<T> where T : Component
{
    readonly SceneObject? parent;
    readonly string path = "";
    T? obj;

    public CachedObject(SceneObject parent, string path)
    {
        this.parent = parent;
        this.path = path;
    }

    public CachedObject(SceneObject thisObject) => obj = thisObject.Get<T>();

    public CachedObject(T obj) => this.obj = obj;

    public T? Object => obj.IsAlive() ? obj : obj = parent?.Find(path)?.Get<T>();
}

/// <summary>A text that is written only when its value changes.</summary>
public sealed class CachedTextObject<T>(SceneObject parent, string path, T initialValue)
{
    readonly CachedObject<Text> cachedObject = new(parent, path);
    T cachedValue = initialValue;

    public void SetValue(T value)
    {
        if (EqualityComparer<T>.Default.Equals(cachedValue, value)) return;
        cachedValue = value;
        cachedObject.Object?.Value = value?.ToString() ?? "";
    }
}
