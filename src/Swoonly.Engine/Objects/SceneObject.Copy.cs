using System.Collections;

namespace Swoonly.Engine;

public sealed partial class SceneObject
{
    /// <summary>
    /// Copies the tree with everything that a scene file can set, as it is now. What points into this tree points into the copy;
    /// listeners added by code, routines and private fields are not copied.
    /// </summary>
    public SceneObject CopyTo(SceneObject? parent, string? name = null)
    {
        var copies = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var copy = Shell(copies);
        foreach (var (original, made) in copies.ToArray())
        {
            if (original is not Component component) continue;
            CopyMembers(original, made, copies);
            ((Component)made).OnFilled(component);
        }
        copy.Name = name ?? Name;
        copy.Attach(parent, parent?.Scene ?? Scenes.Current);
        copy.UpdateShown();
        return copy;
    }

    SceneObject Shell(Dictionary<object, object> copies)
    {
        var copy = new SceneObject(Name) { active = active };
        copies[this] = copy;
        copy.CopyPlace(this);
        foreach (var component in components)
        {
            var made = (Component)Activator.CreateInstance(component.GetType(), nonPublic: true)!;
            copy.Add(made);
            copies[component] = made;
        }
        foreach (var child in ChildArray) child.Shell(copies).Attach(copy, copy.Scene);
        return copy;
    }

    static void CopyMembers(object from, object to, Dictionary<object, object> copies)
    {
        foreach (var member in Members.Of(from.GetType()).All)
        {
            if (member.IsSignal) CopyListeners(member.Get(from)!, member.Get(to)!, copies);
            // Some setters do more than to remember; what nobody has touched is left alone.
            else if (!member.IsAlike(from, to)) member.Set(to, Copied(member.Get(from), copies));
        }
    }

    static object? Copied(object? value, Dictionary<object, object> copies)
    {
        switch (value)
        {
            // Texts that share a style change together, copies too.
            case null or string or TextStyle: return value;
            case SceneObject or Component: return copies.GetValueOrDefault(value, value);
            case ISceneRecord:
                var record = Activator.CreateInstance(value.GetType(), nonPublic: true)!;
                CopyMembers(value, record, copies);
                return record;
            case Array array:
                var copy = (Array)array.Clone();
                for (var i = 0; i < copy.Length; i++) copy.SetValue(Copied(copy.GetValue(i), copies), i);
                return copy;
            case IList list when list.GetType().IsGenericType:
                var made = (IList)Activator.CreateInstance(list.GetType())!;
                foreach (var item in list) made.Add(Copied(item, copies));
                return made;
            default: return value;
        }
    }

    static void CopyListeners(object from, object to, Dictionary<object, object> copies)
    {
        foreach (var listener in ((ISignal)from).FromScene)
            ((ISignal)to).AddFromScene(new SceneListener((Component?)Copied(listener.Target, copies), listener.Method, Copied(listener.Constant, copies)));
    }
}
