using System.Reflection;
using System.Reflection.Emit;

namespace Swoonly.Game.Tests;

/// <summary>
/// Follows the texts that the game's compiled methods hand to each other, as far as they are written in the code: which
/// method calls which, and what it passes on. "*" stands for whatever is known only in the running game.
/// </summary>
sealed class CodeReading
{
    const BindingFlags Own = BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    static readonly Dictionary<short, OpCode> Codes = typeof(OpCodes).GetFields().Select(static f => (OpCode)f.GetValue(null)!).ToDictionary(static c => c.Value);

    /// <summary>A call with what stands in its brackets; an instance method's own object comes first. "{0}" is the caller's first argument.</summary>
    public sealed record Call(MethodBase From, MethodBase To, string[] Arguments);

    public List<Call> Calls { get; } = [];

    public CodeReading(params Assembly[] assemblies)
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
            if (!isReached) stack = new(landings.GetValueOrDefault(at, []));
            isReached = true;
            var op = Codes[code[at] == 0xfe ? (short)(0xfe00 | code[at + 1]) : code[at]];
            var operand = at + op.Size;
            at = operand + Size(op, code, operand);
            if (Argument(op, code, operand) is { } argument) stack.Push($"{{{argument}}}");
            else if (Local(op, "ldloc", code, operand) is { } read) stack.Push(locals.GetValueOrDefault(read, "*"));
            else if (Local(op, "stloc", code, operand) is { } written) locals[written] = Pop();
            else if (op == OpCodes.Ldstr) stack.Push(method.Module.ResolveString(BitConverter.ToInt32(code, operand)));
            else if (op == OpCodes.Dup) stack.Push(stack.TryPeek(out var top) ? top : "*");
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

        void Follow(OpCode op, MethodBase to)
        {
            if (op == OpCodes.Ldftn || op == OpCodes.Ldvirtftn || op == OpCodes.Ldtoken)
            {
                if (op == OpCodes.Ldvirtftn) Pop();
                Calls.Add(new Call(method, to, []));
                stack.Push("*");
                return;
            }
            var arguments = new string[to.GetParameters().Length + (to.IsStatic || op == OpCodes.Newobj ? 0 : 1)];
            for (var i = arguments.Length - 1; i >= 0; i--) arguments[i] = Pop();
            Calls.Add(new Call(method, to, arguments));
            if (op == OpCodes.Newobj || to is MethodInfo info && info.ReturnType != typeof(void)) stack.Push(Result(to, arguments));
        }
    }

    /// <summary>A scene object, or a component of it, is known by its path.</summary>
    static string Result(MethodBase to, string[] arguments) => (to.DeclaringType!.Name, to.Name) switch
    {
        (nameof(String), nameof(string.Concat)) when to.GetParameters()[0].ParameterType == typeof(string) => string.Concat(arguments),
        (nameof(GameState), "get_" + nameof(GameState.currentState)) => "Canvas",
        (nameof(GameState), nameof(GameState.FindChild)) => "Canvas/" + arguments[0],
        (nameof(SceneObject), nameof(SceneObject.Find)) => $"{arguments[0]}/{arguments[1]}",
        (nameof(SceneObject), nameof(SceneObject.Get)) or (nameof(Component), "get_" + nameof(Component.Object)) => arguments[0],
        _ => "*",
    };

    static MethodBase Resolve(MethodBase from, int token) =>
        from.Module.ResolveMethod(token, from.DeclaringType?.GetGenericArguments(), from.IsGenericMethod ? from.GetGenericArguments() : null)!;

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
