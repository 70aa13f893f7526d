using System.Reflection;
using System.Runtime.CompilerServices;

namespace Swoonly.Engine;

/// <summary>All that one scene file describes.</summary>
sealed record ScenePlan(List<ObjectPlan> Roots)
{
    public int Count => Roots.Sum(static r => r.Count);

    /// <summary>
    /// Reads the pictures and sounds it names and compiles the components it is made of, beside the game thread. What is built
    /// while a title moves must not hold it up.
    /// </summary>
    public ScenePlan Prepare(AssetShelf assets)
    {
        var seen = new HashSet<object>();
        // The garbage collector would come in the middle of the building, and then all at once: a pause of 10 ms in place of two short ones.
        GC.Collect(0);
        foreach (var root in Roots) Prepare(root, assets, seen);
        GC.Collect(0);
        return this;
    }

    static void Prepare(ObjectPlan plan, AssetShelf assets, HashSet<object> seen)
    {
        foreach (var component in plan.Components) Prepare(component, assets, seen);
        foreach (var child in plan.Children) Prepare(child, assets, seen);
    }

    static void Prepare(ComponentPlan plan, AssetShelf assets, HashSet<object> seen)
    {
        // Mistakes are reported by who builds the scene.
        if (assets.ComponentTypes.Find(plan.Type, engineOnly: false) is not { } type) return;
        var members = Members.Of(type);
        if (seen.Add(type)) Compile(type);
        foreach (var setting in plan.Settings)
            if (members.Find(setting.Name) is { } member) Read(member.Type, setting.Text, assets, seen);
        foreach (var record in plan.Records) Prepare(record, assets, seen);
    }

    static void Read(Type type, string names, AssetShelf assets, HashSet<object> seen)
    {
        var item = Values.ItemType(type);
        var kind = item ?? type;
        foreach (var name in item == null ? [names] : Values.Items(names))
            if (AssetKinds.IsKept(kind)) assets.Find(kind, name);
            // A template is built with the scene that names it.
            else if (Values.IsReference(kind) && seen.Add(name) && assets.Templates.Plan(name) is { } template) Prepare(template, assets, seen);
    }

    static void Compile(Type type)
    {
        const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        foreach (var constructor in type.GetConstructors(own)) RuntimeHelpers.PrepareMethod(constructor.MethodHandle);
        foreach (var property in type.GetProperties(own))
            if (property.SetMethod is { IsAbstract: false } setter && !type.IsGenericType) RuntimeHelpers.PrepareMethod(setter.MethodHandle);
    }
}
