namespace Swoonly.Engine;

/// <summary>How scene files name other objects.</summary>
static class SceneReference
{
    /// <summary>"Child/Name" below the object, "../Name" above it, "/Root/Name" from the scene's roots; a single name is also searched everywhere below.</summary>
    public static object? Find(SceneObject from, string path, Type wanted)
    {
        if (path == ".") return As(from, wanted);
        var at = from;
        while (path.StartsWith("../", StringComparison.Ordinal) || path == "..")
        {
            if (at.Parent is not { } parent) return null;
            at = parent;
            path = path.Length > 3 ? path[3..] : "";
        }
        if (path.Length == 0) return As(at, wanted);
        if (path[0] == '/') return FromRoots(at.Scene, path[1..]) is { } absolute ? As(absolute, wanted) : null;
        if ((at.Find(path) ?? Deeper(at, path)) is { } found) return As(found, wanted);
        return Host.Current.Assets.Templates.Object(path) is { } template ? As(template, wanted) : null;
    }

    public static object? As(SceneObject o, Type wanted)
    {
        if (wanted == typeof(SceneObject)) return o;
        return o.Components.FirstOrDefault(wanted.IsInstanceOfType);
    }

    /// <summary>The nearest component of that class on the object or above it.</summary>
    public static Component? Above(SceneObject from, string type)
    {
        for (var at = from; at != null; at = at.Parent)
            if (On(at, type) is { } found) return found;
        return null;
    }

    /// <summary>The first component of that class on the object or below it.</summary>
    public static Component? Below(SceneObject from, string type)
    {
        if (On(from, type) is { } own) return own;
        foreach (var child in from.ChildArray)
            if (Below(child, type) is { } found) return found;
        return null;
    }

    static Component? On(SceneObject o, string type)
    {
        foreach (var component in o.Components)
            if (component.GetType().Name == type) return component;
        return null;
    }

    static SceneObject? FromRoots(Scene scene, string path)
    {
        var slash = path.IndexOf('/');
        var name = slash < 0 ? path : path[..slash];
        var root = scene.RootArray.FirstOrDefault(r => r.Name == name);
        return slash < 0 ? root : root?.Find(path[(slash + 1)..]);
    }

    static SceneObject? Deeper(SceneObject at, string path)
    {
        foreach (var child in at.ChildArray)
            if ((child.Find(path) ?? Deeper(child, path)) is { } found) return found;
        return null;
    }
}
