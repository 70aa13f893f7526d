using System.Reflection;

namespace Swoonly.Engine;

/// <summary>One settable property. It is called through delegates: a scene sets ten thousand of them.</summary>
abstract class Member(Type type)
{
    public Type Type { get; } = type;
    public bool IsSignal { get; } = Members.IsSignal(type);

    public abstract object? Get(object owner);
    public abstract void Set(object owner, object? value);
    public abstract bool IsAlike(object one, object other);

    public static Member Of(PropertyInfo property) =>
        (Member)Activator.CreateInstance(typeof(Property<,>).MakeGenericType(property.DeclaringType!, property.PropertyType), property)!;

    sealed class Property<TOwner, TValue>(PropertyInfo property) : Member(property.PropertyType) where TOwner : class
    {
        readonly Func<TOwner, TValue> get = property.GetMethod!.CreateDelegate<Func<TOwner, TValue>>();
        readonly Action<TOwner, TValue>? set = property.SetMethod?.CreateDelegate<Action<TOwner, TValue>>();

        public override object? Get(object owner) => get((TOwner)owner);
        public override void Set(object owner, object? value) => set!((TOwner)owner, (TValue)value!);
        public override bool IsAlike(object one, object other) => EqualityComparer<TValue>.Default.Equals(get((TOwner)one), get((TOwner)other));
    }
}
