namespace Swoonly.Engine;

/// <summary>One tree (or several) of objects that comes and goes as a whole.</summary>
public sealed class Scene
{
    SceneObject[]? snapshot;

    internal Scene(string name) => Name = name;

    /// <summary>Where templates and objects without a scene live. Nothing in it is ever shown.</summary>
    internal static Scene Storage { get; } = new("storage");

    public string Name { get; }
    public IReadOnlyList<SceneObject> Roots => RootArray;

    internal bool IsActivated { get; private set; }
    internal List<SceneObject> RootList { get; } = [];
    internal SceneObject[] RootArray => snapshot ??= RootList.ToArray();

    internal void RootsChanged()
    {
        snapshot = null;
        Changes.Tree();
    }

    internal void Activate()
    {
        IsActivated = true;
        foreach (var root in RootArray) root.UpdateShown();
    }

    internal void Destroy()
    {
        foreach (var root in RootArray) root.Destroy();
        IsActivated = false;
    }
}
