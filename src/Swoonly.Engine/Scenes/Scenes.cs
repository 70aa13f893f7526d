namespace Swoonly.Engine;

public static class Scenes
{
    static SceneSet Set => Host.Current.Scenes;

    /// <summary>Replaces everything but the lasting objects, at the start of the next frame.</summary>
    public static SceneLoad Load(string name) => Set.Start(name, replace: true, hold: false);

    public static SceneLoad LoadFirst() => Load(Host.Current.Options.FirstScene);

    /// <summary>Opens a scene below those that are open already.</summary>
    public static SceneLoad Add(string name, bool hold = false) => Set.Start(name, replace: false, hold);

    public static void Remove(Scene scene) => Set.Remove(scene);

    /// <summary>The newest activated scene; objects made without a parent go there.</summary>
    public static Scene Current => Set.Current;

    public static IReadOnlyList<Scene> All => Set.Open;

    /// <summary>Looks at the roots first, then deeper; the newest scene first.</summary>
    public static SceneObject? Find(string nameOrPath, bool shownOnly = false)
    {
        var slash = nameOrPath.IndexOf('/');
        var first = slash < 0 ? nameOrPath : nameOrPath[..slash];
        foreach (var scene in Searched())
        {
            foreach (var root in scene.RootArray)
                if (root.Name == first && Rest(root) is { } found && (!shownOnly || found.IsShown)) return found;
            foreach (var root in scene.RootArray)
                if (Deeper(root) is { } found) return found;
        }
        return null;

        SceneObject? Rest(SceneObject o) => slash < 0 ? o : o.Find(nameOrPath[(slash + 1)..]);

        SceneObject? Deeper(SceneObject o)
        {
            foreach (var child in o.ChildArray)
                if (child.Name == first && Rest(child) is { } found && (!shownOnly || found.IsShown)) return found;
            foreach (var child in o.ChildArray)
                if (Deeper(child) is { } found) return found;
            return null;
        }
    }

    /// <summary>The first such component, in the newest scene first.</summary>
    public static T? First<T>(bool hiddenToo = false) where T : class
    {
        foreach (var scene in Searched())
            foreach (var root in scene.RootArray)
                if (root.GetBelow<T>(hiddenToo) is { } found) return found;
        return null;
    }

    /// <summary>The one object of this kind that survives scene changes.</summary>
    public static T Lasting<T>(string name) where T : Component, new()
    {
        var scene = Set.LastingScene;
        foreach (var root in scene.RootArray)
            if (root.Name == name && root.Get<T>() is { } found) return found;
        var made = new SceneObject(name);
        made.Attach(null, scene);
        made.UpdateShown();
        return made.Add<T>();
    }

    /// <summary>A template of the scene files, to be copied with <see cref="SceneObject.CopyTo"/>.</summary>
    public static SceneObject? Template(string name, string? orElse = null) =>
        SceneFiles.Template(name) ?? (orElse == null ? null : SceneFiles.Template(orElse));

    static IEnumerable<Scene> Searched() => Set.Newest.Append(Set.LastingScene);
}
