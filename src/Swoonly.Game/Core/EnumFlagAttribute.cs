namespace Swoonly.Game;

/// <summary>Marks a field that holds several members of an enumeration at once, for tools that edit scenes.</summary>
[AttributeUsage(AttributeTargets.Field | AttributeTargets.Property)]
public sealed class EnumFlagAttribute(string? enumName = null) : Attribute
{
    public string? EnumName { get; } = enumName;
}
