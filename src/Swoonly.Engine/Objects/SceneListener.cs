using System.Reflection;

namespace Swoonly.Engine;

/// <summary>A listener written in a scene file, such as Click="ConfirmPurchase.Accept".</summary>
/// <param name="target">The component whose method is called; null for a static method.</param>
/// <param name="method">Takes the signal's value when it has a parameter and no constant was written.</param>
/// <param name="constant">The value written in the file, if any: a text, a number or an object.</param>
sealed class SceneListener(Component? target, MethodInfo method, object? constant)
{
    public Component? Target => target;
    public MethodInfo Method => method;
    public object? Constant => constant;
    public bool IsAlive => target == null || target.Exists;

    public void Call(object? value)
    {
        object?[] arguments = method.GetParameters().Length == 0 ? [] : [constant ?? value];
        method.Invoke(target, BindingFlags.DoNotWrapExceptions, null, arguments, null);
    }
}
