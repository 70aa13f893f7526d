using System.Collections.Concurrent;
using System.Reflection;

namespace Swoonly.Engine;

/// <summary>Lets a scene file set a property that is not public.</summary>
[AttributeUsage(AttributeTargets.Property)]
public sealed class InSceneAttribute : Attribute;

/// <summary>A record that scene files write as an element inside a component.</summary>
public interface ISceneRecord;

/// <summary>What a scene file can set on one class: public writable properties, those marked [InScene], and signals.</summary>
sealed class Members
{
    static readonly ConcurrentDictionary<Type, Members> Known = new();

    readonly Dictionary<string, Member> byName = [];

    Members(Type type)
    {
        for (var at = type; at != null && at != typeof(object) && at != typeof(Component); at = at.BaseType)
        {
            const BindingFlags own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
            foreach (var property in at.GetProperties(own))
                if (IsOpen(property))
                    byName.TryAdd(property.Name, Member.Of(property));
        }
        if (typeof(Component).IsAssignableFrom(type)) byName["Enabled"] = Member.Of(typeof(Component).GetProperty(nameof(Component.Enabled))!);
        All = [.. byName.Values];
    }

    public Member[] All { get; }

    /// <summary>Click="…" is how "Clicked" is written: a scene file says what to do, the signal says what happened.</summary>
    public Member? Find(string name) =>
        byName.GetValueOrDefault(name) ?? (byName.GetValueOrDefault(name + "ed") is { IsSignal: true } signal ? signal : null);

    public static Members Of(Type type) => Known.GetOrAdd(type, static t => new Members(t));

    internal static bool IsSignal(Type type) =>
        type == typeof(Signal) || (type.IsGenericType && type.GetGenericTypeDefinition() == typeof(Signal<>));

    static bool IsOpen(PropertyInfo property) =>
        (property.GetMethod?.IsPublic == true && (property.SetMethod?.IsPublic == true || IsSignal(property.PropertyType))) || property.IsDefined(typeof(InSceneAttribute));
}
