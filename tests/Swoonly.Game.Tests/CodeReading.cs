using System.Reflection;
using System.Reflection.Emit;
using System.Text.RegularExpressions;

namespace Swoonly.Game.Tests;

/// <summary>
/// Follows the texts that the game's compiled methods hand to each other, as far as they are written in the code: which
/// method calls which, and what it passes on. "*" stands for whatever is known only in the running game.
/// </summary>
sealed class CodeReading
{
    /// <summary>What is handed over where the code says "false".</summary>
    public const string False = "0";

    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Lazy<CodeReading> game = new(static () => new CodeReading(typeof(Run).Assembly));
    public static CodeReading Game => game.Value;

    static readonly Dictionary<short, OpCode> Codes = typeof(OpCodes).GetFields().Select(static f => (OpCode)f.GetValue(null)!).ToDictionary(static c => c.Value);

    /// <summary>A call with what stands in its brackets; an instance method's own object comes first. "{0}" is the caller's first argument.</summary>
    public sealed record Call(MethodBase From, MethodBase To, string[] Arguments);

    public List<Call> Calls { get; } = [];

    // What fields keep, and what methods return.
    readonly Dictionary<MemberInfo, string> kept = [];

    public CodeReading(params Assembly[] assemblies)
    {
        // What a routine or a lambda keeps is known only after the first reading.
        ReadAll(assemblies);
        Calls.Clear();
        ReadAll(assemblies);
    }

    void ReadAll(Assembly[] assemblies)
    {
        foreach (var type in assemblies.SelectMany(static a => a.GetTypes()))
            foreach (var method in type.GetMethods(Own).Concat<MethodBase>(type.GetConstructors(Own)))
                if (method.GetMethodBody() is { } body) Read(method, body.GetILAsByteArray()!);
    }

    void Read(MethodBase method, byte[] code)
    {
        var stack = new Stack<string>();
        var locals = new Dictionary<int, string>();
        // How the stack looks where a branch lands, for code that is reached by no other way.
        var landings = new Dictionary<int, string[]>();
        var isReached = true;
        for (var at = 0; at < code.Length;)
        {
            if (landings.TryGetValue(at, out var landed)) stack = new(isReached && landed.Length == stack.Count ? landed.Zip(stack.Reverse(), Either) : landed);
            else if (!isReached) stack = new();
            isReached = true;
            var op = Codes[code[at] == 0xfe ? (short)(0xfe00 | code[at + 1]) : code[at]];
            var operand = at + op.Size;
            at = operand + Size(op, code, operand);
            if (Argument(op, code, operand) is { } argument) stack.Push($"{{{argument}}}");
            else if (Local(op, "ldloc", code, operand) is { } read) stack.Push(locals.GetValueOrDefault(read, "*"));
            else if (Local(op, "stloc", code, operand) is { } written) locals[written] = Pop();
            else if (op == OpCodes.Ldstr) stack.Push(method.Module.ResolveString(BitConverter.ToInt32(code, operand)));
            else if (op == OpCodes.Dup) stack.Push(stack.TryPeek(out var top) ? top : "*");
            else if (op == OpCodes.Ldc_I4_0) stack.Push(False);
            else if (op == OpCodes.Ldnull) stack.Push("");
            else if (op == OpCodes.Ret) Remember(method);
            else if (op.OperandType == OperandType.InlineField) Keep(op, method.Module.ResolveField(BitConverter.ToInt32(code, operand), method.DeclaringType?.GetGenericArguments(), Generics(method))!);
            else if (op.OperandType == OperandType.InlineMethod) Follow(op, Resolve(method, BitConverter.ToInt32(code, operand)));
            else
            {
                for (var i = Pops(op.StackBehaviourPop); i > 0; i--) Pop();
                for (var i = Pushes(op.StackBehaviourPush); i > 0; i--) stack.Push("*");
            }
            if (op.OperandType == OperandType.ShortInlineBrTarget) landings[at + (sbyte)code[operand]] = [.. stack.Reverse()];
            if (op.OperandType == OperandType.InlineBrTarget) landings[at + BitConverter.ToInt32(code, operand)] = [.. stack.Reverse()];
            isReached = op.FlowControl is not (FlowControl.Branch or FlowControl.Return or FlowControl.Throw);
        }

        string Pop() => stack.TryPop(out var value) ? value : "*";

        void Keep(OpCode op, FieldInfo field)
        {
            if (op == OpCodes.Stfld || op == OpCodes.Stsfld)
            {
                Remember(field);
                if (op == OpCodes.Stfld) Pop();
                return;
            }
            if (op == OpCodes.Ldfld || op == OpCodes.Ldflda) Pop();
            stack.Push(kept.GetValueOrDefault(field, "*"));
        }

        // Several values are as good as none.
        void Remember(MemberInfo member)
        {
            var value = Regex.Replace(Pop(), @"\{\d\}", "*");
            if (value.Length > 0) kept[member] = kept.GetValueOrDefault(member, value) == value ? value : "*";
        }

        void Follow(OpCode op, MethodBase to)
        {
            var arguments = new string[to.GetParameters().Length + (to.IsStatic || op == OpCodes.Newobj ? 0 : 1)];
            if (op == OpCodes.Ldftn || op == OpCodes.Ldvirtftn)
            {
                // Somebody else will call it.
                if (op == OpCodes.Ldvirtftn) Pop();
                Array.Fill(arguments, "*");
                Calls.Add(new Call(method, to, arguments));
                stack.Push("*");
                return;
            }
            for (var i = arguments.Length - 1; i >= 0; i--) arguments[i] = Pop();
            var call = new Call(method, to, arguments);
            Calls.Add(call);
            if (to.DeclaringType == typeof(string) && to.Name == nameof(string.Concat) && to.GetParameters()[0].ParameterType == typeof(string)) stack.Push(arguments.Aggregate("", static (left, right) => Join(left, "", right)));
            else if (op == OpCodes.Newobj || to is MethodInfo info && info.ReturnType != typeof(void)) stack.Push(PathOf(call) ?? kept.GetValueOrDefault(to, "*"));
        }
    }

    /// <summary>Where two ways meet, either value may have come: "one|other".</summary>
    static string Either(string one, string other) => one == other || other.Length == 0 ? one : one.Length == 0 ? other : $"{one}|{other}";

    /// <summary>Every left one with every right one.</summary>
    public static string Join(string left, string between, string right) => string.Join('|', from one in left.Split('|') from other in right.Split('|') select one + between + other);

    /// <summary>The object that a call looks for, as a path. Its components go by the same path.</summary>
    public static string? PathOf(Call call) => (call.To.DeclaringType!.Name, call.To.Name) switch
    {
        (nameof(GameState), "get_" + nameof(GameState.currentState)) => "Canvas",
        (nameof(GameState), nameof(GameState.FindChild)) => Join("Canvas", "/", call.Arguments[0]),
        (nameof(SceneObject), nameof(SceneObject.Find)) => Join(call.Arguments[0], "/", call.Arguments[1]),
        (nameof(SceneObject), nameof(SceneObject.Get)) or (nameof(Component), "get_" + nameof(Component.Object)) => call.Arguments[0],
        (nameof(SceneObject), "get_" + nameof(SceneObject.Parent)) => call.Arguments[0].LastIndexOf('/') is > 0 and var slash && !call.Arguments[0][slash..].Contains('*', StringComparison.Ordinal) ? call.Arguments[0][..slash] : "*",
        _ => null,
    };

    static MethodBase Resolve(MethodBase from, int token) =>
        from.Module.ResolveMethod(token, from.DeclaringType?.GetGenericArguments(), Generics(from))!;

    static Type[]? Generics(MethodBase method) => method.IsGenericMethod ? method.GetGenericArguments() : null;

    static int? Argument(OpCode op, byte[] code, int operand) =>
        op == OpCodes.Ldarg_S ? code[operand] : op.Name!.StartsWith("ldarg.", StringComparison.Ordinal) && op.OperandType == OperandType.InlineNone ? op.Name[^1] - '0' : null;

    static int? Local(OpCode op, string name, byte[] code, int operand) =>
        !op.Name!.StartsWith(name, StringComparison.Ordinal) || op.Name == "ldloca" ? null
        : op.OperandType == OperandType.ShortInlineVar ? op.Name.StartsWith("ldloca", StringComparison.Ordinal) ? null : code[operand]
        : op.OperandType == OperandType.InlineVar ? BitConverter.ToInt16(code, operand) : op.Name[^1] - '0';

    static int Size(OpCode op, byte[] code, int operand) => op.OperandType switch
    {
        OperandType.InlineNone => 0,
        OperandType.ShortInlineBrTarget or OperandType.ShortInlineI or OperandType.ShortInlineVar => 1,
        OperandType.InlineVar => 2,
        OperandType.InlineI8 or OperandType.InlineR => 8,
        OperandType.InlineSwitch => 4 + 4 * BitConverter.ToInt32(code, operand),
        _ => 4,
    };

    static int Pops(StackBehaviour behaviour) => behaviour is StackBehaviour.Pop0 or StackBehaviour.Varpop ? 0 : behaviour.ToString().Split('_').Length;
    static int Pushes(StackBehaviour behaviour) => behaviour is StackBehaviour.Push0 or StackBehaviour.Varpush ? 0 : behaviour.ToString().Split('_').Length;
}
