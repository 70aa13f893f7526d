using System.Reflection;

namespace Swoonly.Engine;

/// <summary>
/// Builds objects after a plan, one object a step. References and listeners are resolved when the whole tree stands.
/// </summary>
/// <param name="plan">What to build.</param>
/// <param name="name">The scene's name.</param>
/// <param name="fromOutside">Allows the engine's own components only, and no listeners.</param>
/// <param name="find">Where assets are looked for; those that ship with the program when nothing is given.</param>
sealed class SceneBuilder(ScenePlan plan, string name, bool fromOutside = false, Func<Type, string, object?>? find = null)
{
    readonly Queue<(ObjectPlan Plan, SceneObject? Parent)> waiting = new(plan.Roots.Select(static r => (r, (SceneObject?)null)));
    readonly Queue<Action> references = [];
    readonly Dictionary<string, Component?> firsts = [];
    readonly ComponentTypes types = Host.Current.Assets.ComponentTypes;
    readonly int count = plan.Count;
    int built;

    public Scene Scene { get; } = new(name);
    public bool IsFinished { get; private set; }
    public float Progress => IsFinished ? 1 : 0.99f * built / Math.Max(1, count);

    public void Step()
    {
        if (waiting.TryDequeue(out var next))
        {
            Build(next.Plan, next.Parent);
            built++;
            return;
        }
        if (references.TryDequeue(out var resolve)) resolve();
        IsFinished = references.Count == 0;
    }

    void Build(ObjectPlan plan, SceneObject? parent)
    {
        var o = new SceneObject(plan.Name);
        var components = plan.Components.ConvertAll(p => (Plan: p, Made: Component(o, p)));
        ObjectSettings.Apply(o, plan.Settings.FindAll(static s => ObjectSettings.Knows(s.Name)));
        foreach (var setting in plan.Settings)
            if (setting.Name == "As") references.Enqueue(() => HandOver(o, setting));
            else if (!ObjectSettings.Knows(setting.Name)) throw setting.Place.Error($"\"{setting.Name}\" is no setting of an object and no parameter of its template");
        foreach (var (componentPlan, made) in components) Fill(made, made, componentPlan);
        foreach (var (_, made) in components) made.OnFilled(null);
        o.Attach(parent, parent?.Scene ?? Scene);
        foreach (var child in plan.Children) waiting.Enqueue((child, o));
    }

    Component Component(SceneObject o, ComponentPlan plan)
    {
        var type = types.Find(plan.Type, fromOutside) ?? throw plan.Place.Error($"there is no component \"{plan.Type}\"");
        if (Activator.CreateInstance(type, nonPublic: true) is not Component made) throw plan.Place.Error($"{plan.Type} is no component");
        o.Add(made);
        return made;
    }

    void Fill(object target, Component owner, ComponentPlan plan)
    {
        var members = Members.Of(target.GetType());
        foreach (var setting in plan.Settings)
        {
            var member = members.Find(setting.Name) ?? throw setting.Place.Error($"{plan.Type} has no \"{setting.Name}\"");
            Set(target, owner, member, setting);
        }
        foreach (var record in plan.Records) AddRecord(target, owner, members, record);
    }

    // A record goes into the one list (or the one member) that takes its kind.
    void AddRecord(object target, Component owner, Members members, ComponentPlan plan)
    {
        var type = types.Find(plan.Type, fromOutside) ?? throw plan.Place.Error($"there is no record \"{plan.Type}\"");
        var member = members.All.FirstOrDefault(m => m.Type == type || Values.ItemType(m.Type) == type)
            ?? throw plan.Place.Error($"{target.GetType().Name} takes no \"{plan.Type}\"");
        var record = Activator.CreateInstance(type, nonPublic: true)!;
        Fill(record, owner, plan);
        if (member.Type == type) member.Set(target, record);
        else member.Set(target, Values.Append(member.Type, member.Get(target), record));
    }

    void Set(object target, Component owner, Member member, Setting setting)
    {
        if (member.IsSignal)
        {
            if (fromOutside) throw setting.Place.Error("a tree from outside binds no listeners");
            references.Enqueue(() => Bind(owner, member.Get(target)!, setting));
        }
        else if (Values.IsReference(member.Type))
            references.Enqueue(() => member.Set(target, Reference(owner.Object, member.Type, setting)));
        else
            member.Set(target, Values.Parse(member.Type, setting, find));
    }

    object Reference(SceneObject from, Type type, Setting setting)
    {
        if (Values.ItemType(type) is not { } item) return One(type, setting.Text);
        object? made = null;
        foreach (var path in Values.Items(setting.Text))
            made = Values.Append(type, made, One(item, path));
        return made ?? Values.Append(type, null, null);

        object One(Type wanted, string path) =>
            SceneReference.Find(from, path, wanted) ?? throw setting.Place.Error($"{from.Path} finds no {wanted.Name} at \"{path}\"");
    }

    /// <summary>As="Owner.Member, …": this object is what the nearest such component above knows by that name.</summary>
    void HandOver(SceneObject o, Setting setting)
    {
        foreach (var target in setting.Text.Split(',', StringSplitOptions.TrimEntries | StringSplitOptions.RemoveEmptyEntries))
        {
            var dot = target.IndexOf('.');
            var owner = dot < 0 ? null : Owner(o, target[..dot]);
            var member = owner == null ? null : Members.Of(owner.GetType()).Find(target[(dot + 1)..]);
            if (owner == null || member == null) throw setting.Place.Error($"{o.Path} finds no \"{target}\"");
            var item = Values.ItemType(member.Type);
            var value = SceneReference.As(o, item ?? member.Type) ?? throw setting.Place.Error($"{o.Path} has no {(item ?? member.Type).Name} for \"{target}\"");
            member.Set(owner, item == null ? value : Values.Append(member.Type, member.Get(owner), value));
        }
    }

    /// <summary>Click="Owner.Method", Click="Owner.Method(constant)", Click="Owner.Method(@path)".</summary>
    void Bind(Component from, object signal, Setting setting)
    {
        var text = setting.Text.Trim();
        var open = text.IndexOf('(');
        var constant = open < 0 ? null : text[(open + 1)..].TrimEnd(')').Trim();
        var call = open < 0 ? text : text[..open];
        var dot = call.LastIndexOf('.');
        if (dot < 0) throw setting.Place.Error($"\"{text}\" should be Component.Method");
        var (typeName, methodName) = (call[..dot], call[(dot + 1)..]);

        var target = Owner(from.Object, typeName);
        var type = target?.GetType() ?? types.Any(typeName) ?? throw setting.Place.Error($"{from.Object.Path} finds no \"{typeName}\"");
        var valueType = signal.GetType().IsGenericType ? signal.GetType().GetGenericArguments()[0] : null;
        var method = Method(type, methodName, target == null, constant != null || valueType != null)
            ?? throw setting.Place.Error($"{typeName} has no method \"{methodName}\" that can be called from here");

        object? argument = null;
        if (constant != null && method.GetParameters() is [var parameter])
            argument = constant.StartsWith('@')
                ? SceneReference.Find(from.Object, constant[1..], parameter.ParameterType) ?? throw setting.Place.Error($"{from.Object.Path} finds no {parameter.ParameterType.Name} at \"{constant[1..]}\"")
                : Values.Parse(parameter.ParameterType, setting with { Text = constant });
        ((ISignal)signal).AddFromScene(new SceneListener(method.IsStatic ? null : target, method, argument));
    }

    /// <summary>The nearest above, else the first in the scene. Hundreds of buttons call the same few, or a class that is nowhere in it.</summary>
    Component? Owner(SceneObject from, string type)
    {
        if (SceneReference.Above(from, type) is { } above) return above;
        if (!firsts.TryGetValue(type, out var first))
            firsts[type] = first = Scene.RootArray.Select(r => SceneReference.Below(r, type)).FirstOrDefault(static c => c != null);
        return first;
    }

    static MethodInfo? Method(Type type, string name, bool onlyStatic, bool hasValue)
    {
        const BindingFlags any = BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.FlattenHierarchy;
        return type.GetMethods(onlyStatic ? any : any | BindingFlags.Instance)
            .Where(m => m.Name == name && m.GetParameters().Length <= (hasValue ? 1 : 0))
            .OrderByDescending(static m => m.GetParameters().Length)
            .FirstOrDefault();
    }
}
