namespace Swoonly.Engine;

public sealed partial class SceneObject
{
    /// <summary>Finds an object below this one by names joined with "/", hidden ones included.</summary>
    public SceneObject? Find(string path)
    {
        var at = this;
        var rest = path.AsSpan();
        while (true)
        {
            var slash = rest.IndexOf('/');
            at = at.Child(slash < 0 ? rest : rest[..slash]);
            if (at == null || slash < 0) return at;
            rest = rest[(slash + 1)..];
        }
    }

    public T? Find<T>(string path) where T : class => Find(path)?.Get<T>();

    internal SceneObject? Child(ReadOnlySpan<char> name)
    {
        foreach (var child in children)
            if (name.SequenceEqual(child.Name)) return child;
        return null;
    }

    public T? Get<T>() where T : class
    {
        foreach (var component in components)
            if (component is T found) return found;
        return null;
    }

    public T? GetAbove<T>() where T : class
    {
        for (var at = this; at != null; at = at.Parent)
            if (at.Get<T>() is { } found) return found;
        return null;
    }

    public T? GetBelow<T>(bool hiddenToo = true) where T : class
    {
        if (!hiddenToo && !IsShown) return null;
        if (Get<T>() is { } own) return own;
        foreach (var child in children)
            if (child.GetBelow<T>(hiddenToo) is { } found) return found;
        return null;
    }

    /// <summary>Every such component in tree order, this object's first.</summary>
    public IReadOnlyList<T> AllBelow<T>(bool hiddenToo = true) where T : class
    {
        var found = new List<T>();
        Collect(found, hiddenToo);
        return found;
    }

    internal void Collect<T>(List<T> found, bool hiddenToo) where T : class
    {
        if (!hiddenToo && !IsShown) return;
        foreach (var component in components)
            if (component is T match) found.Add(match);
        foreach (var child in children) child.Collect(found, hiddenToo);
    }
}
