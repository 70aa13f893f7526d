namespace Swoonly.Engine;

public sealed partial class SceneObject
{
    /// <summary>Destroys at once: callbacks run, and nobody finds the object any more.</summary>
    public void Destroy()
    {
        if (!Exists) return;
        Hide();
        DestroyTree();
        Detach();
    }

    public void DestroyAfter(float seconds)
    {
        if (Exists) Host.Current.Later.Add(this, seconds);
    }

    public void DestroyChildren()
    {
        foreach (var child in ChildArray) child.Destroy();
    }

    void DestroyTree()
    {
        foreach (var child in ChildArray) child.DestroyTree();
        foreach (var component in components.ToArray()) component.TellDestroyed();
        Exists = false;
    }

    /// <summary>Tells the components below when this object has come into view or gone out of it.</summary>
    internal void UpdateShown()
    {
        var shown = active && (Parent?.IsShown ?? Scene.IsActivated);
        if (shown == IsShown) return;
        if (!shown)
        {
            Hide();
            return;
        }
        var newcomers = new List<Component>();
        MarkShown(newcomers);
        ComponentLife.Show(newcomers);
    }

    void MarkShown(List<Component> newcomers)
    {
        IsShown = true;
        newcomers.AddRange(components);
        foreach (var child in children)
            if (child.active) child.MarkShown(newcomers);
    }

    void Hide()
    {
        if (!IsShown) return;
        var leaving = new List<Component>();
        MarkHidden(leaving);
        foreach (var component in leaving) component.UpdateRunning();
    }

    // Children before parents, so that a panel still finds everything it holds.
    void MarkHidden(List<Component> leaving)
    {
        foreach (var child in children)
            if (child.IsShown) child.MarkHidden(leaving);
        IsShown = false;
        leaving.AddRange(components);
    }
}
