using System.Collections.Concurrent;
using System.Reflection;

namespace Swoonly.Engine;

/// <summary>Which callbacks a component class overrides. Only those are ever called, so an idle component costs nothing.</summary>
sealed class Callbacks
{
    static readonly ConcurrentDictionary<Type, Callbacks> Known = new();

    readonly HashSet<string> overridden = [];

    public bool Start { get; }
    public bool Frame { get; }
    public bool LateFrame { get; }
    public bool FixedStep { get; }

    Callbacks(Type type)
    {
        const BindingFlags members = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;
        for (var at = type; at != null && at != typeof(Component); at = at.BaseType)
            foreach (var method in at.GetMethods(members))
                if (method.Name.StartsWith("On", StringComparison.Ordinal) && method.GetBaseDefinition().DeclaringType == typeof(Component))
                    overridden.Add(method.Name);
        Start = Has("OnStart");
        Frame = Has("OnFrame");
        LateFrame = Has("OnLateFrame");
        FixedStep = Has("OnFixedStep");
    }

    public bool Has(string callback) => overridden.Contains(callback);

    public static Callbacks Of(Type type) => Known.GetOrAdd(type, t => new Callbacks(t));
}
