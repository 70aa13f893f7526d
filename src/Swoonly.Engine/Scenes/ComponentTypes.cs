using System.Reflection;

namespace Swoonly.Engine;

/// <summary>Component and record classes by the names that scene files use.</summary>
sealed class ComponentTypes
{
    readonly Dictionary<string, Type> byName = [];
    readonly Dictionary<string, Type> others = [];
    readonly HashSet<Type> engineOwn = [];

    public ComponentTypes(IEnumerable<Assembly> game)
    {
        foreach (var assembly in game.Prepend(typeof(Component).Assembly).Distinct())
            foreach (var type in assembly.GetTypes())
            {
                if (!type.IsNested) others.TryAdd(type.Name, type);
                if (type.IsAbstract || type.IsGenericType) continue;
                if (!type.IsAssignableTo(typeof(Component)) && !type.IsAssignableTo(typeof(ISceneRecord))) continue;
                byName[type.Name] = type;
                if (assembly == typeof(Component).Assembly) engineOwn.Add(type);
            }
    }

    /// <param name="name">A class name.</param>
    /// <param name="engineOnly">Trees that come from outside may not use the game's own components.</param>
    public Type? Find(string name, bool engineOnly) =>
        byName.TryGetValue(name, out var type) && (!engineOnly || engineOwn.Contains(type)) ? type : null;

    /// <summary>A class whose static methods a listener calls; it need not be a component.</summary>
    public Type? Any(string name) => byName.GetValueOrDefault(name) ?? others.GetValueOrDefault(name);
}
