namespace Swoonly.Engine;

/// <summary>A node of a scene's tree: a name, a switch, a rectangle, children in order and components.</summary>
public sealed partial class SceneObject
{
    readonly List<SceneObject> children = [];
    readonly List<Component> components = [];
    SceneObject[]? childrenSnapshot;
    bool active = true;

    internal SceneObject(string name) => Name = name;

    public string Name { get; set { if (Exists) field = value; } }

    /// <summary>False once destroyed; a destroyed object keeps its last values for reading.</summary>
    public bool Exists { get; private set; } = true;

    public SceneObject? Parent { get; private set; }

    public Scene Scene { get; private set; } = Scene.Storage;

    /// <summary>The object's own switch. Whether it can be seen also depends on its parents: <see cref="IsShown"/>.</summary>
    public bool Active
    {
        get => active;
        set
        {
            if (!Exists || active == value) return;
            active = value;
            Changes.Tree();
            Parent?.ChildrenShownChanged();
            UpdateShown();
        }
    }

    public bool IsShown { get; private set; }

    /// <summary>A snapshot, so that loops which destroy or move children are safe.</summary>
    public IReadOnlyList<SceneObject> Children => ChildArray;

    internal SceneObject[] ChildArray => childrenSnapshot ??= children.ToArray();

    internal List<Component> Components => components;

    /// <summary>Place among the siblings; the last one is drawn on top.</summary>
    public int Index
    {
        get => Siblings.IndexOf(this);
        set
        {
            if (!Exists) return;
            var siblings = Siblings;
            var from = siblings.IndexOf(this);
            var to = Math.Clamp(value, 0, siblings.Count - 1);
            if (from == to) return;
            siblings.RemoveAt(from);
            siblings.Insert(to, this);
            SiblingsChanged();
        }
    }

    List<SceneObject> Siblings => Parent?.children ?? Scene.RootList;

    /// <summary>A new object below <paramref name="parent"/>, or at the root of the current scene.</summary>
    public static SceneObject New(string name, SceneObject? parent = null)
    {
        var made = new SceneObject(name);
        made.Attach(parent, parent?.Scene ?? Scenes.Current);
        made.UpdateShown();
        return made;
    }

    public T Add<T>() where T : Component, new()
    {
        var component = new T();
        Add(component);
        return component;
    }

    internal void Add(Component component)
    {
        component.AttachTo(this);
        components.Add(component);
        ComponentsChanged();
        if (IsShown) ComponentLife.Show([component]);
    }

    public void MoveTo(SceneObject parent)
    {
        if (!Exists || !parent.Exists || parent == Parent) return;
        if (parent == this || parent.IsBelow(this)) throw new ArgumentException($"{parent.Path} lies below {Path}");
        Detach();
        Attach(parent, parent.Scene);
        UpdateShown();
    }

    public void MoveToTop() => Index = int.MaxValue;

    /// <summary>Which of two is drawn later in the same scene: children lie in front of their parents.</summary>
    public bool LiesInFrontOf(SceneObject other)
    {
        var (own, others) = (Places(this), Places(other));
        for (var i = 0; i < Math.Min(own.Count, others.Count); i++)
            if (own[i] != others[i]) return own[i] > others[i];
        return own.Count > others.Count;

        static List<int> Places(SceneObject o)
        {
            var places = new List<int>();
            for (var at = o; at != null; at = at.Parent) places.Insert(0, at.Index);
            return places;
        }
    }

    public bool IsBelow(SceneObject other)
    {
        for (var above = Parent; above != null; above = above.Parent)
            if (above == other) return true;
        return false;
    }

    /// <summary>The way from the root, for log lines and error messages.</summary>
    public string Path => Parent == null ? Name : $"{Parent.Path}/{Name}";

    public override string ToString() => Path;

    internal void Attach(SceneObject? parent, Scene scene)
    {
        Parent = parent;
        SetScene(scene);
        Siblings.Add(this);
        placeStale = true;
        SiblingsChanged();
    }

    void Detach()
    {
        Siblings.Remove(this);
        SiblingsChanged();
        Parent = null;
    }

    void SetScene(Scene scene)
    {
        if (Scene == scene) return;
        Scene = scene;
        foreach (var child in children) child.SetScene(scene);
    }

    void SiblingsChanged()
    {
        Changes.Tree();
        if (Parent == null)
        {
            Scene.RootsChanged();
            return;
        }
        Parent.childrenSnapshot = null;
        Parent.ChildrenShownChanged();
    }
}
