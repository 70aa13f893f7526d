using System.Collections.Concurrent;
using System.Reflection;

namespace Swoonly.Engine;

/// <summary>Lets a scene file set a member that is not public.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class InSceneAttribute : Attribute;

/// <summary>A record that scene files write as an element inside a component.</summary>
public interface ISceneRecord;

/// <summary>What a scene file can set on one class: public writable fields and properties, those marked [InScene], and signals.</summary>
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
                if (IsOpen(property, property.GetMethod?.IsPublic == true && (property.SetMethod?.IsPublic == true || IsSignal(property.PropertyType))))
                    byName.TryAdd(property.Name, Member.Of(property));
            foreach (var field in at.GetFields(own))
                if (IsOpen(field, field.IsPublic))
                    byName.TryAdd(field.Name, Member.Of(field));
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

    static bool IsOpen(MemberInfo member, bool isPublic) => isPublic || member.IsDefined(typeof(InSceneAttribute));
}
